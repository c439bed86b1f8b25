using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives.UI;

/// <summary>
/// The tile at the top of the window that shows the story's current objective. When the objective is complete, the tile celebrates,
/// flies off, claims it and drops back in with the next one.
/// </summary>
public sealed class ObjectivePanelUI : CanvasComponent
{
    private const string CITY_LEVEL_HIDE_REQUEST_ID = "CityLevel";
    private const string OBJECTIVE_DONE_TITLE = "done";
    private const float ALTERED_POSITION_Y = 42;

    private readonly RequestSet _hideRequests = new();
    private ObjectiveService _service = null!;
    private ObjectiveShowcase _showcase = null!;
    private ConstructionShowcase _constructions = null!;
    private LevelManager _levelManager = null!;
    private ScreenManager _screenManager = null!;
    private PlayerPlaceService _place = null!;
    private InfoPopupFactory _infoPopups = null!;
    private TutorialUIHandler _talks = null!;
    private TutorialPointers _pointers = null!;
    private Subscriptions _whileShown = null!;
    private bool _claiming;

    [Authored(Required = true)] private ObjectivePanelUIAnimations animations = null!;
    [Authored(Required = true)] private Sprite incompletePanelUI = null!;
    [Authored(Required = true)] private Sprite completePanelUI = null!;
    [Authored(Required = true)] private Image background = null!;
    [Authored(Required = true)] private Label titleText = null!;
    [Authored(Required = true)] private ObjectiveItemShowcaseUI showcaseItem = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;
    [Authored(Required = true)] private Canvas canvas = null!;
    [Authored(Required = true)] private ObjectiveRequirementPanelUI requirementPanel = null!;
    [Authored(Required = true)] private LayoutElement room = null!;

    /// <summary>How wide the panel is while nothing, one item, two items and so on are asked for, if the window has room.</summary>
    [Authored(Required = true)] private IReadOnlyList<float> widthForNeeds = [];

    /// <summary>Raised when a tap starts a showcase from the gameplay screen.</summary>
    public event Action<ObjectiveEntity>? OnClicked;

    [Authored(Required = true)] public Button Button { get; private set; } = null!;

    public ObjectiveEntity? Objective { get; private set; }

    /// <summary>Whether the panel shows in a chapter's level. A completed objective waits for this.</summary>
    public bool Available => Objective is not null && _hideRequests.Empty && _levelManager.Loaded;

    public void Construct(
        ObjectiveService service, ObjectiveShowcase showcase, LevelManager levelManager, ScreenManager screenManager, PlayerPlaceService place,
        InfoPopupFactory infoPopups, TutorialUIHandler talks, TutorialPointers pointers, ConstructionShowcase constructions)
    {
        (_service, _showcase, _levelManager) = (service, showcase, levelManager);
        (_screenManager, _place, _infoPopups, _talks, _pointers, _constructions) = (screenManager, place, infoPopups, talks, pointers, constructions);
    }

    /// <summary>The panel returns when every id that hid it has shown it again.</summary>
    public void Show(string requestId) => Request(requestId, hidden: false, animate: true);

    public void ShowInstant(string requestId) => Request(requestId, hidden: false, animate: false);

    public void Hide(string requestId) => Request(requestId, hidden: true, animate: true);

    public void HideInstant(string requestId) => Request(requestId, hidden: true, animate: false);

    public int GetSortingOrder() => canvas.SortingOrder;

    public void SetSortingOrder(int value) => canvas.SortingOrder = value;

    [Callable]
    public void ShowcaseObjective()
    {
        if (Objective is null) return;
        while (_screenManager.Active is not (GameplayScreen or OverviewScreen))
        {
            var left = _screenManager.ActiveAssetKey;
            _screenManager.OpenPrevious(animate: true);
            if (_screenManager.ActiveAssetKey != left) continue;
            _screenManager.Open<GameplayScreen>(animate: true);
            break;
        }
        // What is done needs no way any more. From above, the panel still leads home, where the next one comes.
        if (!Objective.Completed) OnClicked.TryInvoke(Objective);
        else _pointers.Skip();
        if (_screenManager.Active is OverviewScreen overview) overview.Showcase(Objective);
        else if (!Objective.Completed && !_showcase.Activate(new ObjectiveShowcaseRequest(Objective)) && !_showcase.Active)
            SayBelow(Objective.OnMap || Objective.IsRaid ? "take the drone" : Objective.InInventory ? "in your gear" : "not around here");
    }

    public void SayBelow(string text)
    {
        var panel = Button.RectTransform;
        _infoPopups.CreateUI(new InfoPopupRequest(text, panel.ToWorldPoint(new Vector3(panel.Rect.Center.X, panel.Rect.Min.Y - 50, 0))));
    }

