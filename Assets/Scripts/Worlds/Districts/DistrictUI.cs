/*
 * Redraws a district's panel from the current state of its entity, its mission and the district.
 * Starting creates a follower of the world, which gets one callback for the opening and one that
 * subscribes to events while the world is open. These events all lead to the same Refresh, which
 * works out the sparkles, marker, badge and countdown afresh, and leaves a running effect or timer
 * alone if it is still the right one. Construct has to run before Starting, which reads the world
 * and the camera manager.
 */
using System;
using System.Linq;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts.Args;

namespace Tarnwick.Worlds.Districts;

/// <summary>The panel over a district: its name, a pin that tells its situation, the number of open places and a countdown.</summary>
public sealed class DistrictUI : CanvasComponent
{
    /// <summary>
    /// Each Hide needs a Show with the same id. The set's answers decide when the object is really
    /// switched on or off.
    /// </summary>
    private readonly RequestSet _hideRequests = new();
    private World _world = null!;
    private City _city = null!;
    private District _district = null!;
    private DistrictUIEffects _effects = null!;
    private CameraManager _cameraManager = null!;
    private InfoPopupFactory _infoPopups = null!;
    private WorldFollower? _follower;
    /// <summary>
    /// Set only while the reward is shown, so it also tells ShowReward whether there is one to
    /// return.
    /// </summary>
    private SceneObject? _rewardGraphic;

    [Authored(Required = true)] private Canvas canvas = null!;
    [Authored(Required = true)] private DistrictUIStyleRecord styleRecord = null!;
    [Authored(Required = true)] private SceneObject breadcrumb = null!;
    [Authored(Required = true)] private TimerProgressBar progressBar = null!;
    [Authored(Required = true)] private Label titleText = null!;
    [Authored(Required = true)] private Label breadcrumbTitle = null!;
    [Authored(Required = true)] private LoadableImage iconImage = null!;
    [Authored(Required = true)] private Image markerImage = null!;

    /// <summary>Shown while the district is won but not claimed.</summary>
    [Authored(Required = true)] private SceneObject readyMark = null!;

    /// <summary>For keys only. The mouse clicks the district itself.</summary>
    [Authored(Required = true)] public Button Button { get; private set; } = null!;

    public DistrictEntity Entity { get; private set; } = null!;

    /// <summary>
    /// The first matching arm wins: an unclaimed district counts its heists even if it riots, and a
    /// claimed one counts its mission only without riots and until it is started. The number isn't
    /// capped here.
    /// </summary>
    public int BreadcrumbLocationCount => Entity switch
    {
        { Base: true } => 0,
        { State: not DistrictState.Claimed } => Entity.SpawnableHeists.Count(),
        { Rioting: true } => Entity.SpawnableRiots.Count(),
        _ => Mission.Started ? 0 : 1,
    };

    private MissionLocationEntity Mission => Entity.MissionEntity;

    public void Construct(
        DistrictEntity entity, World world, City city, District district, DistrictUIEffects effects, CameraManager cameraManager, InfoPopupFactory infoPopups)
    {
        (Entity, _world, _city, _district, _effects, _cameraManager, _infoPopups) = (entity, world, city, district, effects, cameraManager, infoPopups);
        titleText.Text = entity.Title;
    }

    public void Hide(string requestId)
    {
        if (_hideRequests.Add(requestId)) Object.SetActive(false);
    }

    public void Show(string requestId)
    {
        if (_hideRequests.Remove(requestId)) Object.SetActive(true);
    }

    [Callable]
    public void Choose()
    {
        // In any other state of the world the press is ignored.
        if (_world.State is WorldState.Opened) _world.ClickHandler.Choose(_district);
    }

    public void Inform(string text) =>
        _infoPopups.CreateUI(new InfoPopupRequest(text, new Vector3(0, styleRecord.InfoPopupOffsetY, 0), RectTransform, LocalSpace: true));

    /// <summary>The text shows on the screen, because the panel may be hidden.</summary>
    public void InformFailed() => _infoPopups.CreateAbove(RectTransform, "failed", failed: true);

    protected override void Starting()
    {
        canvas.WorldCamera = _cameraManager.WorldUICamera;
        progressBar.HideInstant();
        _follower = new WorldFollower(_world, OnWorldOpen, Listen);
    }

    protected override void Destroying() => _follower?.Dispose();

    private void OnWorldOpen()
    {
        // Each opening starts the sparkles after a new delay, so that the districts don't twinkle in step.
        if (_effects.Playing(styleRecord.ClaimedIdleEffectPrefab)) _effects.Stop(styleRecord.ClaimedIdleEffectPrefab);
        Refresh();
    }

