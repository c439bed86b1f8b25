using System.Numerics;

namespace Engine.Models;

/// <summary>Another model as a part of this one, in other colours if wanted.</summary>
internal sealed class Use : Shape
{
    [Authored(Required = true)]
    public Model? Model { get; set; }

    [Authored]
    public Vector3 Scale { get; set; } = Vector3.One;

    /// <summary>Over the model's own: "wall #D9A06B, trim frame", where a name is a paint of this recipe.</summary>
    [Authored]
    public Paints Paints { get; set; } = Paints.None;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        if (Model is not { } model) return;
        if (into.Depth > 16)
        {
            scope.Report($"{model.AssetId} contains itself", this);
            return;
        }
        var before = into.Place;
        into.Place = Matrix4x4.CreateScale(Scale) * before;
        into.Depth++;
        var inner = new BuildScope(model.Paints, scope.Report, Paints, scope);
        foreach (var shape in model.Shapes) shape.Build(into, inner);
        into.Depth--;
        into.Place = before;
    }
}

/// <summary>Parts that hang on a joint of the skeleton. They are placed as seen from that joint.</summary>
internal sealed class On : Group
{
    [Authored(Required = true)]
    public string Joint { get; set; } = "";

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var name = !into.Mirrored ? Joint
            : Joint.Contains("Left") ? Joint.Replace("Left", "Right") : Joint.Replace("Right", "Left");
        var joint = into.Skeleton?.IndexOf(name) ?? -1;
        if (joint < 0)
        {
            scope.Report(into.Skeleton is null ? "the model names no skeleton" : $"{into.Skeleton.AssetId} has no joint \"{name}\"", this);
            return;
        }
        var (place, above) = (into.Place, into.Joint);
        // Inside a mirror the joint's own place is already on the other side.
        into.Place = (into.Mirrored ? Matrix4x4.CreateScale(-1, 1, 1) : Matrix4x4.Identity) * into.Skeleton!.PlaceOf(joint);
        into.Joint = joint;
        base.Make(into, scope);
        (into.Place, into.Joint) = (place, above);
    }
}
