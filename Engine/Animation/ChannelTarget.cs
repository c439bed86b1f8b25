/*
 * Connects a sampled or blended Vector4 to one property of a scene object. Of picks the subclass
 * for a channel kind, and a Rig keeps the result, starts its pose from Rest and hands the blended
 * value to Write. Position, rotation, scale and size are relative to the state read at
 * construction, while colour, alpha and active replace the property outright. A target must
 * therefore be created before a clip changes its object, or the changed state counts as rest.
 */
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
        ChannelKind.Size => transform is RectTransform rect ? new SizeTarget(rect) : null,
        ChannelKind.Color => transform.Object.Get<Graphic>() is { } graphic ? new ColorTarget(graphic) : null,
        ChannelKind.Alpha => transform.Object.Get<CanvasGroup>() is { } group ? new AlphaTarget(group) : null,
        _ => null,
    };

    /// <summary>
    /// The value is an offset along the parent's axes: resting at height 2, a value of 0.5 gives
    /// 2.5.
    /// </summary>
    private sealed class PositionTarget(Transform transform) : ChannelTarget
    {
        private readonly Vector3 _rest = transform.LocalPosition;

        public override void Write(Vector4 value) => transform.LocalPosition = _rest + value.AsVector3();
    }

    private sealed class RotationTarget(Transform transform) : ChannelTarget
    {
        private readonly Quaternion _rest = transform.LocalRotation;

        /// <summary>
        /// The identity quaternion, since the value is a turn on top of the resting one.
        /// </summary>
        public override Vector4 Rest => Vector4.UnitW;

        public override void Write(Vector4 value)
        {
            // Interpolation and weighted sums leave a quaternion whose length isn't 1, which would
            // not be a pure rotation.
            var turn = Quaternion.Normalize(new Quaternion(value.X, value.Y, value.Z, value.W));
            // The clip's turn is applied first and the resting one after it, so the clip turns
            // about the object's own axes. Swapping the factors would turn it about the parent's.
            transform.LocalRotation = _rest.IsIdentity ? turn : _rest * turn;
        }
    }

    private sealed class ScaleTarget(Transform transform) : ChannelTarget
    {
        private readonly Vector3 _rest = transform.LocalScale;

        /// <summary>
        /// Values are factors, so rest is 1: a resting scale of 2 and a value of 1.5 give 3.
        /// </summary>
        public override Vector4 Rest => Vector4.One;

        public override void Write(Vector4 value) => transform.LocalScale = _rest * value.AsVector3();
    }

    private sealed class ActiveTarget(SceneObject item) : ChannelTarget
    {
        private readonly bool _rest = item.ActiveSelf;

        public override Vector4 Rest => _rest ? Vector4.One : Vector4.Zero;

        /// <summary>
        /// Blending can leave a value between 0 and 1; from half upwards the object is on.
        /// </summary>
        public override void Write(Vector4 value) => item.SetActive(value.X >= 0.5f);
    }

    private sealed class SizeTarget(RectTransform rect) : ChannelTarget
    {
        private readonly Vector2 _rest = rect.SizeDelta;

        /// <summary>
        /// Added to the resting size: 100 wide and a value of 20 give 120. Z and W are ignored.
        /// </summary>
        public override void Write(Vector4 value) => rect.SizeDelta = _rest + new Vector2(value.X, value.Y);
    }

    private sealed class ColorTarget(Graphic graphic) : ChannelTarget
    {
        /// <summary>
        /// Read once at construction. Computed on each access, it would return the colour a clip
        /// wrote last.
        /// </summary>
        public override Vector4 Rest { get; } = new(graphic.Color.R, graphic.Color.G, graphic.Color.B, graphic.Color.A);

        public override void Write(Vector4 value) => graphic.Color = new Color(value.X, value.Y, value.Z, value.W);
    }

    private sealed class AlphaTarget(CanvasGroup group) : ChannelTarget
    {
        /// <summary>
        /// Only X carries the alpha, and it too is read just once.
        /// </summary>
        public override Vector4 Rest { get; } = new(group.Alpha, 0, 0, 0);

        public override void Write(Vector4 value) => group.Alpha = value.X;
    }
}
