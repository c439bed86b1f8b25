using Engine;

namespace Tarnwick.Audio;

public enum AudioZoneType
{
    Outside = 0,
    Inside = 1,
}

/// <summary>Each name is a key of the container of ambiences.</summary>
public enum AudioZoneDefinition
{
    AirTower = 0,
    DefaultInside = 1,
    DefaultOutside = 2,
    Docks = 3,
    MainGarage = 4,
    Office = 5,
    Park = 6,
    Subway = 7,
    SafeRoom = 8,
    Toilet = 9,
    Beach = 10,
    UtilityRoom = 11,
    Casino = 12,
    Garden = 13,
    Riot = 14,
}

/// <summary>A place with its own ambience and version of the town's music. Its sound stays until the player enters another zone.</summary>
public sealed class AudioZone : Component
{
    private AudioManager _audio = null!;

    [Authored] private AudioZoneDefinition ambienceKey = AudioZoneDefinition.DefaultInside;

    /// <summary>The index of a record under the music key "MainLevel".</summary>
    [Authored] private int musicSelect;

    [Authored] public AudioZoneType Type { get; private set; } = AudioZoneType.Inside;

    public void Construct(AudioManager audio) => _audio = audio;

    [Callable]
    public void Trigger()
    {
        _audio.WorldSound.CheckZone(this, ambienceKey.ToString());
        _audio.Music.ChangeMusic(musicSelect, transitionTime: 1);
    }

    protected override void Enabling() => _audio.WorldSound.Ambience.Preload(ambienceKey.ToString());
}
