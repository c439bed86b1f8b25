using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Audio;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.UIManagement.Motions;

/// <summary>
/// Sits beside a <see cref="Buttons.Button"/> whose click calls the server. During the call the button shows a spinner and
/// takes no second press, and neither does it take that of a double click, since a server on this computer answers in between. After the call
/// it always works again, and a failure is shown as a short text at the button.
/// </summary>
public sealed class ServerButton : UIAudio
{
    private ISatellite _satellite = null!;
    private InfoPopupFactory _infoPopups = null!;
    private CancellationToken _session;

    /// <summary>The view's own label for refusals. Without one, the text floats above the button.</summary>
    [Authored] private InfoPopup? infoPopup;

    /// <summary>These buttons pay for the same thing in another way, so this one is ignored while one of them waits.</summary>
    [Authored] private ServerButton[] alternatives = [];

    [Authored] private string offlineText = "Not available";
    [Authored] private string failedText = "failed";

    public Button Button => field ??= Get<Button>() ?? throw new InvalidOperationException($"The ServerButton on {Object.Name} needs a Button beside it");

    public bool Waiting { get; private set; }

    public void Construct(ISatellite satellite, InfoPopupFactory infoPopups, CancellationToken session) =>
        (_satellite, _infoPopups, _session) = (satellite, infoPopups, session);

    /// <summary>Tells whether a call may start, and tells the player when the game is offline. Call it before checks of your own.</summary>
    public bool CheckReady()
    {
        if (Waiting || alternatives.Any(other => other.Waiting)) return false;
        return _satellite.Available || Refuse(offlineText);
    }

    /// <summary>Shows the text with the refusal sound. It returns false, so that a check can end with it.</summary>
    public bool Refuse(string text)
    {
        Button.RefusedAt = Time.RealNow;
        return Tell(text, failed: false);
    }

    /// <summary>The same in the colour of failures, for a view that handles the failure of its call by itself.</summary>
    public bool Fail(string text) => Tell(text, failed: true);

    /// <param name="call">It gets the session's token, and runs to its end even when the view is closed meanwhile.</param>
    /// <param name="onDone">It runs after a success, unless the view was destroyed meanwhile.</param>
    public void Run(Func<CancellationToken, Task> call, Action? onDone = null) => RunAsync(call, onDone).Forget();

    /// <summary>The result tells whether the call was made and succeeded.</summary>
    public async Task<bool> RunAsync(Func<CancellationToken, Task> call, Action? onDone = null)
    {
        if (!CheckReady()) return false;
        SetWaiting(true);
        try
        {
            await call(_session);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // The server systems log their own failures.
            if (failure is not RpcException) Log.Exception(failure);
            return this.IsAlive() && Object.ActiveInHierarchy && Fail(failedText);
        }
        finally
        {
            if (this.IsAlive()) SetWaiting(false);
        }
        if (this.IsAlive()) onDone.TryInvoke();
        return true;
    }

    protected override void Waking() => Button.IgnoresDoubleClicks = true;

    private bool Tell(string text, bool failed)
    {
        if (infoPopup is not null) infoPopup.Show(text);
        else _infoPopups.CreateAbove(Button.RectTransform, text, failed);
        Playback?.Input(Sounds.InputFeedback.Unavailable);
        return false;
    }

    private void SetWaiting(bool waiting)
    {
        Button.Loading = Waiting = waiting;
        Button.Interactable = !waiting;
    }
}
