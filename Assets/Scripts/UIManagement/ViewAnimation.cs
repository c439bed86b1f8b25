using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Corvane.ProcessManagement;
using Engine;

namespace Tarnwick.UIManagement;

/// <summary>
/// Plays the clips of a screen or popup whose names contain "Open" and "Close". They use unscaled time, so they also run while the
/// game is paused.
/// </summary>
public sealed class ViewAnimation(ProcessManager processManager, ClipPlayer? clips, string name)
{
    public const string OPEN_ANIMATION_TAG = "Open";
    public const string CLOSE_ANIMATION_TAG = "Close";

    private ProcessHandle AnimationProcess { get; } = new(name);

    private Dictionary<string, ClipState> AnimationStates { get; } = CacheAnimationStates(clips);

    /// <summary>True while a clip is playing.</summary>
    public bool Toggling { get; private set; }

    /// <summary>
    /// Stops the current clip without calling its callback, and plays the clip with that tag. If there is no such clip, or animate is
    /// false, it completes at once.
    /// </summary>
    public void Play(string tag, bool animate, Action completed)
    {
        processManager.Kill(AnimationProcess);
        if (animate && AnimationStates.TryGetValue(tag, out var state))
        {
            processManager.Run(AnimationProcess, Run(state), completed, StopAnimation);
            return;
        }
        SampleAnimation(tag, 1);
        completed();
    }

    /// <summary>Registers a further clip: the first one whose name contains the tag.</summary>
    public void Add(string tag)
    {
        if (clips?.States.FirstOrDefault(state => state.Name.Contains(tag, StringComparison.OrdinalIgnoreCase)) is { } found)
            AnimationStates.TryAdd(tag, found);
    }

    /// <summary>Poses the view at a point of a clip, from 0 to 1.</summary>
    public void SampleAnimation(string tag, float normalizedTime)
    {
        if (AnimationStates.TryGetValue(tag, out var state)) Show(state, normalizedTime);
    }

    /// <summary>Stops the current clip and poses the view at the end of the clip with that tag. Returns false if nothing was playing.</summary>
    public bool Interrupt(string tag)
    {
        if (!processManager.IsAlive() || !processManager.Running(AnimationProcess)) return false;
        processManager.Kill(AnimationProcess);
        SampleAnimation(tag, 1);
        return true;
    }

    private static Dictionary<string, ClipState> CacheAnimationStates(ClipPlayer? clips)
    {
        var found = new Dictionary<string, ClipState>();
        foreach (var state in clips?.States ?? [])
        {
            if (state.Name.Contains(OPEN_ANIMATION_TAG, StringComparison.OrdinalIgnoreCase) && found.TryAdd(OPEN_ANIMATION_TAG, state)) continue;
            if (state.Name.Contains(CLOSE_ANIMATION_TAG, StringComparison.OrdinalIgnoreCase)) found.TryAdd(CLOSE_ANIMATION_TAG, state);
        }
        return found;
    }

    private IEnumerator Run(ClipState state)
    {
        Toggling = true;
        for (var time = 0f; time < 1;)
        {
            time += Time.RealDelta / state.Length;
            Show(state, MathF.Min(time, 1));
            yield return null;
        }
        Toggling = false;
    }

    private void StopAnimation() => Toggling = false;

    private void Show(ClipState state, float time)
    {
        state.Enabled = true;
        state.Weight = 1;
        state.NormalizedTime = time;
        clips!.Sample();
        state.Enabled = false;
    }
}
