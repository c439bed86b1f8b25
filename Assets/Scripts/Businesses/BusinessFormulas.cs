using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Formulas;

namespace Tarnwick.Businesses;

/// <summary>A table of the server's formulas together with the parameters that they read.</summary>
public sealed class BusinessFormulas
{
    private readonly IReadOnlyDictionary<string, FormulaEntity> _formulas;
    private readonly IReadOnlyDictionary<string, float> _baseStats;
    private readonly Dictionary<string, float> _parameters = [];

    public BusinessFormulas(IReadOnlyDictionary<string, FormulaEntity> formulas, IReadOnlyDictionary<string, float> baseStats)
    {
        (_formulas, _baseStats) = (formulas, baseStats);
        foreach (var (stat, value) in baseStats) Set($"bs-{stat}", value);
    }

    public void Set(string parameter, float value) => _parameters[parameter] = value;

    /// <summary>A formula that is missing or cannot be computed counts as 0.</summary>
    public float Evaluate(string name) =>
        _formulas.TryGetValue(name, out var formula) ? formula.Evaluate(new FormulaEvaluationBuilder(null, null, _parameters)).Value : 0;

    /// <summary>Computes each base stat that has a formula.</summary>
    public Dictionary<string, float> StatsAt(int level)
    {
        Set("level", level);
        return _baseStats.Keys.Where(_formulas.ContainsKey).ToDictionary(stat => stat, Evaluate);
    }
}
