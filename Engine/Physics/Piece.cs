using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Where two pieces come closest. The gap is negative when they overlap.</summary>
/// <param name="Normal">From the other piece towards this one.</param>
/// <param name="Point">On the surface of the other piece.</param>
internal readonly record struct Separation(float Gap, Vector3 Normal, Vector3 Point)
{
    /// <summary>The same as the other piece sees it.</summary>
    public Separation Turned() => new(Gap, -Normal, Point + Normal * Gap);
}

/// <summary>
/// A convex solid in world space: a core with a rounding radius around it. The core is a box, which may be as flat as
/// a line or a point, or a triangle. Distances between cores stay exact while the rounding overlaps.
/// </summary>
internal sealed class Piece(Collider? owner) : IDynamicTreeProxy, ISupportMappable
{
    private Vector3 _a;
    private Vector3 _b;
    private Vector3 _c;
    private bool _triangle;

    /// <summary>The collider, or null for the shape of a query.</summary>
    public readonly Collider? Owner = owner;

    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
    public float Radius;

    /// <summary>Half the size of a core that is a box.</summary>
    public Vector3 Half;

    public Bounds Bounds { get; private set; }

    public Piece Copy() => (Piece)MemberwiseClone();

    public void SetTriangle(Vector3 a, Vector3 b, Vector3 c)
    {
        _triangle = true;
        Position = (a + b + c) / 3;
        (_a, _b, _c) = (a - Position, b - Position, c - Position);
        Fit();
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        (Position, Rotation) = (position, rotation);
        Fit();
    }

    /// <summary>Adds numbers that are the same for two pieces only if they fill the same space.</summary>
    public void Describe(List<float> numbers)
    {
        numbers.AddRange(Radius, Rotation.X, Rotation.Y, Rotation.Z, Rotation.W);
        foreach (var vector in (ReadOnlySpan<Vector3>)[Position, Half, _a, _b, _c]) numbers.AddRange(vector.X, vector.Y, vector.Z);
    }

    public void Shift(Vector3 by)
    {
        Position += by;
        Bounds = new Bounds(Bounds.Min + by, Bounds.Max + by);
    }

    public Separation From(Piece other)
    {
        if (!_triangle && !other._triangle)
        {
            if (IsLine && FromLine(this, other, out var separation)) return separation;
            if (other.IsLine && FromLine(other, this, out separation)) return separation.Turned();
        }
        var self = this;
        if (NarrowPhase.Distance(in self, in other, Jitter(Rotation), Jitter(other.Rotation), Jitter(Position), Jitter(other.Position),
                out _, out var point, out var towards, out var distance) && distance > 1e-5f)
        {
            var normal = -Plain(towards);
            return new Separation(distance - Radius - other.Radius, normal, Plain(point) + normal * other.Radius);
        }
        var (a, b) = (new Rounded(this), new Rounded(other));
        return NarrowPhase.Collision(in a, in b, Jitter(Rotation), Jitter(other.Rotation), Jitter(Position), Jitter(other.Position),
            out _, out point, out towards, out distance)
            ? new Separation(-distance, -Plain(towards), Plain(point))
            : new Separation(0, Vector3.UnitY, Position);
    }

    /// <summary>Fails when the cores meet.</summary>
    private static bool FromLine(Piece line, Piece box, out Separation separation)
    {
        var turn = Quaternion.Conjugate(box.Rotation);
        var middle = Vector3.Transform(line.Position - box.Position, turn);
        var reach = Vector3.Transform(Vector3.Transform(line.Half, line.Rotation), turn);
        Lines.Nearest(middle, reach, box.Half, out var onLine, out var onBox);
        var across = onLine - onBox;
        var distance = across.Length();
        separation = default;
        if (distance < 1e-5f) return false;
        var normal = Vector3.Transform(across / distance, box.Rotation);
        separation = new Separation(distance - line.Radius - box.Radius, normal, box.Position + Vector3.Transform(onBox, box.Rotation) + normal * box.Radius);
        return true;
    }

    public bool Overlaps(Piece other)
    {
        if (!Bounds.Overlaps(other.Bounds)) return false;
        if (_triangle || other._triangle || !(IsLine || other.IsLine)) return From(other).Gap < 0;
        // How deep they are in each other would take far longer to find out.
        return !(IsLine ? FromLine(this, other, out var between) : FromLine(other, this, out between)) || between.Gap < 0;
    }

    /// <summary>The height of the upper side over a point of the plan, if the piece is there and faces up.</summary>
    public bool Top(Vector2 at, out float height, out Vector3 normal)
    {
        var above = new Vector3(at.X, Bounds.Max.Y + 1, at.Y);
        var hit = Raycast(above, -Vector3.UnitY, out var distance, out normal);
        height = above.Y - distance;
        return hit && (!_triangle || Vector3.Cross(_b - _a, _c - _a).Y > 0);
    }

