/*
 * Rebuilds a business from one line of a saved game. Apply drops what the player had of it,
 * unlocks it anew and raises it level by level through BusinessRules, without costs or parent
 * checks. Only then does it set component levels, idle time and a running upgrade, because these
 * depend on the level reached.
 */
using System;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Timers;
using GameServer.SavedGames;

namespace GameServer.Features.Businesses;

internal sealed class BusinessLines(BusinessData data, BusinessRules rules, JobTimers timers) : ISavedGameLines
{
    public void Register(SavedGame game) => game.Add("business ID [LEVEL] [parts=LEVEL] [COMPONENT=LEVEL] [idle=SECONDS] [upgrading=SECONDS]", Apply);

    /// <summary>A later line for the same business replaces an earlier one.</summary>
    private void Apply(Call call, SavedLine line)
    {
        var id = line.Id(data.Server.Instances.Values);
        var instanceId = data.Server.Instances.First(instance => instance.Value == id).Key;
        call.State<BusinessState>().Businesses.Remove(instanceId);
        var business = rules.Unlock(call, id, instanceId);
        // Before each raise the required components go to their cap, as an upgrade in play
        // demands. With a target of 2 they are set to 2 at level 1 and stay there after the last
        // raise.
        for (var level = line.Number(0); business.Level < level; rules.RaiseLevel(call, business))
            foreach (var component in business.Components.Keys.Where(component => data.Config.Components[component].Required).ToArray())
                business.Components[component] = business.ComponentCap();

        var parts = line.NumberOption("parts");
        // A component's own option wins over parts, and with neither it keeps its level. The cap
        // limits both: at business level 2, parts=9 gives 4.
        foreach (var component in business.Components.Keys.ToArray())
            if ((line.NumberOption(component) ?? parts) is { } level) business.Components[component] = Math.Min(level, business.ComponentCap());
        if (business.Level > 0) business.ClaimedYieldAt -= line.NumberOption("idle") ?? 0;
        if (line.NumberOption("upgrading") is { } seconds) timers.Start(call, BusinessFeature.TimerSystem, instanceId, seconds);
    }
}
