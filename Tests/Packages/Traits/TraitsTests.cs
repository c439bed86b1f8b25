/*
 * Checks stats, their modifiers and formulas, and the attributes bound to them, on handlers built
 * from small records. Stat and Build make those records, Percent and Five the modifiers. Values
 * are read back from the handler after modifiers or records change, and messages are looked up
 * among the log lines that the constructor starts to collect.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits;
using Corvane.Traits.Attributes;
using Corvane.Traits.Curves;
using Corvane.Traits.Formulas;
using Corvane.Traits.Modifiers;
using Corvane.Traits.Stats;
using Corvane.Utility;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Traits;

public class TraitsTests : EngineTest
{
    private static readonly Modifier Five = new(ModifierType.Constant, ValueType.Decimal, 5);
    /// <summary>
    /// Takes each log line that comes, whatever its kind.
    /// </summary>
    private readonly List<string> _warnings = [];

    public TraitsTests() => Log.OnLine += line => _warnings.Add(line.Message);

    /// <summary>
    /// Without a clamp the stat is unbounded, and without a formula its base is the plain value.
    /// </summary>
    private static StatRecord Stat(string id, float value, string? formula = null, FloatRange? clamp = null) => new()
    {
        Id = id, baseSingle = value, IsClamped = clamp is not null, Clamp = clamp ?? default,
        BaseFormula = formula is null ? null : new FormulaRecord { Name = id + "-formula", Definition = formula },
    };

    /// <summary>
    /// The first stat is also the maximum of the health attribute, so at least one must be given
    /// and their order matters.
    /// </summary>
    private static TraitsHandler Build(params StatRecord[] stats) =>
        new(new TraitRecord { Name = "pawn", Stats = [.. stats], Attributes = [Health(stats[0])] });

    private static AttributeRecord Health(StatRecord max) => new() { Id = "health", MaxValue = max };

    private static Modifier Percent(float value) => new(ModifierType.Percentage, ValueType.Integer, value);

    [Fact]
    public void SumsModifiersAndClamps()
    {
        var stat = Build(Stat("hp", 10, clamp: new FloatRange(0, 20))).Stats.Get("hp")!;
        stat.Modifiers.Add("a", Five);
        // The two percentages cancel out although they differ by half a percent, because those of
        // type Integer lose their fraction. That leaves 10 + 5.
        stat.Modifiers.Add("b", [Percent(-20.5f), Percent(20)]);
        Assert.Equal(15, stat.Value);
        stat.Modifiers.Add("b", Percent(50));
        Assert.Equal(20, stat.Value);
        stat.Modifiers.RemoveAll("b");
        stat.Modifiers.Remove("a", Five);
        Assert.Equal(10, stat.Value);
        // A source without modifiers gives an empty result, not null.
        Assert.Empty(stat.Modifiers.Get("a"));
        // One source can't hold the same modifier twice, and the overload for several modifiers
        // refuses it as well.
        Assert.Throws<ArgumentException>(() =>
        {
            stat.Modifiers.Add("a", Five);
            stat.Modifiers.Add("a", [Five]);
        });
    }

    [Fact]
    public void AnUpdateNeverShowsADipAndEndsWithTheSettledValue()
    {
        var stat = Build(Stat("hp", 10)).Stats.Get("hp")!;
        stat.Modifiers.Add("item", Five);
        var seen = new List<float>();
        stat.OnValueUpdated += args => seen.Add(args.NewValue);
        stat.Modifiers.Update("item", new Modifier(ModifierType.Constant, ValueType.Decimal, 7));
        // Going from 5 to 7 must not pass through the bare base of 10, which listeners would see
        // if the old modifier left before the new one came.
        Assert.All(seen, value => Assert.True(value >= 15));
        Assert.Equal((17, 17, 1), (seen[^1], stat.Value, stat.Modifiers.Values.Count));
    }

    /// <summary>
    /// c is 4, so b is 4 + 1 = 5 and a is 5 * 2 = 10. A formula evaluated before the stat it reads
    /// would use that stat's raw base of 1 and give something else.
    /// </summary>
    [Theory]
    [InlineData("a", "b", "c")]
    [InlineData("c", "b", "a")]
    public void FormulasMayReadEachOtherInAnyOrder(params string[] order)
    {
        var records = new Dictionary<string, StatRecord>
        {
            ["a"] = Stat("a", 1, "source.stat[b] * 2"), ["b"] = Stat("b", 1, "source.stat[c] + 1"), ["c"] = Stat("c", 4),
        };
        var traits = Build([.. order.Select(id => records[id])]);
        Assert.Equal(10, traits.Stats.Get("a")!.Value);
        Assert.DoesNotContain(_warnings, line => line.Contains("circular"));
    }

    [Fact]
    public void CircularFormulasKeepTheirRawBase()
    {
        // hp reads itself and can never be settled, so it keeps 3. The raw base of hp depends on
        // no formula, so the second stat still gets 3 + 1 = 4.
        var traits = Build(Stat("hp", 3, "source.stat[hp] + 1"), Stat("raw", 0, "source.rawBase[hp] + 1"), Stat("early", 2, "source.attr[health]"));
        Assert.Equal((false, 3), (traits.Stats.Get("hp")!.Initialized, traits.Stats.Get("hp")!.Value));
        Assert.Equal(4, traits.Stats.Get("raw")!.Value);
        Assert.Contains(
            "<b>Traits: </b>Can't evaluate all stat formulas within Traits: <i><color=red>pawn</color></i>, because there are circular formulas.",
            _warnings);
    }

    [Fact]
    public void AttributesFollowTheirMaximum()
    {
        var record = Stat("max", 100);
        var traits = Build(record);
        var (max, health) = (traits.Stats.Get("max")!, traits.Attributes.Get("health")!);
        Assert.Equal(100, health.Value);
        health.Value = 80;
        max.Modifiers.Add("item", Percent(20));
        // A higher maximum leaves the current value alone, whereas a lower one pulls it down, from
        // 80 to 50. A new minimum likewise lifts the value at once, from 0 to 7.
        Assert.Equal((80, 120), (health.Value, health.Base));
        max.Modifiers.Update("item", Percent(-50));
        Assert.Equal(50, health.Value);
        health.Value = -10;
        Assert.Equal(0, health.Value);
        health.Min = 7;
        Assert.Equal(7, health.Value);

        record.baseSingle = 60;
        // Raising the event makes living stats read their record again. Modifiers stay, so 60 less
        // 50 percent gives 30, and the attribute follows.
        record.OnRecordUpdated.Raise();
        Assert.Equal((30, 30), (max.Value, health.Max));
    }

    [Fact]
    public void FormulasReadTraitsAndCurves()
    {
        var traits = Build(Stat("hp", 8));
        // A straight line of ten times the input, so curve[2] is 20. In the nested case the inner
        // curve gives 30, and 30 / 10 leads back to 3 and to 30.
        var curve = new CurveRecord { Value = Curve.Linear(0, 0, 10, 100) };
        float Evaluate(string text, bool withTarget = false) =>
            new FormulaEntity(new FormulaRecord { Name = "f", Definition = text, Curve = curve })
                .Evaluate(new FormulaEvaluationBuilder(traits, withTarget ? traits : null, new() { ["x"] = 3 })).Value;

        traits.Stats.Get("hp")!.Modifiers.Add("item", Five);
        // The formula itself gives 37: base values 8 and 8, the modified stat 13, and health,
        // which is still 8 because a rising maximum doesn't fill it. The 5 makes up for that.
        Assert.Equal(8 + 8 + 13 + 13, Evaluate("source.rawBase[hp] + source.base[hp] + source.stat[hp] + target.attr[health]", true) + 5);
        Assert.Equal(20, Evaluate("curve[[x]-1]"), 1e-3);
        Assert.Equal(30, Evaluate("curve[curve[[x]]/10]"), 1e-3);
        // One part that can't be read turns the whole formula into 0, not into 1.
        Assert.Equal(0, Evaluate("curve[three] + 1"));
        Assert.Equal(0, Evaluate("source.stat[mana] + 1"));
        Assert.Contains(_warnings, line => line.Contains("Can't find base value with ID: <i><color=red>f</color></i>"));
    }

    [Fact]
    public void RecordsDontKeepEntitiesAlive()
    {
        var record = Stat("hp", 1);
        var lost = Forget(record);
        GC.Collect();
        Assert.False(lost.IsAlive);

        // A method of its own, so that no local of the running test still refers to the handler
        // when the collector runs. The record's event must not hold on to it either.
        static WeakReference Forget(StatRecord record) => new(Build(record));
    }
}