    /// <summary>A ray that starts inside doesn't hit.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal)
    {
        if (_triangle) return RaycastTriangle(origin - Position, direction, out distance, out normal);
        if (Radius == 0)
        {
            var turn = Quaternion.Conjugate(Rotation);
            var entered = Lines.Enter(Vector3.Transform(origin - Position, turn), Vector3.Transform(direction, turn), Half, out distance, out normal);
            normal = Vector3.Transform(normal, Rotation);
            return entered;
        }
        var solid = new Rounded(this);
        var hit = NarrowPhase.RayCast(in solid, Jitter(Rotation), Jitter(Position), Jitter(origin), Jitter(direction), out distance, out var at);
        normal = Plain(at);
        return hit && normal != Vector3.Zero;
    }

    void ISupportMappable.SupportMap(in JVector direction, out JVector result)
    {
        if (_triangle)
        {
            var towards = Plain(direction);
            var (a, b, c) = (Vector3.Dot(_a, towards), Vector3.Dot(_b, towards), Vector3.Dot(_c, towards));
            result = Jitter(a >= b ? a >= c ? _a : _c : b >= c ? _b : _c);
            return;
        }
        result = new JVector(MathF.CopySign(Half.X, direction.X), MathF.CopySign(Half.Y, direction.Y), MathF.CopySign(Half.Z, direction.Z));
    }

    void ISupportMappable.GetCenter(out JVector point) => point = JVector.Zero;

    int IDynamicTreeProxy.NodePtr { get; set; }

    int Jitter2.DataStructures.IPartitionedSetIndex.SetIndex { get; set; } = -1;

    JVector IDynamicTreeProxy.Velocity => JVector.Zero;

    JBoundingBox IDynamicTreeProxy.WorldBoundingBox => Unsafe.BitCast<Bounds, JBoundingBox>(Bounds);

    internal static JVector Jitter(Vector3 v) => Unsafe.BitCast<Vector3, JVector>(v);

    private static JQuaternion Jitter(Quaternion q) => Unsafe.BitCast<Quaternion, JQuaternion>(q);

    private static Vector3 Plain(JVector v) => Unsafe.BitCast<JVector, Vector3>(v);

    private bool IsLine => (Half.X == 0 ? 1 : 0) + (Half.Y == 0 ? 1 : 0) + (Half.Z == 0 ? 1 : 0) >= 2;

    private void Fit()
    {
        var reach = new Vector3(Radius);
        if (_triangle)
        {
            Bounds = new Bounds(
                Position + Vector3.Min(_a, Vector3.Min(_b, _c)) - reach,
                Position + Vector3.Max(_a, Vector3.Max(_b, _c)) + reach);
            return;
        }
        reach += Vector3.Abs(Vector3.Transform(new Vector3(Half.X, 0, 0), Rotation))
            + Vector3.Abs(Vector3.Transform(new Vector3(0, Half.Y, 0), Rotation))
            + Vector3.Abs(Vector3.Transform(new Vector3(0, 0, Half.Z), Rotation));
        Bounds = new Bounds(Position - reach, Position + reach);
    }

    /// <summary>Both sides of a triangle can be hit.</summary>
    private bool RaycastTriangle(Vector3 origin, Vector3 direction, out float distance, out Vector3 normal)
    {
        var (ab, ac) = (_b - _a, _c - _a);
        var across = Vector3.Cross(direction, ac);
        var facing = Vector3.Dot(ab, across);
        distance = 0;
        normal = Vector3.Normalize(Vector3.Cross(ab, ac));
        if (Vector3.Dot(normal, direction) > 0) normal = -normal;
        if (MathF.Abs(facing) < 1e-12f) return false;
        var from = origin - _a;
        var u = Vector3.Dot(from, across) / facing;
        var turned = Vector3.Cross(from, ab);
        var v = Vector3.Dot(direction, turned) / facing;
        distance = Vector3.Dot(ac, turned) / facing;
        return u >= 0 && v >= 0 && u + v <= 1 && distance > 0;
    }

    /// <summary>The core with its rounding.</summary>
    private readonly struct Rounded(Piece piece) : ISupportMappable
    {
        public void SupportMap(in JVector direction, out JVector result)
        {
            ((ISupportMappable)piece).SupportMap(in direction, out result);
            if (piece.Radius > 0) result += JVector.NormalizeSafe(direction) * piece.Radius;
        }

        public void GetCenter(out JVector point) => point = JVector.Zero;
    }
}
