/*
 * Plays a timeline in front of a house, over and over. Show creates the timeline from its template
 * and hands it to Showing, which must have it before Starting runs. Starting makes the camera
 * brain and binds the timeline's camera tracks to it; LateUpdating then restarts the timeline when
 * it has stopped and steps the brain.
 */
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Cutscene : Entry
{
    public override string About => "a timeline: cameras, people, an effect and a sound, over and over";

    public override void Show()
    {
        new SceneObject("Floor").Add<MeshRenderer>().Mesh = Primitives.Plane(200, 200, Color.Parse("#B9B2A4"));
        var house = new SceneObject("House");
        house.Transform.SetPose(new Vector3(0, 0, 5), Rotations.FromEuler(0, 180, 0));
        house.Add<MeshRenderer>().Mesh = Content.Get<Model>("Models/Houses/Diner");
        var world = new SceneObject("World camera");
        world.Add<Camera>();
        world.Add<Showing>().Player = Copies.Instantiate(Content.Get<SceneObject>("Templates/Cutscenes/Welcome")).Get<TimelinePlayer>()!;
        var view = new SceneObject("View").Add<VirtualCamera>();
        view.Transform.SetPose(new Vector3(0, 14, -20), Rotations.FromEuler(32, 0, 0));
    }

    private sealed class Showing : Component
    {
        private CameraBrain _brain = null!;

        public TimelinePlayer Player { get; set; } = null!;

        protected override void Starting()
        {
            _brain = Object.Add<CameraBrain>();
            // The brain is made only now, so the tracks of the new copy have to be given it here.
            foreach (var track in Player.GetTracks<VirtualCameraTrack>()) Player.SetBinding(track, _brain);
        }

        protected override void LateUpdating()
        {
            if (!Player.IsPlaying) Player.Play();
            _brain.Step();
        }
    }
}