    private void Listen(Subscriptions whileOpen)
    {
        whileOpen.Add(() => Entity.OnCooldownTimerUpdated += OnTimer, () => Entity.OnCooldownTimerUpdated -= OnTimer);
        whileOpen.Add(() => Entity.OnRiotTimerUpdated += OnTimer, () => Entity.OnRiotTimerUpdated -= OnTimer);
        whileOpen.Add(() => Mission.OnStarted += Refresh, () => Mission.OnStarted -= Refresh);
        whileOpen.Add(() => Mission.OnCompleted += Refresh, () => Mission.OnCompleted -= Refresh);
        whileOpen.Add(() => _district.OnLocationsUpdated += OnLocations, () => _district.OnLocationsUpdated -= OnLocations);
        whileOpen.Add(() => _district.OnMissionClaimSequenceCompleted += Refresh, () => _district.OnMissionClaimSequenceCompleted -= Refresh);
        whileOpen.Add(() => _city.OnActiveDistrictChange += OnActiveChanged, () => _city.OnActiveDistrictChange -= OnActiveChanged);
        whileOpen.Add(() => _city.OnClaimableDistrictClaimed += OnClaimed, () => _city.OnClaimableDistrictClaimed -= OnClaimed);
        // Something may have changed while the cover opened.
        Refresh();

        // These drop the event's argument. Being named, they give equal delegates for adding and
        // removing, which a lambda written out twice wouldn't, and the handler would stay
        // attached.
        void OnTimer(Timer? timer) => Refresh();
        void OnLocations(DistrictLocationChangeArgs change) => Refresh();
        void OnActiveChanged(DistrictActivationArgs change) => Refresh();
        void OnClaimed(District district) => Refresh();
    }

    private void Refresh()
    {
        UpdateEffects();
        UpdateGraphics();
        UpdateBreadcrumb();
        UpdateProgressBar();
    }

    private void UpdateEffects()
    {
        var (effect, sparkles) = (styleRecord.ClaimedIdleEffectPrefab, _district.Finished && !Entity.Base);
        // Playing is true as soon as PlayAsync is called, even during the delay of up to half a
        // second, so another refresh in that time doesn't start the effect twice. It also keeps
        // Stop from logging an error for an effect that isn't there.
        if (sparkles == _effects.Playing(effect)) return;
        if (sparkles) _effects.PlayAsync(effect, RectTransform, Rng.Range(0, 0.5f)).Forget();
        else _effects.Stop(effect);
    }

    /// <summary>
    /// The first matching arm wins, so a cooldown outranks the claim state and a riot outranks the
    /// mission. The last arm is for a claimed district whose mission isn't under way. It has no
    /// logo, which turns the icon off; the reward takes its place if the mission is completed, but
    /// not if it hasn't started.
    /// </summary>
    private void UpdateGraphics()
    {
        (markerImage.Sprite, var logo) = Entity switch
        {
            { Base: true } => (styleRecord.CompletedMarkerSprite, styleRecord.DefaultLogo),
            { Cooldown: true } => (styleRecord.InProgressMarkerSprite, styleRecord.ContestedLogo),
            { State: not DistrictState.Claimed } => (styleRecord.InProgressMarkerSprite, Entity.Logo),
            { Rioting: true } => (styleRecord.CompletedMarkerSprite, styleRecord.ContestedLogo),
            { MissionEntity: { Started: true, Completed: false } } => (styleRecord.MissionMarkerSprite, styleRecord.MissionLogo),
            _ => (styleRecord.CompletedMarkerSprite, default),
        };
        iconImage.Enabled = logo.IsSet;
        if (logo.IsSet) iconImage.SetSprite(logo);
        readyMark.SetActive(Entity.State == DistrictState.Pending);
        ShowReward(!logo.IsSet && Mission.Completed);
    }

    private void ShowReward(bool shown)
    {
        Button.Key = shown ? ButtonKey.Continue : ButtonKey.None;
        var icon = iconImage.Transform;
        if (shown)
            _rewardGraphic ??= _effects.Spawn(styleRecord.RewardPrefab, icon.Parent!, icon.SiblingIndex, new Orientation(icon.Position, icon.Rotation));
        else if (_rewardGraphic is not null)
        {
            // Needs the same template as the spawn, since the pool manager is given both to take
            // the graphic back.
            _effects.Despawn(styleRecord.RewardPrefab, _rewardGraphic);
            _rewardGraphic = null;
        }
    }

    private void UpdateBreadcrumb()
    {
        // With 5 open heists and room for 3 markers the badge says 3, in step with the markers on
        // the map. A count of 0 hides it, as does a cooldown or a locked district.
        var count = Math.Min(BreadcrumbLocationCount, _district.MaxVisibleLocations);
        breadcrumb.SetActive(count > 0 && Entity is { State: not DistrictState.Locked, Cooldown: false });
        breadcrumbTitle.Text = count.ToString();
    }

    private void UpdateProgressBar()
    {
        // A cooldown goes first, then a riot that has a timer, then the mission of a claimed
        // district. A riot without a timer falls through to the mission's.
        var timer = Entity switch
        {
            { CooldownTimer: { } cooldown } => cooldown,
            { Rioting: true, RiotTimer: { } riot } => riot,
            { State: DistrictState.Claimed, MissionEntity.Completed: false } => Mission.Timer,
            _ => null,
        };
        // Comes before the early return, so it is updated even when the timer stays the same.
        progressBar.Invert = Entity.Cooldown;
        // Without this, a refresh for some other reason would show or hide the bar anew.
        if (timer == progressBar.Timer) return;
        progressBar.Timer = timer;
        // The plain Hide is kept for a panel that is active; one that was switched off, for
        // instance by a hide request, takes the instant way.
        if (timer is not null) progressBar.ShowInstant();
        else if (Object.ActiveInHierarchy) progressBar.Hide();
        else progressBar.HideInstant();
    }
}
