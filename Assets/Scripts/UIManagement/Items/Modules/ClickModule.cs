using System;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ItemStats;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>A click opens the stats of a piece of equipment, or a hint with the name of any other item.</summary>
public sealed class ClickModule : ItemElementModule
{
    private UIManager _uiManager = null!;
    private ScreenManager _screenManager = null!;
    private Action<ItemElement>? _reaction;

    /// <summary>A handler replaces the usual reaction. The handlers are dropped when the cell is deactivated.</summary>
    public event Action<ItemElement>? OnClick
    {
        add => React(_reaction + value);
        remove => React(_reaction - value);
    }

    [Authored(Required = true)] public Button Button { get; set; } = null!;

    public void Construct(UIManager uiManager, ScreenManager screenManager) => (_uiManager, _screenManager) = (uiManager, screenManager);

    [Callable]
    public void OnButtonClick()
    {
        if (_reaction is not null) _reaction.TryInvoke(ItemElement);
        else ShowDetails();
    }

    public void ShowDetails()
    {
        if (ItemElement.ItemEntity is EquipmentItemEntity equipment)
            _screenManager.Active?.Popups.Open<ItemStatsPopup>(new OpenRequest { Context = new ItemStatsPopupContext(equipment), SkipQueue = true });
        else if (ItemElement.ItemEntity is { } item)
            _uiManager.ShowHint(new HintUIRequest(item.Name, HintPivotType: HintPivotType.Horizontal, GlowActivated: true, Button: Button));
    }

    public void SetFeedbackScaleSize(Vector3 feedbackScaleSize) => Button.SetFeedbackScale(feedbackScaleSize);

    public void ResetFeedbackScaleSize() => Button.ResetToDefaults();

    /// <summary>An empty cell doesn't give way like a button.</summary>
    public override void Rebuild() => (Button.Subject, Button.Interactable) = (ItemElement.ItemEntity, ItemElement.ItemEntity is not null);

    public override void Disable()
    {
        React(null);
        ResetFeedbackScaleSize();
    }

    private void React(Action<ItemElement>? reaction) =>
        (_reaction, Button.Key) = (reaction, reaction is null ? ButtonKey.Explain : ButtonKey.None);
}
