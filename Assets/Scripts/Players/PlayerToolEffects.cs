/*
 * Takes a swish trail from a pool and plays it in step with the attack animation. Starting wires
 * everything up, but only on an object directly under the player's own pawn; elsewhere it returns
 * early and no trail is spawned. From then on booster events choose the trail through UseTrail,
 * animator events of the current skin start and stop it, and LateUpdating keeps it at the main
 * hand while it plays.
 */
using Corvane.PoolManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Skin;
using Tarnwick.Utility.Extensions;
using Events = Tarnwick.Utility.Constants.AnimatorConstants.Pawn.Events;

namespace Tarnwick.Players;

/// <summary>Draws the swish of the player's tool while it strikes; a brighter one while the tool is boosted.</summary>
public sealed class PlayerToolEffects : Component
{
    private PlayerSpawner _playerSpawner = null!;
    private PoolManager _poolManager = null!;
    private Pawn _pawn = null!;
    /// <summary>
    /// What _trail was spawned from. The pool takes both when a trail goes back, so UseTrail
    /// changes the two together.
    /// </summary>
    private ParticleSystem? _template;
    private ParticleSystem? _trail;

    [Authored(Required = true)] private ParticleSystem normalTrail = null!;
    [Authored(Required = true)] private ParticleSystem boostedTrail = null!;
    [Authored(Required = true)] private Transform trailParent = null!;

    public void Construct(PlayerSpawner playerSpawner, PoolManager poolManager) => (_playerSpawner, _poolManager) = (playerSpawner, poolManager);

    protected override void Starting()
    {
        if (!_playerSpawner.Spawned || Transform.Parent?.Get<Pawn>() != _playerSpawner.Player.Pawn) return;
        _pawn = _playerSpawner.Player.Pawn;
        var booster = _playerSpawner.Player.Booster;
        _pawn.Combat.OnAttackEnd += StopTrail;
        _pawn.Combat.OnCombatExit += StopTrail;
        booster.OnTimerEnd += () => UseTrail(normalTrail);
        booster.OnActivatePermanent += () => UseTrail(boostedTrail);
        booster.OnActivationToolEffect += () => UseTrail(boostedTrail);
        // A skin that goes forgets its listeners by itself.
        _pawn.SkinHandler.OnChanged += Attach;
        // A skin that was set before the subscription above gets its listeners here.
        if (_pawn.SkinHandler.Set) Attach(_pawn.SkinHandler.Skin);
        // The booster may be running already, so its state is read once; its events cover later
        // changes.
        UseTrail(booster.Permanent || booster.Active ? boostedTrail : normalTrail);
    }

    protected override void LateUpdating()
    {
        if (_trail is { IsPlaying: true } && _pawn.SkinHandler.Set) FollowHand(_pawn.SkinHandler.Skin);
    }

    protected override void Destroying() => _poolManager.Dispose(_template?.Object, _trail?.Object);

    private void Attach(PawnSkin skin)
    {
        skin.AnimatorHandler.Events.Add(Events.TOOL_EFFECT, PlayTrail);
        skin.AnimatorHandler.Events.Add(Events.DECLINE_ATTACK, StopTrail);
    }

    private void FollowHand(PawnSkin skin)
    {
        var hand = skin.GetEquipmentPoint(PawnEquipmentSlot.MainHand);
        Transform.SetPose(hand.Position, hand.Rotation);
    }

    private void UseTrail(ParticleSystem template)
    {
        // A second boost asks for the same template, and the trail in use stays.
        if (template == _template) return;
        if (_template is not null) _poolManager.Return(_template, _trail);
        _trail = _poolManager.Spawn(_template = template);
        _trail.Transform.SetParent(trailParent, new Orientation());
    }

    private void PlayTrail()
    {
        if (_pawn.Combat.Focus is null) return;
        // LateUpdating moves this object only while the trail plays, so it must reach the hand
        // first, or the swish would start where the last one ended.
        FollowHand(_pawn.SkinHandler.Skin!);
        _trail?.Play();
    }

    private void StopTrail() => _trail?.Stop(clear: true);
}
