using Engine;

namespace Tarnwick.Worlds;

/// <summary>A billboard that also stays at a point. Without the point it neither moves nor turns.</summary>
[Order(200)]
public sealed class BillboardFollow : Billboard
{
    [Authored] public Transform? FollowPoint { get; set; }

    protected override void LateUpdating()
    {
        if (FollowPoint.IsAlive()) Transform.SetPose(FollowPoint.Position, Camera.Rotation);
    }
}
