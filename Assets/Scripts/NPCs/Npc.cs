using System;
using System.Linq;
using Corvane.Traits.Modifiers;
using Corvane.Utility;
using Engine;
using Tarnwick.Npcs.Brain;
using Tarnwick.Pawns;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Npcs;

/// <summary>A character that the game leads. This object stays where it spawned; its <see cref="Pawn"/> is what moves.</summary>
public sealed class Npc : Component
{
    private const string StateRequest = "NpcState";

    private PawnFactory _pawnFactory = null!;
    private NpcStateType? _state;

    /// <summary>A one-shot event, raised when the pawn has its skin. Late listeners check <see cref="PawnSpawned"/> first.</summary>
    public event Action<Pawn>? OnPawnSpawned;

    public event Action<NpcStateType>? OnStateChanged;

    public NpcEntity Entity { get; private set; } = null!;
    public NpcBrain Brain { get; private set; } = null!;

    /// <summary>Null until the NPC has started.</summary>
    public Pawn Pawn { get; private set; } = null!;

    public bool PawnSpawned { get; private set; }

    /// <summary>The first state that it was given.</summary>
    public NpcStateType? InitialState { get; private set; }

    /// <summary>It can only be set once the pawn exists.</summary>
    public NpcStateType State
    {
        get => _state ?? NpcStateType.Static;
        set
        {
            if (_state == value) return;
            InitialState ??= value;
            _state = value;
            Freeze(value == NpcStateType.Static);
            OnStateChanged.TryInvoke(value);
        }
    }

    public void Construct(PawnFactory pawnFactory, NpcEntity entity, NpcBrain brain) => (_pawnFactory, Entity, Brain) = (pawnFactory, entity, brain);

    /// <summary>Applies the level's scale to damage and health, and fills the health up.</summary>
    public void ScaleStats()
    {
        var (damage, health) = Entity.StatsModifier;
        if (Changes(damage)) ApplyStatScale("damage", damage);
        if (Changes(health)) ApplyStatScale("max-hp", health);
        Pawn.Entity.Traits.ResetAttributes();

        static bool Changes(float scale) => scale > 0 && MathF.Abs(scale - 1) > 1e-6f;
    }

    /// <summary>Multiplies the present value of a stat.</summary>
    public void ApplyStatScale(string statId, float scale)
    {
        if (Pawn.Traits.Stats.Get(statId) is not { } stat) return;
        // The stat's percentages will also apply to the constant that is added here.
        var factor = 1 + stat.Modifiers.Values.Where(modifier => modifier.Type == ModifierType.Percentage).Sum(modifier => modifier.Value);
        if (factor != 0) stat.Modifiers.Add(Entity.Id, new Modifier(ModifierType.Constant, ValueType.Decimal, stat.Value * (scale - 1) / factor));
    }

    protected override void Starting()
    {
        var record = Entity.Record;
        var id = new PawnId(record.PawnRecord.Id, Guid.NewGuid().ToString());
        Pawn = _pawnFactory.Create(new CreatePawnRequest(id, record.PawnTemplate, record.PawnRecord, record.SkinAssetKeys.Random()!, Transform, Transform));
        Pawn.Entity.Traits.ModifySilently(Entity.Id, record.Modifiers);
        Pawn.OnRespawn += () => Pawn.ActivateSceneObject(Pawn.DeathRequest);
        if (Pawn.SkinHandler.Set) AnnouncePawn();
        else Pawn.SkinHandler.OnChanged += _ => AnnouncePawn();
    }

    // The weapon's entity is shared by all NPCs and outlives this one.
    protected override void Destroying() => Pawn?.Entity.Equipment.StopFollowingUpgrades();

    private void AnnouncePawn()
    {
        if (PawnSpawned) return;
        PawnSpawned = true;
        OnPawnSpawned.TryInvoke(Pawn);
        OnPawnSpawned = null;
    }

    private void Freeze(bool frozen)
    {
        Pawn.Interactor.Enabled = !frozen;
        if (frozen)
        {
            Pawn.Movement.Disable(StateRequest);
            Pawn.Combat.Disable(StateRequest);
        }
        else
        {
            Pawn.Combat.Enable(StateRequest);
            Pawn.Movement.Enable(StateRequest);
        }
    }
}
