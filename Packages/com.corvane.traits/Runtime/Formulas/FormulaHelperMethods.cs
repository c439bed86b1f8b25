/*
 * Resolves the method calls in a formula text to values. GetResult looks up the handler by name
 * and checks the argument count before it runs. Stat and attribute handlers go through Find, which
 * picks the traits that the method name calls for; the random and curve handlers read their
 * arguments with GetNumber. A default FormulaPartValue stands for a call without a result.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Corvane.Traits.Curves;
using Engine;
using static Corvane.Traits.Formulas.FormulaPartDefinitions;

namespace Corvane.Traits.Formulas;

/// <summary>The methods that a formula text may call.</summary>
public static class FormulaHelperMethods
{
    public static IReadOnlyList<string> CurveSignature { get; } = [MethodCurveValue];

    /// <summary>
    /// Source and target variants share a handler, because the side is chosen later, in Find, from
    /// the request.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<FormulaMethodEvaluationRequest, FormulaPartValue>> Methods { get; } =
        new Dictionary<string, Func<FormulaMethodEvaluationRequest, FormulaPartValue>>
        {
            [MethodSourceStatRawBase] = GetRawBase,
            [MethodTargetStatRawBase] = GetRawBase,
            [MethodSourceStatBase] = GetBase,
            [MethodTargetStatBase] = GetBase,
            [MethodSourceStatValue] = GetStat,
            [MethodTargetStatValue] = GetStat,
            [MethodSourceAttributeValue] = GetAttribute,
            [MethodTargetAttributeValue] = GetAttribute,
            [MethodRandom] = GetRandom,
            [MethodCurveValue] = GetCurveValue,
        };

    /// <summary>
    /// Has to stand below Methods: static initialisers run in textual order, and Methods would
    /// still be null. A new method counts as taking one argument unless it is given its own case
    /// here.
    /// </summary>
    public static IReadOnlyDictionary<string, int> MethodParameterCount { get; } =
        Methods.Keys.ToDictionary(method => method, method => method == MethodRandom ? 2 : 1);

    /// <summary>
    /// The count check lets handlers index their parameters without a check of their own. A call to
    /// the random method with one argument ends here with the default.
    /// </summary>
    public static FormulaPartValue GetResult(FormulaMethodEvaluationRequest request)
    {
        var part = request.ReplaceablePart;
        return Methods.TryGetValue(part.Method, out var method) && part.Parameters.Length == MethodParameterCount[part.Method]
            ? method(request)
            : default;
    }

    /// <summary>
    /// Doesn't ask whether the stat is initialised, unlike GetBase and GetStat, so it can answer
    /// earlier than they do.
    /// </summary>
    private static FormulaPartValue GetRawBase(FormulaMethodEvaluationRequest request) =>
        Find(request, static (traits, id) => traits.Stats.Get(id)) is { } stat ? new FormulaPartValue(stat.RawBase) : default;

    private static FormulaPartValue GetBase(FormulaMethodEvaluationRequest request) =>
        Find(request, static (traits, id) => traits.Stats.Get(id)) is { Initialized: true } stat ? new FormulaPartValue(stat.Base) : default;

    private static FormulaPartValue GetStat(FormulaMethodEvaluationRequest request) =>
        GetValue(Find(request, static (traits, id) => traits.Stats.Get(id)));

    // Base formulas of stats run before the attributes exist.
    private static FormulaPartValue GetAttribute(FormulaMethodEvaluationRequest request) =>
        GetValue(Find(request, static (traits, id) => traits.Attributes?.Get(id)));

    /// <summary>
    /// A missing entity and one that isn't initialised yet give the same default.
    /// </summary>
    private static FormulaPartValue GetValue(IValueEntity? entity) =>
        entity is { Initialized: true } ? new FormulaPartValue(entity.Value) : default;

    /// <summary>
    /// The arguments go to Rng.Range in the order written; nothing here sorts them.
    /// </summary>
    private static FormulaPartValue GetRandom(FormulaMethodEvaluationRequest request)
    {
        var lower = GetNumber(request, 0);
        var upper = GetNumber(request, 1);
        return new FormulaPartValue(Rng.Range(lower, upper));
    }

    /// <summary>
    /// The curve comes with the request, and the one argument is the point at which it is read. NaN
    /// skips the curve and is passed on, so that a bad argument isn't turned into an ordinary
    /// number.
    /// </summary>
    private static FormulaPartValue GetCurveValue(FormulaMethodEvaluationRequest request)
    {
        if (request.Object is not CurveRecord curve) return default;
        var time = GetNumber(request, 0);
        return new FormulaPartValue(float.IsNaN(time) ? time : curve.Value.Evaluate(time));
    }

    /// <summary>
    /// Returns null without a warning when the request has no traits for that side, and with one
    /// when the traits lack the id.
    /// </summary>
    private static T? Find<T>(FormulaMethodEvaluationRequest request, Func<ITraitsHandler, string, T?> get)
        where T : class, IValueEntity
    {
        if (request.GetTraitByMethodSignature() is not { } traits) return null;
        var found = get(traits, request.ReplaceablePart.Parameters[0]);
        if (found is null)
            TraitsLogger.LogWarning(
                $"Can't find base value with ID: {TraitsLogger.Name(request.Id)} within Traits: {TraitsLogger.Name(traits.Id)}");
        return found;
    }

    /// <summary>NaN for an argument that is no number: it has no readable text either, so the whole formula fails.</summary>
    private static float GetNumber(FormulaMethodEvaluationRequest request, int index)
    {
        var part = request.ReplaceablePart;
        // No nested expression means a plain number. The invariant culture reads "0.5" alike on
        // every device; "1,5" is no number under this style and gives NaN.
        if (part.Nested[index] is not { } expression)
            return float.TryParse(part.Parameters[index], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
                ? number
                : float.NaN;
        // An expression that can't be computed counts as 0 and leaves the call valid.
        return expression.TryEvaluate(request.Id, request.Object, true, request.Builder, out var value) && !float.IsNaN(value)
            ? value
            : 0;
    }
}
