/*
 * Plays the remote source itself: the test class is set as Content.Remote and answers the size
 * query and the download, failing while _reachable is false. The single test leads one manager
 * through a failed query, a good query, a download that breaks and one that completes. Its steps
 * build on each other, since the same Download call asks for the size or fetches depending on the
 * state reached.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.RemoteContent;
using static Tarnwick.RemoteContent.RemoteContentManager;

namespace Tarnwick.Tests.Core;

public sealed class RemoteContentTests : GameTest, IRemoteContent
{
    /// <summary>
    /// 3 &lt;&lt; 20 is 3,145,728 bytes, which the manager tells as a DownloadSize of 3.
    /// </summary>
    private const long Size = 3 << 20;

    private bool _reachable;

    Task<long> IRemoteContent.MissingBytes(string label) => _reachable ? Task.FromResult(Size) : throw new IOException("unreachable");

    /// <summary>
    /// Half is reported before the wait and _reachable is read after it, so the test can cut the
    /// connection in between.
    /// </summary>
    async Task IRemoteContent.Download(string label, IProgress<long> progress)
    {
        progress.Report(Size / 2);
        await Tasks.Delay(0.3f, App.Exit, scaled: false);
        if (!_reachable) throw new IOException("unreachable");
    }

    [Fact]
    public void AFailureIsNeverTakenForADownloadAndCanBeTriedAgain()
    {
        Content.Remote = this;
        var manager = new RemoteContentManager(new SceneObject("Processes").Add<ProcessManager>());
        var (progress, failures) = (new List<float>(), 0);
        manager.OnDownloadProgress += progress.Add;

        manager.Initialize();
        RunUntil(() => manager.Failure is not null, "the size query to fail");
        // The game scene, which shows the failure, comes long after it.
        manager.OnFailed += _ => failures++;
        // The handler came after the failure and has still counted 1, so subscribing must hand
        // over a failure that is already there.
        Assert.Equal((ContentState.Initializing, 1), (manager.State, failures));

        _reachable = true;
        manager.Download();
        RunUntil(() => manager.State == ContentState.Prepared, "the size");
        Assert.Equal(3, manager.DownloadSize);

        manager.Download();
        RunUntil(() => progress.Contains(0.5f), "half of it");
        _reachable = false;
        RunUntil(() => failures == 2, "the download to fail");
        // A broken download falls back to Prepared, from where it can be retried, and keeps 1.5 of
        // the 3 as its progress.
        Assert.Equal((ContentState.Prepared, 1.5), (manager.State, manager.DownloadedBytes));
        Assert.DoesNotContain(1, progress);

        _reachable = true;
        manager.Download();
        RunUntil(() => manager.State == ContentState.Downloaded, "the download");
        Assert.Equal((1f, null), (progress[^1], manager.Failure));
        Assert.Equal(2, TakeErrors().Count);
    }
}
