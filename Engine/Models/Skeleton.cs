using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>One joint of a skeleton; its place is that of the resting figure, seen from the joint above it.</summary>
[Authored]
public sealed class Joint
{
    public string Name = "";
    public Vector3 At;
    public Vector3 Turn;

    /// <summary>Bends forwards like an elbow, not backwards like a knee, when the limb gets shorter.</summary>
    public bool Elbow;

    [Authored(Inner = true)]
    public List<Joint> Joints = [];
}

/// <summary>The joints that figures, their clothes and their motions share. Their order is that in which they are written.</summary>
public sealed class Skeleton : Asset, IPlaceable
{
    private readonly List<Joint> _all = [];
    private readonly List<int> _parents = [];
    private Matrix4x4[] _places = [];

    [Authored(Inner = true)]
    public List<Joint> Joints { get; set; } = [];

    /// <summary>The joints, parents before their children.</summary>
    public IReadOnlyList<Joint> All
    {
        get
        {
            if (_all.Count == 0) Collect();
            return _all;
        }
    }

    /// <summary>Returns -1 if there is no joint with that name.</summary>
    public int IndexOf(string joint)
    {
        for (var i = 0; i < All.Count; i++)
            if (All[i].Name == joint) return i;
        return -1;
    }

    /// <summary>The number of the joint above, or -1.</summary>
    public int ParentOf(int joint) => All.Count > joint ? _parents[joint] : -1;

    /// <summary>The joint's place in the resting figure.</summary>
    public Matrix4x4 PlaceOf(int joint) => All.Count > joint ? _places[joint] : Matrix4x4.Identity;

    /// <summary>An object for each joint, in a tree like theirs.</summary>
    SceneObject IPlaceable.MakeObjects(int layer)
    {
        var root = new SceneObject(Name, false) { Layer = layer };
        foreach (var joint in Joints) Add(joint, root.Transform);
        return root;

        void Add(Joint joint, Transform parent)
        {
            var item = new SceneObject(joint.Name, false) { Layer = layer };
            item.Transform.LocalPosition = joint.At;
            item.Transform.LocalEuler = joint.Turn;
            item.Transform.LinkSilently(parent);
            foreach (var below in joint.Joints) Add(below, item.Transform);
        }
    }

    protected internal override void Built()
    {
        if (All.Count == 0) Mistake("has no joints");
        for (var i = 0; i < All.Count; i++)
            if (IndexOf(All[i].Name) != i) Mistake($"has two joints called \"{All[i].Name}\"", All[i]);
    }

    private void Collect()
    {
        var places = new List<Matrix4x4>();
        foreach (var joint in Joints) Add(joint, -1, Matrix4x4.Identity);
        _places = [.. places];

        void Add(Joint joint, int parent, Matrix4x4 above)
        {
            var place = Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(joint.Turn)) * Matrix4x4.CreateTranslation(joint.At) * above;
            var index = _all.Count;
            _all.Add(joint);
            _parents.Add(parent);
            places.Add(place);
            foreach (var below in joint.Joints) Add(below, index, place);
        }
    }
}
