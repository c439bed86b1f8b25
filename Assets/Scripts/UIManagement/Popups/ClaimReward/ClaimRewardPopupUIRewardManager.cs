using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Popups.ClaimReward;

/// <summary>The grid of a claim popup. It keeps the rewards off the counters until they fly there.</summary>
public sealed class ClaimRewardPopupUIRewardManager : CanvasComponent
{
    private const float HideSeconds = 0.3f;
    private const float DelayStep = 0.1f;
    private const float CompleteDelay = 0.15f;

    private readonly List<ItemContainer> _heldBack = [];
    private AssetManager _assetManager = null!;
    private UIFly _uiFly = null!;
    private UIManager _uiManager = null!;
    private CanvasScaler? _scaler;

    [Authored(Required = true)] private LootGrid lootGrid = null!;
    [Authored(Required = true)] private ScrollView scrollRect = null!;
    [Authored(Required = true)] private GridLayout gridGroup = null!;
    [Authored(Required = true)] private ParticleSystem highlightParticle = null!;

    /// <summary>The height that the rest of the window takes. The view grows with its rows into what is left, and scrolls beyond it.</summary>
    [Authored] private float heightOfOthers = 800;

    private float MaxHeight => ((RectTransform)RectTransform.Parent!).Size.Y - heightOfOthers;

    public void Construct(AssetManager assetManager, UIFly uiFly, UIManager uiManager) =>
        (_assetManager, _uiFly, _uiManager) = (assetManager, uiFly, uiManager);

    public bool ScrollEnabled() => gridGroup.RectTransform.Size.Y > MaxHeight;

    /// <summary>Lines with an amount of 0 are left out.</summary>
    public void RespawnResources(IEnumerable<ItemContainer> items)
    {
        ReleaseAll();
        lootGrid.Show(items.Where(stack => stack.Amount >= 1));

        // The sparkles stay in the upper part of a cell, away from its amount.
        var highlight = new LayerModule.LayerObject(highlightParticle, null, new Vector2(0, 30), new Vector3(0.8f));
        foreach (var cell in lootGrid.Cells)
        {
            var layers = cell.Get<LayerModule>();
            // The player may look into the shop first.
            layers.KeepObjectsOnDisable = true;
            layers.SpawnForegroundObject<ParticleSystem>(highlight);
            if (cell.ItemContainer is not { Item: { } item } stack) continue;
            _uiManager.UIResourcePanel.Queue(item.Id, stack.Amount);
            _heldBack.Add(stack);
        }
        Fit();
    }

    /// <summary>Shrinks the visible cells in a diagonal wave while their items fly off, and calls back shortly after the last has begun.</summary>
    public void Claim(Action onComplete)
    {
        scrollRect.Enabled = false;
        var lastDelay = 0f;
        var rows = lootGrid.Cells.Where(IsVisible).GroupBy(cell => MathF.Round(cell.Transform.LocalPosition.Y));
        foreach (var (row, cells) in rows.Index())
        {
            foreach (var (column, cell) in cells.Index())
            {
                var delay = DelayStep * (row + column);
                lastDelay = MathF.Max(lastDelay, delay);
                var scale = cell.Get<ScaleModule>();
                scale.OnHideStart += () => Fly(cell);
                scale.Hide(HideSeconds, delay, Ease.InBack);
            }
        }
        Tweens.Later(lastDelay + CompleteDelay, onComplete).For(this).Unscaled();
    }

    protected override void Enabling()
    {
        _scaler = Object.GetInParents<CanvasScaler>();
        _scaler?.OnResized += Fit;
    }

    protected override void Disabling()
    {
        _scaler?.OnResized -= Fit;
        // This covers cells that were scrolled out of view, and a popup that was closed from outside.
        ReleaseAll();
    }

    /// <summary>Takes as few rows as the width allows, and makes them equally long.</summary>
    private void Fit()
    {
        var grid = gridGroup.RectTransform;
        var count = Math.Max(lootGrid.Cells.Count, 1);
        var room = RectTransform.Size.X - gridGroup.Padding.Sum.X + gridGroup.Spacing.X;
        var most = Math.Max((int)(room / (gridGroup.CellSize.X + gridGroup.Spacing.X)), 1);
        var rows = (count + most - 1) / most;
        gridGroup.ConstraintCount = (count + rows - 1) / rows;
        Layouts.ForceRebuild(grid);
        RectTransform.SetSize(Axis.Vertical, MathF.Min(grid.Size.Y, MaxHeight));
        scrollRect.Enabled = ScrollEnabled();
    }

    private bool IsVisible(ItemElement cell)
    {
        var y = RectTransform.ToLocalPoint(cell.Transform.Position).Y - RectTransform.Rect.Center.Y;
        return MathF.Abs(y) <= (RectTransform.Size.Y + cell.RectTransform.Size.Y) / 2;
    }

    private void Fly(ItemElement cell)
    {
        if (cell.ItemContainer is not { Item: { } item } stack) return;
        Release(stack);
        var settings = new UIFlySettings(flySequence: _assetManager.References.UIFlyRewardClaimSequence, autoConfirm: true) { SkipsTrunk = true };
        var bag = _uiManager.InventoryFlyPivot;
        if (item is not EquipmentItemEntity) _uiFly.Run(new UIFlyItemDto(stack, cell.Transform, settings));
        else _uiFly.Run(new UIFlyRequest(cell.Transform, bag.Pivot, new UIFlyerEquipmentDto(item.Sprite, item.Rarity), 1, settings.LandIn(bag)));
    }

    private void Release(ItemContainer stack)
    {
        if (_heldBack.Remove(stack) && _uiManager.IsAlive()) _uiManager.UIResourcePanel.Dequeue(stack.Item!.Id, stack.Amount);
    }

    private void ReleaseAll()
    {
        foreach (var stack in _heldBack.ToArray()) Release(stack);
    }
}
