using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Screens.Gacha;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the chest sounds that the gacha screen asks for.</summary>
public sealed class GatchaScreenAudio : ScreenHook
{
    protected override void Open()
    {
        var gacha = (GachaScreen)Owner;
        WhileOpen.Add(() => gacha.AudioResponseGacha += Play, () => gacha.AudioResponseGacha -= Play);
    }

    private void Play(Sounds.Gacha key) => Playback?.Gacha(key);
}
