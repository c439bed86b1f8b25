using System.Collections.Generic;

namespace Engine;

/// <summary>A clip of a <see cref="ClipPlayer"/> and how it takes part in the next pose.</summary>
public sealed class ClipState(AnimationClip clip)
{
    public AnimationClip Clip => clip;

    public string Name => clip.Name;

    /// <summary>Seconds of one pass.</summary>
    public float Length => clip.Length;

    public bool Enabled { get; set; }

    public float Weight { get; set; }

    /// <summary>In passes.</summary>
    public float NormalizedTime { get; set; }

    public float Speed { get; set; } = 1;
}

/// <summary>
/// Plays single clips without a controller. Screens and popups step theirs by hand: they enable a state, set its time
/// and weight, and call <see cref="Sample"/>.
/// </summary>
public sealed class ClipPlayer : Component
{
    private readonly PoseLayer _pose = new();
    private readonly List<(AnimationClip.Event Event, double After)> _events = [];
    private readonly List<ClipState> _states = [];
    private ClipState? _playing;
    private Rig? _rig;

    [Authored] private List<AnimationClip> clips = [];

    /// <summary>Plays the first clip whenever the object is switched on.</summary>
    [Authored] public bool PlayOnActivate { get; set; }

    /// <summary>If true, a clip that plays automatically starts at a random time, so that neighbours don't move in step.</summary>
    [Authored] public bool StartsAnywhere { get; set; }

    [Authored] public AnimatorUpdateMode UpdateMode { get; set; }

    /// <summary>One state for each clip, in their order.</summary>
    public IReadOnlyList<ClipState> States => AllStates;

    /// <summary>As a list, which is walked without garbage.</summary>
    private List<ClipState> AllStates
    {
        get
        {
            for (var i = _states.Count; i < clips.Count; i++) _states.Add(new ClipState(clips[i]));
            return _states;
        }
    }

    public bool IsPlaying => _playing is not null;

    public ClipState Add(AnimationClip clip)
    {
        clips.Add(clip);
        return States[^1];
    }

    public ClipState? Find(string name)
    {
        foreach (var state in AllStates)
            if (state.Name == name) return state;
        return null;
    }

    /// <summary>Plays a clip from its start. Without a name it plays the first one.</summary>
    [Callable]
    public void Play(string name = "")
    {
        var state = name.Length > 0 ? Find(name) : States.Count > 0 ? States[0] : null;
        if (state is null)
        {
            Log.Error($"there is no clip \"{name}\"", this);
            return;
        }
        Stop();
        _playing = state;
        state.Enabled = true;
        state.Weight = 1;
        if (StartsAnywhere) state.NormalizedTime = Rng.Value;
        Sample();
    }

    /// <summary>Ends every state; the objects keep their pose.</summary>
    [Callable]
    public void Stop()
    {
        _playing = null;
        foreach (var state in AllStates)
        {
            state.Enabled = false;
            state.Weight = state.NormalizedTime = 0;
        }
    }

    /// <summary>Poses the objects at once by all enabled states together.</summary>
    public void Sample()
    {
        _rig ??= new Rig(Transform);
        _pose.Clear();
        foreach (var state in AllStates)
        {
            if (state.Enabled && state.Weight > 0) _rig.Add(_pose, state.Clip, state.Clip.PlaceAt(state.NormalizedTime), state.Weight);
        }
        _rig.Write(_pose);
    }

    /// <summary>Advances the playing clip and calls its events.</summary>
    internal void Step(float delta)
    {
        if (_playing is not { } state || delta <= 0) return;
        var before = state.NormalizedTime;
        state.NormalizedTime += delta * state.Speed / state.Length;
        Sample();
        var after = state.NormalizedTime;
        if (!state.Clip.Loop && after >= 1) Stop();
        _events.Clear();
        state.Clip.CollectEvents(before, after, _events);
        for (var i = 0; i < _events.Count; i++) Callables.Call(Object, _events[i].Event.Call, _events[i].Event.Text);
    }

    protected internal override void Enabling()
    {
        AnimationLoop.ClipPlayers.Add(this);
        if (PlayOnActivate) Play();
    }

    protected internal override void Disabling()
    {
        AnimationLoop.ClipPlayers.Remove(this);
        _events.Clear();
    }
}
