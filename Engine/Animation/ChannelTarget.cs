using System.Numerics;

namespace Engine;

/// <summary>A value of one object that clips can change. It remembers how the object stood before any clip touched it.</summary>
internal abstract class ChannelTarget
{
    /// <summary>What leaves the object as it is at rest.</summary>
    public virtual Vector4 Rest => Vector4.Zero;

    public abstract void Write(Vector4 value);

    /// <summary>Nothing when the object has no such value.</summary>
    public static ChannelTarget? Of(Transform transform, ChannelKind kind) => kind switch
    {
        ChannelKind.Position => new PositionTarget(transform),
        ChannelKind.Rotation => new RotationTarget(transform),
        ChannelKind.Scale => new ScaleTarget(transform),
        ChannelKind.Active => new ActiveTarget(transform.Object),
        _ => null,
    };

    private sealed class PositionTarget(Transform transform) : ChannelTarget
    {
        private readonly Vector3 _rest = transform.LocalPosition;

        public override void Write(Vector4 value) => transform.LocalPosition = _rest + value.AsVector3();
    }

    private sealed class RotationTarget(Transform transform) : ChannelTarget
    {
        private readonly Quaternion _rest = transform.LocalRotation;

        public override Vector4 Rest => Vector4.UnitW;

        public override void Write(Vector4 value)
        {
            var turn = Quaternion.Normalize(new Quaternion(value.X, value.Y, value.Z, value.W));
            transform.LocalRotation = _rest.IsIdentity ? turn : _rest * turn;
        }
    }

    private sealed class ScaleTarget(Transform transform) : ChannelTarget
    {
        private readonly Vector3 _rest = transform.LocalScale;

        public override Vector4 Rest => Vector4.One;

        public override void Write(Vector4 value) => transform.LocalScale = _rest * value.AsVector3();
    }

    private sealed class ActiveTarget(SceneObject item) : ChannelTarget
    {
        private readonly bool _rest = item.ActiveSelf;

        public override Vector4 Rest => _rest ? Vector4.One : Vector4.Zero;

        public override void Write(Vector4 value) => item.SetActive(value.X >= 0.5f);
    }
}
