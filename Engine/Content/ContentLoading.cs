using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Asynchronous loading: files are read on other threads, and long lists are built over several frames.</summary>
public static partial class Content
{
    private static readonly Dictionary<EngineObject, int> Holders = [];

    /// <summary>How long a list is built in one frame before the next frame goes on with it.</summary>
    public static TimeSpan SharePerFrame { get; set; } = TimeSpan.FromMilliseconds(4);

    /// <summary>The source of content that doesn't come with the program, or null.</summary>
    public static IRemoteContent? Remote { get; set; }

    /// <summary>Starts reading all texts on other cores, for a program that has other things to do before its first frame.</summary>
    public static void ReadAhead() => Task.Run(Index.Prefetch);

    /// <summary>
    /// Builds everything with one of the labels at once, for a program that has to wait before its first frame anyway. If a
    /// file can't be read it builds nothing, and leaves the failure to whoever loads it later.
    /// </summary>
    public static void BuildAhead(IEnumerable<string> labels)
    {
        Index.Prefetch();
        if (Index.FirstUnreadable() is not null) return;
        foreach (var entry in labels.SelectMany(Index.Labelled).ToList()) Find(entry.Id);
    }

    /// <summary>Reads all texts ahead, and fails when one can't be read. Loading works without it, and while it runs.</summary>
    public static ContentHandle<bool> Initialise()
    {
        var index = Index;
        return ContentHandle<bool>.Start(async _ =>
        {
            await BackgroundWork.Track(Task.Run(index.Prefetch));
            index.Require();
            return true;
        });
    }

    /// <summary>The handle is done in the next frame at the earliest.</summary>
    public static ContentHandle<T> Load<T>(AssetReference asset) where T : class => ContentHandle<T>.Start(async handle =>
    {
        await Prefetch(asset, App.Exit);
        var found = Get<T>(asset);
        handle.Hold(Find(asset.Id!)!);
        return found;
    });

    /// <summary>
    /// Every asset of the type that carries one of the labels, each once. A label is the name of a folder.
    /// The load fails when one of its files can't be read.
    /// </summary>
    public static ContentHandle<IReadOnlyList<T>> LoadAll<T>(IEnumerable<string> labels, Action<T>? perAsset = null) where T : class =>
        ContentHandle<IReadOnlyList<T>>.Start(async handle =>
        {
            await BackgroundWork.Track(Task.Run(Index.Prefetch));
            foreach (var label in labels) Index.Require(label);
            var entries = new List<ContentEntry>();
            var seen = new HashSet<string>();
            foreach (var label in labels)
                foreach (var entry in Index.Labelled(label))
                    if (!entry.IsScene && seen.Add(entry.Id)) entries.Add(entry);
            var found = new List<T>();
            var clock = Stopwatch.StartNew();
            for (var i = 0; i < entries.Count; i++)
            {
                handle.Percent = (float)i / entries.Count;
                if (clock.Elapsed > SharePerFrame)
                {
                    await Tasks.NextFrame(App.Exit);
                    clock.Restart();
                }
                if (Find(entries[i].Id) is not { } asset || As(asset, typeof(T)) is not T wanted) continue;
                handle.Hold(asset);
                found.Add(wanted);
                perAsset?.Invoke(wanted);
            }
            return found;
        });

    /// <summary>Bytes that are still to be fetched before everything with the label is here.</summary>
    public static ContentHandle<long> DownloadSize(string label) =>
        ContentHandle<long>.Start(_ => Remote?.MissingBytes(label) ?? Task.FromResult(0L));

    public static ContentHandle<bool> Download(string label) => ContentHandle<bool>.Start(async handle =>
    {
        if (Remote is null) return true;
        var all = Math.Max(await Remote.MissingBytes(label), 1);
        await Remote.Download(label, new Progress<long>(bytes =>
        {
            handle.DownloadedBytes = bytes;
            handle.Percent = Math.Clamp((float)bytes / all, 0, 1);
        }));
        return true;
    });

    /// <summary>
    /// Releases what a handle has loaded. An asset stays the same object for the whole run; when its last handle is
    /// released, it only frees its large data.
    /// </summary>
    public static void Release(ContentHandle handle) => handle.Release();

    internal static void Hold(EngineObject asset) => Holders[asset] = Holders.GetValueOrDefault(asset) + 1;

    internal static void Drop(EngineObject asset)
    {
        var left = Holders.GetValueOrDefault(asset) - 1;
        if (left > 0) Holders[asset] = left;
        else if (Holders.Remove(asset) && asset is Asset heavy) Guard.Run(heavy, static heavy => heavy.Unload());
    }

    internal static Task Prefetch(AssetReference asset, CancellationToken token) =>
        Index.FileOf(asset.Id ?? "") is { IsRead: false } file ? BackgroundWork.Track(Task.Run(file.Prefetch, token)) : Task.CompletedTask;
}

/// <summary>Content that lies elsewhere until the player agrees to fetch it.</summary>
public interface IRemoteContent
{
    Task<long> MissingBytes(string label);

    /// <summary>Reports the bytes fetched so far.</summary>
    Task Download(string label, IProgress<long> progress);
}
