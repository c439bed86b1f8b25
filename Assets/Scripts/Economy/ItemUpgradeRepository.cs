using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell.Timers;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.ItemUpgrades;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy;

/// <summary>Turns the server's item upgrades into countdowns and recipes.</summary>
public sealed class ItemUpgradeRepository(
    ItemUpgradeSystem system, InventorySystem inventorySystem, ToolItemRepository toolRepository, TimerRepository timerRepository, ItemMapper itemMapper)
{
    public const string TOOL_ID = "to-tool";

    /// <summary>Returns the upgrade's countdown, or null when the upgrade took effect at once.</summary>
    public async Task<Timer?> StartAsync(IItemEntity item, CancellationToken canceller)
    {
        var timer = await system.StartAsync(new ItemUpgradeStartRequest { InstanceId = InstanceId(item) }, canceller);
        return timer == default ? null : timerRepository.Get(new TimerId(timer.Id));
    }

    public Task UpgradeAsync(IItemEntity item, IEnumerable<IItemEntity> burnedItems, CancellationToken canceller) =>
        system.StartAsync(new ItemUpgradeStartRequest { InstanceId = InstanceId(item), BurnedItemInstanceIds = [.. burnedItems.Select(InstanceId)] },
            canceller);

    public async Task ClaimAsync(IItemEntity item, CancellationToken canceller)
    {
        await system.ClaimAsync(new ItemUpgradeClaimRequest { InstanceId = InstanceId(item) }, canceller);
        timerRepository.Remove(new TimerId(InstanceId(item)));
    }

    /// <summary>Finds an upgrade of the player's tool that was started and not yet claimed.</summary>
    public bool TryGetToolUpgrade([NotNullWhen(true)] out Timer? timer)
    {
        var instanceId = inventorySystem.Items?.Values.FirstOrDefault(item => item.Id == TOOL_ID).InstanceId;
        timer = instanceId is null ? null : timerRepository.Get(new TimerId(instanceId));
        return timer is not null;
    }

    /// <summary>A tool of level L uses the recipe at index L. The recipe at index 0 is a filler.</summary>
    public IRecipe[] GetToolUpgradeRecipes()
    {
        var output = new Reward(toolRepository.Get(new ItemId(TOOL_ID))!);
        return
        [
            .. from level in system.Config!.Tool.Levels
               orderby int.Parse(level.Key, CultureInfo.InvariantCulture)
               select new RecipeEntity("TOOL_UPGRADE_" + level.Key, itemMapper.Map(level.Value.Cost), output, level.Value.Duration.ToInt()),
        ];
    }

    private static string InstanceId(IItemEntity item) => item.Id.InstanceId ?? "";
}
