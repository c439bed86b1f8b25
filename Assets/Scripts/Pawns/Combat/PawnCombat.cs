using System;
using Engine;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Combat;

// TODO: Finding targets and attacking are missing.
/// <summary>Whom a pawn fights, and whether it may. It doesn't look for targets by itself: pawns hold no tools yet.</summary>
public sealed class PawnCombat : Component
{
    private readonly RequestSet _disableRequests = new();
    private readonly RequestSet _combatRequests = new();
    private ITarget? _focus;

    public event Action? OnCombatEnter;
    public event Action? OnCombatExit;
    public event Action? OnAttackStart;
    public event Action? OnAttackEnd;

    public bool InCombat => !_combatRequests.Empty;

    public ITarget? Focus
    {
        get => _focus;
        internal set
        {
            if (_focus == value) return;
            _focus = value;
            (value is null ? OnAttackEnd : OnAttackStart).TryInvoke();
        }
    }

    public void Enable(string requestId)
    {
        if (_disableRequests.Remove(requestId)) Enabled = true;
    }

    public void Disable(string requestId)
    {
        if (!_disableRequests.Add(requestId)) return;
        Enabled = false;
        Focus = null;
    }

    public void EnterCombat(string requestId)
    {
        if (_combatRequests.Add(requestId)) OnCombatEnter.TryInvoke();
    }

    public void ExitCombat(string requestId)
    {
        if (_combatRequests.Remove(requestId)) OnCombatExit.TryInvoke();
    }
}
