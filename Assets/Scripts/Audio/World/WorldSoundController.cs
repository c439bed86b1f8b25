namespace Tarnwick.Audio;

/// <summary>Holds the players of the sounds that are placed in a level.</summary>
public sealed class WorldSoundController : AudioPlayerController;
