using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Core.Loading;

/// <summary>Tells the player that a step of the start has failed, and asks what to do.</summary>
public sealed class FailedStepDialog(ConfirmationPopup confirmationPopup)
{
    /// <summary>True to try again, false to give up in the way that the other button names.</summary>
    public async Task<bool> AskToRetry(string problem, string giveUp, CancellationToken canceller)
    {
        bool? retry = null;
        var question = new ConfirmationPopupOpenRequest(
            "Something went wrong", problem, giveUp, "Try again",
            CancelButtonAction: () => retry = false, ConfirmButtonAction: () => retry = true,
            ShowCancelButton: true, ShowConfirmButton: true);
        try
        {
            // Other messages share the box. Nothing goes on without an answer, so the question comes back after them.
            while (retry is null)
            {
                if (confirmationPopup.State == UIPopupState.Closed) confirmationPopup.Open(question);
                await Tasks.WaitUntil(() => confirmationPopup.State == UIPopupState.Closed || retry is not null, canceller);
            }
            return retry.Value;
        }
        finally
        {
            if (confirmationPopup.IsAlive() && confirmationPopup.Context == question) confirmationPopup.Close();
        }
    }
}
