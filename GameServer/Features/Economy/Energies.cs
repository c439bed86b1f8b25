/*
 * Keeps each player's energies and lets the client list and spend them. No timer adds energy:
 * Refill works out the growth since the last look from the call's time and stores it. Reading,
 * adding and taking all go through Refill first, so they act on the current amount. EnergyData
 * supplies the maximum and the refill time, and its check keeps the divisor above 0.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Inventory;
using Tarnwick.Server.Backend;

namespace GameServer.Features.Economy;

/// <summary>Energies refill by themselves up to their maximum. Rewards may lift them above it.</summary>
internal sealed class Energies(EnergyData data) : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List(BackendRpcConstants.ListEnergies, List);
        procedures.Action<SpendEnergyRequest, EnergiesResponse>(BackendRpcConstants.SpendEnergy, (call, request) =>
        {
            foreach (var (id, amount) in request.Energies) Take(call, id, amount);
            return List(call);
        });
    }

    public bool Knows(string id) => data.Server.Energies.ContainsKey(id);

    public int Amount(Call call, string id) => Refill(call, id).Amount;

    public void Add(Call call, string id, int amount)
    {
        var energy = Refill(call, id);
        // The sum is made as a long and capped, so a large gift can't overflow. The maximum is not
        // applied here, so rewards can exceed it.
        energy.Amount = (int)Math.Min(int.MaxValue, (long)energy.Amount + amount);
    }

    public void Take(Call call, string id, int amount)
    {
        if (!Knows(id) || amount < 0) throw ServerError.BadInput($"{amount} of the energy {id} cannot be spent.");
        var energy = Refill(call, id);
        if (energy.Amount < amount) throw new Refusal($"There is not enough of {id}.");
        // Since is not kept up while the energy is full, so the clock starts now, before the
        // amount drops. Otherwise the time spent full would count as growth.
        if (energy.Amount >= data.Server.Energies[id].Maximum) energy.Since = call.Now;
        energy.Amount -= amount;
    }

    private EnergiesResponse List(Call call) => new() { Energies = data.Server.Energies.ToDictionary(e => e.Key, e => Payload(call, e.Key, e.Value)) };

    private EnergyPayload Payload(Call call, string id, EnergyData.Energy definition)
    {
        var energy = Refill(call, id);
        // NextRefillAt is 0 at or above the maximum, as nothing grows then.
        return new EnergyPayload
        {
            Id = id,
            Current = energy.Amount,
            Maximum = definition.Maximum,
            NextRefillAt = energy.Amount < definition.Maximum ? energy.Since + definition.RefillSeconds : 0,
            AdditionalProperties = definition.Properties,
        };
    }

    /// <summary>The player's energy as it is now.</summary>
    private EnergyState.Energy Refill(Call call, string id)
    {
        // The id must be a known one, as this lookup throws otherwise.
        var definition = data.Server.Energies[id];
        var energies = call.State<EnergyState>().Energies;
        // The first look creates a full energy. Its Since can stay unset, because Take sets it
        // before the amount falls.
        if (!energies.TryGetValue(id, out var energy)) energies[id] = energy = new EnergyState.Energy { Amount = definition.Maximum };
        // Returning here keeps a surplus from rewards, which the cap below would cut off.
        if (energy.Amount >= definition.Maximum) return energy;
        // Only whole steps count: with 300 seconds per step, 700 seconds give 2. A time before
        // Since gives 0, not a loss.
        var grown = Math.Max(0, (call.Now - energy.Since) / definition.RefillSeconds);
        energy.Amount = (int)Math.Min(definition.Maximum, energy.Amount + grown);
        // Since moves by the steps used, not to now: of 700 seconds 600 are used up, and the other
        // 100 count towards the next step.
        energy.Since += grown * definition.RefillSeconds;
        return energy;
    }
}

internal sealed class EnergyState : IPlayerState
{
    public static string Name => "energies";

    public Dictionary<string, Energy> Energies { get; set; } = [];

    public sealed class Energy
    {
        public int Amount { get; set; }

        /// <summary>While it is not full: when it was last full, or last grew.</summary>
        public long Since { get; set; }
    }
}

[GameData("energies")]
internal sealed class EnergyData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        public Dictionary<string, Energy> Energies { get; set; } = [];
    }

    public sealed class Energy
    {
        public int Maximum { get; set; }

        /// <summary>Seconds until one more.</summary>
        public long RefillSeconds { get; set; }
        public Dictionary<string, string> Properties { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        foreach (var (id, energy) in Server.Energies)
        {
            check.That(energy is { Maximum: > 0, RefillSeconds: > 0 }, $"server.energies.{id}", "maximum and refill_seconds must be above 0.");
            // EconomyLines picks currency, energy or item by id in that order, so a shared id
            // would hide one behind the other.
            check.That(!check.Data<EconomyData>().Server.Currencies.Contains(id) && !check.Data<InventoryData>().Config.Items.ContainsKey(id),
                $"server.energies.{id}", "an item or a currency has the same id.");
            foreach (var property in new[] { "rarity", "title", "description" })
                check.That(energy.Properties.ContainsKey(property), $"server.energies.{id}.properties", $"the property \"{property}\" is missing.");
        }
    }
}
