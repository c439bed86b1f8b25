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
        Assert.Equal((true, 0.6f, 0f, false), (audio.MusicMuted, audio.MusicVolume, slider.Value, audio.SoundMuted));
        Press("Music/Mute");
        Assert.Equal((false, 0.6f), (audio.MusicMuted, slider.Value));
        slider.Value = 0.05f;
        Assert.Equal((true, 0f, 0f), (audio.MusicMuted, audio.MusicVolume, slider.Value));
        Press("Music/Mute");
        Assert.Equal((false, 0.35f), (audio.MusicMuted, audio.MusicVolume));

        foreach (var (control, level) in new[] { ("Levels/High", 2), ("Levels/High", 2), ("Graphics/Step", 0), ("Levels/Medium", 1) })
        {
            Press(control);
            Assert.Equal(level, Quality.Level);
            Assert.Equal([level == 0, level == 1, level == 2], Shown("Levels")!.GetAllInChildren<Toggle>().Select(toggle => toggle.IsOn));
        }
    }

    [Fact]
    public void SocialButtonsOpenOnlyWebAddresses()
    {
        var opened = new List<string>();
        App.AddressOpener = opened.Add;
        PlexoraConfig.remoteConfig.socialLinks = new() { discordLink = "file:///etc/passwd", facebookLink = " ", instagramLink = "http://127.0.0.1/ours" };
        foreach (var button in (string[])["Discord", "Facebook", "Instagram"]) Press(button);
        var help = $"{PlexoraSettings.Current.ConfigServer}/help";
        Assert.Equal([help, help, "http://127.0.0.1/ours"], opened);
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
        WaitFor("General/Music");

        Press("AccountTab");
        Press("Reload");
        RunUntil(() => ServicesOf("Game") is null);
        WaitForStreet();
        Assert.Equal(id, Get<BackendCoreSystem>().User.Id);
    }
}
