using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Corvane.Traits.Formulas;

/// <summary>
/// A parsed formula text. An evaluation writes each reference's value in its place and computes the arithmetic that results.
/// </summary>
internal sealed class FormulaText
{
    private const int LONGEST_NUMBER = 16;
    private const int USUAL_LENGTH = 256;

    private readonly string _text;
    private readonly List<FormulaReplaceablePart> _parts;

    public FormulaText(string text)
    {
        _text = text;
        _parts = FormulaHelper.FindReplaceableParts(text);
    }

    /// <summary>An argument with a reference in it is an expression. Its operators need no spaces around them.</summary>
    public static FormulaText? ParseArgument(string argument)
    {
        // Arguments nest as deep as a text likes: beyond the stack, the argument stays unread.
        if (!argument.Contains(FormulaPartDefinitions.ParameterOpen) || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
            return null;
        foreach (var sign in (string[])["+", "-", "*", "/", "(", ")"])
            argument = argument.Replace(sign, $" {sign} ");
        return new FormulaText(argument);
    }

    /// <param name="curve">The curve that "curve" calls of this text read.</param>
    /// <returns>False, after a warning, when a reference has no value; NaN when the arithmetic can't be read.</returns>
    public bool TryEvaluate(string id, object? curve, bool isArgument, in FormulaEvaluationBuilder builder, out float value)
    {
        value = float.NaN;
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            return true;
        var longest = _text.Length + _parts.Count * LONGEST_NUMBER;
        Span<char> result = longest <= USUAL_LENGTH ? stackalloc char[USUAL_LENGTH] : new char[longest];
        int read = 0, written = 0;
        foreach (var part in _parts)
        {
            var resolved = Resolve(part, id, curve, isArgument, builder);
            if (!resolved.Valid)
            {
                TraitsLogger.LogWarning(
                    $"Couldn't evaluate formula {TraitsLogger.Name(id)}, because all members are not initialized");
                return false;
            }

            var start = _text.IndexOf(part.Raw, read, StringComparison.Ordinal);
            _text.AsSpan(read, start - read).CopyTo(result[written..]);
            written += start - read;
            read = start + part.Raw.Length;
            resolved.Value.TryFormat(result[written..], out var digits, "G7", CultureInfo.InvariantCulture);
            written += digits;
        }

        _text.AsSpan(read).CopyTo(result[written..]);
        written += _text.Length - read;
        if (Arithmetic.TryEvaluate(result[..written], out var computed))
            value = computed;
        return true;
    }

    private static FormulaPartValue Resolve(
        in FormulaReplaceablePart part, string id, object? curve, bool isArgument, in FormulaEvaluationBuilder builder)
    {
        if (part.IsCustomParameter)
            return builder.CustomParameters.TryGetValue(part.Method, out var value) ? new FormulaPartValue(value) : default;
        var readsCurve = isArgument || FormulaHelperMethods.CurveSignature.Any(part.Method.Contains);
        return FormulaHelperMethods.GetResult(new FormulaMethodEvaluationRequest(id, readsCurve ? curve : null, builder, part));
    }
}
