/*
 * Checks the settings screen through its controls and compares them with what the audio, the
 * quality level, the opened addresses and the signed-in account really are. The constructor starts
 * a game and opens the screen from the pause button, and xUnit builds a new instance for each
 * test, so each begins on the first page. Tests that restart or reload the game must fetch
 * services and controls again afterwards, since the old ones belong to the game that ended.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using PlexoraSpace;
using Tarnwick.Audio;
using Tarnwick.Server.Backend;

namespace Tarnwick.Tests.Settings;

public sealed class SettingsTests : GameTest
{
    public SettingsTests()
    {
        Play();
        Press("Gameplay/Pause");
    }

    [Fact]
    public void MutingKeepsTheVolumeAndQualityChangesAtOnce()
    {
        var audio = Get<AudioManager>();
        var slider = Find<Slider>("Music/Slider");
        slider.Value = 0.6f;
        Press("Music/Mute");
        // Muting moves the slider to 0 but keeps 0.6 as the volume, which is what the second press
        // brings back.
        Assert.Equal((true, 0.6f, 0f, false), (audio.MusicMuted, audio.MusicVolume, slider.Value, audio.SoundMuted));
        Press("Music/Mute");
        Assert.Equal((false, 0.6f), (audio.MusicMuted, slider.Value));
        // So low a value counts as silence: 0.05 mutes the music and stores 0. Unmuting then has
        // no volume to return to and takes 0.35.
        slider.Value = 0.05f;
        Assert.Equal((true, 0f, 0f), (audio.MusicMuted, audio.MusicVolume, slider.Value));
        Press("Music/Mute");
        Assert.Equal((false, 0.35f), (audio.MusicMuted, audio.MusicVolume));

        // Pressing High twice must leave it on, and a step from the top level 2 goes round to 0.
        foreach (var (control, level) in new[] { ("Levels/High", 2), ("Levels/High", 2), ("Graphics/Step", 0), ("Levels/Medium", 1) })
        {
            Press(control);
            Assert.Equal(level, Quality.Level);
            Assert.Equal([level == 0, level == 1, level == 2], Shown("Levels")!.GetAllInChildren<Toggle>().Select(toggle => toggle.IsOn));
        }
    }

    [Fact]
    public void OnlyLinksThatExistHaveAButtonAndOnlyWebAddressesOpen()
    {
        Assert.Null(Shown("General/*/Social"));
        var opened = new List<string>();
        App.AddressOpener = opened.Add;
        // The three links cover three cases. The file address gets a button, but pressing it opens
        // the help page instead; the blank one gets no button; the web address opens as it is.
        PlexoraConfig.remoteConfig.socialLinks = new() { discordLink = "file:///etc/passwd", facebookLink = " ", instagramLink = "http://127.0.0.1/ours" };
        // Leaving the page and coming back makes it show buttons for the links set just now.
        Press("AccountTab");
        Press("GeneralTab");
        foreach (var button in (string[])["Discord", "Instagram"]) Press(button);
        Assert.Null(Shown("Social/*/Facebook"));
        var help = $"{PlexoraSettings.Current.ConfigServer}/help";
        Assert.Equal([help, "http://127.0.0.1/ours"], opened);
    }

    [Fact]
    public void TheScreenReopensOnItsFirstPageAndALinkedAccountOutlastsAReload()
    {
        Press("AccountTab");
        var id = Text("Id/Field/Text");
        Press("Link");
        WaitFor("Linked/Unlink");
        Press("Settings/*/Back");
        RunUntil(() => Playing);
        Press("Gameplay/Pause");
        WaitFor("General/*/Music");

        Press("AccountTab");
        Press("Reload");
        // Waits for the old game to be gone, as otherwise its street could be taken for that of
        // the reloaded one.
        RunUntil(() => ServicesOf("Game") is null);
        WaitForStreet();
        Assert.Equal(id, Get<BackendCoreSystem>().User.Id);
    }

    [Fact]
    public void VolumesMutesAndQualityOutlastARestart()
    {
        Find<Slider>("Sound/Slider").Value = 0.5f;
        Find<Slider>("Music/Slider").Value = 0.25f;
        Press("Music/Mute");
        Press("Levels/Low");
        RestartGame();
        Assert.Equal(0, Quality.Level);
        var faders = ((string[])[AudioUtility.SoundVolumeParam, AudioUtility.MusicVolumeParam]).Select(Get<AudioManager>().GetExposedParameter);
        // The muted music stands at the level for 0, while its volume of 0.25 is stored apart and
        // returns with the unmuting below.
        Assert.Equal([AudioUtility.LinearToDB(0.5f), AudioUtility.LinearToDB(0)], faders);
        Press("Gameplay/Pause");
        Press("Music/Mute");
        Assert.Equal((0.5f, 0.25f), (Find<Slider>("Sound/Slider").Value, Find<Slider>("Music/Slider").Value));
    }

    [Fact]
    public void TheMeterFollowsTheMusicAndOnlyTheBestQualityIsCelebrated()
    {
        _ = new Recording();
        var voices = Get<UISoundController>().Object.GetAllInChildren<AudioSource>().ToArray();
        RunUntil(() => Find<Slider>("Music/Meter").Value > 0.02f);
        Press("Music/Mute");
        // The meter has to fall with the mute, so it follows what is heard and not the volume that
        // was set.
        RunUntil(() => Find<Slider>("Music/Meter").Value < 0.001f);
        Press("Levels/Low");
        Assert.DoesNotContain(voices, voice => voice.Clip?.Name == "Success");
        Press("Levels/High");
        Assert.Contains(voices, voice => voice.Clip?.Name == "Success");
    }

    [Fact]
    public void AGuestWhoLinksATakenAccountMaySwitchToIt()
    {
        var linked = Get<BackendCoreSystem>().User.Id;
        Press("AccountTab");
        Press("Link");
        WaitFor("Linked/Unlink");
        Press("SignOut");
        PressText("Sign Out");
        RunUntil(() => ServicesOf("Game") is null);
        SignIn();
        WaitForStreet();
        // After signing out the player is a new guest with another id. Linking then meets the
        // account taken above, and signing in leads back to the first id.
        Assert.NotEqual(linked, Get<BackendCoreSystem>().User.Id);

        Press("Gameplay/Pause");
        Press("AccountTab");
        Press("Link");
        PressText("Sign in");
        RunUntil(() => ServicesOf("Game") is null);
        WaitForStreet();
        Assert.Equal(linked, Get<BackendCoreSystem>().User.Id);
    }
}
