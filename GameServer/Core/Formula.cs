using System;
using System.Collections.Generic;
using Corvane.Traits.Formulas;

namespace GameServer.Core;

/// <summary>A formula of the game data, computed by the same evaluator as in the game.</summary>
internal sealed class Formula(string name, string text)
{
    private readonly FormulaEntity _formula = new(name, text);

    public float Evaluate(Dictionary<string, float> parameters)
    {
        var result = _formula.Evaluate(new FormulaEvaluationBuilder(null, null, parameters));
        return result.Successful ? result.Value : throw new InvalidOperationException($"The formula {name} cannot be computed: {text}");
    }

    /// <summary>Whether it gives a number when exactly these names are known.</summary>
    public static bool Works(string text, IEnumerable<string> names)
    {
        var parameters = new Dictionary<string, float>();
        foreach (var name in names) parameters[name] = 1;
        return new FormulaEntity("check", text).Evaluate(new FormulaEvaluationBuilder(null, null, parameters)).Successful;
    }
}
