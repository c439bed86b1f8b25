using System;
using System.Reflection;
using Engine;
using Tarnwick.Core.Server;

namespace Tarnwick.Core;

/// <summary>The first step of the game, with a window or without one.</summary>
public static class GameStart
{
    private static readonly AssetReference Servers = "Settings/Servers/Servers";
    private static readonly AssetReference Boot = "Scenes/Boot";

    /// <summary>Makes the game's content readable. The engine must be running.</summary>
    public static void Prepare()
    {
        GameLayers.Register();
        ContentTypes.Add(Assembly.GetExecutingAssembly());
    }

    /// <summary>Plays against the server at that address.</summary>
    public static void Run(Uri server)
    {
        Prepare();
        Content.Get<ServerRecord>(Servers).Config.Port = server.Port;
        Engine.Scenes.Load(Boot).Forget();
    }
}
