using System;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

public enum LoopKind
{
    /// <summary>Each loop starts from the original value.</summary>
    Restart,

    /// <summary>The loops run forwards and backwards in turn.</summary>
    Yoyo,

    /// <summary>Each loop starts where the previous one ended.</summary>
    Incremental,
}

/// <summary>
/// Animates a value over time. A tween starts in the frame in which it is created and is removed when it ends. It stops silently if
/// its target is destroyed.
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

    /// <summary>The owner by which <see cref="Tweens.Kill"/> finds the tween.</summary>
    public object? Target { get; internal set; }

    /// <summary>False once it has ended or was killed.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>True while the tween is active and not paused, also during its delay.</summary>
    public bool IsPlaying => IsActive && !_paused;

    /// <summary>True once it has reached its end.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>The seconds of one loop, without the delay.</summary>
    public abstract float Duration { get; }

    /// <summary>Resumes the tween after a pause.</summary>
    public void Play()
    {
        if (!IsActive || !_paused) return;
        _paused = false;
        if (_begun) Raise(Played);
    }

    public void Pause() => _paused = true;

    /// <summary>Stops the tween at its current value, without completing it.</summary>
    public void Kill()
    {
        if (!IsActive) return;
        IsActive = false;
        KillParts();
        Raise(Killed);
        // A reference to a finished tween must not keep the callbacks' closures alive.
        Started = Played = Updated = Completed = Killed = null;
    }

    /// <summary>Jumps to the end and completes the tween. An endless tween jumps to the end of its current loop.</summary>
    public void Finish()
    {
        if (!IsActive) return;
        if (Loops == Endless) Loops = _loop + 1;
        GoTo(double.PositiveInfinity);
        Kill();
    }

    /// <summary>Runs the tween again from its original start value, without the delay.</summary>
    public void Restart()
    {
        if (!IsActive) return;
        Rewind();
        _time = 0;
        Play();
    }

    /// <summary>Completes when the tween completes or is killed. Cancelling the token kills the tween.</summary>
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

    /// <summary>True if a sequence drives this tween.</summary>
    internal bool IsPart;

    /// <summary>The seconds that the tween takes up in a sequence.</summary>
    internal double Span => Delay + (double)Duration * Loops;

    internal bool HasBegun => _begun;

    /// <summary>Advances a tween that isn't in a sequence by one frame.</summary>
    internal void Advance()
    {
        if (!IsPlaying || (Time.Scale == 0 && !IsUnscaled)) return;
        if (Target is EngineObject { Gone: true })
        {
            Kill();
            return;
        }
        if (!_begun && _time == 0) _time = -Delay;
        // A tween that was created earlier in this frame shows its start value now.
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

    /// <summary>Resets the tween to its beginning but keeps the captured start value.</summary>
    internal void Rewind()
    {
        if (_begun) Show(0, 0);
        _loop = 0;
        IsComplete = false;
    }

    /// <summary>Moves the tween while its sequence runs backwards.</summary>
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

    /// <summary>Applies the value for a time within one loop.</summary>
    private protected abstract void Show(double at, int loopsBefore);

    /// <summary>Called between two loops.</summary>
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
