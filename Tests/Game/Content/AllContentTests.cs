using System.Reflection;
using Engine;

namespace Tarnwick.Tests;

public class AllContentTests
{
    [Fact]
    public void NoFileHoldsAMistake()
    {
        App.Begin();
        try
        {
            ContentTypes.Add(Assembly.Load("Tarnwick.Game"));
            var mistakes = Content.Check();
            Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
        }
        finally
        {
            App.End();
        }
    }
}
