using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Analytics;
using Tarnwick.Analytics.AnalyticsEventContexts;
using Tarnwick.AssetManagement;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.UIManagement.Popups.Skip;

/// <summary>Shortens or ends the timer of any job: for gold, for an advert, or for free near its end.</summary>
public sealed class SkipPopup : UIPopup
{
    private const int SecondsInMinute = 60;
    private const int SkipAttempts = 5;
    private const float SecondsBetweenAttempts = 3;
    private const string FailedText = "failed";

    private SkipPopupContext _context;
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    private IConfig _config = null!;
    private TimerService _timerService = null!;
    private Supervisor _supervisor = null!;
    private AssetManager _assetManager = null!;
    private AdsManager _adsManager = null!;
    private IAnalytics _analytics = null!;
    private ResourceDeficitViewer _deficitViewer = null!;
    private CancellationToken _sessionCanceller;
    private bool _refreshing;
    private bool _busy;
    private bool _skipOwed;

    [Authored(Required = true)] private SkipPopupRewardPanel adPanel = null!;
    [Authored(Required = true)] private SkipPopupRewardPanel resourcePanel = null!;
    [Authored(Required = true)] private SkipPopupRewardPanel freePanel = null!;
    [Authored(Required = true)] private TimerProgressBar progressBar = null!;

    public enum SkipPopupActiveContent
    {
        Resource = 0,
        AdAndResource = 1,
        Free = 2,
    }

    public Timer Timer => _context.Timer;

    /// <summary>False until the server has sent the timer.</summary>
    public bool TimerCanBeSkipped => _timerService.Skippable(Timer.Id.Value);

    public SkipPopupActiveContent ActiveContent { get; private set; }

    // Server calls and adverts can end after the popup has gone.
    private bool Showing => State is UIPopupState.Opened && this.IsAlive();

    private double SecondsLeft => _supervisor.GetRemainingDuration(Timer).TotalSeconds;

    private SkipPopupRewardPanel[] Panels => [adPanel, resourcePanel, freePanel];

    public void Construct(
        SkipPopupContext context, ISatellite satellite, ITicker ticker, IConfig config, TimerService timerService, Supervisor supervisor,
        AssetManager assetManager, AdsManager adsManager, IAnalytics analytics, ResourceDeficitViewer deficitViewer, CancellationToken sessionCanceller)
    {
        (_context, _satellite, _ticker, _config, _timerService, _supervisor) = (context, satellite, ticker, config, timerService, supervisor);
        (_assetManager, _adsManager, _analytics, _deficitViewer, _sessionCanceller) = (assetManager, adsManager, analytics, deficitViewer, sessionCanceller);
    }

    public SkipPopupActiveContent GetState()
    {
        if (!_satellite.Connected || SecondsLeft > _config.SkipAdAvailableMax) return SkipPopupActiveContent.Resource;
        return SecondsLeft > _config.AutoComplete ? SkipPopupActiveContent.AdAndResource : SkipPopupActiveContent.Free;
    }

    /// <summary>The price grows with the remaining minutes, and is at least that of one minute.</summary>
    public ItemContainer[] GetCost()
    {
        var minutes = MathF.Max((float)SecondsLeft / SecondsInMinute, 1);
        return [.. _config.CompleteCost.Select(line => new ItemContainer(line, 1) { Amount = (int)MathF.Ceiling(minutes * line.Amount) })];
    }

    protected override void Open()
    {
        base.Open();
        progressBar.Timer = Timer;
        WhileOpen.Add(adPanel.Button.OnClick, OnClickAd);
        WhileOpen.Add(resourcePanel.Button.OnClick, OnClickResource);
        WhileOpen.Add(freePanel.Button.OnClick, OnClickFree);
        WhileOpen.Add(() => _satellite.OnDisconnected += OnClickClose, () => _satellite.OnDisconnected -= OnClickClose);
        WhileOpen.Add(() => _timerService.OnUpdated += Refresh, () => _timerService.OnUpdated -= Refresh);
        WhileOpen.AddConnection(_satellite, Refresh);
        WhileOpen.AddEverySecond(_ticker, OnFullTick);
        ShowOptions(GetState(), animate: false);
        Refresh();
        FetchUnknownTimerAsync().Forget();
    }

    private void OnFullTick()
    {
        if (Timer.Completed || SecondsLeft <= _config.SkipAdAvailableMin)
        {
            OnClickClose();
            return;
        }
        Refresh();
        FetchUnknownTimerAsync().Forget();
    }

