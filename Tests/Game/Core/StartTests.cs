using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using PlexoraSpace;
using Tarnwick.Core;
using Tarnwick.Core.Registries;
using Tarnwick.Core.Server;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.Sorry;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.Core;

/// <summary>From the boot scene into play and back, with the shipped scenes and a real server.</summary>
public sealed class StartTests : PlayTest
{
    [Fact]
    public void AGuestGetsIntoTheGame()
    {
        var events = new List<string>();
        PlexoraManager.OnEvent += (name, _) => events.Add(name);
        Registry.Set(RegistryConstants.QUALITY_SETTING, 1);
        SignIn();
        Assert.Single(events, "game_start");
        Assert.Equal((1, 60), (Quality.Level, Window.FrameRate));
        Assert.DoesNotContain(Scenes.All, scene => scene.Name == "Boot");
        Assert.Equal(1, Time.Scale);
        Assert.True(Container("Game")!.Get<Satellite>().Available);
    }

    [Fact]
    public void SigningOutLeavesNothingBehind()
    {
        Reachable before = null!;
        var running = 0;
        for (var i = 0; i < 10; i++)
        {
            SignIn();
            KeepBusy();
            Wait(Login.LogOutAsync(default));
            Settle();
            // The first rounds fill what is kept on purpose.
            if (i == 1) running = (before = new Reachable()).Count(Runs);
        }
        var after = new Reachable();
        var left = string.Join("\n", after.MoreThan(before, more: 6).Take(12));
        Assert.True(left.Length == 0, left);
        Assert.Equal(running, after.Count(Runs));
        Assert.Empty(Container("Root")!.Get<PoolManager>().Pools);
        Assert.Equal(["Kept", "Root"], Scenes.All.Select(scene => scene.Name));
    }

    private static bool Runs(object item) => item is Tween { IsActive: true } || (item is SceneObject found && found.IsAlive());

    /// <summary>Leaves running what a player could: a countdown, an endless tween, a pooled effect, a popup that pauses.</summary>
    private static void KeepBusy()
    {
        var game = Container("Game")!;
        var screens = game.Get<ScreenManager>();
        game.Get<Supervisor>().Create(null, 600);
        var effect = game.Get<PoolManager>().Spawn(Content.Get<SceneObject>("Templates/Effects/Glow"));
        Tweens.Run(0, 1, 1, value => effect.Transform.LocalScale = new Vector3(value)).Loop();
        RunUntil(() => screens.Active is GameplayScreen, "the gameplay screen");
        screens.OpenPopup<SorryPopup>(default);
        RunUntil(() => game.Get<GameManager>().State == GameManager.GameState.Paused, "the pause");
    }

    /// <summary>The sign-in panel comes up and reads the server list; what that takes is no leak.</summary>
    private void Settle()
    {
        Container("Root")!.Get<ServerStatusService>().Refresh = false;
        Seconds(5);
        Relay.Seen.Clear();
    }
}
