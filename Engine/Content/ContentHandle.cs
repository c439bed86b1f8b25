using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Engine;

/// <summary>A load in progress. Use it on the game thread only.</summary>
public abstract class ContentHandle
{
    private readonly List<EngineObject> _held = [];
    private bool _released;

    public bool IsDone { get; private protected set; }

    /// <summary>The reason for a failure, or null.</summary>
    public Exception? Error { get; private protected set; }

    public bool Succeeded => IsDone && Error is null;

    /// <summary>From 0 to 1.</summary>
    public float Percent { get; internal set; }

    public long DownloadedBytes { get; internal set; }

    internal void Hold(EngineObject asset)
    {
        if (_released) return;
        Content.Hold(asset);
        _held.Add(asset);
    }

    internal void Release()
    {
        _released = true;
        foreach (var asset in _held) Content.Drop(asset);
        _held.Clear();
    }
}

/// <summary>Await it, subscribe to <see cref="Completed"/>, or ask <see cref="ContentHandle.IsDone"/> once per frame.</summary>
public sealed class ContentHandle<T> : ContentHandle
{
    private Action<ContentHandle<T>>? _completed;
    private Task<T> _work = null!;

    /// <summary>Raised when the load has ended. A handler that is added later is called immediately.</summary>
    public event Action<ContentHandle<T>> Completed
    {
        add
        {
            if (IsDone) value(this);
            else _completed += value;
        }
        remove => _completed -= value;
    }

    /// <summary>Null until the load is done, and if it has failed.</summary>
    public T? Result { get; private set; }

    public TaskAwaiter<T> GetAwaiter() => _work.GetAwaiter();

    internal static ContentHandle<T> Start(Func<ContentHandle<T>, Task<T>> work)
    {
        var handle = new ContentHandle<T>();
        handle._work = handle.Run(work);
        // The handle has logged the failure, so .NET needn't report the task as unobserved.
        handle._work.ContinueWith(static task => task.Exception, TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously);
        return handle;
    }

    private async Task<T> Run(Func<ContentHandle<T>, Task<T>> work)
    {
        await Tasks.NextFrame();
        try
        {
            Result = await work(this);
            Percent = 1;
            return Result;
        }
        catch (Exception failure)
        {
            Error = failure;
            if (failure is not OperationCanceledException) Log.Error(failure.Message);
            throw;
        }
        finally
        {
            IsDone = true;
            foreach (var listener in Delegate.EnumerateInvocationList(_completed)) Guard.Run(this, listener);
        }
    }
}
