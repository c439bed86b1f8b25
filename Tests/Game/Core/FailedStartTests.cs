using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.Economy.Misc;
using Tarnwick.Tests.Server;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Tests.Core;

/// <summary>Steps of the start that really fail, and the ways out that the player is offered.</summary>
public sealed class FailedStartTests : GameTest
{
    private readonly TestServer _server = new();
    private readonly string _content = Directory.CreateTempSubdirectory("content").FullName;

    public FailedStartTests() => Wait(_server.Start());

    private static Container? Root => Scenes.All.SingleOrDefault(scene => scene is { Name: "Root", Loaded: true })?.Container;

    private static ConfirmationPopup Box => Root!.Get<ConfirmationPopup>();

    private static LoginService Login => Root!.Get<LoginService>();

    [Fact]
    public void RecordsThatCantBeReadAreReadAgain()
    {
        var file = Path.Combine(CopyContent(), "Records", "Rarities.xml");
        var whole = File.ReadAllText(file);
        File.WriteAllText(file, whole[..20]);
        GameStart.Run(_server.Address);

        WaitForQuestion("files can't be read");
        // The server's answer closes the box; the question has to outlast that.
        RunUntil(() => Root!.Get<ServerStatusService>().Loaded, "the server list");
        Box.Close();
        Answer("files can't be read", retry: true);
        WaitForQuestion("files can't be read");
        Assert.False(Root!.Get<RootManager>().Loaded);

        File.WriteAllText(file, whole);
        Box.OnClickConfirm();
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Assert.True(Root.Get<AssetManager>().Database.Contains(Rarity.Common));
        Assert.Contains(TakeErrors(), error => error.Message == "Failed to load asset manager's database");
    }

    [Fact]
    public void ASessionThatLosesItsServerStartsWhenTheServerIsBack()
    {
        SignInWhileTheServerGoes();
        WaitForQuestion("Check your connection");
        Wait(_server.Start());
        Box.OnClickConfirm();
        WaitForPlay();
        Assert.Equal(UIPopupState.Closed, Box.State);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void ASessionThatCantStartLeadsBackToTheSignIn()
    {
        SignInWhileTheServerGoes();
        Answer("Check your connection", retry: false);
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Assert.DoesNotContain(Scenes.All, scene => scene.Name == "Session");

        Wait(_server.Start());
        Wait(Login.LogInAsGuestAsync(default));
        WaitForPlay();
        Assert.NotEmpty(TakeErrors());
    }

    public override void Dispose()
    {
        Wait(_server.DisposeAsync().AsTask());
        base.Dispose();
        Directory.Delete(_content, true);
    }

    private static void WaitForQuestion(string text) =>
        RunUntil(() => Root is not null && Box.State == UIPopupState.Opened && Box.Context.Description.Contains(text), $"the message \"{text}\"");

    private static void Answer(string text, bool retry)
    {
        WaitForQuestion(text);
        if (retry) Box.OnClickConfirm();
        else Box.OnClickCancel();
    }

    private static void WaitForPlay() => RunUntil(
        () => Scenes.All.Any(scene => scene is { Name: "Game", Loaded: true } && scene.Container!.Get<GameManager>().State == GameManager.GameState.Playing), "play");

    private void SignInWhileTheServerGoes()
    {
        GameStart.Run(_server.Address);
        RunUntil(() => Root is not null && Login.State == LoginState.Ready, "the sign-in");
        Login.OnSessionLoad += StopServer;
        Wait(Login.LogInAsGuestAsync(default));
        Login.OnSessionLoad -= StopServer;

        void StopServer() => Task.Run(_server.Stop).Wait();
    }

    private string CopyContent()
    {
        var shipped = Content.Folder;
        foreach (var file in Directory.EnumerateFiles(shipped, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(_content, Path.GetRelativePath(shipped, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        Content.Open(_content);
        return _content;
    }
}
