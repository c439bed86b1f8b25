using System;
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Tests.Server;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Tests;

/// <summary>The whole game with its shipped scenes and a real server.</summary>
public abstract class PlayTest : GameTest
{
    private readonly TestServer _server = new();
    private readonly ContentCopy? _content;

    protected PlayTest(bool start = true, Action<ContentCopy>? changeContent = null, string? dataFolder = null) : base(dataFolder)
    {
        if (changeContent is not null)
        {
            changeContent(_content = new ContentCopy());
            _content.Open();
        }
        Wait(_server.Start());
        if (start) Start(_server.Address);
    }

    protected TestServer Server => _server;

    protected static LoginService Login => Container("Root")!.Get<LoginService>();

    protected static bool Playing => Container("Game")?.Get<GameManager>().State == GameManager.GameState.Playing;

    /// <summary>The title of the message box, while it shows.</summary>
    protected static string? Notice => Container("Root")!.Get<ConfirmationPopup>() is { State: UIPopupState.Opened } box ? box.Context.Title : null;

    protected static void Start(Uri server)
    {
        GameStart.Run(server);
        RunUntil(() => Container("Root") is not null, "the root scene");
    }

    /// <summary>As a guest, up to the moment when the game runs.</summary>
    protected static void SignIn()
    {
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Wait(Login.LogInAsGuestAsync(default));
        RunUntil(() => Playing, "play");
    }

    /// <summary>None while the scene isn't there.</summary>
    protected static Container? Container(string scene) => Scenes.All.SingleOrDefault(found => found.Name == scene && found.Loaded)?.Container;

    public override void Dispose()
    {
        // The game ends first: what it still asks of a server that is gone would be logged as errors.
        try
        {
            using (_content) base.Dispose();
        }
        finally
        {
            _server.DisposeAsync().AsTask().Wait();
        }
    }
}
