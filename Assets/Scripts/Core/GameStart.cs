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

    /// <summary>The engine must be running. Plays against the server at that address.</summary>
    public static void Run(Uri server)
    {
        ContentTypes.Add(Assembly.GetExecutingAssembly());
        Content.Get<ServerRecord>(Servers).Config.Port = server.Port;
        Engine.Scenes.Load(Boot).Forget();
    }
}
