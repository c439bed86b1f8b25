using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>Runs a timeline on scaled time. At its end everything stays as the last moment left it.</summary>
public sealed class TimelinePlayer : Component
{
    private readonly Dictionary<TimelineTrack, object?> _bound = [];
    private Row[] _rows = [];
    private Timeline? _asset;

    /// <summary>Setting another timeline stops the running one.</summary>
    [Authored]
    public Timeline? Asset
    {
        get => _asset;
        set
        {
            if (_asset == value) return;
            Stop();
            _asset = value;
        }
    }

    [Authored] public bool PlayOnActivate { get; set; }

    [Authored] private List<Binding> bindings = [];

    /// <summary>1 is real speed. Tracks may change it while they run.</summary>
    [Authored] public double Speed { get; set; } = 1;

    /// <summary>Seconds since the start of the timeline.</summary>
    public double Time { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Plays from the start, unless it is already playing.</summary>
    [Callable]
    public void Play()
    {
        if (IsPlaying || _asset is null || !ActiveAndEnabled) return;
        IsPlaying = true;
        Time = 0;
        _rows = [.. _asset.Tracks.Select(track => new Row(this, track))];
        foreach (var row in _rows) row.Start();
    }

    [Callable]
    public void Stop()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        foreach (var row in _rows) row.Stop();
    }

    /// <summary>The tracks of one kind, in their order.</summary>
    public IEnumerable<T> GetTracks<T>() where T : TimelineTrack => _asset?.Tracks.OfType<T>() ?? [];

    public void SetBinding(TimelineTrack track, object? target) => _bound[track] = target;

    /// <summary>What code bound to the track, or else what is written here under its name.</summary>
    public object? GetBinding(TimelineTrack track)
    {
        if (_bound.TryGetValue(track, out var target)) return target;
        foreach (var binding in bindings)
            if (binding.Track == track.Name) return binding.Target;
        return null;
    }

    /// <summary>Called once per frame; by hand it runs the timeline ahead.</summary>
    public void Step(float delta)
    {
        if (!IsPlaying || delta <= 0) return;
        var before = Time;
        Time = System.Math.Min(Time + delta * Speed, _asset!.Length);
        foreach (var row in _rows)
        {
            row.Run((float)before, (float)Time);
            // A clip may have stopped the timeline, started another or switched its object off.
            if (row.Stopped) return;
        }
        if (Time >= _asset.Length) Stop();
    }

    protected internal override void Enabling()
    {
        AnimationLoop.Timelines.Add(this);
        if (PlayOnActivate) Play();
    }

    protected internal override void Disabling()
    {
        AnimationLoop.Timelines.Remove(this);
        Stop();
    }

    /// <summary>The object that a track controls.</summary>
    public sealed class Binding
    {
        [Authored(Required = true)] public string Track { get; private set; } = "";

        [Authored(Required = true)] public EngineObject? Target { get; private set; }
    }

    /// <summary>One track as this player runs it.</summary>
    private sealed class Row
    {
        private readonly TimelinePlayer _player;
        private readonly TimelineTrack _track;
        private readonly TimelineBehaviour[] _clips;
        private readonly bool[] _running;
        private readonly TimelineMixer? _mixer;

        public Row(TimelinePlayer player, TimelineTrack track)
        {
            (_player, _track) = (player, track);
            _clips = [.. track.Clips.Select(clip => Own(clip.Create()))];
            _running = new bool[_clips.Length];
            if (track.CreateMixer() is not { } mixer) return;
            _mixer = (TimelineMixer)Own(mixer);
            _mixer.Inputs = _clips;
        }

        public bool Stopped { get; private set; }

        public void Start()
        {
            foreach (var clip in _clips)
                if (!Stopped) Guard.Run(clip, static clip => clip.Starting());
            if (_mixer is null || Stopped) return;
            Guard.Run(_mixer, static mixer => mixer.Starting());
            Guard.Run(_mixer, static mixer => mixer.Playing());
        }

        public void Run(float before, float now)
        {
            for (var i = 0; i < _clips.Length && !Stopped; i++)
            {
                var span = _track.Clips[i];
                var clip = _clips[i];
                // A clip that a long frame skips still has its moment; the last picture of a timeline stays.
                if (!_running[i] && (span.Start > now || span.End <= before))
                {
                    clip.Weight = 0;
                    continue;
                }
                var over = span.End < now || (span.End == now && now < _player._asset!.Length);
                clip.Time = System.Math.Min(now - span.Start, span.Length);
                clip.Weight = over ? 0 : span.WeightAt(now);
                if (!_running[i])
                {
                    _running[i] = true;
                    Guard.Run(clip, static clip => clip.Playing());
                }
                Process(clip);
                if (over) Pause(i);
            }
            if (_mixer is null) return;
            _mixer.Time = now;
            _mixer.Weight = 1;
            Process(_mixer);
        }

        public void Stop()
        {
            Stopped = true;
            for (var i = 0; i < _clips.Length; i++) Pause(i);
            if (_mixer is not null) Guard.Run(_mixer, static mixer => mixer.Pausing());
        }

        private void Process(TimelineBehaviour behaviour)
        {
            if (Stopped) return;
            try
            {
                behaviour.Processing(_player.GetBinding(_track));
            }
            catch (System.Exception failure)
            {
                Log.Exception(failure, _player);
            }
        }

        private void Pause(int clip)
        {
            if (!_running[clip]) return;
            _running[clip] = false;
            Guard.Run(_clips[clip], static clip => clip.Pausing());
        }

        private TimelineBehaviour Own(TimelineBehaviour behaviour)
        {
            behaviour.Player = _player;
            return behaviour;
        }
    }
}
