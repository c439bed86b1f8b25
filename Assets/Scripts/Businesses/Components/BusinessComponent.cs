/*
 * Turns a component's level into what the scene shows: one active stage, its timeline, its
 * authored events and, on an upgrade, an effect with a bounce. Attach binds the entity and brings
 * the object up to its present level; after that the entity's OnUpgrade drives ShowLevel. The
 * stage is computed from the entity at each read and never stored, so the entity's level must
 * already be patched when OnUpgrade is raised.
 */
using System;
using System.Linq;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Levels;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Particles;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Businesses.Components;

/// <summary>One stage of a component's look.</summary>
[Authored]
public sealed class BusinessComponentGraphicsPerUpgrade
{
    private MeshRenderer[]? _meshRenderers;

    public SceneObject Stage { get; set; } = null!;

    /// <summary>The component's timeline player plays it while the stage shows.</summary>
    public Timeline? PlayableAsset { get; set; }

    public AssetKey? UpgradeFXAssetKey { get; set; }
    public Orientation FXOrientation { get; set; } = new();

    /// <summary>
    /// The search runs on first use and its result is kept, so renderers added under Stage later
    /// aren't included.
    /// </summary>
    internal MeshRenderer[] MeshRenderers => _meshRenderers ??= [.. Stage.GetAllInChildren<MeshRenderer>()];
}

/// <summary>Shows one component of a business in the stage that its level has reached.</summary>
public sealed class BusinessComponent : Component, ILevelObject
{
    private const float BounceSeconds = 0.35f;
    private static readonly Vector3 Squashed = new(1.25f, 0.55f, 1.25f);

    private WorldParticleManager _particles = null!;

    [Authored(Required = true)] private BusinessComponentRecord record = null!;
    [Authored] private SceneObject[] disableOnStart = [];
    [Authored] private TimelinePlayer? timelinePlayer;

    /// <summary>Each entry belongs to the record's sprite at the same index, which says at which level it begins.</summary>
    [Authored] private BusinessComponentGraphicsPerUpgrade[] graphicsPerUpgrade = [];

    public event Action? OnAttached;

    [Authored] public string Id { get; private set; } = "";
    [Authored] public LevelZone? Zone { get; private set; }
    [Authored] public BusinessUpgradeEvent[] UpgradeEvents { get; private set; } = [];
    [Authored] public BusinessUpgradeEvent[] RepeatableUpgradeEvents { get; private set; } = [];

    public string RecordId => record.Id;

    /// <summary>It is null until the business has this component.</summary>
    public BusinessComponentEntity? Entity { get; private set; }

    public bool Attached => Entity is not null;

    /// <summary>It is null until the component is placed.</summary>
    public BusinessComponentGraphicsPerUpgrade? ActiveGraphics => graphicsPerUpgrade.ElementAtOrDefault(Stage);

    /// <summary>
    /// Before placement this is the first entry, since -1 + 1 is 0. At the last stage it is null.
    /// </summary>
    public BusinessComponentGraphicsPerUpgrade? NextGraphics => graphicsPerUpgrade.ElementAtOrDefault(Stage + 1);
    public MeshRenderer[] Stages => ActiveGraphics?.MeshRenderers ?? [];

    /// <summary>
    /// Capped at the last entry: with 3 entries, an entity stage of 4 gives 2. Without an entity or
    /// without entries it is -1, which ElementAtOrDefault turns into null.
    /// </summary>
    private int Stage => Math.Min(Entity?.Stage ?? -1, graphicsPerUpgrade.Length - 1);

    public void Construct(WorldParticleManager particles) => _particles = particles;

    /// <summary>
    /// Call it once for each object: every call subscribes, while Destroying unsubscribes once,
    /// from the current entity.
    /// </summary>
    public void Attach(BusinessComponentEntity entity)
    {
        Entity = entity;
        // At level 3 this replays the entries up to level 2, in array order, and ShowLevel then
        // runs those for 3. Passing the full level would run that repeatable entry twice.
        BusinessUpgradeEvent.RunUpTo(RepeatableUpgradeEvents, entity.Level - 1);
        ShowLevel(entity.Level);
        entity.OnUpgrade += OnUpgrade;
        OnAttached.TryInvoke();
    }

    protected override void Waking()
    {
        foreach (var hidden in disableOnStart) hidden.SetActive(false);
        ShowStage();
    }

    protected override void Destroying() => Entity?.OnUpgrade -= OnUpgrade;

    private void ShowStage()
    {
        foreach (var graphics in graphicsPerUpgrade) graphics.Stage.SetActive(graphics == ActiveGraphics);
        // A component that isn't placed yet must not be an invisible wall.
        Get<Collider>()?.Enabled = ActiveGraphics is not null;
    }

    private void ShowLevel(int level)
    {
        ShowStage();
        // This happens at every level, even when the stage stays the same. A stage without a
        // timeline leaves the player as it was.
        if (timelinePlayer is not null && ActiveGraphics?.PlayableAsset is { } timeline)
        {
            timelinePlayer.Asset = timeline;
            timelinePlayer.Play();
        }
        BusinessUpgradeEvent.RunAt(UpgradeEvents, level);
        BusinessUpgradeEvent.RunAt(RepeatableUpgradeEvents, level);
    }

    private void OnUpgrade(BusinessComponentEntity entity)
    {
        ShowLevel(entity.Level);
        if (ActiveGraphics is not { } graphics) return;
        _particles.SpawnEffect(graphics.UpgradeFXAssetKey, graphics.FXOrientation, Transform);
        // Without this, two upgrades within 0.35 seconds would leave two tweens driving the same
        // scale.
        Tweens.Kill(graphics.Stage.Transform);
        graphics.Stage.Transform.ScaleTo(1, BounceSeconds).From(Squashed).Ease(Ease.OutBack);
    }
}
