/*
 * Builds the town, aims a camera at one corner and stages five people there. Act makes a person
 * from the template and gives it a mesh and a playing clip; Show then adds Passer or Again to
 * those who have to move or repeat. Both of these look up the ClipPlayer that Act put on the same
 * object, so they need one there.
 */
using System.Numerics;
using Engine;
using Tarnwick.Core;

namespace Gallery;

public sealed class Street : Entry
{
    public override string About => "a corner of the city with people who stand, walk, run, strike and fall, at a quality: ./look street picture.png 1 2";

    public override void Show()
    {
        Quality.Level = (int)Number(0, 2);
        Town.Build();
        Town.Watch(new Vector2(9.5f, -2.5f), 52);

        Act("Student", new Vector3(6.6f, 0, -5), 0, "PawnWalk").Add<Passer>().Way = 10;
        Act("Tarnwick", new Vector3(3, 0, -0.8f), 90, "PawnRunEmptyHands").Add<Passer>().Way = 16;
        Act("Thug", new Vector3(10.4f, 0, -3.4f), 100, "Punch");
        Act("Punk", new Vector3(11.5f, 0, -3.6f), 280, "DieBack").Add<Again>();
        // Behind the houses, where only a silhouette shows.
        Act("Tarnwick", new Vector3(20, 0, 16.4f), 200, "PawnIdleSimple").Layer = GameLayers.Silhouette;
    }

    private static SceneObject Act(string looks, Vector3 place, float heading, string clip)
    {
        var person = Copies.Instantiate(Content.Get<SceneObject>("Templates/People/Person"));
        person.Transform.SetPose(place, Rotations.FromEuler(0, heading, 0));
        person.Get<SkinnedRenderer>()!.SharedMesh = Content.Get<Mesh>($"Models/People/{looks}");
        person.Add<AnimationEventReceiver>();
        var player = person.Add<ClipPlayer>();
        player.Add(Content.Get<AnimationClip>($"Clips/People/{clip}"));
        player.Play();
        return person;
    }

    /// <summary>Goes so many metres and back, as fast as the clip's feet do.</summary>
    private sealed class Passer : Component
    {
        private float _gone;

        public float Way { get; set; }

        protected override void Updating()
        {
            var state = Get<ClipPlayer>()!.States[0];
            // Stride over length is the clip's own ground speed, which keeps the feet from
            // sliding: a stride of 1.5 over a length of 1 gives 0.03 for a delta of 0.02.
            var step = state.Clip.Stride / state.Length * Time.Delta;
            Transform.Position += Transform.Forward * step;
            if ((_gone += step) < Way) return;
            _gone = 0;
            Transform.Rotation *= Rotations.FromEuler(0, 180, 0);
        }
    }

    /// <summary>Plays a clip that ends once more every three seconds.</summary>
    private sealed class Again : Component
    {
        protected override void Updating()
        {
            // True in the first frame after a multiple of three seconds: with a delta of 0.02,
            // 3.01 leaves 0.01 and plays, 3.03 leaves 0.03 and does not.
            if (Time.Now % 3 < Time.Delta) Get<ClipPlayer>()!.Play();
        }
    }
}
