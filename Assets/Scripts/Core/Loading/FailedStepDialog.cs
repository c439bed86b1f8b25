using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Core.Loading;

/// <summary>Tells the player that a step of the start has failed, and asks what to do.</summary>
public sealed class FailedStepDialog(ConfirmationPopup confirmationPopup)
{
    /// <summary>True to try again, false to go back to the sign-in.</summary>
    public async Task<bool> AskToRetry(string problem, CancellationToken canceller)
    {
        var answer = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        confirmationPopup.Open(new ConfirmationPopupOpenRequest(
            "Something went wrong", $"{problem}. Check your connection and try again.", "Sign out", "Try again",
            CancelButtonAction: () => answer.TrySetResult(false), ConfirmButtonAction: () => answer.TrySetResult(true),
            ShowCancelButton: true, ShowConfirmButton: true));
        return await answer.Task.Attach(canceller);
    }
}
