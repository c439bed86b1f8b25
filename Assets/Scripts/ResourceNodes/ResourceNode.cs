using System;
using System.Collections.Generic;
using Corvane.Traits;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.UIManagement.Fly;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.ResourceNodes;

/// <summary>A tree, a rock or a heap of scrap in a level. It takes hits, shows its stage, drops its goods and tells the server.</summary>
public sealed class ResourceNode : Component, ITarget, ILevelObject, IContainsItems
{
    private ResourceNodeService _service = null!;
    private ResourceNodeVisualDrop _visualDrop = null!;
    private ILogger _logger = null!;
    private ILevelEntity? _levelEntity;
    private CityLevelService? _cityLevelService;

    /// <summary>Raised when a pawn's tool is too weak for the node.</summary>
    public event Action<Pawn>? OnDamageDeclined;

    /// <summary>Raised when the object goes away for any reason. <see cref="OnDestroyed"/> is only raised by the last hit.</summary>
    public event Action? OnDestroying;

    /// <summary>The server stores the node under this id, so it must be unique in the whole game.</summary>
    [Authored] public string Id { get; set; } = "";

    [Authored] public ResourceNodeRecord Record { get; private set; } = null!;

    /// <summary>Attackers and effects aim here instead of at the node's origin.</summary>
    [Authored] public Transform? FocusPoint { get; private set; }

    [Authored] public Collider Collider { get; private set; } = null!;

    /// <summary>The parent of the stage models, which shakes on a hit.</summary>
    [Authored] public SceneObject StagesObject { get; private set; } = null!;

    /// <summary>Model i shows when i stages are gone.</summary>
    [Authored] public MeshRenderer[] Stages { get; private set; } = [];

    /// <summary>The number of stages that are gone when the level starts.</summary>
    [Authored] public int InitialStage { get; private set; }

    [Authored] public ResourceNodeState DefaultState { get; private set; }

    /// <summary>The node can't be hit while one of these stands.</summary>
    [Authored] public List<ResourceNode> BlockerNodes { get; private set; } = [];

    [Authored] public AuthoredEvent OnFirstHit { get; private set; } = new();
    [Authored] public AuthoredEvent<DamageContext> OnHpChanged { get; private set; } = new();
    [Authored] public AuthoredEvent OnStageChanged { get; private set; } = new();
    [Authored] public AuthoredEvent OnDestroyed { get; private set; } = new();

    public ResourceNodeEntity Entity { get; private set; } = null!;
    public IEquipmentEntity? RequiredEquipment { get; set; }

    public ResourceNodeEffects? Effects => Get<ResourceNodeEffects>();

    /// <summary>A node belongs to the nearest zone among its parents.</summary>
    public LevelZone? Zone => Object.GetInParents<LevelZone>();

    public TraitsHandler Traits => Entity.Traits;
    public ItemContainer[] Items => Entity.Resources;

    /// <summary>The tool level that it takes to break the node.</summary>
    public int Level => Entity.Level;

    /// <summary>False once the node is used up, in this session or an earlier one.</summary>
    public bool Standing => this.IsAlive() && Entity is { Health.Value: > 0 };

    public bool Blocked => BlockerNodes.Exists(static blocker => blocker.Standing);
    public bool Available => Standing && Object.ActiveInHierarchy && !Blocked && (Entity.State & ResourceNodeState.Locked) == 0;

    public Transform AimPoint => FocusPoint ?? Transform;

    int IContainsItems.AccessibilityLevel => Level;
    Transform ITarget.Transform => AimPoint;
    Transform ISearchable.Transform => AimPoint;

    public void Construct(
        ResourceNodeEntity entity, ResourceNodeService service, ResourceNodeVisualDrop visualDrop, ILogger logger,
        ILevelEntity? levelEntity = null, CityLevelService? cityLevelService = null)
    {
        (Entity, _service, _visualDrop, _logger, _levelEntity, _cityLevelService) = (entity, service, visualDrop, logger, levelEntity, cityLevelService);
        entity.Patch(new ResourceNodePatch(entity.State == ResourceNodeState.Default ? DefaultState : null, InitialStage));
        entity.OnHpChanged += OnHpChanged.Invoke;
        entity.OnStageChanged += OnEntityStageChanged;
    }

    public void Damage(DamageContext context)
    {
        if (!Standing) return;
        if (Entity.FullHealth) OnFirstHit.Invoke();
        Entity.Damage(context);
        if (Standing) return;
        OnDestroyed.Invoke();
        Object.Destroy();
    }

    public void DeclineDamage(Pawn pawn) => OnDamageDeclined.TryInvoke(pawn);

    [Callable]
    public void Unlock()
    {
        if (Entity.State.HasFlag(ResourceNodeState.Unlocked)) _logger.Warning("Trying to unlock already unlocked resource node.", Object);
        else _service.Unlock(Entity, _levelEntity);
    }

    protected override void Starting()
    {
        if (Standing) ShowStage();
        else Object.Destroy();
    }

    protected override void Destroying()
    {
        Entity?.OnHpChanged -= OnHpChanged.Invoke;
        Entity?.OnStageChanged -= OnEntityStageChanged;
        OnDestroying.TryInvoke();
    }

    private void OnEntityStageChanged(ResourceNodeChangeStageEventArgs change)
    {
        var drop = Entity.GetItemDrop(Entity.InitialStage, change.StageBeforeAttack, change.StageAfterAttack);
        var flyers = _visualDrop.Drop(this, change.DamageContext.Attacker, drop);
        _service.Update(Entity, _levelEntity, accepted =>
        {
            if (!accepted)
            {
                flyers.Discard();
                return;
            }
            flyers.Confirm();
            _cityLevelService?.Track(drop);
        });
        if (Standing) ShowStage();
        OnStageChanged.Invoke();
    }

    private void ShowStage()
    {
        for (var i = 0; i < Stages.Length; i++) Stages[i].Object.SetActive(i == Entity.TotalStages - Entity.Stage);
    }
}
