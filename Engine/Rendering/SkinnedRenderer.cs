using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Shows a mesh that bends with its bones.</summary>
public sealed class SkinnedRenderer : Renderer
{
    internal static readonly List<SkinnedRenderer> All = [];

    private Transform[] _bones = [];

    [Authored]
    public Mesh? SharedMesh { get; set; }

    /// <summary>In the order of the mesh's bind poses. Left out, they are the objects below that are called like the joints of the model.</summary>
    [Authored]
    public Transform[] Bones
    {
        get
        {
            if (_bones.Length == 0 && SharedMesh is Model { Skeleton: { } skeleton }) _bones = Find(skeleton);
            return _bones;
        }
        set => _bones = value;
    }

    /// <summary>The root bone. By default it is the first one.</summary>
    [Authored]
    public Transform? RootBone { get; set; }

    /// <summary>That of the resting figure around its root bone, with room for its limbs.</summary>
    public override Bounds Bounds
    {
        get
        {
            if (SharedMesh is not { } mesh || mesh.Bounds.IsEmpty) return Bounds.Empty;
            var bones = Bones;
            var root = RootBone ?? (bones.Length > 0 ? bones[0] : Transform);
            var index = Array.IndexOf(bones, root);
            var place = index >= 0 && index < mesh.BindPoses.Length ? mesh.BindPoses[index] * root.ToWorld : root.ToWorld;
            return mesh.Bounds.Grown(mesh.Bounds.Size.Y * 0.3f).Transformed(place);
        }
    }

    public override int SlotCount => SharedMesh?.SubMeshCount ?? 1;

    protected internal override void Enabling() => All.Add(this);

    protected internal override void Disabling() => All.Remove(this);

    /// <summary>For each bone three rows that lead from the resting mesh into the world.</summary>
    internal void WriteBones(Span<Vector4> rows)
    {
        var poses = SharedMesh!.BindPoses;
        var count = Math.Min(Math.Min(poses.Length, Bones.Length), rows.Length / 3);
        for (var i = 0; i < count; i++)
        {
            var m = _bones[i].IsAlive() ? poses[i] * _bones[i].ToWorld : default;
            rows[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            rows[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            rows[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
    }

    private Transform[] Find(Skeleton skeleton)
    {
        var bones = new Transform[skeleton.All.Count];
        for (var i = 0; i < bones.Length; i++)
        {
            if (Transform.FindBelow(skeleton.All[i].Name) is { } bone) bones[i] = bone;
            else
            {
                Log.Error($"has no object \"{skeleton.All[i].Name}\" below it for that joint of {SharedMesh}", this);
                bones[i] = Transform;
            }
        }
        return bones;
    }
}
