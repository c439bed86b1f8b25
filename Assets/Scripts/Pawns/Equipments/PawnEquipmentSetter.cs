/*
 * A figure gets the player's gear as one mesh combined with its own body. This happens at the
 * start if the player is already there, and again at each spawn, from the equipment data as it is
 * at that moment.
 */
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Pawns.Skin;
using Tarnwick.Players;

namespace Tarnwick.Pawns.Equipments;

/// <summary>Dresses a figure that is no pawn, such as one in a dialogue, in the player's gear.</summary>
public sealed class PawnEquipmentSetter : Component
{
    private PlayerSpawner _playerSpawner = null!;
    private Mesh? _undressed;
    private Mesh? _dressed;

    [Authored(Required = true)] private SkinnedRenderer skinnedMeshRenderer = null!;
    [Authored] private bool useDialogueMesh;

    public void Construct(PlayerSpawner playerSpawner) => _playerSpawner = playerSpawner;

    protected override void Starting()
    {
        if (_playerSpawner.Spawned) Dress(_playerSpawner.Player);
        _playerSpawner.OnSpawned += Dress;
    }

    protected override void Destroying()
    {
        _playerSpawner.OnSpawned -= Dress;
        _dressed?.Dispose();
    }

    private void Dress(Player player)
    {
        // The renderer shows the combined mesh afterwards, so the bare body is kept from the first
        // call. Otherwise new gear would be added on top of the old.
        var body = _undressed ??= skinnedMeshRenderer.SharedMesh!;
        // Pieces without the chosen mesh are left out below.
        var gear = player.Pawn.Entity.Equipment.Entities.OfType<EquipmentItemEntity>().Select(piece => useDialogueMesh ? piece.DialogueMesh : piece.Mesh);
        var dressed = BonesMeshCombiner.CombineMeshes(new BonesMeshCombineRequest(gear.OfType<Mesh>(), body, body.BindPoses, skinnedMeshRenderer.Bones));
        _dressed?.Dispose();
        skinnedMeshRenderer.SharedMesh = _dressed = dressed;
    }
}
