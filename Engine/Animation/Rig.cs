using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What the clips of one layer say together: sums of weighted values, and the sums of their weights.</summary>
internal sealed class PoseLayer(string[] mask)
{
    private bool?[] _allowed = [];

    public PoseLayer() : this([]) { }

    public Vector4[] Values = [];

    public float[] Weights = [];

    /// <summary>Whether the layer may move what has that place in the rig: with a mask only what it names, and all below.</summary>
    public bool Allows(int slot, Rig rig) => mask.Length == 0 || (_allowed[slot] ??= rig.IsWithin(slot, mask));

    public void Clear() => Array.Clear(Weights);

    public void Grow(int count)
    {
        if (Values.Length >= count) return;
        Array.Resize(ref Values, count);
        Array.Resize(ref Weights, count);
        Array.Resize(ref _allowed, count);
    }
}

/// <summary>
/// The objects below one that plays clips, found once by name, and the pose that several clips give them together.
/// </summary>
internal sealed class Rig(Transform root)
{
    private readonly Dictionary<(string Path, ChannelKind Kind), int> _known = [];
    private readonly Dictionary<AnimationClip, int[]> _bound = [];
    private readonly List<ChannelTarget> _targets = [];
    private readonly List<Transform> _moved = [];
    private Vector4[] _pose = new Vector4[16];
    private bool[] _turns = new bool[16];

    /// <summary>Adds a clip's values at a time from 0 to 1 to a layer.</summary>
    public void Add(PoseLayer layer, AnimationClip clip, float time, float weight)
    {
        if (!_bound.TryGetValue(clip, out var slots)) _bound.Add(clip, slots = Bind(clip));
        layer.Grow(_targets.Count);
        var channels = clip.Channels;
        for (var i = 0; i < slots.Length; i++)
            if (slots[i] >= 0) Add(layer, slots[i], channels[i].Sample(time) * weight, weight);
    }

    /// <summary>Adds what another layer says, with less weight.</summary>
    public void Add(PoseLayer layer, PoseLayer other, float weight)
    {
        layer.Grow(other.Values.Length);
        for (var i = 0; i < other.Values.Length; i++)
            if (other.Weights[i] > 0) Add(layer, i, other.Values[i] * weight, other.Weights[i] * weight);
    }

    /// <summary>Starts a pose in which everything is at rest.</summary>
    public void Begin()
    {
        for (var i = 0; i < _targets.Count; i++) _pose[i] = _targets[i].Rest;
    }

    /// <summary>Blends a layer into the pose, for the objects that its clips animate.</summary>
    public void Blend(PoseLayer layer, float weight)
    {
        for (var i = 0; i < layer.Values.Length; i++)
        {
            var said = layer.Weights[i];
            if (said <= 0 || !layer.Allows(i, this)) continue;
            var value = layer.Values[i] / said;
            var share = MathF.Min(said, 1) * weight;
            if (_turns[i] && Vector4.Dot(_pose[i], value) < 0) value = -value;
            _pose[i] = share >= 1 ? value : Vector4.Lerp(_pose[i], value, share);
        }
    }

    public void Write()
    {
        for (var i = 0; i < _targets.Count; i++) _targets[i].Write(_pose[i]);
    }

    /// <summary>Writes what one layer says and leaves everything else alone.</summary>
    public void Write(PoseLayer layer)
    {
        for (var i = 0; i < layer.Values.Length; i++)
            if (layer.Weights[i] > 0) _targets[i].Write(layer.Values[i] / layer.Weights[i]);
    }

    /// <summary>Returns true if an object is one of the named ones, or a descendant of one.</summary>
    public bool IsWithin(int slot, string[] names)
    {
        for (var at = _moved[slot]; at is not null && at != root; at = at.Parent)
            if (Array.IndexOf(names, at.Name) >= 0) return true;
        return false;
    }

    private void Add(PoseLayer layer, int slot, Vector4 value, float weight)
    {
        if (layer.Weights[slot] <= 0) layer.Values[slot] = value;
        // A turn and its opposite sign are the same turn; only equal signs may be mixed.
        else if (_turns[slot] && Vector4.Dot(layer.Values[slot], value) < 0) layer.Values[slot] -= value;
        else layer.Values[slot] += value;
        layer.Weights[slot] = MathF.Max(layer.Weights[slot], 0) + weight;
    }

    private int[] Bind(AnimationClip clip)
    {
        var slots = new int[clip.Channels.Count];
        for (var i = 0; i < slots.Length; i++)
        {
            var channel = clip.Channels[i];
            if (_known.TryGetValue((channel.Path, channel.Kind), out slots[i])) continue;
            slots[i] = root.FindBelow(channel.Path) is { } found && ChannelTarget.Of(found, channel.Kind) is { } target ? Add(found, target, channel.Kind) : -1;
            _known.Add((channel.Path, channel.Kind), slots[i]);
            if (slots[i] < 0) Log.Warning($"{clip} moves the {channel.Kind} of \"{channel.Path}\", which isn't there", root);
        }
        return slots;
    }

    private int Add(Transform moved, ChannelTarget target, ChannelKind kind)
    {
        var slot = _targets.Count;
        _moved.Add(moved);
        _targets.Add(target);
        if (slot == _pose.Length)
        {
            Array.Resize(ref _pose, slot * 2);
            Array.Resize(ref _turns, slot * 2);
        }
        _pose[slot] = target.Rest;
        _turns[slot] = kind == ChannelKind.Rotation;
        return slot;
    }
}
