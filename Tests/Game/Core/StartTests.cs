using System.Linq;
using System.Threading;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Server;

namespace Tarnwick.Tests.Core;

/// <summary>From the boot scene into play and back, with the shipped scenes and a real server.</summary>
public sealed class StartTests : PlayTest
{
    [Fact]
    public void AGuestGetsIntoTheGame()
    {
        SignIn();
        Assert.DoesNotContain(Scenes.All, scene => scene.Name == "Boot");
        Assert.Equal(1, Time.Scale);
        Assert.True(Container("Game")!.Get<Satellite>().Available);
    }

    [Fact]
    public void SigningOutLeavesNothingBehind()
    {
        Reachable before = null!;
        for (var i = 0; i < 10; i++)
        {
            SignIn();
            Wait(Login.LogOutAsync(default));
            Settle();
            // The first rounds fill what is kept on purpose.
            if (i == 1) before = new Reachable();
        }
        var left = string.Join("\n", new Reachable().MoreThan(before, more: 8).Take(12));
        Assert.True(left.Length == 0, left);
    }

    /// <summary>The sign-in panel comes up and reads the server list; what that takes is no leak.</summary>
    private static void Settle()
    {
        Container("Root")!.Get<ServerStatusService>().Refresh = false;
        for (var i = 0; i < 30; i++)
        {
            Frames(10);
            Thread.Sleep(2);
        }
    }
}
