using System;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Npcs;

// TODO: Behaviour, targets and loot are missing.
/// <summary>Somebody whom the game leads. So far it only knows whether it may act.</summary>
public sealed class Npc : Component
{
    private NpcStateType _state;

    public event Action<NpcStateType>? OnStateChanged;

    [Authored] public Pawn? Pawn { get; set; }

    public bool PawnSpawned => Pawn.IsAlive();

    /// <summary>The first state that it was given.</summary>
    public NpcStateType? InitialState { get; private set; }

    public NpcStateType State
    {
        get => _state;
        set
        {
            InitialState ??= value;
            if (_state == value) return;
            _state = value;
            OnStateChanged.TryInvoke(value);
        }
    }
}
