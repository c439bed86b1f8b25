using System.Collections.Generic;

namespace Tarnwick.Audio;

/// <summary>Plays one long sound at a time, such as music or an ambience, and fades from each into the next.</summary>
public abstract class CrossfadingController : AudioPlayerController
{
    private readonly List<Fade> _fades = [];

    /// <summary>Silences all players at once.</summary>
    public void Stop()
    {
        _fades.Clear();
        foreach (var player in Players) player.Stop();
    }

    /// <summary>Starts the record at full volume at that time of the audio clock.</summary>
    public void SetAndSchedule(SoundEventRecord record, double time) => Take(record).Schedule(time);

    /// <summary>Fades out what was started last. Older sounds are fading already and keep their own schedule.</summary>
    public void FadeOut(DspSchedule schedule)
    {
        var player = LastPlayer;
        _fades.RemoveAll(fade => fade.Player == player);
        _fades.Add(new Fade(player, player.Source!.Volume, 0, schedule));
    }

    /// <param name="position">Where legato music starts, in samples.</param>
    protected void Crossfade(SoundEventRecord record, DspSchedule schedule, int position = 0)
    {
        FadeOut(schedule);
        var player = Take(record).QuePosition(position);
        player.Source!.Volume = 0;
        player.Schedule(schedule.Start);
        _fades.Add(new Fade(player, 0, record.Volume, schedule));
    }

    protected override void Updating()
    {
        for (var i = _fades.Count - 1; i >= 0; i--)
        {
            var (player, from, to, schedule) = _fades[i];
            var progress = schedule.T;
            player.Source!.Volume = float.Lerp(from, to, progress);
            if (progress < 1) continue;
            if (to == 0) player.Stop();
            _fades.RemoveAt(i);
        }
    }

    private AudioPlayer Take(SoundEventRecord record)
    {
        var player = NextAudioPlayer();
        _fades.RemoveAll(fade => fade.Player == player);
        return player.Set(record);
    }

    private readonly record struct Fade(AudioPlayer Player, float From, float To, DspSchedule Schedule);
}
