/*
 * Compares virtual cameras in a small scene of houses and a runner. Show adds the Director, whose
 * Waking puts a CameraBrain on the same object, and then registers four cameras with it, three of
 * which follow the runner. Round moves the runner in Updating, while the Director enables one
 * camera at a time in LateUpdating and steps the brain, which blends over 1.2 seconds.
 */
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Cameras : Entry
{
    private static readonly Vector3[] Corners = [new(-7, 0, -6), new(6, 0, -6), new(6, 0, 6.5f), new(-7, 0, 6.5f)];

    public override string About => "virtual cameras around a runner: free look, stopped by walls, orbit with composer, from above; each blends into the next";

    public override void Show()
    {
        new SceneObject("Floor").Add<MeshRenderer>().Mesh = Primitives.Plane(200, 200, Color.Parse("#B9B2A4"));
        House("Cottage", -0.5f, -3, 180);
        House("Gabled", -16, 2, 90);
        House("Brick", 0, -17, 0);
        House("Corner", 15, 12, 180);

        var runner = People.Stand(Corners[0], 90);
        runner.Add<Animator>().Controller = Content.Get<AnimatorController>("Animators/Pawn");
        var follow = runner.Add<Round>().Transform;

        var world = new SceneObject("World camera");
        world.Add<Camera>();
        var director = world.Add<Director>();
        var free = director.Add<FreeLookCamera>("Free look", follow);
        (free.AxisX, free.AxisY) = (30, 0.6f);
        var low = director.Add<FreeLookCamera>("Low, before walls", follow);
        (low.AxisX, low.AxisY, low.FieldOfView) = (-60, 0.05f, 45);
        // The box colliders that House adds give this something to hit; a mesh alone is only
        // drawn.
        low.Object.Add<CameraWalls>().Layers = LayerMask.Of(0);
        var orbit = director.Add<VirtualCamera>("Orbit", follow);
        orbit.Object.Add<OrbitalBody>().Heading = 140;
        orbit.Object.Add<Composer>().ScreenY = 0.3f;
        orbit.FieldOfView = 50;
        var above = director.Add<VirtualCamera>("Above", null);
        above.Transform.SetPose(new Vector3(0, 60, -22), Rotations.FromEuler(70, 0, 0));
    }

    private static void House(string model, float x, float z, float heading)
    {
        var house = new SceneObject(model);
        house.Transform.SetPose(new Vector3(x, 0, z), Rotations.FromEuler(0, heading, 0));
        var mesh = Content.Get<Model>($"Models/Houses/{model}");
        house.Add<MeshRenderer>().Mesh = mesh;
        var walls = house.Add<BoxCollider>();
        (walls.Center, walls.Size) = (mesh.Bounds.Center, mesh.Bounds.Size);
    }

    /// <summary>Runs from corner to corner.</summary>
    private sealed class Round : Component
    {
        private const float Speed = 4.5f;
        /// <summary>
        /// The runner is put at corner 0, so its first goal is corner 1.
        /// </summary>
        private int _next = 1;

        protected override void Starting()
        {
            Get<Animator>()!.SetBool("Moving", true);
            Get<Animator>()!.SetFloat("Velocity", Speed);
        }

        protected override void Updating()
        {
            var way = Corners[_next] - Transform.Position;
            // A step is 0.075 at 60 frames a second. Once the corner is nearer than a step, the
            // runner waits for this frame and takes the next goal, so it can't overshoot; corner 3
            // leads back to 0.
            if (way.Length() < Speed * Time.Delta) _next = (_next + 1) % Corners.Length;
            else Transform.Position += Vector3.Normalize(way) * Speed * Time.Delta;
            // Half of the remaining turn is made in each twelfth of a second, whatever the frame
            // rate.
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Rotations.Look(way), 1 - float.Exp2(-12 * Time.Delta));
        }

        [Callable]
        private void Call(string text) { }
    }

    /// <summary>Shows the cameras one after the other.</summary>
    private sealed class Director : Component
    {
        private const float Each = 4;
        private readonly System.Collections.Generic.List<VirtualCamera> _cameras = [];
        private float _time;

        /// <summary>
        /// The count is zero for the first camera only, so that one starts enabled. The order of
        /// calls is the order of showing.
        /// </summary>
        public T Add<T>(string name, Transform? follow) where T : VirtualCamera, new()
        {
            var camera = new SceneObject(name).Add<T>();
            (camera.Follow, camera.LookAt, camera.Enabled) = (follow, follow, _cameras.Count == 0);
            _cameras.Add(camera);
            return camera;
        }

        protected override void Waking() => Object.Add<CameraBrain>().DefaultBlend = new CameraBlend { Duration = 1.2f };

        protected override void LateUpdating()
        {
            _time += Time.Delta;
            // At 9 seconds, 9 / 4 gives 2, the orbit; four cameras take 16 seconds a round. The
            // list must not be empty here, or the remainder throws.
            var live = (int)(_time / Each) % _cameras.Count;
            for (var i = 0; i < _cameras.Count; i++) _cameras[i].Enabled = i == live;
            // Stepped after the switch, so the brain meets the new camera in the same frame.
            Get<CameraBrain>()!.Step();
        }
    }
}
