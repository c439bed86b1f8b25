/*
 * Checks how formula texts are evaluated, without any traits as source or target. Evaluate builds
 * a new formula for each text and passes it the shared parameters, so that cases differ only in
 * their text. The tests cover results, failures, very deep nesting and random draws.
 */
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Formulas;

namespace Packages.Tests.Traits;

public class FormulaTests
{
    /// <summary>
    /// Values that are awkward as text: a hyphen inside a name, a negative number, very small and
    /// very long ones. Parameters count with seven significant digits, so 12345678 becomes
    /// 12345680, and a third times 3 minus 1 gives -1E-07.
    /// </summary>
    private static readonly Dictionary<string, float> KnownParameters = new()
    {
        ["level"] = 3, ["a"] = 1, ["x"] = -5, ["big"] = 12345678, ["tiny"] = 0.00001f, ["rss-damage"] = 7, ["third"] = 1 / 3f,
        ["min"] = 2, ["max"] = 4,
    };

    private static FormulaEvaluation Evaluate(string text) =>
        new FormulaEntity("test", text).Evaluate(new FormulaEvaluationBuilder(null, null, KnownParameters));

    /// <summary>
    /// Subtraction and division group from the left, so 12 / 4 / 3 * 2 is 2, while powers group
    /// from the right: 2 ^ 3 ^ 2 is 2 ^ 9.
    /// </summary>
    [Theory]
    [InlineData("2 + 3", 5)]
    [InlineData("[level] * 2", 6)]
    [InlineData("( [a] + 1 ) * 2", 4)]
    [InlineData("[a] + [a]  + [rss-damage]", 9)]
    [InlineData("10 - [x]", 15)]
    [InlineData("[x] ^ 2", 25)]
    [InlineData("10 -5 - 3", 2)]
    [InlineData("2 + 12 / 4 / 3 * 2", 4)]
    [InlineData("-( 2 + 1 ) * 2", -6)]
    [InlineData("2 ^ 3 ^ 2", 512)]
    [InlineData("17 % 5 + sqrt( 16 ) * 2", 10)]
    [InlineData("floor(0.29*100) + ceil( 0.5 ) + round( 2.5 )", 32)]
    [InlineData("[big] * 1", 12345680)]
    [InlineData("[tiny] * 100000", 1)]
    [InlineData("[third] * 3 - 1", -1E-07)]
    public void Computes(string text, double expected)
    {
        var result = Evaluate(text);
        Assert.True(result.Successful);
        Assert.Equal((float)expected, result.Value);
    }

    /// <summary>
    /// Spaces matter: [level] * 2 works, [level]*2 doesn't. A result that is no number, as from 0 /
    /// 0, is a failure too.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[level]*2")]
    [InlineData("2*[level]")]
    [InlineData("([a] + 1) * 2")]
    [InlineData("[missing]")]
    [InlineData("random[1, 5]")]
    [InlineData("random[one,5]")]
    [InlineData("random[")]
    [InlineData("source.stat[hp]")]
    [InlineData("exit(1)")]
    [InlineData("1 2")]
    [InlineData("( 1 + 2")]
    [InlineData("1 +")]
    [InlineData("1.2.3")]
    [InlineData("0 / 0")]
    public void FailsWithZero(string text)
    {
        var result = Evaluate(text);
        Assert.False(result.Successful);
        Assert.Equal(0, result.Value);
    }

    /// <summary>
    /// Nothing is asserted about the result. A stack overflow can't be caught in .NET and would end
    /// the whole test run.
    /// </summary>
    [Theory]
    [InlineData("(", ")")]
    [InlineData("-", "")]
    [InlineData("random[1,", "]")]
    public void SurvivesEndlessNesting(string open, string close)
    {
        const int DEPTH = 20_000;
        Evaluate(string.Concat(Enumerable.Repeat(open, DEPTH)) + "1" + string.Concat(Enumerable.Repeat(close, DEPTH)));
    }

    [Theory]
    [InlineData("random[2,4]", 2, 4)]
    [InlineData("random[[min],[max]]", 2, 4)]
    [InlineData("random[[min]*-1,[max]-(1+2)]", -2, 1)]
    [InlineData("random[[missing],0]", 0, 0)]
    public void DrawsBetweenBounds(string text, float lowest, float highest)
    {
        var formula = new FormulaEntity("test", text);
        var draws = Enumerable.Range(0, 50)
            .Select(_ => formula.Evaluate(new FormulaEvaluationBuilder(null, null, KnownParameters)).Value).ToList();
        Assert.All(draws, draw => Assert.InRange(draw, lowest, highest));
        // Fifty draws must differ unless both bounds are equal. An unknown parameter as a bound
        // gives 0 each time.
        Assert.Equal(lowest != highest, draws.Distinct().Count() > 1);
    }
}
