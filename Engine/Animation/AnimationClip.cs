using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>
/// A recorded motion of named objects below the one that plays it. Places, turns and sizes are differences from how
/// the objects stand at rest, so one clip serves bodies of every size.
/// </summary>
public sealed class AnimationClip : Asset
{
    private readonly List<ClipChannel> _channels = [];

    /// <summary>Seconds of one pass.</summary>
    [Authored] public float Length { get; private set; } = 1;

    [Authored] public bool Loop { get; private set; }

    /// <summary>Metres that the feet cover in one pass; 0 for a motion on the spot.</summary>
    [Authored] public float Stride { get; private set; }

    /// <summary>That of the figures it is made for. Needed where hands or feet reach for a place.</summary>
    [Authored] private Skeleton? skeleton;

    /// <summary>A clip whose tracks are taken over, but for objects that have one here.</summary>
    [Authored] private AnimationClip? basis;

    [Authored] private List<Track> tracks = [];

    [Authored] private List<Event> events = [];

    public IReadOnlyList<Event> Events => events;

    internal IReadOnlyList<ClipChannel> Channels => _channels;

    /// <summary>Where in the clip one is after some passes, from 0 to 1.</summary>
    internal float PlaceAt(double passes) => (float)(Loop ? passes - Math.Floor(passes) : Math.Clamp(passes, 0, 1));

    protected internal override void Built()
    {
        if (!(Length > 0)) Mistake("a clip is longer than 0 seconds");
        if (BuildsOnItself<AnimationClip>(clip => clip.basis)) basis = null;
        foreach (var each in events)
            if (each.Call != Event.Usual && !ContentTypes.HasCallable(each.Call)) Mistake($"no component has a callable method \"{each.Call}\"", each);
        _channels.Clear();
        skeleton ??= basis?.skeleton;
        var all = AllTracks();
        foreach (var track in all)
        {
            if (track.Lag != 0 && !Loop) Mistake("only a loop can have a lag", track);
            if (skeleton is not null && track.Path.Length > 0 && skeleton.IndexOf(track.Path) < 0) Mistake($"{skeleton} has no joint \"{track.Path}\"", track);
            Add(track, ChannelKind.Position, track.Position, 3);
            if (track.Reach is null) Add(track, ChannelKind.Rotation, track.Euler, 3);
            Add(track, ChannelKind.Scale, track.Scale, track.Scale?.Width == 1 ? 1 : 3);
            Add(track, ChannelKind.Size, track.Size, 2);
            Add(track, ChannelKind.Color, track.Color, 4);
            Add(track, ChannelKind.Alpha, track.Alpha, 1);
            Add(track, ChannelKind.Active, track.Active, 1);
        }
        foreach (var track in all)
            if (track.Reach is not null) AddReach(track);
        events.Sort(static (a, b) => a.At.CompareTo(b.At));
    }

    /// <summary>
    /// Adds each event once for each pass in which the time ran over it, however far it ran, with the passes since the
    /// start of that time. What stands at the very start belongs to the first step.
    /// </summary>
    internal void CollectEvents(double before, double after, List<(Event Event, double After)> into)
    {
        if (events.Count == 0 || after <= before) return;
        var last = Loop ? Math.Floor(after) : 0;
        for (var pass = Loop ? Math.Floor(before) : 0; pass <= last; pass++)
        {
            foreach (var each in events)
            {
                var at = pass + each.At / 100;
                if ((at > before || (at == 0 && before == 0)) && at <= after) into.Add((each, at - before));
            }
        }
    }

    private List<Track> AllTracks()
    {
        if (basis is null) return tracks;
        var own = new HashSet<string>(tracks.SelectMany(Moved));
        var all = basis.AllTracks().FindAll(inherited => !Moved(inherited).Any(own.Contains));
        all.AddRange(tracks);
        return all;
    }

