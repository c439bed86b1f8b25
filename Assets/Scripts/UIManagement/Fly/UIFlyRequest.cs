using System;
using Engine;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.UIManagement.Fly;

/// <summary>A flight of <paramref name="Amount"/> flyers. Start and end may be UI rectangles or objects in the world.</summary>
public readonly record struct UIFlyRequest(Transform StartTransform, Transform EndTransform, IUIFlyerDto UIFlyerDto, int Amount, UIFlySettings Settings)
{
    public UIFlyEvents UIFlyEvents { get => Settings.UIFlyEvents; set => Settings.UIFlyEvents = value; }
    public Action? OnStart { get => Settings.OnStart; set => Settings.OnStart = value; }
    public Action? OnUpdate { get => Settings.OnUpdate; set => Settings.OnUpdate = value; }
    public Action? OnComplete { get => Settings.OnComplete; set => Settings.OnComplete = value; }
    public IUIFlySequence? FlySequence { get => Settings.FlySequence; set => Settings.FlySequence = value; }
    public UIFlyTweenParams? SequenceParams { get => Settings.SequenceParams; set => Settings.SequenceParams = value; }
    public UIFlyContainerSettings? ContainerSettings { get => Settings.ContainerSettings; set => Settings.ContainerSettings = value; }
    public bool SkipConfirmation { get => Settings.AutoConfirm; set => Settings.AutoConfirm = value; }
}

/// <summary>A stack of items that flies to wherever it is counted. The stack is copied.</summary>
public readonly struct UIFlyItemDto(ItemContainer itemContainer, Transform startTransform, UIFlySettings? uiFlySettings = null)
{
    public ItemContainer ItemContainer { get; } = new(itemContainer, 1);

    public Transform StartTransform { get; } = startTransform;

    public UIFlySettings UIFlySettings { get; } = uiFlySettings ?? new UIFlySettings();
}
