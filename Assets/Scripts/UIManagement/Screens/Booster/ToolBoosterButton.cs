/*
 * Lets the player start the tool booster and draws the state of its button. A click leads either
 * straight to ActivateAsync or through an advert, whose success leads there too. While an
 * activation runs, a flag refuses further clicks and the button shows that it is loading. Refresh
 * derives the whole look from the connection and the booster, and runs on enabling, through the
 * connection subscription, and at the start and end of each activation.
 */
using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Core;
using Tarnwick.Players;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Starts the booster, the first time for free and later for an advert, and shows its countdown.</summary>
public sealed class ToolBoosterButton : Component
{
    [Authored(Required = true)] private DynamicButton button = null!;

    /// <summary>It shows the refusals. The waiting is done here, because it can span an advert and several attempts.</summary>
    [Authored(Required = true)] private ServerButton serverButton = null!;

    [Authored(Required = true)] private TimerProgressBar progressBar = null!;
    [Authored(Required = true)] private SceneObject title = null!;
    [Authored(Required = true)] private SceneObject freeTag = null!;
    [Authored(Required = true)] private SceneObject adTag = null!;
    [Authored(Required = true)] private SceneObject offlineTag = null!;

    private ILogger _logger = null!;
    private ISatellite _satellite = null!;
    private AdsManager _adsManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    /// <summary>
    /// Handed to each attempt and to the retries, so cancelling it is what ends an activation that
    /// would otherwise go on waiting.
    /// </summary>
    private CancellationToken _session;
    private bool _activating;

    /// <summary>
    /// Needs a spawned player. Enabling reads it through Refresh, so the button must not be enabled
    /// earlier.
    /// </summary>
    private PlayerBooster Booster => _playerSpawner.Player!.Booster;

    /// <summary>
    /// Created on first use, because an initializer cannot refer to this. Disabling clears it, and
    /// the next Enabling fills the same object again.
    /// </summary>
    private Subscriptions WhileEnabled => field ??= new Subscriptions(this);

    public void Construct(ILogger logger, ISatellite satellite, AdsManager adsManager, PlayerSpawner playerSpawner, CancellationToken session) =>
        (_logger, _satellite, _adsManager, _playerSpawner, _session) = (logger, satellite, adsManager, playerSpawner, session);

    [Callable]
    public void OnClick()
    {
        // The order of the checks matters: a running booster is ruled out before an advert is
        // offered, so nobody watches one for nothing.
        if (_activating) return;
        if (!_satellite.Available) serverButton.Refuse("Unavailable");
        else if (Booster.Active) _logger.Warning("Booster is already active");
        else if (Booster.FreeAvailable) ActivateAsync(afterAdvert: false).Forget();
        else _adsManager.Show(AdPlacements.ToolDamageBooster, OnWatched, () => serverButton.Refuse("No Ad Available"));
    }

    protected override void Enabling()
    {
        WhileEnabled.AddConnection(_satellite, Refresh);
        Refresh();
    }

    protected override void Disabling() => WhileEnabled.Clear();

    private void OnWatched(bool success)
    {
        // An advert that was not watched successfully ends here and leaves the button as it was.
        if (success) ActivateAsync(afterAdvert: true).Forget();
    }

    /// <summary>A player who has watched an advert is owed the booster, so the activation is then repeated until it succeeds.</summary>
    private async Task ActivateAsync(bool afterAdvert)
    {
        SetActivating(true);
        try
        {
            // Cancellation passes by the catch below, so it is neither logged nor shown as a
            // refusal, but the finally block still runs.
            await Attempt(_session);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            _logger.ErrorFormat("[{0}] Booster activation failed:\n{1}", nameof(ToolBoosterButton), failure);
            serverButton.Refuse(afterAdvert ? "Trying again" : "failed");
            // Awaited inside the catch, so the finally block waits for it and the button stays
            // loading through all the retries.
            if (afterAdvert) await Retry.AfterPause(Attempt, _session);
        }
        finally
        {
            // The component may have been destroyed during the wait, and its button must then not
            // be touched.
            if (this.IsAlive()) SetActivating(false);
        }
    }

    private async Task Attempt(CancellationToken canceller)
    {
        if (!_satellite.Available) await Tasks.WaitUntil(() => _satellite.Available, canceller);
        // A repeated attempt ends without a request if the booster is running by now, and so
        // counts as a success.
        if (!Booster.Active) await Booster.ActivateAsync(PlayerBooster.FREE_BOOSTER_DURATION, canceller);
    }

    private void SetActivating(bool activating)
    {
        button.Loading = _activating = activating;
        Refresh();
    }

    private void Refresh()
    {
        var (online, free) = (_satellite.Connected, Booster.FreeAvailable);
        // Offline, a running booster is treated as not running: the offline tag is shown instead
        // of the countdown.
        var running = online && Booster.Active;
        button.SetType(!online ? ButtonType.Disabled : free || running ? ButtonType.Positive : ButtonType.Ad);
        button.SetActivated(running);
        button.Interactable = !running;
        title.SetActive(!running);
        // Exactly one of the free tag, the advert tag, the offline tag and the progress bar is
        // visible. Online with a free booster that is not running, for example, it is the free
        // tag.
        freeTag.SetActive(online && !running && free);
        adTag.SetActive(online && !running && !free);
        offlineTag.SetActive(!online);
        var timer = running ? Booster.Timer : null;
        // Assigned only when it differs, so a refresh during the countdown does not set the same
        // timer again.
        if (progressBar.Timer != timer) progressBar.Timer = timer;
        progressBar.Object.SetActive(running);
    }
}