    protected override void Starting()
    {
        _whileShown = new Subscriptions(this);
        var whileAlive = new Subscriptions(this);
        whileAlive.Add(() => _levelManager.OnLoaded += OnLevelLoaded, () => _levelManager.OnLoaded -= OnLevelLoaded);
        whileAlive.Add(() => _place.OnChanged += FollowPlace, () => _place.OnChanged -= FollowPlace);
        requirementPanel.OnChanged += Arrange;
        if (_levelManager is { Loaded: true, Active: { } level }) OnLevelLoaded(level);
    }

    private void Request(string id, bool hidden, bool animate)
    {
        if (hidden ? _hideRequests.Add(id) : _hideRequests.Remove(id)) animations.SetVisible(!hidden, animate);
    }

    private void FollowPlace() => Request(CITY_LEVEL_HIDE_REQUEST_ID, hidden: _place.Current is PlayerPlace.Run, animate: false);

    private void OnLevelLoaded(Level level)
    {
        if (!_claiming) ShowCurrent();
    }

    private void ShowCurrent()
    {
        if (_levelManager.Active?.Entity is not { } level || !_service.TryGetCurrent(level.Id, ObjectiveCatalogues.MAIN, out var objective)) return;
        Button.Subject = Objective = objective;
        _whileShown.Clear();
        _whileShown.Add(() => objective.OnUpdate += ShowProgress, () => objective.OnUpdate -= ShowProgress);
        _whileShown.Add(() => objective.OnCompleted += OnCompleted, () => objective.OnCompleted -= OnCompleted);
        _whileShown.Add(() => objective.OnClaimed += OnClaimed, () => objective.OnClaimed -= OnClaimed);
        titleText.Text = objective.Title;
        background.Sprite = incompletePanelUI;
        Arrange();
        // An objective that was done early drops in empty, so that the player sees it fill.
        var progress = objective.Completed ? 0 : objective.Progress;
        progressBar.Title!.Text = $"{progress}/{objective.MaxProgress}";
        progressBar.SetProgressInstant((float)progress / objective.MaxProgress);
        animations.DropIn();
        if (objective.Completed) OnCompleted(objective);
    }

    /// <summary>The requirement strip takes the bar's place. With neither of them, the title stands in the middle.</summary>
    private void Arrange()
    {
        if (Objective is not { } objective) return;
        var celebrating = background.Sprite == completePanelUI;
        var counts = celebrating || !requirementPanel.Visible && (objective.MaxProgress > 1 || objective.Type == ObjectiveType.ITEM);
        progressBar.Object.SetActive(counts);
        room.PreferredWidth = widthForNeeds[requirementPanel.Rows];
        var title = titleText.RectTransform;
        title.AnchoredPosition = title.AnchoredPosition with { Y = counts || requirementPanel.Visible ? ALTERED_POSITION_Y : 0 };
        var own = new ObjectiveItemShowcaseBuilderUI(objective.Icon, objective.IconDescription) { CompletedIndicator = celebrating };
        showcaseItem.Setup(requirementPanel.ShowcaseOverride == default ? own : requirementPanel.ShowcaseOverride);
    }

    private void ShowProgress(ObjectiveEntity objective)
    {
        progressBar.Title!.Text = $"{objective.Progress}/{objective.MaxProgress}";
        progressBar.SetProgress((float)objective.Progress / objective.MaxProgress);
    }

    private void OnCompleted(ObjectiveEntity objective)
    {
        if (!_claiming) Claim(objective).Forget();
    }

    // Somebody else may claim the objective, for example a developer tool.
    private void OnClaimed(ObjectiveEntity objective)
    {
        if (!_claiming) ShowCurrent();
    }

    private async Task Claim(ObjectiveEntity objective)
    {
        _claiming = true;
        var done = Time.RealNow;
        await Tasks.WaitUntil(() => Available && !animations.Moving, Lifetime);
        ShowProgress(objective);
        await Tasks.Delay(progressBar.FillAnimationDuration, Lifetime, scaled: false);
        background.Sprite = completePanelUI;
        Arrange();
        // The line about an objective that was done early would be cut short by the line about the next one. On the map nobody speaks.
        progressBar.Title!.Text = !_talks.Quiet && _place.Current is PlayerPlace.Map ? "back to town" : OBJECTIVE_DONE_TITLE;
        // The map will do too, because a district's objectives follow one another there. So will a popup, from which he may go on at once.
        await Tasks.WaitUntil(() => Available && _place.InSight && _talks.Quiet && !_pointers.NewSince(done) && !_constructions.Active, Lifetime);
        progressBar.Title.Text = OBJECTIVE_DONE_TITLE;
        animations.CelebrateAndLeave();
        // The player may follow the pointer in the last moment.
        await Tasks.WaitUntil(() => Available && !animations.Moving && !_pointers.NewSince(done), Lifetime);
        if (objective is { Completed: true, Claimed: false }) await _service.Claim(objective, Lifetime);
        if (!objective.Claimed)
        {
            // The server refused. The same objective is still current, so it is claimed again after the pause.
            animations.DropIn();
            await Tasks.Delay(Retry.FirstPause, Lifetime, scaled: false);
        }
        _claiming = false;
        ShowCurrent();
    }
}
