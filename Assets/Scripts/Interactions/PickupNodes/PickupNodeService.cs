using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy.Items.Consumables;
using Tarnwick.UIManagement.Fly;
using Utility.Exceptions;

namespace Tarnwick.Interactions.PickupNodes;

/// <summary>Collects one pickup: its reward bursts out at the touch, and flies on once the server has granted it.</summary>
public sealed class PickupNodeService(PickupNode node, PickupNodeRepository repository, UIFly uiFly, CancellationToken sessionCanceller)
    : IInitialize, IDisposable
{
    public void Initialize() => node.OnPick.Add(Collect);

    public void Dispose() => node.OnPick.Remove(Collect);

    private void Collect() => CollectAsync().Forget();

    private async Task CollectAsync()
    {
        // In a run too a pickup is paid at once, so it is no loot. Only a medkit goes to the trunk, because it is used when it lands there.
        var flyers = uiFly.Run(Array.ConvertAll(node.Items, line =>
            new UIFlyItemDto(line, node.Transform, new UIFlySettings { SkipsTrunk = line.Item is not IConsumableItemEntity })));
        try
        {
            await repository.CollectAsync(node.Entity, node.Savable, sessionCanceller);
            flyers.Confirm();
            node.Entity.Pickup();
        }
        catch (RpcException)
        {
            flyers.Discard();
            node.PutBack();
        }
    }
}
