/*
 * Runs the shop screen: it picks the tabs worth showing, fills a column of modules for the
 * selected one and passes presses on to the purchase handler. Opening selects a tab, loads its
 * modules and only then listens for changes. A tab change marks the old tab's breadcrumbs as
 * viewed and loads again. Module views are pooled in a list by position, and _shownTab tells
 * whether they are loaded.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Tabs;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens;

[Authored]
public record struct SeparateTabSettings(string TabName, Sprite Background, bool DisableScroll);

/// <summary>Shows the modules of the selected tab in a column that scrolls. A tab that has nothing to sell is hidden.</summary>
public sealed class ShopScreen : UIScreen
{
    /// <summary>
    /// Multiplied by the module's index, so the first module gets 0 and the fourth 0.15, and they
    /// jump in one after another.
    /// </summary>
    private const float AnimationStep = 0.05f;

    /// <summary>Whoever is still pressing means the popup that has just closed, so the goods behind it take no press for so long.</summary>
    private const float RestSeconds = 0.5f;

    /// <summary>
    /// Grows to the largest number of modules needed so far. Views beyond the current tab's count
    /// stay in it, unloaded.
    /// </summary>
    private readonly List<ShopModulePlaceholder> _modules = [];
    private ShopManager _shopManager = null!;
    private ShopOfferService _offerService = null!;
    private ISatellite _satellite = null!;
    private UIFactory _uiFactory = null!;
    /// <summary>
    /// Null while no tab is loaded. WarmUp doesn't set it, so ModulesLoaded stays false after
    /// warming up.
    /// </summary>
    private ShopTab? _shownTab;
    private Tween? _rest;

    [Authored(Required = true)] private ScrollView scrollRect = null!;
    [Authored(Required = true)] private CanvasGroup goods = null!;
    [Authored(Required = true)] private TabGroup tabGroup = null!;
    [Authored(Required = true)] private ShopScreenPurchaseHandler screenPurchaseHandler = null!;
    [Authored(Required = true)] private RectTransform moduleParent = null!;
    [Authored(Required = true)] private ShopModulePlaceholder modulePlaceholderTemplate = null!;
    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private Sprite defaultBackground = null!;
    [Authored] private SeparateTabSettings[] tabBackgrounds = [];

    /// <summary>The seconds that scrolling to a module takes.</summary>
    [Authored] private float scrollToSpeed = 0.35f;

    public event Action? OnCardClick;

    public bool ModulesLoaded => _shownTab is not null;

    private IEnumerable<ShopTab> Tabs => tabGroup.Tabs.OfType<ShopTab>();

    public void Construct(ShopManager shopManager, ShopOfferService offerService, ISatellite satellite, UIFactory uiFactory) =>
        (_shopManager, _offerService, _satellite, _uiFactory) = (shopManager, offerService, satellite, uiFactory);

    [Callable]
    public void BackButton() => ScreenManager.OpenPrevious(animate: true);

    public bool ScrollTo(ShopModuleRecord module) => ScrollToModule(module.Name);

    public bool ScrollTo(ShopModule module) => ScrollToModule(module.Value);

    /// <summary>Selects the module's tab and scrolls to it. Returns false when the module is not on show.</summary>
    public bool ScrollToModule(string moduleName)
    {
        // Gives up when the screen isn't open, the name is unknown or the module is locked.
        if (!ScreenOpened || Array.Find(_shopManager.Modules, module => module.Name == moduleName) is not { Unlocked: true } target) return false;
        // The tab is selected first, because _modules holds only the modules of the shown tab.
        Tabs.FirstOrDefault(tab => tab.TabName == target.Category)?.Select();
        var shown = _modules.FindAll(module => module.Object.ActiveSelf);
        // The right tab isn't enough: a module with nothing to show switches its own object off.
        if (!shown.Exists(module => module.Entity == target)) return false;

        var above = shown.TakeWhile(module => module.Entity != target).Sum(module => module.Height);
        // Keeps the column from scrolling past its end. With heights 300, 400 and 500 in a view of
        // 600, the third module lies at 700, but the farthest position is 1200 - 600 = 600, so 600
        // is used. A column shorter than the view gives 0.
        var farthest = float.Max(0, shown.Sum(module => module.Height) - scrollRect.View.Size.Y);
        // An earlier tween or leftover velocity would pull against the new movement.
        StopScrolling();
        moduleParent.MoveAnchoredYTo(float.Min(above, farthest), scrollToSpeed).Unscaled();
        return true;
    }

    /// <summary>Every card, pack and chest of the screen reports its press here.</summary>
    internal void OnCardClicked(ShopPurchaseRequest request)
    {
        // Raised for the press itself, before the handler decides, so listeners also hear of
        // presses that are then refused.
        OnCardClick.TryInvoke();
        screenPurchaseHandler.Purchase(request);
    }

    /// <summary>Builds the cards of the first tab once, behind the loading screen, so that the first opening doesn't stutter.</summary>
    internal override void WarmUp()
    {
        // On an open screen the loop below would refill and unload the modules that the player is
        // looking at.
        if (ScreenOpened) return;
        foreach (var (index, entity) in ModulesOf(Tabs.First()).Index()) FillModule(index, entity).Unload();
    }

    protected override void Open()
    {
        base.Open();
        // The order matters. SetupTabs may move the selection away from a tab that it hides, and
        // LoadModules reads the final selection. OnTabChanged is subscribed after both, so these
        // first selections don't load the modules a second time.
        tabGroup.SelectFirstTab();
        SetupTabs();
        LoadModules();
        WhileOpen.Add(() => tabGroup.OnTabChanged += OnTabChanged, () => tabGroup.OnTabChanged -= OnTabChanged);
        WhileOpen.Add(() => _offerService.OnUpdated += SetupTabs, () => _offerService.OnUpdated -= SetupTabs);
        WhileOpen.Add(() => Popups.OnClose += OnPopupClosed, () => Popups.OnClose -= OnPopupClosed);
        WhileOpen.Add(() => _satellite.OnDisconnected += BackButton, () => _satellite.OnDisconnected -= BackButton);
        WhileOpen.Add(UIManager.UIResourcePanel.HideFuelPanel, UIManager.UIResourcePanel.SetFuelPanelPreviousState);
        // The loop variable is new in each round, so both lambdas of a pair keep their own tab.
        foreach (var tab in Tabs) WhileOpen.Add(() => tab.OnUnavailable += OnLockedTabClicked, () => tab.OnUnavailable -= OnLockedTabClicked);
    }

    protected override void Close()
    {
        base.Close();
        _shopManager.ViewAllBreadcrumbs();
    }

    protected override void Closed()
    {
        UnloadModules();
        base.Closed();
    }

    private IEnumerable<ShopModuleEntity> ModulesOf(ShopTab tab) =>
        _shopManager.Modules.Where(module => module.Unlocked && module.Category == tab.TabName).OrderBy(module => module.Order);

    private void SetupTabs()
    {
        foreach (var tab in Tabs) tab.Object.SetActive(ModulesOf(tab).Any(_shopManager.HasSomethingToShow));
        // Moves on when the selected tab has just been hidden or none is selected. If no tab is
        // visible, the selection stays as it is.
        if (tabGroup.SelectedTab is not { Object.ActiveSelf: true }) Tabs.FirstOrDefault(tab => tab.Object.ActiveSelf)?.Select();
    }

    private void OnTabChanged()
    {
        // _shownTab still names the tab being left, and LoadModules replaces it in the next step.
        if (_shownTab is not null) _shopManager.ViewCategoryBreadcrumbs(_shownTab.TabName);
        LoadModules();
    }

    private void OnPopupClosed(UIPopup popup)
    {
        // Restarts the wait: with popups closing at 0 and 0.3 seconds, the goods take presses
        // again at 0.8, not at 0.5.
        _rest?.Kill();
        goods.Interactable = false;
        _rest = Tweens.Later(RestSeconds, () => goods.Interactable = true).Unscaled().For(this);
    }

    private void OnLockedTabClicked() => Audio(Sounds.InputFeedback.Unavailable);

    private void LoadModules()
    {
        // Comes before _shownTab is set, because unloading resets it to null. It also ends the
        // modules' subscriptions, which Initialize would otherwise add again.
        UnloadModules();
        var tab = _shownTab = (ShopTab)tabGroup.SelectedTab!;
        // A tab without an entry gets the struct's default, so it has the default background and
        // scrolls.
        var settings = Array.Find(tabBackgrounds, entry => entry.TabName == tab.TabName);
        backgroundImage.Sprite = settings.Background ?? defaultBackground;
        scrollRect.Vertical = !settings.DisableScroll;
        foreach (var (index, entity) in ModulesOf(tab).Index()) FillModule(index, entity).Animations.JumpIn(index * AnimationStep);
    }

    private ShopModulePlaceholder FillModule(int index, ShopModuleEntity entity)
    {
        // Callers must count up from 0. The pool grows by one view at a time, and an index beyond
        // Count would fail in the next line.
        if (index == _modules.Count) _modules.Add(_uiFactory.Spawn(modulePlaceholderTemplate, moduleParent));
        _modules[index].Initialize(this, entity);
        return _modules[index];
    }

    private void UnloadModules()
    {
        _shownTab = null;
        foreach (var module in _modules) module.Unload();
        // The tween must be stopped before the position is reset, or it would move the column away
        // from the top again.
        StopScrolling();
        moduleParent.AnchoredPosition = moduleParent.AnchoredPosition with { Y = 0 };
    }

    private void StopScrolling()
    {
        Tweens.Kill(moduleParent);
        scrollRect.Velocity = default;
    }
}
