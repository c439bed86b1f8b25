/*
 * Starts when the node raises OnPicked, which follows the server's grant, and ends by destroying
 * the object. Steps spawns an effect and starts the shrink. If an expression is set and the
 * player's main hand holds a tool, it also takes the controls, wields the tool and waits for the
 * expression to end. _wielded links Steps to Disabling, which gives back what Steps took under the
 * same RequestId.
 */
using System.Collections;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Players;
using Tarnwick.Worlds.Particles;

namespace Tarnwick.Interactions.PickupNodes;

/// <summary>Shrinks a collected pickup away. With an expression, the player also stops and acts it out with his tool in hand.</summary>
public sealed class PickupNodeAnimation : Component
{
    private const string RequestId = "PickupNodeAnimation";

    private PickupNode _node = null!;
    private WorldParticleManager _particles = null!;
    private PlayerSpawner _playerSpawner = null!;
    private Tool? _wielded;

    [Authored] private AssetKey? effectAssetKey;
    [Authored] private string effectKey = "";
    [Authored] private PawnExpressionClip? expression;

    public void Construct(PickupNode node, WorldParticleManager particles, PlayerSpawner playerSpawner) =>
        (_node, _particles, _playerSpawner) = (node, particles, playerSpawner);

    public void Play() => StartRoutine(Steps());

    protected override void Enabling() => _node.OnPicked.Add(Play);

    protected override void Disabling()
    {
        _node.OnPicked.Remove(Play);
        // Null unless Steps found a tool, so a pickup without an expression has nothing to give
        // back.
        if (_wielded is null) return;
        StopRoutines();
        if (_wielded.IsAlive()) _wielded.Holster(RequestId);
        _playerSpawner.Player?.Controls.Enable(RequestId);
        _wielded = null;
    }

    private IEnumerator Steps()
    {
        var content = _node.Content.Transform;
        if (effectAssetKey is not null) _particles.SpawnEffect(effectAssetKey, content.Position);
        else _particles.SpawnEffect(effectKey, content.Position);
        var shrink = content.ScaleTo(0, 0.2f).Ease(Ease.InBack);
        if (expression is not null && _playerSpawner.Player is { } player && player.Pawn.Equipment.TryGet(PawnEquipmentSlot.MainHand, out _wielded))
        {
            player.Controls.Disable(RequestId);
            _wielded.Wield(RequestId);
            yield return player.Pawn.Expressions.PlayRoutine(expression);
        }
        while (shrink.IsActive) yield return null;
        // Nothing in Steps gives the controls or the tool back, neither here nor after an
        // interruption. That is left to Disabling.
        Object.Destroy();
    }
}
