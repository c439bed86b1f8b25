/*
 * Checks what the mixer and the music do when settings, pauses, adverts and levels change. The
 * tests start the game, cause a change, wait for fades to finish and then read the mixer's
 * parameters or the names of the sounding clips through AudioTest. Silence of the world has
 * several causes, pause, advert and open map, and the tests overlap them to show that ending one
 * doesn't end the others.
 */
using System.IO;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Audio;
using Tarnwick.Core;
using Tarnwick.Levels;
using Context = Tarnwick.Audio.AudioStateService.Context;

namespace Tarnwick.Tests.Audio;

public sealed class AudioManagerTests() : AudioTest(Directory.CreateTempSubdirectory("audio").FullName)
{
    private static bool WorldSilent => Audio.GetExposedParameter(AudioUtility.SubMixVolumeParam) == AudioUtility.MixerMute;

    private static (int Interface, int Game, int Music) Faders =>
        (Fader(AudioUtility.UiVolumeParam), Fader(AudioUtility.SoundVolumeParam), Fader(AudioUtility.MusicVolumeParam));

    [Fact]
    public void VolumesAndMutesAreKept()
    {
        Play();
        Assert.Equal((0, 0, 0), Faders);
        Audio.SetSoundVolume(0.5f, save: true);
        Audio.SetMusicVolume(0.1f, save: true);
        // This louder value isn't saved, so the restart must bring back 0.1, which is -20
        // decibels.
        Audio.SetMusicVolume(0.9f, save: false);
        Audio.MuteSound(true);
        RestartGame();
        // Muting sound also mutes the interface, and the mute is kept through the restart.
        Assert.Equal((-80, -80, -20), Faders);
        Audio.MuteSound(false);
        Audio.MuteMusic(true);
        // The volume of 0.5 survived beneath the mute: 20 * log10(0.5) is -6.02, cut to -6.
        Assert.Equal((-6, -6, -80), Faders);
        App.SetFocus(false);
        Assert.Equal(0, AudioListener.Volume);
    }

    [Fact]
    public void PausesAndAdvertsSilenceTheWorldAndGiveItBack()
    {
        PlayInTown();
        var (game, ads, world) = (Get<GameManager>(), Get<AdsManager>(), Audio.WorldSound);
        Teleport(PositionOf("FountainSound") with { X = 25, Y = 0 });
        Seconds(2);
        game.Pause("test");
        Assert.True(WorldSilent);
        // A pause silences the world but lets the music play on.
        Assert.Equal(["TownPark"], Sounding(Band));

        // The advert has to stop the clip and not just turn it down, so its position must be the
        // same right after the end, before more time passes.
        var frozenAt = world.World.LastPlayer.Source!.Position;
        Raise(ads, nameof(ads.OnAdStarted));
        Seconds(1);
        Assert.Empty((string[])[.. Sounding(Band), .. Sounding(world.Ambience), .. Sounding(world.World)]);
        Raise(ads, nameof(ads.OnAdEnded));
        Assert.Equal(frozenAt, world.World.LastPlayer.Source!.Position);
        Seconds(1);
        Assert.Equal(["TownPark", "Park", "Fountain"], (string[])[.. Sounding(Band), .. Sounding(world.Ambience), .. Sounding(world.World)]);
        Assert.True(WorldSilent, "the game is still paused");
        game.Resume("test");
        Assert.False(WorldSilent);

        // With the map as context, a pause that comes and goes must leave the world silent.
        State.SetContext(Context.City);
        game.Pause("test");
        game.Resume("test");
        Assert.True(WorldSilent, "the map is still open");

        // The reward of an advert can start a run before the advert reports its end.
        Raise(ads, nameof(ads.OnAdStarted));
        // The context changes while everything is stopped. Afterwards the music of the new context
        // must play, not the one that the advert interrupted.
        State.SetContext(Context.HeistLevel);
        Raise(ads, nameof(ads.OnAdEnded));
        Seconds(1.5f);
        Assert.Equal(["Heist"], Sounding(Band));
    }

    [Fact]
    public void ARunHasItsMusicAndItsAlarmAndTheTownComesBack()
    {
        // The copy of the content gets a small level of its own: a spawn point and a floor to
        // stand on. Both records have to be in place before Open.
        using var content = new ContentCopy();
        content["Records/Levels/Yard"] = """<LevelRecord id="Yard" sceneAssetReference="Scenes/Levels/Yard" />""";
        content["Scenes/Levels/Yard"] = """
            <Scene parent="Game">
              <Object name="Level">
                <Level playerSpawnPoints="#Level" /><LevelObjects /><LevelInstaller record="Records/Levels/Yard" level="#Level" objects="#Level" />
              </Object>
              <Object name="Floor" layer="Ground" position="0 -1 0"><BoxCollider size="20 2 20" /></Object>
            </Scene>
            """;
        content.Open();
        PlayInTown();
        var levels = Get<LevelManager>();
        // Taken while the town is still loaded, as the way back needs it after the level has
        // changed.
        var home = levels.Active!.Entity.ToLoadRequest(() => { });
        var heist = new LoadHeistLevelRequest { Id = "Yard", SceneAssetReference = "Scenes/Levels/Yard" };
        Assert.Equal("EnterHeist", Heard(() => levels.Load(heist, LevelLoadingSettings.None)));
        Arrive("Heist");
        var run = (CityLevelEntity)levels.Active!.Entity;
        Assert.Equal("Alarm", Heard(run.TriggerAlarm));
        Arrive("Alarm");
        // Once the run is lost, the alarm can't sound any more and the music of the map follows.
        run.Bust(CityLevelBustReason.Timer);
        Assert.Equal("", Heard(run.TriggerAlarm));
        Arrive("Map");
        levels.Load(home, LevelLoadingSettings.None);
        Arrive("Town");
        Assert.False(WorldSilent);

        // The wait after loading outlasts the fade, so exactly one clip of the music may still
        // sound.
        void Arrive(string music)
        {
            RunUntil(() => levels.Loaded);
            Seconds(1.5f);
            Assert.Equal([music], Sounding(Band));
        }
    }

    /// <summary>
    /// The cast cuts towards zero, which makes whole decibels such as -6 easy to compare.
    /// </summary>
    private static int Fader(string name) => (int)Audio.GetExposedParameter(name);
}
