using System;
using System.Linq;

namespace Corvane.Traits.Formulas;

/// <summary>One reference of a formula text: a named parameter as "[level]", or a method call as "random[1,5]".</summary>
public readonly struct FormulaReplaceablePart
{
    public string Raw { get; }
    public bool IsCustomParameter { get; }

    /// <summary>The parameter's name, or the method's.</summary>
    public string Method { get; }
    public string[] Parameters { get; }

    /// <summary>For each parameter that is an expression of its own: that expression.</summary>
    internal FormulaText?[] Nested { get; }

    public FormulaReplaceablePart(string raw)
    {
        Raw = raw;
        IsCustomParameter = raw.StartsWith(FormulaPartDefinitions.ParameterOpen, StringComparison.Ordinal);
        Parameters = [];
        Nested = [];
        if (IsCustomParameter)
        {
            Method = raw.Replace(FormulaPartDefinitions.ParameterOpen, "").Replace(FormulaPartDefinitions.ParameterClose, "");
            return;
        }

        var open = raw.IndexOf(FormulaPartDefinitions.ParameterOpen, StringComparison.Ordinal);
        var pieces = $"{raw[..open]} {raw[(open + 1)..]}"[..^1].Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        Method = pieces.FirstOrDefault("");
        if (pieces.Length < 2)
            return;
        Parameters = pieces[1..];
        Nested = Array.ConvertAll(Parameters, FormulaText.ParseArgument);
    }
}
