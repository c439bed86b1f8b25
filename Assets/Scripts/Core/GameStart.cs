using System;
using System.Reflection;
using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication.Providers;
using Engine;
using PlexoraSpace;
using Tarnwick.AssetManagement;
using Tarnwick.Core.Server;

namespace Tarnwick.Core;

/// <summary>The first step of the game, with a window or without one.</summary>
public static class GameStart
{
    private static readonly AssetReference Servers = "Settings/Servers/Servers";
    private static readonly AssetReference Boot = "Scenes/Boot";

    private static Uri _server = null!;

    /// <summary>A desktop has no platform accounts. A program for a platform that has them sets this before <see cref="Run"/>.</summary>
    public static IPlatformAccounts PlatformAccounts { get; set; } = new NoPlatformAccounts();

    /// <summary>Makes the game's content readable.</summary>
    public static void Prepare()
    {
        GameLayers.Register();
        ContentTypes.Add(Assembly.GetExecutingAssembly());
    }

    /// <summary>Builds the records now, which the first frames would otherwise do bit by bit. Call it after <see cref="Prepare"/>.</summary>
    public static void BuildRecords() => Content.BuildAhead(AssetManagerDatabase.Labels);

    /// <summary>Plays against the server at that address.</summary>
    public static void Run(Uri server)
    {
        Prepare();
        _server = server;
        Content.Get<ServerRecord>(Servers).Config.Port = server.Port;
        PlexoraSettings.Current.ConfigServer = server.GetLeftPart(UriPartial.Authority);
        Engine.Scenes.Load(Boot).Forget();
    }

    /// <summary>Reads every file anew: what was built while one was unreadable has holes where it pointed there.</summary>
    internal static async Task RunAgain(Scene root)
    {
        await Engine.Scenes.Unload(root);
        var remote = Content.Remote;
        Content.Open(Content.Folder);
        Content.Remote = remote;
        Run(_server);
    }
}
