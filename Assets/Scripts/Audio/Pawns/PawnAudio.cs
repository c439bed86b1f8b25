/*
 * Turns what happens to a pawn into sounds by key, looked up in the container that the subclass
 * names. Animation events of the current skin arrive through a subscription that moves along when
 * the skin changes, while wounds, healing and death come from the pawn itself. Construct must run
 * before the component is enabled, because Enabling and the containers read what it sets.
 */
using System;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Skin;

namespace Tarnwick.Audio;

/// <summary>Makes a pawn heard: the animation events of its skin, its wounds, its healing and its fall.</summary>
public abstract class PawnAudio : Component
{
    /// <summary>Blended clips raise the same step twice. The time is shorter than a running step, which takes 0.22 s.</summary>
    private const float Cooldown = 0.15f;

    private Pawn _pawn = null!;
    private PawnSkin? _skin;
    private Action? _leaveSkin;
    private double _footstepRefTime;

    protected GameplayPlayback Playback { get; private set; } = null!;

    protected abstract AudioEventContainer EventContainer { get; }

    public void Construct(Pawn pawn, AudioManager audio) => (_pawn, Playback) = (pawn, audio.GameSound);

    protected override void Enabling()
    {
        _pawn.OnDamageReceived += OnDamageReceived;
        _pawn.OnDeath += OnDeath;
        _pawn.OnHeal += OnHeal;
        _pawn.SkinHandler.OnChanged += OnSkinChanged;
        // The skin may have been set before the handler was attached, so the present one is hooked
        // up by hand.
        OnSkinChanged(_pawn.SkinHandler.Skin);
    }

    protected override void Disabling()
    {
        _pawn.OnDamageReceived -= OnDamageReceived;
        _pawn.OnDeath -= OnDeath;
        _pawn.OnHeal -= OnHeal;
        _pawn.SkinHandler.OnChanged -= OnSkinChanged;
        // Null ends the skin's subscription without starting another, so a later Enabling doesn't
        // leave two in place.
        OnSkinChanged(null);
    }

    private void OnSkinChanged(PawnSkin? skin)
    {
        _leaveSkin?.Invoke();
        _skin = skin;
        _leaveSkin = skin is null ? null : EventContainer.Subscribe(skin.AnimatorHandler.Events, ExecuteAudioEvent);
    }

    private void ExecuteAudioEvent(string key)
    {
        if (key != PawnSoundController.FootstepSound) Play(key);
        else if (Time.Now >= _footstepRefTime)
        {
            // A step at 10.00 s blocks others until 10.15 s: a twin at 10.05 s is dropped, the
            // next stride at 10.22 s sounds.
            _footstepRefTime = Time.Now + Cooldown;
            Playback.Pawns.PlayFootstep(_skin!, EventContainer);
        }
    }

    private void OnDamageReceived(DamageContext context)
    {
        // Damage from anything but a pawn makes no sound here, not even the wounded pawn's own.
        if (context.Attacker is not Pawn attacker) return;
        Playback.Combat.ToolHitSound(attacker);
        Play("Damage");
    }

    private void OnHeal(HealInfo info) => Play("Heal");

    private void OnDeath(ITarget? attacker) => Play("Death");

    private void Play(string key) => Playback.PawnSoundEvent(EventContainer.EventByKey(key), Transform);
}

public sealed class PlayerAudio : PawnAudio
{
    protected override AudioEventContainer EventContainer => Playback.Pawns.PlayerSounds;
}

public sealed class NpcAudio : PawnAudio
{
    protected override AudioEventContainer EventContainer => Playback.Pawns.EnemySounds;
}
