/*
 * Wraps a bounding volume tree from Jitter2 so that only pieces near a box or ray need a closer
 * test. Find compares boxes alone and leaves the exact test to its caller, while Raycast walks the
 * nodes itself and tests the pieces it reaches. The tree knows a piece by the box it had when last
 * added or updated, so a moved piece needs Update before the next query.
 */
using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Finds pieces by place.</summary>
internal sealed class PieceTree
{
    private readonly DynamicTree _tree = new(static (_, _) => false);

    public void Add(Piece piece) => _tree.AddProxy(piece, false);

    public void Remove(Piece piece) => _tree.RemoveProxy(piece);

    /// <summary>Call this after a piece has moved.</summary>
    public void Update(Piece piece) => _tree.Update(piece);

    /// <summary>
    /// Appends without clearing, so one list can gather from several trees.
    /// </summary>
    public void Find(in Bounds bounds, List<Piece> into)
    {
        var sink = new Sink(into);
        _tree.Query(ref sink, Unsafe.BitCast<Bounds, JBoundingBox>(bounds));
    }

    /// <summary>Fills the buffer with hits; with <paramref name="nearest"/> its first place holds the nearest one.</summary>
    public int Raycast(in Ray ray, float reach, LayerMask layers, Span<RayHit> hits, int count, bool nearest)
    {
        if (_tree.Root == DynamicTree.NullNode) return count;
        // A hit already in the buffer, say from another tree, limits the search from the start.
        if (nearest && count > 0) reach = hits[0].Distance;
        var (origin, direction) = (Piece.Jitter(ray.Origin), Piece.Jitter(ray.Direction));
        var nodes = _tree.Nodes;
        Span<int> open = stackalloc int[256];
        var left = 1;
        open[0] = _tree.Root;
        while (left > 0)
        {
            ref readonly var node = ref nodes[open[--left]];
            if (!node.ExpandedBox.RayIntersect(origin, direction, out var enter) || enter > reach) continue;
            if (!node.IsLeaf)
            {
                // One entry was taken and two are added, so the stack grows by at most one per
                // level of the tree.
                open[left++] = node.Left;
                open[left++] = node.Right;
                continue;
            }
            var piece = (Piece)node.Proxy!;
            var collider = piece.Owner!;
            if (!layers.Has(collider.Object.Layer)) continue;
            if (!piece.Raycast(ray.Origin, ray.Direction, out var distance, out var normal) || distance > reach) continue;
            var hit = new RayHit(collider, ray.At(distance), normal, distance);
            if (nearest)
            {
                // The shorter reach lets the box test above skip nodes that the ray enters farther
                // away.
                reach = distance;
                hits[0] = hit;
                count = 1;
            }
            else
            {
                count = Keep(hits, count, hit);
            }
        }
        return count;
    }

    /// <summary>A collider of many pieces is hit once, where the ray meets it first.</summary>
    private static int Keep(Span<RayHit> hits, int count, in RayHit hit)
    {
        for (var i = 0; i < count; i++)
        {
            if (hits[i].Collider != hit.Collider) continue;
            if (hit.Distance < hits[i].Distance) hits[i] = hit;
            return count;
        }
        // A full buffer takes no new collider, but those in it still get their nearer hits.
        if (count == hits.Length) return count;
        hits[count] = hit;
        return count + 1;
    }

    private readonly struct Sink(List<Piece> into) : ISink<IDynamicTreeProxy>
    {
        public void Add(in IDynamicTreeProxy item) => into.Add((Piece)item);
    }
}
