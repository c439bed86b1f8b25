using System;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The callbacks of one flight. <see cref="UIFlySettings"/> says when each of them runs.</summary>
public record struct UIFlyEvents(Action? OnStart = null, Action? OnUpdate = null, Action? OnComplete = null);

/// <summary>The clock of a flight's tweens. An unscaled flight goes on while the game is paused.</summary>
public readonly record struct UIFlyTweenParams(bool Unscaled);

/// <summary>How a flight behaves. The fly system never changes this object, so several flights can share one.</summary>
public sealed class UIFlySettings(
    UIFlyEvents uiFlyEvents = default, IUIFlySequence? flySequence = null, UIFlyTweenParams? sequenceParams = null,
    UIFlyContainerSettings? containerSettings = null, bool autoConfirm = false, bool droppable = true)
{
    public UIFlyEvents UIFlyEvents { get; set; } = uiFlyEvents;

    /// <summary>The animation of each flyer. Null means the <see cref="UIFlyDropSequence"/>.</summary>
    public IUIFlySequence? FlySequence { get; set; } = flySequence;

    /// <summary>Null means unscaled time.</summary>
    public UIFlyTweenParams? SequenceParams { get; set; } = sequenceParams;

    public UIFlyContainerSettings? ContainerSettings { get; set; } = containerSettings;

    /// <summary>The flyers don't wait for <see cref="UIFlyerGroup.Confirm"/>.</summary>
    public bool AutoConfirm { get; set; } = autoConfirm;

    /// <summary>In a run with a full trunk, the loot stays on the ground instead of flying.</summary>
    public bool Droppable { get; set; } = droppable;

    /// <summary>The items aren't loot, so even during a run they fly to the bag and leave the trunk alone.</summary>
    public bool SkipsTrunk { get; set; }

    /// <summary>Runs once, after all flyers were created.</summary>
    public Action? OnStart
    {
        get => UIFlyEvents.OnStart;
        set => UIFlyEvents = UIFlyEvents with { OnStart = value };
    }

    /// <summary>Runs for every arriving flyer except the last.</summary>
    public Action? OnUpdate
    {
        get => UIFlyEvents.OnUpdate;
        set => UIFlyEvents = UIFlyEvents with { OnUpdate = value };
    }

    /// <summary>Runs once, when the last flyer arrives or a level starts to load.</summary>
    public Action? OnComplete
    {
        get => UIFlyEvents.OnComplete;
        set => UIFlyEvents = UIFlyEvents with { OnComplete = value };
    }

    /// <summary>Runs instead of <see cref="OnComplete"/> when flyers were discarded or never confirmed.</summary>
    public Action? OnDiscarded { get; set; }

    /// <summary>Makes the bag show itself when the flight starts and pop for each flyer that lands.</summary>
    public UIFlySettings LandIn(InventoryFlyPivot bag)
    {
        OnStart += bag.Show;
        OnUpdate += bag.PopIcon;
        OnComplete += bag.PopIcon;
        return this;
    }

    internal UIFlySettings Copy() => (UIFlySettings)MemberwiseClone();
}
