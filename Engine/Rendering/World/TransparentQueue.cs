/*
 * Collects moving parts and free renderers for one camera, then draws them from far to near, so
 * that each blends over what lies behind it. Draw empties the queue, so it has to be filled again
 * for the next camera.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>What lets light through, drawn after all else and the farthest first.</summary>
internal sealed class TransparentQueue
{
    private readonly List<(float Distance, object Thing)> _things = [];
    private InstanceBuffer? _instances;

    public void Add(float distance, object thing) => _things.Add((distance, thing));

    public void Draw(Camera camera)
    {
        if (_things.Count == 0) return;
        _things.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        _instances ??= new InstanceBuffer();
        _instances.Clear();
        // The instances follow the sorted order, so a running number finds them again. Two parts
        // of one group, a free renderer and another part give one call with instances 0 and 1, and
        // later one with instance 2.
        foreach (var (_, thing) in _things)
            if (thing is MovingPart part) _instances.Add() = part.Instance;
        _instances.Upload();
        var next = 0;
        for (var i = 0; i < _things.Count; i++)
        {
            if (_things[i].Thing is not MovingPart part)
            {
                ((FreeRenderer)_things[i].Thing).Draw(camera);
                continue;
            }
            // Neighbours in the order that are equal otherwise share a call.
            var first = next++;
            while (i + 1 < _things.Count && _things[i + 1].Thing is MovingPart { } other && other.Group == part.Group) (i, next) = (i + 1, next + 1);
            part.Group.Use(PassKind.Picture);
            GpuMesh.Of(part.Group.Key.Mesh).DrawInstances(part.Group.Key.SubMesh, _instances, first, next - first);
        }
        _things.Clear();
    }

    public void Clear()
    {
        _things.Clear();
        _instances?.Dispose();
        _instances = null;
    }
}
