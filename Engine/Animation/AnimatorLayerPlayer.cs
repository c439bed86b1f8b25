/*
 * Runs the state machine of one layer and mixes its pose. In each step the animator first calls
 * Advance, which moves the time on, queues events and takes at most one transition, and then
 * Evaluate, which fills the pose that the rig blends over the layers below. Both rely on Choose,
 * which refills the shared list of playing clips from the state and the animator's parameter
 * values. Time is counted in passes of the state, but blends in seconds.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>One layer of one animator: the state it is in, how far, and what is left of the pose before.</summary>
internal sealed class AnimatorLayerPlayer(Animator animator, AnimatorController.Layer layer, int index)
{
    private readonly List<(AnimationClip Clip, float Weight)> _playing = [];
    /// <summary>
    /// Filled per state on first use and kept through Reset, so a behaviour's own fields outlast a
    /// restart of the layer.
    /// </summary>
    private readonly List<StateBehaviour>[] _behaviours = new List<StateBehaviour>[layer.States.Count];
    private PoseLayer _pose = new(layer.Mask);
    private PoseLayer _before = new(layer.Mask);
    private float _blend;
    private float _blended;
    private double _time;
    private bool _entered;
    /// <summary>
    /// Whether the current pose has been worked out since the last change of state.
    /// </summary>
    private bool _evaluated;

    public AnimatorController.State State { get; private set; } = layer.States[0];

    public float Weight { get; private set; } = layer.Weight;

    public bool InTransition => _blended < _blend;

    public PoseLayer Pose => _pose;

    public AnimatorStateInfo Info
    {
        get
        {
            // Parameters may have changed since the last step, and Length and Loops depend on the
            // mix.
            Choose();
            return new AnimatorStateInfo(State, (float)_time, Length, State.Speed, Loops);
        }
    }

    public IEnumerable<StateBehaviour> Behaviours
    {
        get
        {
            for (var i = 0; i < layer.States.Count; i++)
                foreach (var behaviour in BehavioursOf(i)) yield return behaviour;
        }
    }

    public void Reset()
    {
        State = layer.States[0];
        Weight = layer.Weight;
        // With both blend values at 0 no transition is running, so the pose before is left out.
        _time = _blend = _blended = 0;
        _entered = false;
    }

    /// <summary>Goes to a state at once. One that the layer doesn't have changes nothing.</summary>
    public bool Play(string name, float time)
    {
        for (var i = 0; i < layer.States.Count; i++)
        {
            if (layer.States[i].Name != name && layer.States[i].Path != name) continue;
            // Enter sets the time to 0, so the wanted time has to be set after it. Behaviours are
            // therefore told of time 0.
            Enter(i, 0);
            _time = time;
            return true;
        }
        return false;
    }

    /// <summary>Runs the state on, collects its events, and takes the next transition that is due.</summary>
    public void Advance(float delta)
    {
        // The first state is entered here and not in Reset, so its behaviours hear of it only once
        // the animator steps.
        if (!_entered)
        {
            _entered = true;
            Tell(true);
        }
        Choose();
        var before = _time;
        var rate = Rate;
        _time += delta * rate;
        _blended += delta;
        // Of several clips that are mixed only one may speak, or each step would be heard twice.
        if (_playing.Count > 0) animator.Queue(Heaviest, before, _time, rate);
        // Transitions from any state go before the state's own. The events above were queued
        // first, so they still belong to the state that played during this step.
        if (Due(layer.Transitions, true) is { } any) Enter(any.Target, any.Blend);
        else if (Due(State.Transitions, false) is { } own) Enter(own.Target, own.Blend);
    }

    /// <summary>Works out what the layer says about the pose.</summary>
    public void Evaluate(Rig rig)
    {
        Choose();
        _pose.Clear();
        // Without a blend time InTransition is false, which also avoids a division by 0. A quarter
        // of the way through, the new pose has a share of about 0.16.
        var fresh = InTransition ? Smooth(_blended / _blend) : 1;
        foreach (var (clip, weight) in _playing)
            if (weight * fresh > 0) rig.Add(_pose, clip, clip.PlaceAt(_time), weight * fresh);
        if (fresh < 1) rig.Add(_pose, _before, 1 - fresh);
        _evaluated = true;
    }

    private float Length
    {
        get
        {
            var length = 0f;
            foreach (var (clip, weight) in _playing) length += clip.Length * weight;
            // The mean of the clips by weight: 1 s at 0.75 and 2 s at 0.25 give 1.25 s. Without
            // clips it is 1, so that Rate can divide by it.
            return length > 0 ? length : 1;
        }
    }

    private bool Loops => _playing.Count == 0 || Heaviest.Loop;

    /// <summary>Passes per second.</summary>
    private float Rate
    {
        get
        {
            var speed = State.Speed * (State.SpeedParameter >= 0 ? animator.Values[State.SpeedParameter] : 1);
            var stride = 0f;
            if (State.PaceParameter >= 0)
                foreach (var (clip, weight) in _playing) stride += clip.Stride * weight;
            // With a pace, the stride sets the rate: 3 metres per second and a stride of 1.5
            // metres give 2 passes per second at speed 1. Otherwise a clip of 2 s gives 0.5.
            return stride > 0 ? speed * MathF.Abs(animator.Values[State.PaceParameter]) / stride : speed / Length;
        }
    }

    private AnimationClip Heaviest
    {
        get
        {
            var heaviest = _playing[0];
            foreach (var playing in _playing)
                if (playing.Weight > heaviest.Weight) heaviest = playing;
            return heaviest.Clip;
        }
    }

    /// <summary>The clips of the state as the parameters mix them now.</summary>
    private void Choose()
    {
        _playing.Clear();
        Choose(State, 1);
    }

    private void Choose(AnimatorController.Motion motion, float weight)
    {
        if (motion.Clip is { } clip) _playing.Add((animator.Controller!.Replace(clip), weight));
        var motions = motion.Motions;
        if (motions.Count == 0) return;
        var value = animator.Values[motion.Parameter];
        // Counts the motions at or below the value, which needs them in ascending order. Below the
        // first or from the last one on, that one plays alone.
        var next = 0;
        while (next < motions.Count && motions[next].At <= value) next++;
        if (next == 0 || next == motions.Count)
        {
            Choose(motions[Math.Max(next - 1, 0)], weight);
            return;
        }
        var (low, high) = (motions[next - 1], motions[next]);
        // With motions at 2 and 6, a value of 3 gives the higher one 0.25 and the lower one 0.75.
        // The divisor is above 0, as low.At <= value < high.At.
        var share = (value - low.At) / (high.At - low.At);
        Choose(low, weight * (1 - share));
        if (share > 0) Choose(high, weight * share);
    }

    private AnimatorController.Transition? Due(List<AnimatorController.Transition> transitions, bool fromAny)
    {
        foreach (var transition in transitions)
        {
            // A transition from any state must not lead to the current one, or it would restart
            // the state in each step while its conditions hold.
            if (transition.Target < 0 || (fromAny && layer.States[transition.Target] == State)) continue;
            // Without After the comparison with null is false, so only the conditions count.
            // Triggers are used up just for the transition that is taken.
            if (transition.After > _time || !animator.Hold(transition.Conditions)) continue;
            animator.UseTriggers(transition.Conditions);
            return transition;
        }
        return null;
    }

    private void Enter(int state, float blend)
    {
        // Has to come before State and the time change, because Tell reports both. A state whose
        // entering was never told isn't told of its exit either.
        if (_entered) Tell(false);
        State = layer.States[state];
        _time = 0;
        // The old pose stands still while it fades, however many transitions interrupt each other.
        if (_evaluated) (_pose, _before) = (_before, _pose);
        // If another transition comes before the next Evaluate, the poses aren't swapped again,
        // and the last one worked out stays the one that fades.
        _evaluated = false;
        _blend = blend;
        _blended = 0;
        _entered = true;
        Tell(true);
    }

    private void Tell(bool entering)
    {
        var behaviours = BehavioursOf(layer.States.IndexOf(State));
        if (behaviours.Count == 0) return;
        var info = Info;
        foreach (var behaviour in behaviours)
        {
            try
            {
                if (entering) behaviour.Entering(animator, info, index);
                else behaviour.Exiting(animator, info, index);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, animator);
            }
        }
    }

    private List<StateBehaviour> BehavioursOf(int state)
    {
        if (_behaviours[state] is { } known) return known;
        var own = new List<StateBehaviour>();
        foreach (var original in layer.States[state].Behaviours)
        {
            // Each layer player gets its own instance with the authored values, so animators that
            // share a controller don't share a behaviour's state. The argument true also admits a
            // constructor that isn't public.
            var copy = (StateBehaviour)Activator.CreateInstance(original.GetType(), true)!;
            foreach (var member in AuthoredMembers.Of(original.GetType()).All) member.Set(copy, member.Get(original));
            own.Add(copy);
        }
        return _behaviours[state] = own;
    }

    private static float Smooth(float t) => t * t * (3 - 2 * t);
}
