/*
 * Checks the sound containers against the keys that enums and content files ask for, and checks
 * the rules that music and footstep records have to keep. None of the tests calls Play: they read
 * content directly, Container wrapping a record for lookup by key and Written collecting keys from
 * the XML files with a regular expression.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;

namespace Tarnwick.Tests.Audio;

public sealed class SoundKeyTests : GameTest
{
    [Fact]
    public void EveryKeyThatCodeOrContentAsksForHasASound()
    {
        // Work is taken out because it is looked up in the Worker container instead; the keys
        // added by hand join those written in the animation clips.
        string[] pawnKeys = [.. Written("Clips/People", "<Event [^>]*text=\"(\\w+)").Except(["Work"]), "Heal", "Death", "Damage"];
        // Each entry maps a container's file name to the keys it must answer. A value added to one
        // of these enums is demanded here without any change to the test.
        var asked = new Dictionary<string, IEnumerable<string>>
        {
            ["InputFeedback"] = Enum.GetNames<Sounds.InputFeedback>(),
            ["InteractionFeedback"] = Enum.GetNames<Sounds.InteractionsFeedback>(),
            ["InventoryFeedback"] = Enum.GetNames<Sounds.InventoryFeedback>(),
            ["Gacha"] = Enum.GetNames<Sounds.Gacha>(),
            ["GameFeedback"] = Enum.GetNames<Sounds.GameFeedback>(),
            ["TutorialDialogue"] = Enum.GetNames<Sounds.TutorialDialogoue>(),
            ["Music"] = Enum.GetNames<AudioStateService.Context>(),
            ["Ambiences"] = Enum.GetNames<AudioZoneDefinition>(),
            ["Player"] = pawnKeys,
            ["Enemy"] = pawnKeys,
            ["Worker"] = ["Work"],
            ["Weapons"] = [.. Written("Records", "attackSound=\"(\\w+)"), Sounds.BaseballBatHit],
            ["Resources"] = [.. Written("Records/Items", " sound=\"(\\w+)"), Sounds.Wood, "hitDecline", "hitLast"],
            ["Screens"] = Files("Scenes/Screens").Where(file => File.ReadAllText(file).Contains("muted=\"false\"")).Select(ScreenName),
        };
        // Gathers the gaps of all containers first, so one failure message names them together.
        var missing = asked.SelectMany(entry => entry.Value.Where(key => Container(entry.Key).EventRecords(key).Count == 0)
            .Select(key => $"Audio/{entry.Key}.xml has no sound for {key}"));
        Assert.False(missing.Any(), string.Join("\n", missing));
        var versions = Container("Music").EventByKey("MainLevel").Count;
        // The attribute is an index into the MainLevel events: with three versions, 0 to 2 are
        // valid.
        Assert.All(Written("", "musicSelect=\"(\\d+)"), index => Assert.InRange(int.Parse(index), 0, versions - 1));
    }

    [Fact]
    public void AllMusicKeepsToOneBeatClockAndTheTownPlaysForOverAMinute()
    {
        var music = Container("Music");
        var town = (MusicEventRecord)music.EventRecords("MainLevel")[0];
        foreach (var record in Enum.GetNames<AudioStateService.Context>().SelectMany(music.EventRecords).Cast<MusicEventRecord>())
        {
            var clip = Assert.IsType<MusicRecipe>(record.Clip(0));
            Assert.Equal((town.QuantizationSettings, town.QuantizationSettings.Bpm), (record.QuantizationSettings, clip.Bpm));
            // Four beats to a bar: 32 bars at 120 bpm make 128 beats, or 64 seconds. A legato clip
            // of another length could not hand its position over to the next version.
            if (record.PlaybackMode == PlaybackMode.Legato) Assert.Equal(town.QuantizationSettings.Bars * 4 * 60f / clip.Bpm, clip.Length);
        }
        Assert.True(town.Clip(0)!.Length > 60);
    }

    [Fact]
    public void StepsNeverRepeatUseAllTheirClipsAndGrowWithSpeed()
    {
        var steps = Container("Player").EventByKey(PawnSoundController.FootstepSound);
        var clips = Enumerable.Range(0, 200).Select(_ => steps.EventRecords[0].Clip(0)).ToList();
        Assert.DoesNotContain(clips.Zip(clips.Skip(1)), pair => pair.First == pair.Second);
        // The bounds admit four or five different clips: three could cover at most 195 of the 200
        // draws, and six would need at least 210.
        Assert.All(clips.CountBy(clip => clip!), share => Assert.InRange(share.Value, 35, 65));
        var layers = new AudioEventBehaviour(steps);
        // Speed 6 lies above the 4 passed beside it and still gives the same three layers as 3.95.
        Assert.Equal([1, 1, 2, 3, 3], new[] { 0.5f, 2, 3, 3.95f, 6 }.Select(speed => layers.BehavedEvent(speed, 4).Count));
    }

    private static AudioEventContainer Container(string name) => new(Content.Get<AudioEventContainerRecord>($"Audio/{name}"));

    /// <summary>
    /// Subfolders are included, so an empty folder name searches the whole content folder.
    /// </summary>
    private static string[] Files(string folder) => Directory.GetFiles(Path.Combine(Content.Folder, folder), "*.xml", SearchOption.AllDirectories);

    /// <summary>
    /// The key is built from the file name: Map.xml would ask for MapScreen.
    /// </summary>
    private static string ScreenName(string file) => Path.GetFileNameWithoutExtension(file) + "Screen";

    private static List<string> Written(string folder, string pattern)
    {
        // The pattern needs one capturing group, which holds the key; repeated keys are merged.
        var found = Files(folder).SelectMany(file => Regex.Matches(File.ReadAllText(file), pattern)).Select(match => match.Groups[1].Value).Distinct().ToList();
        // Without this, a pattern that no longer matches anything would let the callers pass with
        // nothing checked.
        Assert.NotEmpty(found);
        return found;
    }
}
