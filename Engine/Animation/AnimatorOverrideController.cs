/*
 * Swaps clips by name over a base controller, while parameters, layers and parameter lookup are
 * passed through from that controller unchanged. The replacements live in one dictionary, which
 * the constructor, the indexer and Built fill and Replace reads. An override over another override
 * takes a copy of its replacements and points at the controller behind it, so later changes to the
 * other one don't show here.
 */
using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>A controller with some of its clips replaced by name.</summary>
public sealed class AnimatorOverrideController : AnimatorController
{
    private readonly Dictionary<string, AnimationClip> _clips = [];

    /// <summary>
    /// Once Built has run this is no override itself, so a lookup needs no chain of them.
    /// </summary>
    [Authored(Required = true)] private AnimatorController controller = null!;

    [Authored] private List<Override> clips = [];

    private AnimatorOverrideController() { }

    /// <summary>Over another override it starts with that one's clips.</summary>
    public AnimatorOverrideController(AnimatorController original)
    {
        Name = original.Name;
        controller = original is AnimatorOverrideController other ? other.controller : original;
        if (original is not AnimatorOverrideController { _clips: var inherited }) return;
        foreach (var (name, clip) in inherited) _clips.Add(name, clip);
    }

    /// <summary>The replacement for the clip with this name. Null restores the original.</summary>
    public AnimationClip? this[string clip]
    {
        get => _clips.GetValueOrDefault(clip);
        set
        {
            if (value is null) _clips.Remove(clip);
            else _clips[clip] = value;
        }
    }

    public override IReadOnlyList<Parameter> Parameters => controller.Parameters;

    public override IReadOnlyList<Layer> Layers => controller.Layers;

    /// <summary>
    /// Looks up once and doesn't follow the result: with A replaced by B and B by C, A gives B.
    /// </summary>
    public override AnimationClip Replace(AnimationClip clip) => _clips.GetValueOrDefault(clip.Name, clip);

    internal override AnimatorController Original => controller;

    internal override int FindParameter(int id) => controller.FindParameter(id);

    protected internal override void Built()
    {
        if (controller is AnimatorOverrideController other)
        {
            controller = other.controller;
            // Inherited clips come first, so that this one's own entries below overwrite them.
            foreach (var (name, clip) in other._clips.ToArray()) _clips[name] = clip;
        }
        // Only one level is unwrapped above, so an override found here still has another, or
        // itself, behind it. An empty controller then takes its place and the members that forward
        // have something to ask.
        if (controller is null or AnimatorOverrideController)
        {
            Mistake("needs a controller with states of its own behind it");
            controller = new AnimatorController();
        }
        // When two entries share a key, the later one wins.
        foreach (var each in clips) _clips[each.Key] = each.Clip;
    }

    public sealed class Override
    {
        /// <summary>The name of the clip that is replaced.</summary>
        [Authored(Required = true)] public string Key { get; private set; } = "";

        [Authored(Required = true)] public AnimationClip Clip { get; private set; } = null!;
    }
}
