using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Models;

/// <summary>A box that nobody sees and bodies can't pass: it becomes a collider where the model is placed as a template.</summary>
internal sealed class Obstacle : Shape
{
    [Authored(Required = true)]
    public Vector3 Size { get; set; } = Vector3.One;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        Matrix4x4.Decompose(into.Place, out var scale, out var turn, out _);
        into.Obstacles.Add(new Block(Vector3.Transform(new Vector3(0, Size.Y / 2, 0), into.Place), turn, Size * Vector3.Abs(scale)));
    }

    /// <summary>An obstacle with its place in the finished model.</summary>
    internal readonly record struct Block(Vector3 Center, Quaternion Turn, Vector3 Size)
    {
        public static void Add(IReadOnlyList<Block> blocks, SceneObject owner)
        {
            foreach (var block in blocks)
            {
                var holder = owner;
                // A collider has the rotation of its object, so a rotated one needs an object of its own.
                if (MathF.Abs(block.Turn.W) < 0.9999f)
                {
                    holder = new SceneObject(nameof(Obstacle), false) { Layer = owner.Layer };
                    holder.Transform.LocalRotation = block.Turn;
                    holder.Transform.LinkSilently(owner.Transform);
                }
                var collider = (BoxCollider)holder.AddSilently(typeof(BoxCollider));
                collider.Center = Vector3.Transform(block.Center, Quaternion.Inverse(holder.Transform.LocalRotation));
                collider.Size = block.Size;
            }
        }
    }
}