    /// <summary>The objects that a track has the say over: with a hand that reaches, the whole arm.</summary>
    private IEnumerable<string> Moved(Track track)
    {
        foreach (var end in (string[])[track.Path, track.Mirror])
        {
            if (end.Length == 0 && track.Path.Length > 0) continue;
            yield return end;
            if (track.Reach is null || skeleton is null) continue;
            for (var (joint, above) = (skeleton.IndexOf(end), 0); above < 2 && joint >= 0; above++)
                if ((joint = skeleton.ParentOf(joint)) >= 0) yield return skeleton.All[joint].Name;
        }
    }

    private void Add(Track track, ChannelKind kind, MotionKeys? keys, int width)
    {
        if (keys is null) return;
        if (keys.Width != width)
        {
            Mistake($"a key of {kind} has {width} numbers behind its percent, not {keys.Width}", track);
            return;
        }
        _channels.Add(new ClipChannel(track.Path, kind, keys, Length, Loop, false, 0));
        if (track.Mirror.Length > 0) _channels.Add(new ClipChannel(track.Mirror, kind, keys, Length, Loop, true, track.Lag / 100));
    }

    private void AddReach(Track track)
    {
        if (skeleton is null)
        {
            Mistake("reach needs the clip's skeleton", track);
            return;
        }
        var solver = new LimbSolver(skeleton, _channels, Length);
        Solve(track.Path, false, 0);
        if (track.Mirror.Length > 0) Solve(track.Mirror, true, track.Lag / 100);

        void Solve(string end, bool mirrored, float lag)
        {
            var place = new ClipChannel(end, ChannelKind.Position, track.Reach!, Length, Loop, mirrored, lag);
            var turn = track.Euler is null ? null : new ClipChannel(end, ChannelKind.Rotation, track.Euler, Length, Loop, mirrored, lag);
            if (solver.Add(end, place, turn, track.From, mirrored ? -track.Twist : track.Twist) is { } problem) Mistake(problem, track);
        }
    }

    /// <summary>What one object does. Nothing is written for what stays as it is.</summary>
    public sealed class Track
    {
        /// <summary>The object's name, or a path such as "Chest/Lid" where names repeat. Empty for the player of the clip.</summary>
        [Authored] public string Path { get; private set; } = "";

        /// <summary>The object on the other side of the body that does the same as in a mirror.</summary>
        [Authored] public string Mirror { get; private set; } = "";

        /// <summary>How many percent of a pass the other side comes later.</summary>
        [Authored] public float Lag { get; private set; }

        [Authored] public MotionKeys? Position { get; private set; }

        [Authored] public MotionKeys? Euler { get; private set; }

        /// <summary>
        /// Where a hand or foot is, in metres as seen from the figure; the two joints above it turn so that it gets there.
        /// Its euler then counts from the figure too, so that a sole stays flat.
        /// </summary>
        [Authored] public MotionKeys? Reach { get; private set; }

        /// <summary>The joint from which reach and euler are seen instead, such as the other hand for a long tool.</summary>
        [Authored] public string From { get; private set; } = "";

        /// <summary>How far elbow or knee are turned outwards around the way to the hand or foot, in degrees.</summary>
        [Authored] public float Twist { get; private set; }

        [Authored] public MotionKeys? Scale { get; private set; }

        [Authored] public MotionKeys? Size { get; private set; }

        [Authored] public MotionKeys? Color { get; private set; }

        [Authored] public MotionKeys? Alpha { get; private set; }

        /// <summary>0 switches the object off, 1 on.</summary>
        [Authored] public MotionKeys? Active { get; private set; }
    }

    /// <summary>Calls a method of a component on the object that plays the clip, once in each pass.</summary>
    public sealed class Event
    {
        internal const string Usual = "Call";

        /// <summary>Percent of the pass.</summary>
        [Authored] public float At { get; private set; }

        [Authored] public string Call { get; private set; } = Usual;

        [Authored] public string Text { get; private set; } = "";
    }
}
