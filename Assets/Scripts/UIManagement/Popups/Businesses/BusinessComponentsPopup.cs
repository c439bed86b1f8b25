/*
 * Opening spawns one tile per component into _rows, selects one of them and subscribes to upgrade
 * results and inventory changes. Every change of selection goes through SelectComponent, which
 * swaps the previewed tile, moves the camera and rebuilds the upgrade panel. The upgrade button
 * only starts a service call; its result arrives through OnUpgradeSuccess, which decides whether
 * the same button now leads on to another component. The child popups lie over hidden content, and
 * OnClickClose works out whether a press ends a child, goes back to the upgrade popup or closes
 * this one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Businesses;
using Tarnwick.Businesses.Components;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>
/// The main popup of a built business. The player picks a component, the camera shows it, and each upgrade fills the bar towards the
/// business's next level. The info and upgrade popups take the place of its content and share its close button.
/// </summary>
public sealed class BusinessComponentsPopup : BusinessPopup
{
    private const float ScrollMargin = 30;

    /// <summary>
    /// Open fills it in the order of the business's components and Closed empties it. SelectNext
    /// relies on that order.
    /// </summary>
    private readonly List<BusinessComponentUI> _rows = [];
    private BusinessService _service = null!;
    private BusinessComponentGraphicsService _graphics = null!;
    private BusinessShowcase _showcase = null!;
    private BusinessComponentUIFactory _rowFactory = null!;
    private ResourceDeficitViewer _deficit = null!;
    private Inventory _inventory = null!;
    /// <summary>
    /// While true, a press on the upgrade button selects another component instead of upgrading.
    /// OnUpgradeSuccess sets it, and selecting a different row clears it.
    /// </summary>
    private bool _nextButtonActive;
    /// <summary>
    /// Set when the info popup took the place of the upgrade popup, so that the next close press
    /// brings the upgrade popup back.
    /// </summary>
    private bool _reopenUpgradePopup;
    /// <summary>
    /// When true, closing the child closes this popup too, instead of showing its content again.
    /// </summary>
    private bool _standalone;

    [Authored(Required = true)] private Label mainTabTitle = null!;
    [Authored(Required = true)] private BusinessComponentUI uiPrefab = null!;
    [Authored(Required = true)] private ScrollView scrollRect = null!;
    [Authored(Required = true)] private BusinessComponentsSelection businessComponentsSelection = null!;
    [Authored(Required = true)] private BusinessUpgradeComponentPanel businessUpgradeComponentPanel = null!;
    [Authored(Required = true)] private ServerButton upgradeComponentButton = null!;
    [Authored(Required = true)] private BusinessProgressPanel businessProgress = null!;
    [Authored(Required = true)] private Button infoButton = null!;
    [Authored(Required = true)] private ParticleSystem selectedItemUpgradeFX = null!;

    /// <summary>These are hidden while a child popup shows.</summary>
    [Authored] private SceneObject[] objectsToHide = [];

    /// <summary>The standalone modes point the camera at this component.</summary>
    [Authored] private BusinessComponentRecord? businessDeskComponentRecord;

    /// <summary>A lesson points at the tile of this component, and then at the button that upgrades it.</summary>
    [Authored(Required = true)] private BusinessComponentRecord lessonComponentRecord = null!;

    [Authored(Required = true)] private TutorialStepUI lessonPointer = null!;
    [Authored(Required = true)] private TutorialStepUI upgradePointer = null!;

    /// <summary>A component was upgraded, which may change what every row can afford.</summary>
    public event Action? OnConfirmUpgrade;

    public BusinessComponentUI? SelectedBusinessComponentUI { get; private set; }

    public void Construct(
        BusinessService service, BusinessComponentGraphicsService graphics, BusinessShowcase showcase, BusinessComponentUIFactory rowFactory,
        ResourceDeficitViewer deficit, Inventory inventory) =>
        (_service, _graphics, _showcase, _rowFactory, _deficit, _inventory) = (service, graphics, showcase, rowFactory, deficit, inventory);

    public void SelectComponent(BusinessComponentUI row)
    {
        // The frame is shown again even for the row that is already selected. The rest is for a
        // real change only, so a repeated press neither restarts the preview nor clears
        // _nextButtonActive.
        businessComponentsSelection.Show(row.RectTransform);
        if (row == SelectedBusinessComponentUI) return;
        SelectedBusinessComponentUI?.Deselect();
        // This has to be set before ShowBusiness, which reads it to find the component for the
        // camera.
        SelectedBusinessComponentUI = row;
        row.Select();
        var taught = IsInLesson(row);
        upgradePointer.Object.SetActive(taught);
        // The player may also get there with the button that goes on to the next component.
        if (taught) lessonPointer.CompleteStep();
        ShowBusiness();
        _nextButtonActive = false;
        businessUpgradeComponentPanel.Rebuild(row.Entity);
        ScrollIntoView(row.RectTransform);
        Audio(Sounds.InputFeedback.SelectItem);
    }

    /// <summary>
    /// The first case that fits wins: a component at its final level is refused with "max level"
    /// before the business's own limit is looked at, and the cost is checked only once the button
    /// is ready.
    /// </summary>
    [Callable]
    public void OnClickUpgradeComponent()
    {
        if (SelectedBusinessComponentUI is not { Entity: var component }) return;
        if (_nextButtonActive) SelectNext();
        else if (component.MaxLevelReached) upgradeComponentButton.Refuse("max level");
        else if (component.MaxLevelForBusinessReached)
        {
            businessProgress.PlayFocusFX();
            Audio(Sounds.InputFeedback.UpgradeAvailable);
            upgradeComponentButton.Refuse("higher business level required");
        }
        else if (!upgradeComponentButton.CheckReady()) return;
        else if (_deficit.ResourceInDeficit(component.UpgradeCost)) upgradeComponentButton.Refuse(Helper.CostRefusal(component.UpgradeCost));
        else upgradeComponentButton.Run(session => _service.ComponentUpgradeAsync(Entity, component, session));
    }

    [Callable]
    public void OnClickUpgradeBusiness()
    {
        if (!Toggling) OpenChild<BusinessUpgradePopup>();
    }

    /// <summary>
    /// The result of TryClosePopup tells whether the upgrade popup was showing, and so whether
    /// closing the info popup must lead back to it.
    /// </summary>
    [Callable]
    public void OnClickInfo()
    {
        if (Toggling) return;
        _reopenUpgradePopup = Screen.Popups.TryClosePopup<BusinessUpgradePopup>();
        OpenInfoPopup();
    }

    public override void OnClickClose()
    {
        // The type pattern covers both child popups before && applies, so the press is dropped
        // only while one of them is toggling.
        if (Screen.Popups.Active.Any(popup => popup is BusinessInfoPopup or BusinessUpgradePopup && popup.Toggling)) return;
        var closedChild = Screen.Popups.TryClosePopup<BusinessInfoPopup>() || Screen.Popups.TryClosePopup<BusinessUpgradePopup>();
        infoButton.Show();
        // If the info popup was opened from the upgrade popup, the first press closes it and
        // reopens the upgrade popup, the second shows this popup's content, and the third closes
        // this popup. In standalone mode the second press already closes everything.
        if (_reopenUpgradePopup) OpenChild<BusinessUpgradePopup>();
        else if (closedChild && !_standalone) SetContentVisible(true);
        else base.OnClickClose();
        _reopenUpgradePopup = false;
    }

    protected override void Open()
    {
        base.Open();
        mainTabTitle.Text = $"LVL {Entity.Level} {Entity.Title}";
        foreach (var component in Entity.Components.Values)
        {
            _rows.Add(_rowFactory.Create(uiPrefab, scrollRect.Content!));
            _rows[^1].Setup(component, this);
        }
        // The layout must be up to date here, because the lesson pointer copies a tile's position
        // and the first selection measures one to scroll to it.
        Layouts.ForceRebuild(scrollRect.Content!);
        PlaceLessonPointer();
        businessProgress.Show(Entity);
        WhileOpen.Add(() => _service.OnComponentUpgraded += OnUpgradeSuccess, () => _service.OnComponentUpgraded -= OnUpgradeSuccess);
        if (upgradePointer.Live && _rows.Find(IsInLesson) is { } taught) SelectComponent(taught);
        else SelectNext();
        // A task's reward can come while the popup is open.
        WhileOpen.AddInventory(_inventory, FollowMoney);

        // The assignment inside the condition sets _standalone, which stays false for other kinds
        // of context. If both flags are set, the info popup wins.
        if (Context is not BusinessComponentsPopupContext context || !(_standalone = context.OpenInfoStandalone || context.OpenUpgradeStandalone)) return;
        if (context.OpenInfoStandalone) OpenInfoPopup();
        else OpenChild<BusinessUpgradePopup>();
        // This replaces the selection made above. If no row belongs to the desk component, that
        // earlier selection stays.
        if (_rows.Find(row => row.Entity.Id.RecordId == businessDeskComponentRecord?.Id) is { } desk) SelectComponent(desk);
    }

    protected override void ShowBusiness()
    {
        if (SelectedBusinessComponentUI is { Entity: var component }) _showcase.Activate(component);
    }

    /// <summary>
    /// The selected tile is deselected here, while it still belongs to this popup, so that its
    /// preview ends. The tiles are handed back only in Closed.
    /// </summary>
    protected override void Close()
    {
        _showcase.Deactivate();
        SelectedBusinessComponentUI?.Deselect();
        base.Close();
    }

    protected override void Closed()
    {
        // The rows must be returned before the list is cleared, since the factory walks this same
        // list.
        _rowFactory.ReturnAll(uiPrefab, _rows);
        _rows.Clear();
        base.Closed();
    }

    private void FollowMoney()
    {
        foreach (var row in _rows) row.UpdateLevelPanel();
        // The button is left alone while it leads to the next component, so that the text from
        // SetNextText stays.
        if (!_nextButtonActive && SelectedBusinessComponentUI is { Entity: var selected }) businessUpgradeComponentPanel.RebuildUpgradeButton(selected);
    }

    private bool IsInLesson(BusinessComponentUI row) => row.Entity.Id.RecordId == lessonComponentRecord.Id;

    /// <summary>
    /// For a business without the lesson's component the pointer is hidden and gets no button.
    /// </summary>
    private void PlaceLessonPointer()
    {
        var row = _rows.Find(IsInLesson);
        lessonPointer.Object.SetActive(row is not null);
        lessonPointer.SetButton(row?.Get<Button>());
        if (row is not null) lessonPointer.Transform.Position = row.Transform.Position;
    }

    /// <summary>It prefers the next row that the player can afford, and then any row that can still grow.</summary>
    private void SelectNext()
    {
        // With rows A, B, C and B selected, the search runs C, A, B, C, so it wraps round and
        // tries the selected row after the others. With nothing selected, SkipWhile skips all rows
        // and the search starts at A.
        var after = _rows.SkipWhile(row => row != SelectedBusinessComponentUI).Skip(1);
        var next = after.Concat(_rows).FirstOrDefault(row => row.CanBeUpgraded()) ?? _rows.Find(row => !row.Entity.MaxLevelForBusinessReached);
        // When all rows are at the business's limit and none can be upgraded, the first row is
        // chosen. Without rows nothing is selected.
        if ((next ?? _rows.FirstOrDefault()) is { } chosen) SelectComponent(chosen);
    }

    /// <summary>The player may have selected another row while the call ran, so the panel is rebuilt for the selected one.</summary>
    private void OnUpgradeSuccess(BusinessComponentUpgradedEventArgs args)
    {
        // An upgrade of a component that has no row here is ignored.
        if (_rows.Find(row => row.Entity == args.Component) is not { } upgraded || SelectedBusinessComponentUI is not { Entity: var selected }) return;
        if (args.Component.Level == 1) _graphics.Reset(args.Component);
        Audio(Sounds.InputFeedback.Success);
        upgraded.PlayUpgradeFX();
        selectedItemUpgradeFX.Play();
        businessProgress.LaunchUpgradeParticle(upgraded.Transform);
        businessUpgradeComponentPanel.Rebuild(selected);
        // If the selected component has reached the limit and another has not, the button leads
        // on. If all have reached it, the flag stays false and a press is refused with the hint
        // about the business level.
        _nextButtonActive = selected.MaxLevelForBusinessReached && !_rows.TrueForAll(row => row.Entity.MaxLevelForBusinessReached);
        // This comes after Rebuild, which sets up the panel for the selected component and would
        // otherwise have the last word on the button.
        if (_nextButtonActive) businessUpgradeComponentPanel.SetNextText();
        OnConfirmUpgrade.TryInvoke();
    }

    private void OpenInfoPopup()
    {
        infoButton.HideInstant();
        OpenChild<BusinessInfoPopup>();
    }

    private void OpenChild<T>() where T : BusinessPopup
    {
        SetContentVisible(false);
        // The child's context carries no OnClose, so the opener's callback runs when this popup
        // closes and not when a child does.
        Screen.Popups.Open<T>(new OpenRequest { Context = new BusinessPopupContext(Entity), SkipQueue = true, OnOpen = CloseIfOrphaned });
    }

    /// <summary>A child has no close button, so it must not stay when this popup closed while the child was loading.</summary>
    private void CloseIfOrphaned(UIPopup child)
    {
        if (State is not UIPopupState.Opened) Screen.Popups.Close(child, animate: false);
    }

    private void SetContentVisible(bool visible)
    {
        foreach (var part in objectsToHide) part.SetActive(visible);
    }

    private void ScrollIntoView(RectTransform row)
    {
        var (view, content) = (scrollRect.View, scrollRect.Content!);
        if (!scrollRect.VerticalNeeded) return;
        // This is the row's height above the view's centre, negative below it. Dividing by M22
        // turns world units into the view's own units.
        var offset = (row.Position.Y - view.ToWorldPoint(new Vector3(view.Rect.Center, 0)).Y) / view.ToWorld.M22;
        // With a view 600 high, a row 100 high and an offset of -280, the overhang is 280 + (100 -
        // 600) / 2 = 30. The content then moves up by 30 + 30 = 60, which leaves the row's lower
        // edge 30 inside the view. At an offset of -250 the overhang is 0 and nothing moves.
        var overhang = MathF.Abs(offset) + (row.Size.Y - view.Size.Y) / 2;
        if (overhang > 0) content.AnchoredPosition -= Vector2.UnitY * MathF.CopySign(overhang + ScrollMargin, offset);
    }
}
