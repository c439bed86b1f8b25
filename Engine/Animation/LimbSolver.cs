using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Turns thigh and shin, or arm and forearm, so that a foot or hand gets where a clip wants it. Limbs hang straight
/// down in the resting figure.
/// </summary>
internal sealed class LimbSolver(Skeleton skeleton, List<ClipChannel> channels, float length)
{
    /// <summary>A limb may be this much too short before it is worth a word.</summary>
    private const float Slack = 0.02f;

    /// <summary>Adds the rotations of three joints to the channels. Returns a description of the mistake, or null.</summary>
    public string? Add(string end, ClipChannel place, ClipChannel? turn, string from, float twist)
    {
        var foot = skeleton.IndexOf(end);
        var shin = skeleton.ParentOf(foot);
        var thigh = skeleton.ParentOf(shin);
        if (thigh < 0) return $"{skeleton} has no limb that ends in \"{end}\"";
        var space = skeleton.IndexOf(from);
        if (space < 0 && from.Length > 0) return $"{skeleton} has no joint \"{from}\"";
        var samples = ClipChannel.SampleCount(length);
        var turns = new ClipChannel[3];
        int[] joints = [thigh, shin, foot];
        for (var i = 0; i < 3; i++) turns[i] = new ClipChannel(skeleton.All[joints[i]].Name, ChannelKind.Rotation, samples);
        var (missing, missingAt) = (0f, 0f);
        for (var sample = 0; sample < samples; sample++)
        {
            var time = place.TimeOf(sample);
            var seenFrom = PoseOf(space, time);
            var above = PoseOf(skeleton.ParentOf(thigh), time);
            var target = seenFrom.Place + Vector3.Transform(place.Sample(time).AsVector3(), seenFrom.Turn);
            var way = Vector3.Transform(target - above.Place, Quaternion.Inverse(above.Turn)) - skeleton.All[thigh].At;
            var (upper, bend, tooFar) = Solve(way, -skeleton.All[shin].At.Y, -skeleton.All[foot].At.Y, skeleton.All[shin].Elbow, twist);
            if (tooFar > missing) (missing, missingAt) = (tooFar, time);
            Set(turns[0], sample, upper);
            Set(turns[1], sample, bend);
            var wanted = seenFrom.Turn * (turn is null ? Quaternion.Identity : ToTurn(turn.Sample(time)));
            Set(turns[2], sample, Quaternion.Inverse(above.Turn * upper * bend) * wanted);
        }
        channels.AddRange(turns);
        return missing > Slack ? $"{end} is {missing:0.00} m too far away at {missingAt * 100:0} %" : null;
    }

    private static (Quaternion Upper, Quaternion Bend, float TooFar) Solve(Vector3 way, float upper, float lower, bool elbow, float twist)
    {
        var distance = way.Length();
        var reach = Math.Clamp(distance, MathF.Abs(upper - lower) + 0.01f, (upper + lower) * 0.999f);
        var cosine = (reach * reach - upper * upper - lower * lower) / (2 * upper * lower);
        var bend = MathF.Acos(Math.Clamp(cosine, -1, 1)) * (elbow ? -1 : 1);
        if (distance > reach) way *= reach / distance;
        // The bent limb as it hangs: first out to the side, then forwards or back.
        var (down, back) = (-upper - lower * MathF.Cos(bend), -lower * MathF.Sin(bend));
        var side = MathF.Asin(Math.Clamp(-way.X / down, -1, 1));
        var swing = MathF.Atan2(way.Z, way.Y) - MathF.Atan2(back, down * MathF.Cos(side));
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitX, swing) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, side);
        if (twist != 0) turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(way), twist * Rotations.ToRadians) * turn;
        return (turn, Quaternion.CreateFromAxisAngle(Vector3.UnitX, bend), distance - reach);
    }

    /// <summary>Where a joint is at a time, as seen from the figure. The figure itself is joint -1.</summary>
    private (Vector3 Place, Quaternion Turn) PoseOf(int joint, float time)
    {
        if (joint < 0) return (Vector3.Zero, Quaternion.Identity);
        var above = PoseOf(skeleton.ParentOf(joint), time);
        var rest = skeleton.All[joint];
        var (place, turn) = (rest.At, Rotations.FromEuler(rest.Turn));
        foreach (var channel in channels)
        {
            if (channel.Path != rest.Name) continue;
            if (channel.Kind == ChannelKind.Position) place += channel.Sample(time).AsVector3();
            else if (channel.Kind == ChannelKind.Rotation) turn *= ToTurn(channel.Sample(time));
        }
        return (above.Place + Vector3.Transform(place, above.Turn), Quaternion.Normalize(above.Turn * turn));
    }

    private static Quaternion ToTurn(Vector4 value) => Quaternion.Normalize(new Quaternion(value.X, value.Y, value.Z, value.W));

    private static void Set(ClipChannel into, int sample, Quaternion turn) => into.Set(sample, new Vector4(turn.X, turn.Y, turn.Z, turn.W));
}
