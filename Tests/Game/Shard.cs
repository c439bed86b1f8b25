using System;
using System.Collections.Generic;
using System.Linq;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Tarnwick.Tests;

/// <summary>
/// The engine is static, so tests can run side by side only in several processes. With TEST_SHARD=2/6 this process runs every
/// sixth test of each class. The story takes longer than any such share, so it is shard 0. Without the variable everything runs.
/// </summary>
public sealed class Shard : ITestCaseOrderer
{
    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> tests) where T : ITestCase
    {
        var shard = (Environment.GetEnvironmentVariable("TEST_SHARD") ?? "1/1").Split('/').Select(int.Parse).ToArray();
        var story = tests.Any(test => test.TestMethod.TestClass.Class.Name == typeof(Story.CampaignTests).FullName);
        if (shard[1] > 1 && story) return shard[0] == 0 ? tests : [];
        // Each class starts at another shard, or the first shard would get the most.
        return tests.OrderBy(test => test.UniqueID, StringComparer.Ordinal)
            .Where((test, index) => (index + test.TestMethod.TestClass.Class.Name.Sum(letter => letter)) % shard[1] == shard[0] - 1);
    }
}
