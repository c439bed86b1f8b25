using System;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

public enum LoopKind
{
    /// <summary>Each loop begins where the first one began.</summary>
    Restart,

    /// <summary>There and back in turns.</summary>
    Yoyo,

    /// <summary>Each loop begins where the last one ended.</summary>
    Incremental,
}

/// <summary>
/// A change that runs by itself over some time. It begins in the frame in which it was made, and is gone after its end.
/// When its target is destroyed it ends without a word.
/// </summary>
public abstract class Tween
{
    /// <summary>The number of loops of a tween that never ends by itself.</summary>
    public const int Endless = int.MaxValue;

    private readonly int _madeIn = Time.Frame;
    private double _time;
    private int _loop;
    private bool _begun;
    private bool _paused;

    internal Tween() => Tweens.Add(this);

    /// <summary>Whose tween it is; see <see cref="Tweens.Kill"/>.</summary>
    public object? Target { get; internal set; }

    /// <summary>False once it has ended or was killed.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>Active and not paused; a tween that waits for its delay is playing.</summary>
    public bool IsPlaying => IsActive && !_paused;

    /// <summary>It has reached its end.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>The seconds of one loop, without the delay.</summary>
    public abstract float Duration { get; }

    /// <summary>Starts it again after a pause.</summary>
    public void Play()
    {
        if (!IsActive || !_paused) return;
        _paused = false;
        if (_begun) Raise(Played);
    }

    public void Pause() => _paused = true;

    /// <summary>Ends it where it stands, without completing it.</summary>
    public void Kill()
    {
        if (!IsActive) return;
        IsActive = false;
        KillParts();
        Raise(Killed);
        // Whoever keeps the ended tween must not keep all that its callbacks know.
        Started = Played = Updated = Completed = Killed = null;
    }

    /// <summary>Jumps to the end and completes it now. An endless one ends with its present loop.</summary>
    public void Finish()
    {
        if (!IsActive) return;
        if (Loops == Endless) Loops = _loop + 1;
        GoTo(double.PositiveInfinity);
        Kill();
    }

    /// <summary>Runs from its beginning again, with the same start and no delay.</summary>
    public void Restart()
    {
        if (!IsActive) return;
        Rewind();
        _time = 0;
        Play();
    }

    /// <summary>Over when the tween has ended, completed or killed. Cancelling kills it.</summary>
    public async Task WaitForEnd(CancellationToken token = default)
    {
        if (!IsActive) return;
        var ended = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Killed += ended.SetResult;
        await using var watch = token.Register(Kill);
        await ended.Task;
        token.ThrowIfCancellationRequested();
    }

    internal int Loops = 1;
    internal LoopKind LoopKind;
    internal float Delay;
    internal bool IsUnscaled;
    internal Ease Ease;
    internal Curve? Curve;
    internal Action? Started;
    internal Action? Played;
    internal Action? Updated;
    internal Action? Completed;
    internal Action? Killed;

    /// <summary>It runs as part of a sequence, which leads it.</summary>
    internal bool IsPart;

    /// <summary>From its beginning in a sequence to its end there.</summary>
    internal double Span => Delay + (double)Duration * Loops;

    internal bool HasBegun => _begun;

    /// <summary>One frame of a tween that stands alone.</summary>
    internal void Advance()
    {
        if (!IsPlaying || (Time.Scale == 0 && !IsUnscaled)) return;
        if (Target is EngineObject { Gone: true })
        {
            Kill();
            return;
        }
        if (!_begun && _time == 0) _time = -Delay;
        // What was made earlier in this frame shows its first picture now.
        if (_madeIn < Time.Frame) _time += IsUnscaled ? AnimationLoop.RealDelta : Time.Delta;
        try
        {
            GoTo(_time);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, Target);
            Kill();
        }
        if (IsComplete) Kill();
    }

    /// <summary>Shows the state after so many seconds, counted from the end of the delay.</summary>
    internal void GoTo(double time)
    {
        _time = time;
        if (time < 0 || Target is EngineObject { Gone: true }) return;
        if (!_begun)
        {
            _begun = true;
            Begin();
            Raise(Started);
            Raise(Played);
            if (!IsActive) return;
        }
        var ended = time >= (double)Duration * Loops;
        var loop = Duration <= 0 ? 0 : ended ? Loops - 1 : (int)(time / Duration);
        for (; _loop < loop && IsActive; _loop++) EndLoop(IsBackwards(_loop) ? 0 : Duration);
        if (!IsActive) return;
        _loop = loop;
        var within = ended ? Duration : time - (double)loop * Duration;
        Show(IsBackwards(loop) ? Duration - within : within, LoopKind == LoopKind.Incremental ? loop : 0);
        if (!IsActive) return;
        Raise(Updated);
        if (!ended || IsComplete) return;
        IsComplete = true;
        Raise(Completed);
    }

    /// <summary>Back to the beginning, as if it had not run yet; the start stays known.</summary>
    internal void Rewind()
    {
        if (_begun) Show(0, 0);
        _loop = 0;
        IsComplete = false;
    }

    /// <summary>Leads a part of a sequence that runs backwards.</summary>
    internal void GoBackTo(double time)
    {
        IsComplete = false;
        if (!_begun) return;
        var loop = Duration <= 0 ? 0 : (int)(Math.Max(time, 0) / Duration);
        _loop = Math.Min(loop, Loops - 1);
        var within = Math.Clamp(time - (double)_loop * Duration, 0, Duration);
        Show(IsBackwards(_loop) ? Duration - within : within, LoopKind == LoopKind.Incremental ? _loop : 0);
    }

    /// <summary>Reads the start from the target.</summary>
    private protected virtual void Begin() { }

    /// <summary>Shows a moment of one loop.</summary>
    private protected abstract void Show(double at, int loopsBefore);

    /// <summary>A loop is over and the next one follows.</summary>
    private protected virtual void EndLoop(double at) { }

    private protected virtual void KillParts() { }

    private protected float Eased(double at)
    {
        var part = Duration <= 0 ? 1 : (float)(at / Duration);
        return Curve is null ? Eases.Apply(Ease, part) : Curve.Evaluate(part * Curve.Duration);
    }

    private bool IsBackwards(int loop) => LoopKind == LoopKind.Yoyo && loop % 2 == 1;

    private void Raise(Action? callbacks)
    {
        foreach (var callback in Delegate.EnumerateInvocationList(callbacks))
        {
            try
            {
                callback();
            }
            catch (Exception failure)
            {
                Log.Exception(failure, Target);
            }
        }
    }
}
