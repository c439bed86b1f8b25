/*
 * Turns the live particles of an effect into instances of one mesh and draws them together, once
 * per camera. Draw fills a buffer that all effects share, so each call clears, fills, uploads and
 * draws before the next may begin. Particles without a mesh become cards facing the camera through
 * Face; the others keep their own rotation through Turn.
 */
using System.Numerics;

namespace Engine;

/// <summary>Draws all particles of one effect with one call.</summary>
internal static class ParticlePainter
{
    /// <summary>A round light with a hot middle, on a square.</summary>
    private static readonly Material Light = new()
    {
        Name = "Particle light", Transparent = true, Unlit = true, TwoSided = true,
        Shader = new Shader
        {
            Name = "Particle light",
            Text = """
                vec4 shade(vec4 color, vec3 place, vec3 normal)
                {
                    float near = max(1.0 - length(surfacePlace * 2.0 - 1.0), 0.0);
                    return vec4(color.rgb + near * near * near * 0.5, color.a * near * near * (3.0 - 2.0 * near));
                }
                """,
        },
    };

    private static Mesh? _card;
    private static InstanceBuffer? _instances;

    /// <summary>What lay on the card went with the window.</summary>
    public static void Forget() => (_card, _instances) = (null, null);

    public static void Draw(ParticleSystem system, Camera camera)
    {
        _instances ??= new InstanceBuffer();
        _instances.Clear();
        var space = system.Attached ? system.Transform.ToWorld : Matrix4x4.Identity;
        foreach (ref readonly var particle in system.Particles)
        {
            var size = particle.Size * system.SizeOverLife.Evaluate(particle.Life);
            // Skipped before Add, so that the buffer holds only particles with a size and an
            // effect without any makes no draw call.
            if (size <= 0) continue;
            ref var instance = ref _instances.Add();
            var place = system.Mesh is null ? Face(particle, size, space, system.Stretch, camera.Transform) : Turn(particle, size) * space;
            instance.Place(place);
            instance.Tint = MeshVertex.PackColor(particle.Color * system.ColorOverLife.Evaluate(particle.Life));
            instance.Flash = 0;
        }
        if (_instances.Count == 0) return;
        _instances.Upload();
        SurfacePrograms.Use(SurfaceKind.Instanced, system.Mesh is null ? Light : system.MaterialOf(0));
        GpuMesh.Of(system.Mesh ?? (_card ??= Primitives.Card(1, 1, Color.White))).DrawInstances(0, _instances, 0, _instances.Count);
    }

    private static Matrix4x4 Turn(in Particle particle, float size)
    {
        // Multiplying by size scales all sixteen elements, so M44 has to return to 1 below. The
        // position is set after the multiplication to stay unscaled.
        var place = Matrix4x4.CreateFromAxisAngle(particle.Axis, particle.Angle * Rotations.ToRadians) * size;
        place.Translation = particle.Position;
        place.M44 = 1;
        return place;
    }

    /// <summary>Turned to the camera, and along its way if it is to be long.</summary>
    private static Matrix4x4 Face(in Particle particle, float size, in Matrix4x4 space, float stretch, Transform camera)
    {
        var (right, up) = (camera.Right, camera.Up);
        var length = size;
        if (stretch > 0)
        {
            var way = Vector3.TransformNormal(particle.Velocity, space);
            // Leaves the motion across the view: a particle flying straight at the camera has none
            // and stays square. With size 0.2, speed 5 and stretch 0.1 the card becomes 0.2 + 0.5
            // = 0.7 long.
            way -= camera.Forward * Vector3.Dot(way, camera.Forward);
            if (way.Length() is > 0.01f and var speed)
            {
                right = way / speed;
                up = Vector3.Cross(camera.Forward, right);
                length += speed * stretch;
            }
        }
        (right, up) = (right * length, up * size);
        var (forward, place) = (camera.Forward * size, Vector3.Transform(particle.Position, space));
        // The first three rows are where the card's axes end up. The place has passed through
        // space but size has not, so scaling an attached effect spreads its lights without making
        // them wider.
        return new Matrix4x4(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, place.X, place.Y, place.Z, 1);
    }
}
