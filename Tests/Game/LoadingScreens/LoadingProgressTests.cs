/*
 * Follows the loading screen through sign-in, content download, level change and sign-out. The
 * class is itself the remote content: it reports a fixed missing size, announces half of it as
 * loaded and then leaves the download open until a test ends it through the shared completion
 * source. The base is told not to start the game, so a test can first put its own content source
 * in place and then call Start.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;

namespace Tarnwick.Tests.LoadingScreens;

public sealed class LoadingProgressTests() : PlayTest(start: false), IRemoteContent
{
    /// <summary>
    /// 25 times 524,288 is 13,107,200 bytes, which the window shows as 12.50MB and the half of it
    /// as 6.25.
    /// </summary>
    private const long Size = 25 << 19;
    private TaskCompletionSource _download = new();

    Task<long> IRemoteContent.MissingBytes(string label) => Task.FromResult(Size);

    Task IRemoteContent.Download(string label, IProgress<long> progress)
    {
        // A new source for each call lets the retry be told from the download that failed.
        progress.Report(Size / 2);
        return (_download = new TaskCompletionSource()).Task;
    }

    private static LoadingScreen Cover => Get<LoadingScreen>();

    [Fact]
    public void TheBarOnlyClimbsAndTheScreenLeavesWhenItIsFull()
    {
        var shown = new List<string?>();
        Start(Server.Address);
        Press("Login/Play");
        // The condition also collects the bar's text at each check, so the list holds what was
        // shown up to the moment the screen left. Null entries, from checks without a bar, are
        // dropped below.
        RunUntil(() =>
        {
            shown.Add(Text("Progress/Bar/Text"));
            return !Cover.Visible;
        }, "the screen to leave");
        var percents = shown.OfType<string>().Select(text => int.Parse(text[..^1], null)).ToArray();
        // Sorting changes nothing only if no percentage was lower than the one before it; equal
        // neighbours are fine.
        Assert.Equal(percents.Order(), percents);
        Assert.Contains(percents, percent => percent is > 0 and < 100);
        Assert.Equal((100, 1f), (percents[^1], Shown("Progress/Bar/Fill")!.Get<SlicedFilledImage>()!.FillAmount));
        Assert.Equal(("Chapter 1", "Loading..."), (Text("Chapter/Index"), Text("Words/Status")));
    }

    [Fact]
    public void MissingContentIsAskedForAndAFailedDownloadOfferedAgain()
    {
        Content.Remote = this;
        Start(Server.Address);
        Press("Login/Play");
        WaitFor("Accept");
        Assert.EndsWith("12.50MB</color>", Text("ContentDownload/Window/Content/Text"));
        Press("Accept");
        RunUntil(() => Text("Words/Status") == "Downloading: 6.25/12.50MB" && Shown("Accept") is null, "half of it");
        // 35 for the game and 25 for the content, of 135.
        Assert.Equal("44%", Text("Progress/Bar/Text"));

        _download.SetException(new HttpRequestException("gone"));
        RunUntil(() => Text("Accept/Body/Text") == "Retry", "the offer");
        Assert.StartsWith("Update failed.", Text("ContentDownload/Window/Content/Text"));
        Press("Accept");
        // The field still holds the failed source until the retry calls Download. SetResult on
        // that one would throw, so the test waits for an open task.
        RunUntil(() => !_download.Task.IsCompleted, "the second download");
        _download.SetResult();
        WaitForStreet();
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void ALaterLevelIsLoadedBehindTheScreen()
    {
        Play();
        var levels = Get<LevelManager>();
        var left = levels.Active!;
        // The active level's own entity is loaded again, so only the identity of the level object
        // can tell the new one from the old.
        levels.Load(left.Entity.ToLoadRequest(() => { }), LevelLoadingSettings.UnloadCached);
        Seconds(1.8f);
        Assert.Equal((true, false, left, "0%"), (Cover.Visible, Cover.Opened, levels.Active, Text("Progress/Bar/Text")));
        WaitForStreet();
        Assert.NotSame(left, levels.Active);
    }

    [Fact]
    public void APictureThatAnotherHoldsTooStaysLoadedForThem()
    {
        const string Picture = "Sprites/Loading/ChapterOne";
        Start(Server.Address);
        var assets = Get<AssetManager>();
        // This request is the other holder: the count is 2 while the screen shows the picture as
        // well, and 1 once signing out has released the screen's share.
        assets.Request<Sprite>(Picture);
        SignIn();
        Assert.Equal(2, assets.LoadedAssets[Picture].Instances);
        Wait(Login.LogOutAsync(default));
        Assert.Equal(1, assets.LoadedAssets[Picture].Instances);

        // The bar was still on its way; its arrival must not lift the screen from the sign-in.
        Seconds(2);
        Assert.True(Cover.Opened);
    }
}
