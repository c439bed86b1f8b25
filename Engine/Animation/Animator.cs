using System;
using System.Collections.Generic;

namespace Engine;

public enum AnimatorUpdateMode
{
    Scaled,

    /// <summary>Runs on while the game is paused.</summary>
    Unscaled,
}

/// <summary>
/// Plays the clips of a controller on the objects below its own. Game code sets parameters; the controller decides
/// what they mean. States and parameters start anew whenever the object was inactive.
/// </summary>
public sealed class Animator : Component
{
    private static readonly Dictionary<string, int> Ids = [];
    private static readonly Dictionary<int, string> Names = [];

    private readonly List<(AnimationClip.Event Event, double After)> _events = [];
    private readonly List<AnimatorLayerPlayer> _layers = [];
    private AnimatorController? _controller;
    private Rig? _rig;

    [Authored]
    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            var same = value is not null && value.Original == _controller?.Original;
            _controller = value;
            // An override of the same controller plays on where it was.
            if (!same) Build();
        }
    }

    [Authored] public AnimatorUpdateMode UpdateMode { get; set; }

    [Authored] public float Speed { get; set; } = 1;

    /// <summary>The number by which a parameter or state is known.</summary>
    public static int Hash(string name)
    {
        if (Ids.TryGetValue(name, out var known)) return known;
        var hash = 2166136261;
        foreach (var letter in name) hash = (hash ^ letter) * 16777619;
        Ids.Add(name, (int)hash);
        Names[(int)hash] = name;
        return (int)hash;
    }

    public void SetBool(int id, bool value) => Set(id, value ? 1 : 0);

    public void SetInteger(int id, int value) => Set(id, value);

    public void SetFloat(int id, float value) => Set(id, value);

    public void SetTrigger(int id) => Set(id, 1);

    public void ResetTrigger(int id) => Set(id, 0);

    public void SetBool(string name, bool value) => SetBool(Hash(name), value);

    public void SetInteger(string name, int value) => SetInteger(Hash(name), value);

    public void SetFloat(string name, float value) => SetFloat(Hash(name), value);

    public void SetTrigger(string name) => SetTrigger(Hash(name));

    public void ResetTrigger(string name) => ResetTrigger(Hash(name));

    public bool GetBool(string name) => Get(Hash(name)) != 0;

    public int GetInteger(string name) => (int)Get(Hash(name));

    public float GetFloat(string name) => Get(Hash(name));

    /// <summary>The state that a layer is in or blends into.</summary>
    public AnimatorStateInfo GetState(int layer = 0) => _layers[layer].Info;

    public bool IsInTransition(int layer = 0) => _layers[layer].InTransition;

    /// <summary>Goes to a state at once, at a time counted in passes.</summary>
    public void Play(string state, int layer = 0, float time = 0)
    {
        if (!_layers[layer].Play(state, time)) Log.Error($"{Controller} has no state \"{state}\" on layer {layer}", this);
    }

    /// <summary>This animator's own copies, in the order of layers and states.</summary>
    public IEnumerable<T> GetBehaviours<T>() where T : StateBehaviour
    {
        foreach (var layer in _layers)
            foreach (var behaviour in layer.Behaviours)
                if (behaviour is T found) yield return found;
    }

    /// <summary>Runs all layers on, poses the objects, then raises the events of that time in their order.</summary>
    public void Step(float delta)
    {
        if (_layers.Count == 0) return;
        Posed = true;
        foreach (var layer in _layers) layer.Advance(delta);
        foreach (var layer in _layers) layer.Evaluate(Rig);
        Rig.Begin();
        foreach (var layer in _layers) Rig.Blend(layer.Pose, layer.Weight);
        if (Overlay is not null) Rig.Blend(Overlay, 1);
        Rig.Write();
        RaiseEvents();
    }

    internal Rig Rig => _rig ??= new Rig(Transform);

    /// <summary>A pose over all layers, as timelines give it.</summary>
    internal PoseLayer? Overlay { get; set; }

    internal float[] Values { get; private set; } = [];

    /// <summary>False until the first step after the object was switched on.</summary>
    internal bool Posed { get; private set; }

    internal bool Hold(List<AnimatorCondition> conditions)
    {
        foreach (var condition in conditions)
            if (!condition.Holds(Values[condition.Parameter])) return false;
        return true;
    }

    internal void UseTriggers(List<AnimatorCondition> conditions)
    {
        foreach (var condition in conditions)
            if (Controller!.Parameters[condition.Parameter].Type == AnimatorParameterType.Trigger) Values[condition.Parameter] = 0;
    }

    /// <summary>Takes the events of a clip that a layer ran through, with those of other layers in order of time.</summary>
    internal void Queue(AnimationClip clip, double before, double after, float passesPerSecond)
    {
        var first = _events.Count;
        clip.CollectEvents(before, after, _events);
        for (var i = first; i < _events.Count; i++)
        {
            var due = (_events[i].Event, After: _events[i].After / passesPerSecond);
            var place = i;
            for (; place > 0 && _events[place - 1].After > due.After; place--) _events[place] = _events[place - 1];
            _events[place] = due;
        }
    }

    protected internal override void Enabling() => AnimationLoop.Animators.Add(this);

    protected internal override void Disabling()
    {
        AnimationLoop.Animators.Remove(this);
        Posed = false;
        _events.Clear();
        if (!Object.ActiveInHierarchy) Reset();
    }

    private void Build()
    {
        _layers.Clear();
        Values = new float[_controller?.Parameters.Count ?? 0];
        if (_controller is null) return;
        for (var i = 0; i < _controller.Layers.Count; i++) _layers.Add(new AnimatorLayerPlayer(this, _controller.Layers[i], i));
        Reset();
    }

    private void Reset()
    {
        for (var i = 0; i < Values.Length; i++) Values[i] = _controller!.Parameters[i].Value;
        foreach (var layer in _layers) layer.Reset();
    }

    private void RaiseEvents()
    {
        // A receiver may switch this object off, which clears the list.
        for (var i = 0; i < _events.Count; i++)
        {
            try
            {
                Callables.Call(Object, _events[i].Event.Call, _events[i].Event.Text);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, this);
            }
        }
        _events.Clear();
    }

    private void Set(int id, float value)
    {
        var index = _controller?.FindParameter(id) ?? -1;
        if (index >= 0) Values[index] = value;
        else Log.Error($"{Controller} has no parameter \"{Names.GetValueOrDefault(id, id.ToString())}\"", this);
    }

    private float Get(int id) => _controller?.FindParameter(id) is >= 0 and var index ? Values[index] : 0;
}
