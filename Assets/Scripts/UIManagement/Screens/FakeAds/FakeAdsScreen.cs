using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>
/// Plays an advert for one of the town's shops over whatever is open. It can be closed once it has run its time, and the reward is the
/// player's whichever button he presses.
/// </summary>
public sealed class FakeAdsScreen : UIScreen
{
    private const string PauseRequest = "FakeAdsScreen";

    [Authored(Required = true)] private SceneObject banner = null!;
    [Authored(Required = true)] private SceneObject interstitial = null!;
    [Authored(Required = true)] private Transform advertParent = null!;
    [Authored(Required = true)] private ProgressBar countdown = null!;
    [Authored(Required = true)] private Button successButton = null!;
    [Authored(Required = true)] private Label successLabel = null!;
    [Authored(Required = true)] private Button failButton = null!;

    /// <summary>In real seconds.</summary>
    [Authored] private float adDuration = 5;

    /// <summary>They are shown in turns, and each is loaded only when its turn comes.</summary>
    [Authored(Required = true)] private IReadOnlyList<AssetReference> adverts = [];

    private Action<bool>? _callback;
    private TownAdvert? _advert;
    private int _turn;

    public bool BannerActive => banner.ActiveInHierarchy;

    public bool InterstitialActive => interstitial.ActiveInHierarchy;

    /// <summary>The advert has run its time, and the buttons are there.</summary>
    public bool Watched => _callback is not null && successButton.Object.ActiveSelf;

    /// <summary>It lies over the open screen, whose counters stay.</summary>
    public override void ShowCounters() { }

    public void HideBanner() => banner.SetActive(false);

    /// <summary>The callback runs exactly once. An advert that is cut short counts as not watched.</summary>
    public void ShowInterstitial(Action<bool> callback, bool rewarded = true)
    {
        Finish(success: false);
        _callback = callback;
        successLabel.Text = rewarded ? "COLLECT" : "CONTINUE";
        interstitial.SetActive(true);
        ShowButtons(false);
        GameManager.Pause(PauseRequest);
        StartRoutine(Play());
    }

    [Callable]
    public void SetSuccess() => Finish(success: true);

    /// <summary>The close button in the corner.</summary>
    [Callable]
    public void SetFailed() => Finish(Watched);

    /// <summary>Whether the city is drawn is up to the open screen too.</summary>
    protected override void SetCameraState(bool enable) { }

    protected override void Disabling()
    {
        base.Disabling();
        HideBanner();
        Finish(success: false);
    }

    private IEnumerator Play()
    {
        _advert = Copies.Instantiate(Content.Get<TownAdvert>(adverts[_turn++ % adverts.Count].Id), advertParent);
        _advert.Play(adDuration);
        var shownSeconds = 0;
        for (var left = adDuration; left > 0; left -= Time.RealDelta)
        {
            countdown.SetProgressInstant(1 - left / adDuration);
            var seconds = (int)MathF.Ceiling(left);
            if (seconds != shownSeconds) countdown.Title!.Text = $"{shownSeconds = seconds}";
            yield return null;
        }
        ShowButtons(true);
        successButton.Pop();
    }

    private void ShowButtons(bool show)
    {
        countdown.Object.SetActive(!show);
        successButton.Object.SetActive(show);
        failButton.Object.SetActive(show);
    }

    private void Finish(bool success)
    {
        if (_callback is not { } callback) return;
        _callback = null;
        StopRoutines();
        if (_advert.IsAlive()) _advert.Object.Destroy();
        interstitial.SetActive(false);
        GameManager.Resume(PauseRequest);
        callback.TryInvoke(success);
    }
}
