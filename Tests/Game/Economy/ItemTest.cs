/*
 * Gives the economy tests short ways to the player's inventory and services, and looks them up at
 * each use, so they still work after a restart. Grant changes the server first and then has the
 * client read it.
 */
using System.Linq;
using System.Threading;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Tests.Economy;

public abstract class ItemTest : GameTest
{
    protected static Inventory Inventory => Get<Inventory>();
    protected static EquipmentService Equipment => Get<EquipmentService>();
    protected static ItemUpgradeService Upgrades => Get<ItemUpgradeService>();

    /// <summary>
    /// Fails on the cast if the item is of another type. An item that isn't owned comes back as
    /// null, in spite of the return type.
    /// </summary>
    protected static T Owned<T>(string recordId) where T : IItemEntity => (T)Inventory.Entity.Find(recordId)!;

    protected static ItemContainer Line(string recordId, int amount) => new(new ItemId(recordId), amount);

    /// <summary>
    /// The amount of 0 plays no part, as the line only names the item.
    /// </summary>
    protected static long Count(string recordId) => Inventory.GetCount(Line(recordId, 0));

    protected static float Stat(string id) => PlayerPawn.Traits.Stats.Get(id)!.Value;

    /// <summary>The server's last word on an owned item.</summary>
    protected static InventoryItemPayload OnServer(IItemEntity item) => Get<InventorySystem>().Items![item.Id.InstanceId!];

    protected static void Grant(params (string Id, long Amount)[] items)
    {
        Wait(Get<InventorySystem>().GrantItemsAsync(items.ToDictionary(), CancellationToken.None));
        // The grant alone happens on the server, and this reading brings it into the client's
        // counts.
        Wait(Get<InventorySystem>().RefreshAsync(includeConfig: false, CancellationToken.None));
    }
}