    private void ShowOptions(SkipPopupActiveContent content, bool animate)
    {
        ActiveContent = content;
        adPanel.Object.SetActive(content is SkipPopupActiveContent.AdAndResource);
        resourcePanel.Object.SetActive(content is not SkipPopupActiveContent.Free);
        freePanel.Object.SetActive(content is SkipPopupActiveContent.Free);
        foreach (var panel in Panels) panel.Show(animate);
    }

    private void Refresh()
    {
        if (!Showing) return;
        foreach (var panel in Panels) panel.Button.Interactable = TimerCanBeSkipped && !_busy;
        if (_busy || Timer.Completed) return;
        if (GetState() != ActiveContent) ShowOptions(GetState(), animate: true);
        if (!_satellite.Connected)
        {
            (resourcePanel.ButtonLabel.Text, adPanel.Title.Text) = ("No internet", "no internet");
            return;
        }
        resourcePanel.ButtonLabel.Text = string.Join('\n', GetCost().Select(line => $"{line.Item?.Sprite.Name.ToSpriteTag()} {line.Amount.ToSuffixed()}"));
        adPanel.Title.Text = SecondsLeft < _config.SkipSeconds ? "instant skip" : $"skip {_config.SkipSeconds / SecondsInMinute} min";
    }

    private void SetBusy(bool busy)
    {
        _busy = busy;
        Refresh();
    }

    private async Task FetchUnknownTimerAsync()
    {
        if (TimerCanBeSkipped || _refreshing || !_satellite.Connected) return;
        _refreshing = true;
        try
        {
            using var canceller = CancellationTokenSource.CreateLinkedTokenSource(_sessionCanceller, Lifetime);
            await _timerService.RefreshAsync(canceller.Token);
        }
        finally
        {
            _refreshing = false;
        }
    }

    private void OnClickResource()
    {
        if (Timer.Completed || !resourcePanel.ServerButton.CheckReady()) return;
        var cost = GetCost();
        if (_deficitViewer.ResourceInDeficit(cost)) resourcePanel.ServerButton.Refuse(ResourceDeficitViewer.Refusal(cost));
        else CompleteTimerAsync(resourcePanel, SkipSource.HardCurrency, [.. cost.Select(line => line.Amount)]).Forget();
    }

    private void OnClickFree()
    {
        if (!Timer.Completed) CompleteTimerAsync(freePanel, SkipSource.Free, [0]).Forget();
    }

    private async Task CompleteTimerAsync(SkipPopupRewardPanel panel, SkipSource source, int[] amounts)
    {
        SetBusy(true);
        var answered = await panel.ServerButton.RunAsync(canceller => _timerService.CompleteAsync(Timer, canceller));
        SetBusy(false);
        if (!answered) return;

        // The timer service also returns normally when the server has refused.
        if (!Timer.Completed)
        {
            Refuse(panel, FailedText);
            return;
        }
        foreach (var amount in amounts) Report(source, amount);
        if (!Showing) return;
        Audio(Sounds.InputFeedback.Success);
        OnClickClose();
    }

    private void OnClickAd()
    {
        if (Timer.Completed || !adPanel.ServerButton.CheckReady()) return;
        if (_skipOwed)
        {
            TrySkipAsync().Forget();
            return;
        }
        Audio(Sounds.InputFeedback.Success);
        _adsManager.Show(_context.ADPlacement, OnAdWatched, () => Refuse(adPanel, "No advert right now"));
    }

    private void OnAdWatched(bool watched)
    {
        if (!watched) return;
        Report(SkipSource.AD, 0);
        AdRewardAsync().Forget();
    }

    /// <summary>The player has earned this skip, so the attempts go on even after the popup has closed.</summary>
    private async Task AdRewardAsync()
    {
        _skipOwed = true;
        for (var attempt = 0; attempt < SkipAttempts && !await TrySkipAsync(); attempt++)
            await Tasks.Delay(SecondsBetweenAttempts, _sessionCanceller, scaled: false);
    }

    private async Task<bool> TrySkipAsync()
    {
        while (!_satellite.Available || _busy) await Tasks.NextFrame(_sessionCanceller);
        if (!_skipOwed || Timer.Completed || SecondsLeft <= 0) return true;
        SetBusy(true);
        try
        {
            await _timerService.SkipAsync(Timer, _sessionCanceller);
            _skipOwed = false;
            _context.OnSkip.TryInvoke();
        }
        catch (RpcException)
        {
            Refuse(adPanel, FailedText);
        }
        finally
        {
            SetBusy(false);
        }
        return !_skipOwed;
    }

    private void Refuse(SkipPopupRewardPanel panel, string text)
    {
        if (Showing) panel.ServerButton.Refuse(text);
    }

    private void Report(SkipSource source, int amount) => _analytics.Send(new TimerSkipAnalyticsEventContext(_context.RequesterId, amount, source));
}
