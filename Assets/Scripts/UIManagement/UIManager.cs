using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core.Loading;
using Tarnwick.Features;
using Tarnwick.Shop.UI;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>The root of the game scene's own interface: what lies on it is shared by all screens.</summary>
public sealed class UIManager : CanvasComponent, IGameGate
{
    private readonly List<CanvasHit> _positionOverUIResults = [];
    private AssetManager _assetManager = null!;
    private ScreenManager _screenManager = null!;
    private FeatureService _featureService = null!;
    private SessionSteps _sessionSteps = null!;

    /// <summary>Popups that leave the bag of their screen in sight.</summary>
    [Authored] private AssetKey[] popupsWithFlyPivotOverride = [];

    [Authored(Required = true)] private InventorySlideInFlyPivot inventorySlideInFlyPivot = null!;

    /// <summary>Once, when the gameplay screen is there. Whoever may come late asks <see cref="Loaded"/> first.</summary>
    public event Action? OnLoaded;

    /// <summary>True when a hint comes, false when it starts to go.</summary>
    public event Action<bool>? OnShowHint;

    [Authored(Required = true)] public UIManagerComponentLoader UIManagerComponentLoader { get; private set; } = null!;

    /// <summary>Where floating labels hang.</summary>
    [Authored(Required = true)] public RectTransform InfoPopupParent { get; private set; } = null!;

    [Authored(Required = true)] public RectTransform OffscreenIndicatorParent { get; private set; } = null!;
    [Authored(Required = true)] public UIResourcePanel UIResourcePanel { get; private set; } = null!;
    [Authored(Required = true)] public ShopOfferUIManager ShopOfferUIManager { get; private set; } = null!;
    [Authored(Required = true)] public HUDButtonManager HUDButtonManager { get; private set; } = null!;
    [Authored(Required = true)] public CampaignShopSlideInFlyPivot CampaignShopSlideInFlyPivot { get; private set; } = null!;

    /// <summary>The bag of the open screen, if it has one of its own. See <see cref="OfferBag"/>.</summary>
    public InventoryFlyPivot? InventoryFlyPivotOverride { get; set; }

    /// <summary>Where rewards land now: in the screen's own bag, unless a popup covers it.</summary>
    public InventoryFlyPivot InventoryFlyPivot =>
        InventoryFlyPivotOverride is { } own && (_screenManager.Active is not { } screen || LeaveBagInSight(screen.Popups)) ? own : inventorySlideInFlyPivot;

    public bool Loaded { get; private set; }

    public RectTransform CanvasRectTransform => RectTransform;

    /// <summary>What a pixel of the window measures on the canvas.</summary>
    public Vector2 ScreenToDisplayRatio => RectTransform.Size / Window.Size;

    public LayerMask UILayermask => _assetManager.Data.LayerMasks.UI;

    bool IGameGate.Open => Loaded;

    public void Construct(AssetManager assetManager, ScreenManager screenManager, FeatureService featureService, SessionSteps sessionSteps)
    {
        _assetManager = assetManager;
        _screenManager = screenManager;
        _featureService = featureService;
        _sessionSteps = sessionSteps;
    }

    public T? GetUIComponent<T>() where T : UIManagerComponent => UIManagerComponentLoader.GetUIComponent<T>();

    public void PreloadUIComponent<T>(Action? onLoaded = null) where T : UIManagerComponent => UIManagerComponentLoader.PreloadComponent<T>(onLoaded);

    /// <summary>Whether a press at that pixel belongs to the interface. What names no layer counts as on its canvas's.</summary>
    public bool PositionOverUI(Vector2 screenPosition)
    {
        Pointers.RaycastAll(screenPosition, _positionOverUIResults);
        var over = false;
        foreach (var hit in _positionOverUIResults) over |= UILayermask.Has(hit.Object.Layer == 0 ? hit.Canvas.Root.Object.Layer : hit.Object.Layer);
        _positionOverUIResults.Clear();
        return over;
    }

    public void ShowHint(HintUIRequest request) => PreloadUIComponent<HintUI>(() =>
    {
        var hint = GetUIComponent<HintUI>()!;
        hint.OnShowHint -= PassOnHint;
        hint.OnShowHint += PassOnHint;
        hint.Show(request);
    });

    /// <summary>A screen with a bag of its own offers it while it is open, so that rewards land there.</summary>
    public void OfferBag(InventoryFlyPivot bag, bool offered)
    {
        if (offered) InventoryFlyPivotOverride = bag;
        else if (InventoryFlyPivotOverride == bag) InventoryFlyPivotOverride = null;
    }

    public void ShowSidePanels() => SetSidePanels(true);

    public void HideSidePanels() => SetSidePanels(false);

    protected override void Starting() => Load().Forget();

    private void ShareRatio() => UIManagement.ScreenToDisplayRatio.Value = ScreenToDisplayRatio;

    private async Task Load()
    {
        PreloadUIComponent<BlackBars.BlackBars>();
        if (_featureService.Unlocked(FeatureConstants.WORLD)) PreloadUIComponent<CityTransition>();
        await _sessionSteps.Run("The interface could not be loaded", LoadGameplayScreen);
        ShareRatio();
        Get<CanvasScaler>()!.OnResized += ShareRatio;
        Loaded = true;
        OnLoaded.TryInvoke();
    }

    private Task LoadGameplayScreen(CancellationToken canceller)
    {
        var loaded = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        _screenManager.Load<GameplayScreen>(_ => loaded.SetResult(), loaded.SetException);
        return loaded.Task;
    }

    private bool LeaveBagInSight(PopupsManager popups) =>
        !popups.AnyOpen || popups.Active.Any(popup => popupsWithFlyPivotOverride.Contains(popup.AssetKey));

    private void PassOnHint(bool shown) => OnShowHint.TryInvoke(shown);

    private void SetSidePanels(bool shown)
    {
        ShopOfferUIManager.Object.SetActive(shown);
        HUDButtonManager.Object.SetActive(shown);
    }
}
