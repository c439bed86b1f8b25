/*
 * Applies StyleRules to the C# files of the repository and reports all problems in one failure. A
 * second test feeds it short broken sources, to show that the rules do find something.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Style.Tests;

public sealed class StyleTests
{
    [Fact]
    public void EverySourceFileFollowsTheStyle()
    {
        // Climbs from the folder of the test binaries to the one that holds City.slnx.
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "City.slnx"))) root = root.Parent!;

        var files = Sources(root).ToList();
        // The files are checked in parallel, but AsOrdered keeps the report in the order of the
        // files.
        var problems = files.AsParallel().AsOrdered().SelectMany(file => StyleRules.Check(File.ReadAllText(file))
            .Select(found => $"{Path.GetRelativePath(root.FullName, file)}:{found.Line}: {found.Problem}")).ToList();

        // Without this, a search that finds no files would pass.
        Assert.NotEmpty(files);
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>
    /// Each source must break exactly one rule, because Assert.Single also fails on a second
    /// problem.
    /// </summary>
    [Theory]
    [InlineData("using Engine;\nusing System;\n", "Sort the usings")]
    [InlineData("internal class A { private int count; }\n", "_camelCase")]
    [InlineData("internal class A { [Authored] private int _count; }\n", "in camelCase")]
    [InlineData("internal class A { [Fact] public void It_works() { } }\n", "without underscores")]
    [InlineData("internal class A; \n", "ends with a space")]
    [InlineData("internal class A { int _count; }\n", "Write private")]
    [InlineData("namespace Tarnwick;\ninternal class A { public event Action? OnB; public void C() => OnB?.Invoke(); }\n", "with TryInvoke")]
    public void ABrokenRuleIsReported(string source, string problem) => Assert.Contains(problem, Assert.Single(StyleRules.Check(source)).Problem);

    /// <summary>
    /// Skips folders named artifacts or starting with a dot, at every depth.
    /// </summary>
    private static IEnumerable<string> Sources(DirectoryInfo folder) => folder.EnumerateFiles("*.cs").Select(file => file.FullName)
        .Concat(folder.EnumerateDirectories().Where(inner => inner.Name is not ("artifacts" or ['.', ..])).SelectMany(Sources));
}
