using System;
using Engine;
using Tarnwick.Core.Login;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Tests;

/// <summary>For tests of the start and the sign-in, and for those with changed content. The server runs, but nobody is signed in.</summary>
public abstract class PlayTest : GameTest
{
    private readonly ContentCopy? _content;

    protected PlayTest(bool start = true, Action<ContentCopy>? changeContent = null, string? dataFolder = null) : base(dataFolder)
    {
        if (changeContent is not null)
        {
            changeContent(_content = new ContentCopy());
            _content.Open();
        }
        Wait(Server.Start());
        if (start) Start(Server.Address);
    }

    protected static LoginService Login => Get<LoginService>();

    /// <summary>The title of the message box, while it shows.</summary>
    protected static string? Notice => Get<ConfirmationPopup>() is { State: UIPopupState.Opened } box ? box.Context.Title : null;

    protected static void Start(Uri server) => StartGame(server);

    protected static Container? Container(string scene) => ServicesOf(scene);

    public override void Dispose()
    {
        using (_content) base.Dispose();
    }
}
