/*
 * Plays each animation clip under People on a fresh person and follows the heel and toe of both
 * feet through it. The constructor starts the engine and Dispose ends it, while the test itself
 * steps the frame loop until the clips are loaded. Check returns a fault text or null for one clip
 * and foot, so a failing run lists the faults of all clips together.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Engine;

namespace Tarnwick.Tests;

public sealed class StepTests : IDisposable
{
    private const int Samples = 200;

    /// <summary>Heel and toe of the plain figure's shoe, as seen from its ankle.</summary>
    private static readonly Vector3[] Sole = [new(0, -0.1f, -0.11f), new(0, -0.1f, 0.19f)];

    public StepTests()
    {
        App.Begin();
        ContentTypes.Add(Assembly.Load("Tarnwick.Game"));
    }

    public void Dispose() => App.End();

    [Fact]
    public void AFootOnTheGroundStaysWhereItIsAndNoneGoesThrough()
    {
        var clips = Content.LoadAll<AnimationClip>(["People"]);
        while (!clips.IsDone) FrameLoop.Step(0);
        var faults = clips.Result!.SelectMany(clip => new[] { "LeftFoot", "RightFoot" }.Select(foot => Check(clip, foot))).OfType<string>().ToList();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    private static string? Check(AnimationClip clip, string name)
    {
        var person = Copies.Instantiate(Content.Get<SceneObject>("Templates/People/Person"));
        var player = person.Add<ClipPlayer>();
        var pose = player.Add(clip);
        var foot = person.Transform.FindBelow(name)!;
        var stand = new Vector3?[Sole.Length];
        var (slid, slidAt, sunk, sunkAt, stood) = (0f, 0, 0f, 0, 0);
        (pose.Enabled, pose.Weight) = (true, 1);
        for (var i = 0; i <= Samples; i++)
        {
            pose.NormalizedTime = i / (float)Samples;
            player.Sample();
            for (var end = 0; end < Sole.Length; end++)
            {
                var place = foot.ToWorldPoint(Sole[end]);
                if (-place.Y > sunk) (sunk, sunkAt) = (-place.Y, i);
                // The clip plays on the spot, so the share of the stride covered so far is added:
                // a stride of 1.5 m adds 0.75 m at sample 100 of 200. A foot that stands must then
                // keep its place.
                place.Z += clip.Stride * i / Samples;
                // Lifting the foot by more than 4 mm drops its anchor, so the next contact is
                // measured from a new one.
                if (place.Y > 0.004f) stand[end] = null;
                else
                {
                    stood++;
                    // The first sample of a contact becomes the anchor, so slow creeping adds up
                    // instead of hiding between neighbouring samples.
                    stand[end] ??= place;
                    if (Vector3.Distance(stand[end]!.Value, place) is var way && way > slid) (slid, slidAt) = (way, i);
                }
            }
        }
        person.Destroy();
        if (sunk > 0.03f) return $"{clip}: {name} is {sunk:0.00} m below the ground at {sunkAt * 100 / Samples} %";
        // Heel and toe count separately, up to 402 contacts in 201 samples, and fewer than 20
        // fail. Without this, a foot that floats all the way would pass as one that never slides.
        if (clip.Stride > 0 && stood < Samples / 10) return $"{clip}: {name} hardly touches the ground";
        return clip.Stride > 0 && slid > 0.03f ? $"{clip}: {name} has slid {slid:0.00} m at {slidAt * 100 / Samples} %" : null;
    }
}
