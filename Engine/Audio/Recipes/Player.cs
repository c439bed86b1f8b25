/*
 * Writes a track's strokes onto two tapes, one dry and one for the room, placing them by bar,
 * melody position and swing. Each stroke fetches its note from a cache that renders it on first
 * use, so level and pan are applied only when the note is added to the tapes. The cache owns the
 * note tapes until the player is disposed.
 */
using System;
using System.Collections.Generic;

namespace Engine.Recipes;

/// <summary>Plays one track. Each different note is made once and then copied.</summary>
internal sealed class Player(Track track, int barLength, float swing) : IDisposable
{
    /// <summary>Instruments ring no longer than this after a key is let go.</summary>
    private const int Ring = AudioOutput.SampleRate * 4;

    private readonly Dictionary<(Pitch? Pitch, int Held), Tape> _notes = [];

    public void Play(Tape dry, Tape room, int bars)
    {
        if (track.Bars.Count == 0) Play(dry, room, new BarRange(1, bars));
        foreach (var range in track.Bars) Play(dry, room, range);
    }

    public void Dispose()
    {
        foreach (var note in _notes.Values) note.Dispose();
    }

    private void Play(Tape dry, Tape room, BarRange range)
    {
        var melody = track.Melody.Bars;
        var first = range.First - 1;
        for (var bar = first; bar < range.Last; bar++)
        {
            // The melody starts afresh with each range and repeats to fill it: in bars 5 to 8, a
            // melody of two bars plays as 0, 1, 0, 1.
            foreach (var stroke in melody[(bar - first) % melody.Count])
            {
                var at = bar * barLength + (int)(Swung(stroke.At) * barLength);
                // Swing shifts only the start; the held length stays as written.
                var note = Make(stroke.Pitch, (int)(stroke.Length * barLength));
                dry.Add(at, note, track.Level * stroke.Level, track.Pan);
                room.Add(at, note, track.Level * track.Room * stroke.Level, track.Pan);
            }
        }
    }

    /// <summary>The first half of each beat takes longer than the second one.</summary>
    private double Swung(double at)
    {
        var beat = Math.Floor(at * MusicRecipe.BeatsInBar + 1e-6);
        var within = at * MusicRecipe.BeatsInBar - beat;
        // Both halves meet at the same point: with a swing of 0.5, 0.25 becomes 0.375, 0.5 becomes
        // 0.75 and 1 stays 1.
        within = within < 0.5 ? within * (1 + swing) : within + (1 - within) * swing;
        return (beat + within) / MusicRecipe.BeatsInBar;
    }

    private Tape Make(Pitch? pitch, int held)
    {
        if (_notes.TryGetValue((pitch, held), out var note)) return note;
        note = _notes[(pitch, held)] = new Tape(held + Ring);
        var instrument = track.Instrument!;
        // The pitch becomes a factor on the instrument's own note, so 440 Hz on a 220 Hz
        // instrument gives 2.
        instrument.Play(note, pitch is { } given ? given.Hertz / instrument.Note.Hertz : 1, (float)held / AudioOutput.SampleRate);
        return note;
    }
}
