using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using GameServer.Core;
using GameServer.Features.Mail;
using Tarnwick.Server.Core;
using Tarnwick.Server.Worlds;
using Codes = Tarnwick.Server.Core.ServerNotificationConstants.Codes;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.World;

namespace GameServer.Features.World;

/// <summary>Riots break out in claimed districts while the player plays. Their deadline passes whether he plays or not.</summary>
internal sealed class Riots(WorldData data, Districts districts, Runs runs, Notifications notifications, MailFeature mail) : IFeature, IPlayTimeHandler
{
    /// <summary>The player's presence is stored this often, in seconds. A gap of twice as long means that he was away.</summary>
    private const int PresenceInterval = 60;

    public void Register(ProcedureMap procedures)
    {
        procedures.Action<StartRiotCompletionRequest>(Rpc.START_RIOT, Start);
        procedures.Action<CompleteRiotRequest, CompleteRiotResponse>(Rpc.COMPLETE_RIOT, Complete);
        procedures.Action<ClaimRiotRequest, ClaimRiotResponse>(Rpc.CLAIM_RIOT, Claim);
    }

    public void OnPlaying(Call call)
    {
        Settle(call);
        var state = NotePresence(call);
        foreach (var (id, _) in state.NextAt.Where(next => next.Value <= call.Now).ToArray())
        {
            state.NextAt.Remove(id);
            if (!data.Districts.TryGetValue(id, out var district)) continue;
            Schedule(call, district, data.Server.Riots.Interval);
            if (Open(call, district).Count() < district.Definition.MaxRiots)
                Tell(call, Codes.RIOT_STARTED, Add(call, district, data.Server.Riots.Deadline));
        }
    }

    public RiotPayload[] List(Call call, bool resetStartedAt)
    {
        var riots = call.State<RiotState>().Riots;
        if (resetStartedAt)
            foreach (var riot in riots.Values.ToArray()) riots[riot.Id] = riot with { StartedAt = 0 };
        Settle(call);
        return [.. riots.Values];
    }

    public static IEnumerable<RiotPayload> Open(Call call, District district) =>
        call.State<RiotState>().Riots.Values.Where(riot => riot.DistrictId == district.Id && riot.CompletedAt == 0);

    /// <summary>Sets the district's next riot, if it has riots, after so many seconds of play.</summary>
    public static void Schedule(Call call, District district, long seconds)
    {
        if (district.Definition.MaxRiots == 0) return;
        var state = NotePresence(call);
        state.NextAt[district.Id] = call.Now + seconds;
        state.SeenAt = call.Now;
    }

    public RiotPayload Add(Call call, District district, long secondsLeft)
    {
        var id = $"riot-{Guid.NewGuid():N}";
        return call.State<RiotState>().Riots[id] = new RiotPayload
        {
            Id = id,
            CityId = district.CityId,
            DistrictId = district.Id,
            LevelId = data.Server.Riots.LevelId,
            CreatedAt = call.Now,
            DeadlineAt = call.Now + secondsLeft,
            AdditionalProperties = data.Server.Riots.AdditionalProperties,
        };
    }

    /// <summary>
    /// Ends the riots that are overdue, unless the player is in one, or has won it and not reported that yet. A district's last riot
    /// takes the district with it.
    /// </summary>
    public void Settle(Call call)
    {
        var state = call.State<RiotState>();
        foreach (var riot in state.Riots.Values.Where(riot => riot.DeadlineAt < call.Now && !IsPlayed(call, riot)).ToArray())
        {
            state.Riots.Remove(riot.Id);
            if (riot.CompletedAt > 0 || !data.Districts.TryGetValue(riot.DistrictId, out var district)) continue;
            Withdraw(call, riot);
            Tell(call, Codes.RIOT_OVERDUE, riot);
            if (Open(call, district).Any()) continue;
            districts.Lose(call, district);
            mail.SendLettersOf(call, lostDistrict: district.Id);
            state.NextAt.Remove(district.Id);
        }
    }

    private bool IsPlayed(Call call, RiotPayload riot) =>
        riot.StartedAt + runs.LongestRiot >= call.Now || riot.StartedAt > 0 && runs.AwaitsClaim(call, riot.Id);

    private void Start(Call call, StartRiotCompletionRequest request)
    {
        var riot = Find(call, request.RiotId);
        if (riot.CompletedAt > 0 || riot.DeadlineAt < call.Now) throw new Refusal("The riot is over.");
        call.State<RiotState>().Riots[riot.Id] = riot with { StartedAt = call.Now };
        runs.StartRiot(call, riot);
    }

    private CompleteRiotResponse Complete(Call call, CompleteRiotRequest request)
    {
        var riot = Find(call, request.RiotId);
        if (riot.CompletedAt == 0 && runs.End(call, riot.Id, withBonus: false, request.BoughtBack).Won)
        {
            call.State<RiotState>().Riots[riot.Id] = riot = riot with { CompletedAt = call.Now };
            Withdraw(call, riot);
        }
        return new CompleteRiotResponse { Riots = [riot] };
    }

    private static ClaimRiotResponse Claim(Call call, ClaimRiotRequest request)
    {
        var riot = Find(call, request.RiotId);
        if (riot.CompletedAt == 0) throw new Refusal("The riot must be put down first.");
        var state = call.State<RiotState>();
        state.Riots.Remove(riot.Id);
        state.LastClaimed = riot;
        return new ClaimRiotResponse { Riots = [riot] };
    }

    private static RiotPayload Find(Call call, string id)
    {
        var state = call.State<RiotState>();
        if (state.Riots.TryGetValue(id, out var riot)) return riot;
        return state.LastClaimed is { } claimed && claimed.Id == id ? claimed : throw new Refusal("The riot is over.");
    }

    /// <summary>Moves the coming riots on by the time that the player was away.</summary>
    private static RiotState NotePresence(Call call)
    {
        var state = call.State<RiotState>();
        var gap = call.Now - state.SeenAt;
        if (state.NextAt.Count == 0 || gap < PresenceInterval) return state;
        if (gap > 2 * PresenceInterval) state.NextAt = state.NextAt.ToDictionary(next => next.Key, next => next.Value + gap);
        state.SeenAt = call.Now;
        return state;
    }

    private void Tell(Call call, int code, RiotPayload riot) => notifications.Send(call, code, riot.Id, JsonSerializer.Serialize(riot, WireJson.Options));

    /// <summary>The client replays stored notifications, and the news of a riot that is over would bring it back.</summary>
    private void Withdraw(Call call, RiotPayload riot) =>
        notifications.Delete(call, [.. notifications.Current(call).Where(stored => stored.Subject == riot.Id).Select(stored => stored.Id)]);
}

internal sealed class RiotState : IPlayerState
{
    public static string Name => "riots";

    public Dictionary<string, RiotPayload> Riots { get; set; } = [];

    /// <summary>It is kept for a client that has lost the reply to its claim and tries again.</summary>
    public RiotPayload? LastClaimed { get; set; }

    /// <summary>When each district riots next, if the player plays on.</summary>
    public Dictionary<string, long> NextAt { get; set; } = [];

    public long SeenAt { get; set; }
}
