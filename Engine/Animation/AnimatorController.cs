using System;
using System.Collections.Generic;

namespace Engine;

public enum AnimatorParameterType
{
    Bool,
    Int,
    Float,

    /// <summary>Stays set until a transition has asked for it.</summary>
    Trigger,
}

/// <summary>Which clips an object plays when: layers of states, and the parameters by which game code steers them.</summary>
public class AnimatorController : Asset
{
    private readonly Dictionary<int, int> _parametersById = [];

    [Authored] private List<Parameter> parameters = [];

    [Authored] private List<Layer> layers = [];

    public virtual IReadOnlyList<Parameter> Parameters => parameters;

    public virtual IReadOnlyList<Layer> Layers => layers;

    /// <summary>The clip that plays in place of one that a state names.</summary>
    public virtual AnimationClip Replace(AnimationClip clip) => clip;

    /// <summary>The controller whose states and parameters these are.</summary>
    internal virtual AnimatorController Original => this;

    /// <summary>The place of a parameter among all, or -1.</summary>
    internal virtual int FindParameter(int id) => _parametersById.GetValueOrDefault(id, -1);

    protected internal override void Built()
    {
        for (var i = 0; i < parameters.Count; i++) _parametersById[Animator.Hash(parameters[i].Name)] = i;
        foreach (var layer in layers)
        {
            if (layer.States.Count == 0) Mistake("a layer needs states", layer);
            foreach (var transition in layer.Transitions) Link(transition, layer);
            foreach (var state in layer.States)
            {
                state.Path = $"{layer.Name}.{state.Name}";
                state.SpeedParameter = Find(state.SpeedBy, state);
                state.PaceParameter = Find(state.Pace, state);
                foreach (var transition in state.Transitions) Link(transition, layer);
                Link(state);
            }
        }
    }

    private void Link(Transition transition, Layer layer)
    {
        transition.Target = layer.States.FindIndex(state => state.Name == transition.To);
        if (transition.Target < 0) Mistake($"the layer {layer.Name} has no state \"{transition.To}\"", transition);
        foreach (var text in transition.When.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (AnimatorCondition.TryParse(text, this, out var condition, out var problem)) transition.Conditions.Add(condition);
            else Mistake(problem, transition);
        }
        if (transition.Conditions.Count == 0 && transition.After is null) Mistake("a transition needs when, after or both", transition);
    }

    private void Link(Motion motion)
    {
        motion.Parameter = Find(motion.By, motion);
        if (motion.Motions.Count > 0 && motion.By.Length == 0) Mistake("several motions need by, the parameter that chooses between them", motion);
        foreach (var inner in motion.Motions) Link(inner);
    }

    /// <summary>The place of a parameter that may be left out.</summary>
    private int Find(string parameter, object part)
    {
        if (parameter.Length == 0) return -1;
        var index = FindParameter(Animator.Hash(parameter));
        if (index < 0) Mistake($"there is no parameter \"{parameter}\"", part);
        return index;
    }

    public sealed class Parameter
    {
        [Authored(Required = true)] public string Name { get; private set; } = "";

        [Authored] public AnimatorParameterType Type { get; private set; }

        /// <summary>Its value at the start: 0 and 1 for false and true.</summary>
        [Authored] public float Value { get; private set; }
    }

    public sealed class Layer
    {
        [Authored(Required = true)] public string Name { get; private set; } = "";

        [Authored] public float Weight { get; private set; } = 1;

        /// <summary>The objects that the layer animates, including their descendants. If the list is empty, it animates everything.</summary>
        [Authored] public string[] Mask { get; private set; } = [];

        /// <summary>The first one is where the layer starts.</summary>
        [Authored] public List<State> States { get; private set; } = [];

        /// <summary>Those that may be taken from any state.</summary>
        [Authored] public List<Transition> Transitions { get; private set; } = [];
    }

    /// <summary>One clip, or several between which a parameter blends.</summary>
    public class Motion
    {
        /// <summary>Nothing leaves the layers below as they are.</summary>
        [Authored] public AnimationClip? Clip { get; private set; }

        /// <summary>The parameter's value at which this motion plays alone.</summary>
        [Authored] public float At { get; private set; }

        [Authored] public string By { get; private set; } = "";

        /// <summary>In the order of their values.</summary>
        [Authored] public List<Motion> Motions { get; private set; } = [];

        internal int Parameter = -1;
    }

    public sealed class State : Motion
    {
        [Authored(Required = true)] public string Name { get; private set; } = "";

        [Authored] public string Tag { get; private set; } = "";

        [Authored] public float Speed { get; private set; } = 1;

        /// <summary>A parameter that the speed is multiplied by.</summary>
        [Authored] public string SpeedBy { get; private set; } = "";

        /// <summary>A parameter with the metres per second at which the feet have to keep up with the ground.</summary>
        [Authored] public string Pace { get; private set; } = "";

        [Authored] public List<StateBehaviour> Behaviours { get; private set; } = [];

        [Authored] public List<Transition> Transitions { get; private set; } = [];

        /// <summary>Layer and name, as "Movement.Idle".</summary>
        public string Path { get; internal set; } = "";

        internal int SpeedParameter = -1;

        internal int PaceParameter = -1;
    }

    /// <summary>The first one whose conditions hold is taken.</summary>
    public sealed class Transition
    {
        [Authored(Required = true)] public string To { get; private set; } = "";

        /// <summary>Conditions that must all hold: "Moving, !Stunned, ActionType = 10, Velocity > 0.5".</summary>
        [Authored] public string When { get; private set; } = "";

        /// <summary>How many passes the state plays before.</summary>
        [Authored] public float? After { get; private set; }

        /// <summary>Seconds from one pose to the other.</summary>
        [Authored] public float Blend { get; private set; } = 0.1f;

        internal readonly List<AnimatorCondition> Conditions = [];

        internal int Target;
    }
}
