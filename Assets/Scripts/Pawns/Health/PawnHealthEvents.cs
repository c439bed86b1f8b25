using System;
using System.Collections.Generic;
using Corvane.Traits;
using Engine;

namespace Tarnwick.Pawns.Health;

/// <summary>Calls each of its events once, when health drops to it. Death forgets those that are left.</summary>
public sealed class PawnHealthEvents : Component
{
    private Pawn _pawn = null!;
    private float _min;
    private float _max;

    [Authored] public List<PawnHealthEvent> HealthEvents { get; private set; } = [];

    public void Construct(Pawn pawn) => _pawn = pawn;

    protected override void Starting()
    {
        var hp = _pawn.Entity.Traits.Hp;
        (_min, _max) = (hp.Min, hp.Max);
        hp.OnValueUpdated += OnHpChanged;
        _pawn.OnDeath += _ => HealthEvents.Clear();
    }

    protected override void Destroying() => _pawn.Entity.Traits.Hp.OnValueUpdated -= OnHpChanged;

    private void OnHpChanged(ValueEventArgs hp)
    {
        if (hp.NewValue >= hp.OldValue) return;
        var percent = _min == _max ? 0 : MathF.Round(Math.Clamp((hp.NewValue - _min) / (_max - _min), 0, 1) * 100);
        // Looked for anew each time, since an event may hurt the pawn again.
        while (HealthEvents.FindLastIndex(each => each.Percentage >= percent) is var index and >= 0)
        {
            var reached = HealthEvents[index];
            HealthEvents.RemoveAt(index);
            reached.OnReach?.Invoke();
        }
    }
}
