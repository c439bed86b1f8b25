using System;
using System.Collections.Generic;
using System.IO;
using Engine.Recipes;

namespace Engine;

/// <summary>
/// A loop of music written as notes for instruments. What still sounds at its end sounds on at its start, so that no
/// seam is heard. Pieces of one tempo can take each other's place on any beat.
/// </summary>
public sealed class MusicRecipe : AudioClip
{
    /// <summary>Increase it when the same recipe sounds different than before, so that cached recordings are made again.</summary>
    private const string Version = "2";

    internal const int BeatsInBar = 4;

    /// <summary>Beats a minute.</summary>
    [Authored]
    public int Bpm { get; internal set; } = 100;

    [Authored]
    internal int Bars { get; set; } = 8;

    /// <summary>Of the loudest moment, in decibels below the most that there is.</summary>
    [Authored]
    internal float Loudness { get; set; } = -17;

    /// <summary>How much longer the first half of a beat is than half of it, from 0 to 1.</summary>
    [Authored]
    internal float Swing { get; set; }

    /// <summary>Until the echo of the room has died away.</summary>
    [Authored]
    internal float Echo { get; set; } = 1.2f;

    /// <summary>Another piece whose tracks play along.</summary>
    [Authored]
    internal MusicRecipe? Like { get; set; }

    /// <summary>Names of its tracks that don't.</summary>
    [Authored]
    internal List<string> Without { get; set; } = [];

    [Authored(Inner = true)]
    internal List<Track> Tracks { get; set; } = [];

    protected internal override void Built()
    {
        if (BuildsOnItself<MusicRecipe>(piece => piece.Like)) Like = null;
        if (Bpm is < 30 or > 300 || AudioOutput.SampleRate * 60 % Bpm != 0)
            Mistake("a beat must be a whole number of samples: take 60, 75, 80, 90, 100, 108, 112, 120, 125, 126 or 140 beats a minute");
        foreach (var name in Without)
            if (Like?.Tracks.Exists(track => track.Name == name) != true) Mistake($"there is no track \"{name}\" to leave out");
        foreach (var track in Tracks)
            if (track.Bars.Exists(range => range.Last > Bars)) Mistake($"the track plays beyond bar {Bars}", track);
        Channels = 2;
        SampleCount = (int)((long)AudioOutput.SampleRate * 60 * BeatsInBar * Bars / Math.Max(Bpm, 1));
    }

    private protected override short[] Render() => BuildCache.Get("Music", Key(), () =>
    {
        var samples = Play();
        SpareMemory.GiveBackNative();
        return samples;
    });

    /// <summary>All tracks that play.</summary>
    private List<Track> Gather()
    {
        var all = new List<Track>(Tracks);
        if (Like is not null) all.InsertRange(0, Like.Gather().FindAll(track => !Without.Contains(track.Name)));
        return all;
    }

    private string Key()
    {
        var parts = new List<string> { Version, AssetId, File.ReadAllText(SourceFile) };
        for (var piece = Like; piece is not null; piece = piece.Like) parts.Add(File.ReadAllText(piece.SourceFile));
        foreach (var track in Gather()) parts.Add(File.ReadAllText(track.Instrument!.SourceFile));
        return BuildCache.Key([.. parts]);
    }

    private short[] Play()
    {
        using var dry = new Tape(SampleCount, true);
        using var room = new Tape(SampleCount, true);
        foreach (var track in Gather())
        {
            using var player = new Player(track, SampleCount / Bars, Swing);
            player.Play(dry, room, Bars);
        }
        // The second time around the room still hears the end of the first.
        var echo = new Room(Echo);
        using var first = new Tape(SampleCount);
        first.Add(0, room, 1);
        echo.Fill(first);
        echo.Fill(room);
        dry.Add(0, room, 1);
        return dry.Print(Loudness);
    }
}
