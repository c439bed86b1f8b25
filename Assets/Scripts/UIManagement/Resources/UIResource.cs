using System;
using System.Collections;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions.ClickActions;
using Tarnwick.LoadingScreens;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Popups.BuyCurrency;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>One counter of the resource panel. It counts towards its item's amount in steps; a press leads to where more is sold.</summary>
public sealed class UIResource : CanvasComponent
{
    private const float PulseSeconds = 0.15f;
    private const float IncreaseScale = 1.1f;
    private const float DecreaseScale = 0.9f;
    private const int MostSteps = 10;

    // A gain is shown a little late, because its flight may start only a few frames after the server's reply.
    private const float GainDelay = 0.25f;

    private IItemEntity _item = null!;
    private AssetManager _assetManager = null!;
    private LoadingScreen _loadingScreen = null!;
    private ScreenManager _screenManager = null!;
    private ShopManager _shopManager = null!;
    private Routine? _counting;
    private Tween? _pulse;
    private Tween? _bump;
    private Tween? _gain;
    private Tween? _visit;
    private bool _plusAvailable = true;

    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private LoadableImage icon = null!;
    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private SceneObject plusIcon = null!;
    [Authored(Required = true)] private ParticleSystem sparks = null!;
    [Authored(Required = true)] private ShopScrollToModuleAction scrollAction = null!;

    /// <summary>The fuel counter runs this action instead of leading to the shop.</summary>
    [Authored] private OpenPopupAction? popupAction;

    /// <summary>How long a counter that came for one reward stays after the last landing.</summary>
    [Authored] private float visitSeconds = 4;

    /// <summary>Flights of this item end here.</summary>
    [Authored(Required = true)] public RectTransform IconPivot { get; private set; } = null!;

    public string ResourceId => _item.Id.Value;

    /// <summary>The number that is displayed at the moment.</summary>
    public long Amount { get; private set; }

    /// <summary>The amount that is still flying.</summary>
    internal int Queued
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>A flight may start before the server has added its amount. That must not pull the number down.</summary>
    private long Target => Math.Max(0, Math.Max(_item.Count - Queued, Math.Min(Amount, _item.Count)));

    public void Construct(
        IItemEntity item, AssetManager assetManager, LoadingScreen loadingScreen, ScreenManager screenManager,
        ShopManager shopManager)
    {
        (_item, _assetManager) = (item, assetManager);
        (_loadingScreen, _screenManager, _shopManager) = (loadingScreen, screenManager, shopManager);
    }

    public void Show()
    {
        EndVisit();
        Object.SetActive(true);
    }

    public void Hide()
    {
        EndVisit();
        Object.SetActive(false);
    }

    /// <summary>The plus mark also stays hidden while the shop is locked, and for what nobody sells.</summary>
    public void PlusAvailable(bool available)
    {
        _plusAvailable = available;
        ShowPlus();
    }

    [Callable]
    public void FindInShop()
    {
        if (_loadingScreen.Visible || _loadingScreen.Toggling || _screenManager.Active is { Busy: true }) return;
        if (ResourceId == _assetManager.Data.Fuel.Id)
        {
            popupAction?.Execute();
            return;
        }
        if (_screenManager.Active is { } screen) screen.Popups.OfferCurrency(_shopManager, _item.Id);
        scrollAction.Execute(ShopModuleHelper.GetModuleName(ResourceId));
    }

    /// <summary>Pops the counter in and lets it leave again by itself. A counter that is shown for good stays as it is.</summary>
    internal void ShowBriefly()
    {
        if (Object.ActiveSelf && _visit is null) return;
        if (!Object.ActiveSelf) Transform.LocalScale = Vector3.Zero;
        Object.SetActive(true);
        _visit?.Kill();
        _visit = new Sequence().For(this).Unscaled()
            .Append(Transform.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
            .Wait(visitSeconds)
            .Append(Transform.ScaleTo(0, 0.2f).Ease(Ease.InBack))
            .OnComplete(Hide);
    }

    internal void Bump()
    {
        if (!Object.ActiveInHierarchy) return;
        _bump?.Kill();
        _bump = icon.Transform.ScaleTo(1, 0.28f).From(new Vector3(1.4f)).Ease(Ease.OutCubic).Unscaled();
        sparks.Play();
        ShowBriefly();
    }

    // A hidden counter follows its item too, so that it knows the old amount when a flight brings it in.
    protected override void Waking()
    {
        icon.SetSprite(_item.Sprite);
        _item.OnUpdate += OnItemUpdate;
    }

    protected override void Destroying() => _item.OnUpdate -= OnItemUpdate;

    protected override void Enabling()
    {
        _shopManager.OnUnlocked += ShowPlus;
        ShowPlus();
        Write(Target);
    }

    protected override void Disabling()
    {
        _shopManager.OnUnlocked -= ShowPlus;
        _pulse?.Kill();
        title.Transform.LocalScale = Vector3.One;
    }

    private void EndVisit()
    {
        _visit?.Kill();
        _visit = null;
        Transform.LocalScale = Vector3.One;
    }

    private void ShowPlus()
    {
        var sold = ResourceId == _assetManager.Data.Fuel.Id || (_shopManager.Unlocked
            && (ShopModuleHelper.GetModuleName(ResourceId) is not null || _shopManager.TryGetShopOfferRecords(_item.Id, out _)));
        button.Interactable = sold;
        plusIcon.SetActive(sold && _plusAvailable && _shopManager.Unlocked);
    }

    private void OnItemUpdate(IItemEntity item)
    {
        if (item.Count < Amount) Refresh();
        else if (!_gain.Running()) _gain = Tweens.Later(GainDelay, Refresh).For(this).Unscaled();
    }

    private void Refresh()
    {
        StopRoutine(_counting);
        if (Object.ActiveInHierarchy) _counting = StartRoutine(CountTo(Target));
        else Amount = Target;
    }

    private IEnumerator CountTo(long target)
    {
        if (target != Amount) Pulse(target > Amount ? IncreaseScale : DecreaseScale);
        var step = Math.Max(1, Math.Abs(target - Amount) / MostSteps);
        while (Amount != target)
        {
            yield return null;
            Write(Amount + Math.Clamp(target - Amount, -step, step));
        }
        Pulse(1);
    }

    private void Pulse(float scale)
    {
        _pulse?.Kill();
        _pulse = title.Transform.ScaleTo(scale, PulseSeconds).Unscaled();
    }

    private void Write(long amount)
    {
        Amount = amount;
        title.Text = amount.ToSuffixed();
    }
}
