using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Utility;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Interactions.PickupNodes;

/// <summary>Something that the player collects by walking into it.</summary>
public sealed class PickupNode : Component, ILevelObject, IContainsItems
{
    private const float Reach = 1.5f;

    private Interaction _interaction = null!;
    private IInteractor? _toucher;

    [Authored] private PickupNodeAnimation? pickupAnimation;

    /// <summary>The server stores the pickup under this id, so it must be unique in the whole game.</summary>
    [Authored] public string Id { get; set; } = "";

    [Authored] public PickupNodeRecord Record { get; private set; } = null!;

    /// <summary>The visible part, which shrinks away.</summary>
    [Authored] public SceneObject Content { get; private set; } = null!;

    /// <summary>A pickup that isn't savable comes back whenever its level loads.</summary>
    [Authored] public bool Savable { get; private set; } = true;

    [Authored] public MeshRenderer[] Stages { get; private set; } = [];

    /// <summary>Raised at the touch.</summary>
    [Authored] public AuthoredEvent OnPick { get; private set; } = new();

    /// <summary>Raised when the server has granted the reward.</summary>
    [Authored] public AuthoredEvent OnPicked { get; private set; } = new();

    public PickupNodeEntity Entity { get; private set; } = null!;

    public LevelZone? Zone => Object.GetInParents<LevelZone>();
    public bool DestroyOnPickup => pickupAnimation is null;
    public ItemContainer[] Items => Entity.Reward.Items;
    public bool Available => Entity is { Collected: false };

    int IContainsItems.AccessibilityLevel => 0;

    public void Construct(PickupNodeEntity entity, Interaction interaction) => (Entity, _interaction) = (entity, interaction);

    [Callable]
    public void Pickup(IInteractor interactor)
    {
        if (interactor is not PawnInteractor || Entity.Collected) return;
        _toucher = interactor;
        _interaction.Enabled = false;
        OnPick.Invoke();
        if (DestroyOnPickup) Object.Destroy();
    }

    /// <summary>Lets the player try again after a failed call. While he stays where he is, it tries again by itself.</summary>
    internal void PutBack()
    {
        if (!this.IsAlive()) return;
        _interaction.Enabled = true;
        Tweens.Later(Retry.FirstPause, () =>
        {
            if (_interaction.Enabled && _toucher is Component { Object.ActiveInHierarchy: true } toucher
                && Vector3.Distance(toucher.Transform.Position, Transform.Position) < Reach) Pickup(_toucher);
        }).For(this).Unscaled();
    }

    protected override void Starting()
    {
        Entity.OnPickedUp += OnPicked.Invoke;
        if (Savable && Entity.Collected) Object.Destroy();
    }

    protected override void Destroying() => Entity?.OnPickedUp -= OnPicked.Invoke;
}
