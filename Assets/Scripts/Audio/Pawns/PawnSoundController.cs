using System.Collections.Generic;
using Engine;
using Tarnwick.Pawns.Skin;

namespace Tarnwick.Audio;

/// <summary>Holds the sounds of the player, of enemies and of workers, and plays their steps.</summary>
public sealed class PawnSoundController : AudioPlayerController
{
    public const string FootstepSound = "FootstepSound";

    /// <summary>Steps are silent below the first speed and have all their layers from the second one, in metres per second.</summary>
    private const float NotReallyMoving = 0.1f, MaxVelocity = 4;

    private readonly Dictionary<AudioEventContainer, AudioEventBehaviour> _footsteps = [];

    [Authored(Required = true)] private AudioEventContainerRecord playerSounds = null!, enemySounds = null!, workerSounds = null!;

    public AudioEventContainer PlayerSounds { get; private set; } = null!;
    public AudioEventContainer EnemySounds { get; private set; } = null!;
    public AudioEventContainer WorkerSounds { get; private set; } = null!;

    public void PlayFootstep(PawnSkin skin, AudioEventContainer container)
    {
        var speed = skin.AnimatorHandler.Velocity;
        if (speed < NotReallyMoving) return;
        var step = _footsteps[container].BehavedEvent(speed, MaxVelocity);
        // Steps out of earshot would take players and the event's guard away from those nearby.
        if (step.EventRecords is [{ Spatialize: true } heel, ..] && !Sound.InAudibleRange(skin.Transform.Position, heel)) return;
        PlayAudioEvent(step, skin.Transform);
    }

    protected override void OnInitialize()
    {
        (PlayerSounds, EnemySounds, WorkerSounds) = (new(playerSounds), new(enemySounds), new(workerSounds));
        _footsteps[PlayerSounds] = new AudioEventBehaviour(PlayerSounds.EventByKey(FootstepSound));
        _footsteps[EnemySounds] = new AudioEventBehaviour(EnemySounds.EventByKey(FootstepSound));
    }
}
