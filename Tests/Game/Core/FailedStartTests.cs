/*
 * Spoils the content or stops the server, starts the game and checks where it ends up. The base
 * class is told not to start, so that a test can prepare its content first and then call Start
 * itself. Where the start gets stuck, the test waits for the question in the ConfirmationPopup,
 * confirms to retry or cancels, and runs frames until the expected state is reached.
 */
using System.Linq;
using System.Threading.Tasks;
using System.Xml.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Tests.Core;

/// <summary>Steps of the start that really fail, and the ways out that the player is offered.</summary>
public sealed class FailedStartTests() : PlayTest(start: false)
{
    /// <summary>
    /// Looked up at each use, because a retry of the root replaces the container and a kept one
    /// would be stale.
    /// </summary>
    private static Container Root => Container("Root")!;

    private static ConfirmationPopup Box => Root.Get<ConfirmationPopup>();

    [Theory]
    [InlineData("Records/Items/Currencies")]
    [InlineData("Templates/Skins/Tarnwick")]
    public void AFileThatCantBeReadIsReadAgain(string id)
    {
        using var content = new ContentCopy();
        var whole = content[id];
        // Cut off after 20 characters, the file is no longer complete XML and fails to parse.
        content[id] = whole[..20];
        content.Open();
        Start(Server.Address);

        WaitForQuestion("files can't be read");
        // The server's answer closes the box; the question has to outlast that.
        RunUntil(() => Root.Get<ServerStatusService>().Loaded, "the server list");
        // Closes the box as the server's answer would. Answer then waits until the question is
        // open again.
        Box.Close();
        Answer("files can't be read", retry: true);
        // Waits for the old container to go first, or the next wait could be met by the old box.
        RunUntil(() => Container("Root") is null, "the new start");
        WaitForQuestion("files can't be read");
        Assert.False(Root.Get<RootManager>().Loaded);

        // Only the file is repaired, without another Open, so the retry itself has to read it
        // again.
        content[id] = whole;
        Assert.Contains(TakeErrors(), error => error.Message.EndsWith($"{id}.xml can't be read"));
        Box.OnClickConfirm();
        RunUntil(() => Container("Root")?.Get<RootManager>().Loaded == true, "the root");
        SignIn();
        Assert.NotNull(Root.Get<AssetManager>().Data.GoldCoin);
    }

    [Fact]
    public void AKeyOrLevelThatIsListedTwiceIsNamedAndStopsNothing()
    {
        using var content = new ContentCopy();
        content.Edit("Records/AssetContent", record =>
        {
            // This level is listed elsewhere too, and the error names it by its id, not by its
            // path.
            record.SetAttributeValue("debugLevels", "Records/Levels/Chapters/ChapterOne");
            record.Element("popups")!.Add(XElement.Parse("""<Item key="AssetKey_UIScreen_Gameplay" asset="UI/Popups/Sorry" />"""));
        });
        content.Open();
        Start(Server.Address);
        SignIn();
        // Only the part of each message before " [" is compared.
        Assert.Equal(["Duplicate asset key: AssetKey_UIScreen_Gameplay", "Duplicate asset ID: lvl-main-c1"],
            TakeErrors().Select(error => error.Message.Split(" [")[0]));
    }

    [Fact]
    public void ASessionThatLosesItsServerStartsWhenTheServerIsBack()
    {
        SignInWhileTheServerGoes();
        WaitForQuestion("Check your connection");
        Wait(Server.Start());
        // Confirming is enough to reach play; the player doesn't sign in a second time.
        Box.OnClickConfirm();
        RunUntil(() => Playing, "play");
        Assert.Equal(UIPopupState.Closed, Box.State);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void ASessionThatCantStartLeadsBackToTheSignIn()
    {
        SignInWhileTheServerGoes();
        Answer("Check your connection", retry: false);
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        // Cancelling must also remove the half-loaded session, before the next sign-in loads a new
        // one.
        Assert.DoesNotContain(Scenes.All, scene => scene.Name == "Session");

        Wait(Server.Start());
        Wait(Login.LogInAsGuestAsync(default));
        RunUntil(() => Playing, "play");
        Assert.NotEmpty(TakeErrors());
    }

    /// <summary>
    /// The container is checked first, since Box can't be reached while the root is being replaced.
    /// </summary>
    private static void WaitForQuestion(string text) =>
        RunUntil(() => Container("Root") is not null && Box.State == UIPopupState.Opened && Box.Context.Description.Contains(text), $"the message \"{text}\"");

    private static void Answer(string text, bool retry)
    {
        WaitForQuestion(text);
        if (retry) Box.OnClickConfirm();
        else Box.OnClickCancel();
    }

    /// <summary>
    /// The sign-in itself succeeds, but the server goes down as the session begins to load, so the
    /// failure falls into that step.
    /// </summary>
    private void SignInWhileTheServerGoes()
    {
        Start(Server.Address);
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Login.OnSessionLoad += StopServer;
        Wait(Login.LogInAsGuestAsync(default));
        // Without this, the second sign-in of a test would stop the restarted server again.
        Login.OnSessionLoad -= StopServer;

        // Blocks until the server is down, so that the session can't get an answer in the
        // meantime.
        void StopServer() => Task.Run(Server.Stop).Wait();
    }
}
