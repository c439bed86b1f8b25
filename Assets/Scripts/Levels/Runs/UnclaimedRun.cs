using System;
using System.Linq;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Core.Registries;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Objectives;
using Tarnwick.Server.Transport;
using Tarnwick.Server.Worlds;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants;

namespace Tarnwick.Levels;

/// <summary>
/// Remembers a won run on this device until the player has claimed it. If he leaves the result without that, the claim is made for him,
/// without the bonus: at the next start of the game, when the map opens, or before the next run begins. The server decides what the run
/// is worth and pays it once, however often it is claimed.
/// </summary>
public sealed class UnclaimedRun(ILogger logger, RpcService rpcService, BackendCoreSystem backendSystem)
{
    public bool Exists => Read() is not null;

    public void Remember(ICityLevelEntity run)
    {
        StoredCall[] end = run.LocationId switch
        {
            HeistId id => [new(Rpc.World.COMPLETE_HEIST, new CompleteHeistRequest { CityId = id.CityId, DistrictId = id.DistrictId, HeistId = id.Value })],
            RaidId id => [new(Rpc.World.COMPLETE_RAID, new CompleteRaidRequest { CityId = id.CityId, DistrictId = id.DistrictId, RaidId = id.Value })],
            RiotId id =>
            [
                new(Rpc.World.COMPLETE_RIOT, new CompleteRiotRequest { RiotId = id.Value }),
                new(Rpc.World.CLAIM_RIOT, new ClaimRiotRequest { RiotId = id.Value }),
            ],
            _ => throw new InvalidOperationException($"The run in {run.Id} has no location to report"),
        };
        var objectives = run.ObjectiveEntities
            .Select(objective => new ObjectiveClaimRequest { Collection = objective.Collection, Catalogue = objective.Catalogue, Id = objective.Id });
        Store(new Claim(backendSystem.Session.UserId, [.. end, new(Rpc.Objectives.CLAIM, new ObjectiveBulkClaimRequest { Requests = [.. objectives] })]));
    }

    public void Forget() => Registry.Delete(RegistryConstants.UNCLAIMED_RUN);

    /// <summary>
    /// Returns whether there was anything to claim. A failure doesn't keep the player from his city: what the server hasn't answered
    /// is claimed the next time.
    /// </summary>
    public async Task<bool> ClaimAsync(CancellationToken canceller)
    {
        if (Read() is not { } claim) return false;
        foreach (var call in claim.Calls)
        {
            try
            {
                await rpcService.SendRequest(call.Procedure, call.Request, canceller);
            }
            catch (Exception failure) when (failure is not OperationCanceledException)
            {
                logger.Warning($"[UnclaimedRun] {call.Procedure} failed:\n{failure}");
                // The server has no such run any more, for example because the player has started another one on a second device.
                if (failure is not ApiResponseException { IsRefusal: true }) return true;
            }
        }
        Forget();
        return true;
    }

    private static void Store(Claim claim) => Registry.Set(RegistryConstants.UNCLAIMED_RUN, JsonSerializer.Serialize(claim, WireJson.Options));

    private Claim? Read()
    {
        if (!Registry.TryGet(RegistryConstants.UNCLAIMED_RUN, out string? text)) return null;
        try
        {
            var claim = JsonSerializer.Deserialize<Claim>(text, WireJson.Options);
            return claim?.UserId == backendSystem.Session.UserId ? claim : null;
        }
        catch (JsonException damaged)
        {
            logger.Warning($"[UnclaimedRun] The stored claim can't be read:\n{damaged}");
            return null;
        }
    }

    private sealed record Claim(string UserId, StoredCall[] Calls);

    private sealed record StoredCall(string Procedure, object Request);
}
