/*
 * Checks when status effects tick, expire and leave their collection, above all when they change
 * it from inside their own callbacks. Time passes only through Update, which calls the handler's
 * OnUpdate. The nested Effect records its ticks and removals, and can run an action in the middle
 * of an update.
 */
using System;
using System.Collections.Generic;
using Corvane.Traits;
using Corvane.Traits.StatusEffects;

namespace Packages.Tests.Traits;

public class StatusEffectTests
{
    private sealed class Effect(ITraitsHandler traits, float tickRate, bool permanent, float duration, Action? onTick = null)
        : StatusEffectEntity(traits, "effect", tickRate, permanent, duration)
    {
        public List<float> Ticks { get; } = [];
        public int Removals { get; private set; }

        /// <summary>
        /// Notes the time the effect has lasted so far, then runs the action while the collection
        /// is still going through its effects.
        /// </summary>
        public override void Tick()
        {
            Ticks.Add(CurrentDuration);
            onTick?.Invoke();
        }

        public override void Remove()
        {
            Removals++;
            base.Remove();
        }
    }

    private readonly TraitsHandler _traits = new(new TraitRecord());

    private IStatusEffectCollection Effects => _traits.StatusEffects;

    private void Update(int times, float seconds)
    {
        for (var i = 0; i < times; i++) _traits.OnUpdate(seconds);
    }

    [Fact]
    public void TicksAndExpires()
    {
        var effect = new Effect(_traits, 1, false, 3);
        Effects.Add(effect);
        Update(12, 0.25f);
        // A tick comes once the time since the last one exceeds the rate, not when it equals it:
        // 1.25, then 2.5. Expiry works alike, so the effect is still there at 3 seconds and gone
        // at 3.25.
        Assert.Equal([1.25f, 2.5f], effect.Ticks);
        Assert.True(Effects.Has<Effect>());
        Update(1, 0.25f);
        Assert.False(Effects.Has<Effect>());
        Assert.Equal(1, effect.Removals);
    }

    [Fact]
    public void PermanentEffectsStayUntilRemoved()
    {
        var (ticking, lasting) = (new Effect(_traits, 1, true, 0), new Effect(_traits, 0, false, 0));
        Effects.Add([ticking, lasting]);
        Update(4, 1);
        Assert.Equal([2, 4], ticking.Ticks);
        // Remove only marks the effect. It still counts until the next update takes it out.
        Effects.Remove(lasting);
        Assert.Equal(2, Effects.Get<Effect>().Count);
        Update(1, 1);
        Assert.Same(ticking, Assert.Single(Effects.Values));
    }

    [Fact]
    public void EffectsMayChangeTheCollectionWhileItIsAtWork()
    {
        var added = new Effect(_traits, 1, true, 0);
        var chain = new Effect(_traits, 0, true, 1);
        Effects.Add(new Effect(_traits, 1, true, 0, () => Effects.Add(added)));
        // The effect added during this update is in the collection at once but doesn't tick before
        // the next one.
        Update(1, 2);
        Assert.Equal(2, Effects.Values.Count);
        Assert.Empty(added.Ticks);

        // Removals that cause removals: the second leaves at the next update.
        added.OnRemoved += _ => Effects.Remove(chain);
        Effects.Add(chain);
        Effects.Remove(added);
        Update(2, 0);
        Assert.Single(Effects.Values);

        // What a tick clears away doesn't tick any more.
        var cured = new Effect(_traits, 1, true, 0);
        Effects.Clear();
        // The first effect clears everything in its tick, before the second has had its turn.
        Effects.Add([new Effect(_traits, 1, true, 0, Effects.Clear), cured]);
        Update(1, 2);
        Assert.Empty(Effects.Values);
        Assert.Empty(cured.Ticks);

        // An effect that clears and adds while it is cleared away.
        var (fever, weakness) = (new Effect(_traits, 0, true, 0), new Effect(_traits, 0, true, 0));
        fever.OnRemoved += _ =>
        {
            Effects.Clear();
            Effects.Add(weakness);
        };
        Effects.Add(fever);
        // Clear works at once, unlike Remove. The nested Clear must not remove the fever a second
        // time, and the weakness added meanwhile must outlive the outer Clear.
        Effects.Clear();
        Assert.Equal((1, weakness), (fever.Removals, Assert.Single(Effects.Values)));
    }
}
