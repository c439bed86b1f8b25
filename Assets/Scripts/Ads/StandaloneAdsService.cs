using System;
using System.Collections;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Levels;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Ads;

/// <summary>Shows the town's own adverts on the <see cref="FakeAdsScreen"/> in builds that have no ad network.</summary>
public sealed class StandaloneAdsService(ITicker ticker, LevelManager levelManager, ScreenManager screenManager) : IAdsService, IInitialize, IDisposable
{
    private const int NEXT_AD_DELAY = 45;

    private bool _watching;
    private int _currentAdDelay;

    public void Initialize()
    {
        if (levelManager.Loaded) screenManager.Load<FakeAdsScreen>();
        else levelManager.OnLoaded += OnLevelLoaded;
    }

    public void Dispose()
    {
        levelManager.OnLoaded -= OnLevelLoaded;
        ticker.OnFullTick -= OnFullTick;
    }

    public IEnumerator Enable()
    {
        ticker.OnFullTick += OnFullTick;
        yield break;
    }

    public IEnumerator Disable()
    {
        ticker.OnFullTick -= OnFullTick;
        yield break;
    }

    /// <summary>The screen shows one advert at a time, so a second request finds none.</summary>
    public bool Available(string placement) => !_watching && (!IAdsService.IsInterstitial(placement) || _currentAdDelay >= NEXT_AD_DELAY);

    public void Show(string placement, Action<bool>? onWatched)
    {
        _watching = true;
        screenManager.Load<FakeAdsScreen>(Play, _ => End(success: false));

        // The screen is opened past the screen manager, so that the caller's screen and popup stay open below it.
        void Play(FakeAdsScreen screen)
        {
            screen.Open(animate: true);
            screen.HideBanner();
            screen.ShowInterstitial(rewarded: !IAdsService.IsInterstitial(placement), callback: success =>
            {
                screen.Close(animate: false);
                End(success);
            });
        }

        void End(bool success)
        {
            (_watching, _currentAdDelay) = (false, 0);
            onWatched.TryInvoke(success);
        }
    }

    private void OnLevelLoaded(Level level)
    {
        levelManager.OnLoaded -= OnLevelLoaded;
        screenManager.Load<FakeAdsScreen>();
    }

    private void OnFullTick()
    {
        if (!_watching) _currentAdDelay++;
    }
}
