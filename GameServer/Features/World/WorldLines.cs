/*
 * These saved-game lines win heists, claim districts and start riots or missions. Riot and mission
 * lines go through ClaimedDistrict first, which claims the district and wins its heists before
 * anything is placed on it. The handlers work through the same feature classes, and only the
 * mission's remaining time is written to the timers directly.
 */
using System;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Timers;
using GameServer.SavedGames;

namespace GameServer.Features.World;

internal sealed class WorldLines(WorldData data, Districts districts, Riots riots, Missions missions, JobTimers timers) : ISavedGameLines
{
    public void Register(SavedGame game)
    {
        game.Add("heist ID…|all", Heists);
        game.Add("district ID…|all", (call, line) => line.Ids(data.Districts.Keys).ForEach(id => Claim(call, data.Districts[id])));
        game.Add("riot DISTRICT [left=SECONDS]", Riot);
        game.Add("mission DISTRICT [left=SECONDS]", Mission);
    }

    private void Heists(Call call, SavedLine line)
    {
        // ToDictionary throws on a repeated key, so a heist id may occur in only one district.
        var all = data.Districts.Values.SelectMany(district => district.Definition.Heists.Keys, (district, id) => (id, district)).ToDictionary();
        foreach (var id in line.Ids(all.Keys)) districts.Win(call, all[id], id);
    }

    private void Claim(Call call, District district)
    {
        // A later line for the same district stops here, so its heists, claim and riot schedule
        // aren't repeated.
        if (districts.Record(call, district).ClaimedAt > 0) return;
        foreach (var id in district.Definition.Heists.Keys) districts.Win(call, district, id);
        districts.Claim(call, district);
        Riots.Schedule(call, district, data.Server.Riots.Interval);
    }

    private void Riot(Call call, SavedLine line) => riots.Add(call, ClaimedDistrict(call, line), line.NumberOption("left") ?? data.Server.Riots.Deadline);

    private void Mission(Call call, SavedLine line)
    {
        var timer = missions.Start(call, ClaimedDistrict(call, line)).Timer;
        // Moves the timer so that it ends in left seconds. With Now 1000, CompleteAt 1600 and left
        // 200, 400 seconds count as passed: it starts at 600 and ends at 1200. A left beyond the
        // normal end passes nothing and starts it at Now.
        if (line.NumberOption("left") is { } left)
            timers.All(call)[timer.Id] = timer with { StartedAt = call.Now - Math.Max(0, timer.CompleteAt - call.Now - left), CompleteAt = call.Now + left };
    }

    private District ClaimedDistrict(Call call, SavedLine line)
    {
        var district = data.Districts[line.Id(data.Districts.Keys)];
        Claim(call, district);
        return district;
    }
}
