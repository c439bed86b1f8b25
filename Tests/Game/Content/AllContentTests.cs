using System.Reflection;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Tests;

public class AllContentTests
{
    [Fact]
    public void NoFileHoldsAMistake()
    {
        App.Begin();
        try
        {
            GameStart.Prepare();
            // Content of a package that no code of the game uses yet.
            ContentTypes.Add(Assembly.Load("Corvane.UI3DPreview"));
            var mistakes = Content.Check();
            Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
        }
        finally
        {
            App.End();
        }
    }
}
