using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.Extensions.Logging;

namespace GameServer.Storage;

/// <summary>
/// The one thread that touches state: jobs run in order of arrival, so the rules of the game need no locks.
/// Jobs that wait at the same time share one commit, and nobody gets an answer before it.
/// </summary>
internal sealed class GameThread : IDisposable
{
    private const int MostPerCommit = 256;

    /// <summary>Without a job for so long, the thread has time for the state file.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(200);

    private readonly Database _database;
    private readonly Action _finish;
    private readonly Action _forget;
    private readonly ILogger _logger;
    private readonly BlockingCollection<Job> _waiting = [];
    private readonly List<Job> _batch = [];
    private readonly List<Action> _afterCommit = [];
    private readonly Thread _thread;

    /// <param name="finish">Adds to each commit what it needs only once.</param>
    /// <param name="forget">Drops what memory holds of the database, after a commit that failed.</param>
    public GameThread(string name, Database database, Action finish, Action forget, ILogger logger)
    {
        _database = database;
        _finish = finish;
        _forget = forget;
        _logger = logger;
        _thread = new Thread(Loop) { Name = name, IsBackground = true };
        _thread.Start();
    }

    public Task<T> Run<T>(Func<T> work)
    {
        var job = new Job<T>(work);
        try
        {
            _waiting.Add(job);
        }
        catch (InvalidOperationException)
        {
            job.Finish(new ObjectDisposedException(nameof(GameThread)));
        }
        return job.Task;
    }

    /// <summary>From within a job: runs once its changes are stored.</summary>
    public void AfterCommit(Action action) => _afterCommit.Add(action);

    /// <summary>Finishes the jobs that wait, then closes the database.</summary>
    public void Dispose()
    {
        _waiting.CompleteAdding();
        _thread.Join();
        _database.Dispose();
    }

    private void Loop()
    {
        while (!_waiting.IsCompleted)
        {
            if (!_waiting.TryTake(out var first, _database.IsTidy ? Timeout.InfiniteTimeSpan : Pause))
            {
                if (!_database.IsTidy) Guard(_database.Tidy);
                continue;
            }
            var failure = RunBatch(first);
            if (failure != null) _logger.LogError(failure, "State could not be stored; {Count} calls failed", _batch.Count);
            else foreach (var action in _afterCommit) Guard(action);
            foreach (var job in _batch) job.Finish(failure);
            _batch.Clear();
            _afterCommit.Clear();
        }
    }

    private Exception? RunBatch(Job first)
    {
        try
        {
            for (var job = first; job != null; job = Next())
            {
                _batch.Add(job);
                var writes = _database.Writes;
                job.Run();
                // A job that failed between two writes must not leave half of them behind.
                if (job.Failure != null && _database.Writes != writes) throw job.Failure;
            }
            if (_database.Writes > 0) _finish();
            _database.Commit();
            return null;
        }
        catch (Exception e)
        {
            Guard(_database.Rollback);
            Guard(_forget);
            return e;
        }
    }

    private Job? Next() => _batch.Count < MostPerCommit && _waiting.TryTake(out var job) ? job : null;

    private void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            _logger.LogError(e, "The game thread went on after an error");
        }
    }

    private abstract class Job
    {
        public Exception? Failure { get; protected set; }
        public abstract void Run();
        public abstract void Finish(Exception? storageFailure);
    }

    private sealed class Job<T>(Func<T> work) : Job
    {
        private readonly TaskCompletionSource<T> _done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private T _result = default!;

        public Task<T> Task => _done.Task;

        public override void Run()
        {
            try
            {
                _result = work();
            }
            catch (Exception e)
            {
                Failure = e;
            }
        }

        public override void Finish(Exception? storageFailure)
        {
            if (Failure != null) _done.SetException(Failure);
            else if (storageFailure != null)
                _done.SetException(storageFailure as StateFileException ?? new IOException("State could not be stored.", storageFailure));
            else _done.SetResult(_result);
        }
    }
}
