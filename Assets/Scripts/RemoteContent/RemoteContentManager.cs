using System;
using System.Collections;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.Core.Loading;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.RemoteContent;

/// <summary>Content that doesn't ship with the program: how much is missing, and fetching it once the player agrees.</summary>
public sealed class RemoteContentManager(ProcessManager processManager) : IGameGate, IInitialize, IDisposable
{
    private const string REMOTE_KEY = "Remotes";
    private const double BYTES_IN_MEGABYTE = 1048576;

    private readonly ProcessHandle _downloadingProcess = new("RemoteContentManager/Downloading");
    private ContentHandle<bool>? _download;
    private Action<Exception>? _onFailed;

    public enum ContentState
    {
        /// <summary>Nobody knows yet how much is missing.</summary>
        Initializing = 0,

        /// <summary>Something is missing.</summary>
        Prepared = 1,

        Downloaded = 2,
    }

    /// <summary>The size is known. Whoever may come late asks <see cref="State"/> first.</summary>
    public event Action? OnLoaded;

    /// <summary>From 0 to 1.</summary>
    public event Action<float>? OnDownloadProgress;

    /// <summary>The size or the content could not be had; <see cref="Download"/> tries again. Who comes late is told at once.</summary>
    public event Action<Exception> OnFailed
    {
        add
        {
            _onFailed += value;
            if (Failure is not null) value.TryInvoke(Failure);
        }
        remove => _onFailed -= value;
    }

    public ContentState State { get; private set; }

    /// <summary>Why the last try failed. None while a new one is under way.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>In megabytes.</summary>
    public double DownloadSize { get; private set; }

    /// <summary>In megabytes.</summary>
    public double DownloadedBytes => (_download?.DownloadedBytes ?? 0) / BYTES_IN_MEGABYTE;

    bool IGameGate.Open => State == ContentState.Downloaded;

    public void Initialize() => Content.DownloadSize(REMOTE_KEY).Completed += size =>
    {
        if (!size.Succeeded)
        {
            Fail(size.Error!);
            return;
        }
        DownloadSize = size.Result / BYTES_IN_MEGABYTE;
        State = size.Result > 0 ? ContentState.Prepared : ContentState.Downloaded;
        OnLoaded.TryInvoke();
        if (State == ContentState.Downloaded) OnDownloadProgress.TryInvoke(1);
    };

    public void Dispose() => processManager.Kill(_downloadingProcess);

    public void Download()
    {
        Failure = null;
        if (State == ContentState.Initializing) Initialize();
        else processManager.Run(_downloadingProcess, Downloading());
    }

    private void Fail(Exception failure)
    {
        Failure = failure;
        _onFailed.TryInvoke(failure);
    }

    private IEnumerator Downloading()
    {
        _download = Content.Download(REMOTE_KEY);
        var wait = new WaitRealSeconds(0.05f);
        while (!_download.IsDone)
        {
            yield return wait;
            OnDownloadProgress.TryInvoke(_download.Percent);
        }
        if (_download.Succeeded)
        {
            State = ContentState.Downloaded;
            OnDownloadProgress.TryInvoke(1);
        }
        else
        {
            Fail(_download.Error!);
        }
    }
}
