using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Levels;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;
using Tarnwick.Worlds;

namespace Tarnwick.Utility.Triggers;

/// <summary>Hides the nodes that it touches, if the player's tool could break them. Hiding yields nothing and isn't saved.</summary>
public sealed class ResourceNodeDestroyTrigger : Component
{
    private readonly Queue<ResourceNode> _waiting = new();
    private ResourceNodeService _nodeService = null!;
    private PlayerSpawner _playerSpawner = null!;
    private WorldObjectTracker _tracker = null!;
    private ILevelEntity _levelEntity = null!;

    /// <summary>The seconds before each node disappears.</summary>
    [Authored] private float destroyDelay;

    public void Construct(ResourceNodeService nodeService, PlayerSpawner playerSpawner, WorldObjectTracker tracker, ILevelEntity levelEntity) =>
        (_nodeService, _playerSpawner, _tracker, _levelEntity) = (nodeService, playerSpawner, tracker, levelEntity);

    /// <summary>Tells the server that every node of the level that the player's tool could break is used up.</summary>
    [Callable]
    public void DestroyAllPossibleResources()
    {
        foreach (var node in _tracker.ResourceNodes.Objects.Where(Breakable).ToArray()) _nodeService.Destroy(node.Entity, _levelEntity);
    }

    protected override void TriggerEntering(Collider other)
    {
        if (other.Object.GetInParents<ResourceNode>() is not { } node || !Breakable(node) || _waiting.Contains(node)) return;
        _waiting.Enqueue(node);
        if (_waiting.Count == 1) HideWaiting().Forget();
    }

    private bool Breakable(ResourceNode node) =>
        node.IsAlive() && node.Entity.State != ResourceNodeState.Locked && _playerSpawner.Spawned
        && _playerSpawner.Player.Pawn.Entity.Equipment.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool) && tool.Level >= node.Level;

    private async Task HideWaiting()
    {
        while (_waiting.Count > 0)
        {
            if (destroyDelay > 0) await Tasks.Delay(destroyDelay, Lifetime);
            if (_waiting.Dequeue() is var node && node.IsAlive()) node.Object.SetActive(false);
        }
    }
}
