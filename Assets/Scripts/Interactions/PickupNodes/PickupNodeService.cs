using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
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
        var flyers = uiFly.Run(Array.ConvertAll(node.Items, line => new UIFlyItemDto(line, node.Transform)));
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
