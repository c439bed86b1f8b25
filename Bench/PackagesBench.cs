/*
 * Measures three packages one after another: stats with modifiers, a formula and an object pool.
 * Each part sets up its data once, outside the timer, and passes one local function to both the
 * time and the garbage figure, so the two describe the same work.
 */
using System.Collections.Generic;
using Corvane.PoolManagement;
using Corvane.Traits;
using Corvane.Traits.Formulas;
using Corvane.Traits.Modifiers;
using Corvane.Traits.Stats;
using Engine;

namespace Bench;

/// <summary>What a crowd's numbers, the server's formulas and the pools cost.</summary>
internal static class PackagesBench
{
    /// <summary>
    /// Collects the results, so that the reads and evaluations have a use and can't be optimised
    /// away.
    /// </summary>
    private static float _sum;

    public static void Run()
    {
        App.Begin();
        Stats();
        Formulas();
        Pools();
        App.End();
    }

    private static void Stats()
    {
        var record = new TraitRecord { Name = "Pawn" };
        for (var i = 0; i < 8; i++) record.Stats.Add(new StatRecord { Id = $"stat{i}", baseSingle = 10 });
        var pawns = new TraitsHandler[1000];
        for (var i = 0; i < pawns.Length; i++)
        {
            pawns[i] = new TraitsHandler(record);
            foreach (var stat in pawns[i].Stats.Values)
            {
                stat.Modifiers.Add("gear", new Modifier(ModifierType.Constant, ValueType.Integer, 5));
                stat.Modifiers.Add("set-bonus", new Modifier(ModifierType.Percentage, ValueType.Decimal, 20));
            }
        }
        Benches.Time("the 8 stats of 1000 pawns, 2 modifiers on each", 1, Read);
        Benches.Bytes("garbage of it", 0, Read);

        void Read()
        {
            foreach (var pawn in pawns)
            {
                var stats = pawn.Stats.Values;
                // Goes by index, which needs no enumerator that could show up as garbage.
                for (var i = 0; i < stats.Count; i++) _sum += stats[i].Value;
                pawn.OnUpdate(1 / 60f);
            }
        }
    }

    private static void Formulas()
    {
        var parameters = new Dictionary<string, float> { ["base"] = 12.5f, ["level"] = 7 };
        var inputs = new FormulaEvaluationBuilder(null, null, parameters);
        // With the values above this gives 12.5 * (1 + 7 / 10) = 21.25. The entity is made once,
        // so its construction is not in the figure.
        var formula = new FormulaEntity("damage", "[base] * ( 1 + [level] / 10 )");
        Benches.TimeOneOfThousand("a parsed formula evaluated", 2, Evaluate);
        Benches.Bytes("garbage of it", 0, Evaluate);

        void Evaluate()
        {
            // A thousand evaluations per run turn the measured milliseconds into microseconds for
            // one.
            for (var i = 0; i < 1000; i++) _sum += formula.Evaluate(inputs).Value;
        }
    }

    private static void Pools()
    {
        var pools = new SceneObject("Pools").Add<PoolManager>();
        var coin = new SceneObject("Coin");
        for (var i = 0; i < 3; i++) new SceneObject("Part", coin.Transform).Add<BenchPart>();
        Benches.TimeOneOfThousand("a coin out of its pool and back", 2, Borrow);
        Benches.Bytes("garbage of it", 0, Borrow);

        void Borrow()
        {
            // Spawn runs first, as an argument of Return, so no more than one coin is out at a
            // time. The original coin names the pool in both calls.
            for (var i = 0; i < 1000; i++) pools.Return(coin, pools.Spawn(coin));
        }
    }
}
