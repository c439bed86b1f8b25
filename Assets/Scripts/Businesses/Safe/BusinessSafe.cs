using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Businesses.Safe;

public readonly record struct BusinessSafePatchRequest(int? BusinessLevel, DateTime? ClaimedYieldAt);

/// <summary>Computes what a business has earned since its safe was last emptied, with the formulas by which the server pays.</summary>
public sealed class BusinessSafe(
    ItemContainer[] baseYield, BusinessFormulas formulas, BusinessStats stats, IReadOnlyDictionary<int, int> incomeRates, Timer timer)
{
    private DateTime _claimedYieldAt;
    private int _businessLevel;

    public event Action? OnFull;
    public event Action? OnClaim;
    public event Action? OnClaimed;

    /// <summary>What the safe held at the last refresh.</summary>
    public ItemContainer[] Yield { get; private set; } = [.. ItemContainer.Create(baseYield, 0)];

    /// <summary>It ends when the safe is full.</summary>
    public Timer Timer => timer;

    public int CapacityLeft { get; private set; }

    /// <summary>It runs from 0 to 1.</summary>
    public float FilledCapacity { get; private set; }

    public bool Full => CapacityLeft == 0 && FilledCapacity > 0;

    public void Patch(BusinessSafePatchRequest patch) =>
        (_businessLevel, _claimedYieldAt) = (patch.BusinessLevel ?? _businessLevel, patch.ClaimedYieldAt ?? _claimedYieldAt);

    public void RefreshYield(DateTime now)
    {
        formulas.Set("time", now.Ticks / TimeSpan.TicksPerSecond - _claimedYieldAt.Ticks / TimeSpan.TicksPerSecond);
        var units = (long)(int)Evaluate("yield");
        var capacity = (int)stats.Capacity;
        Yield = Array.ConvertAll(baseYield, line => new ItemContainer(line.Item, (int)Math.Clamp(line.Amount * units, 0, capacity)));
        var total = Yield.Sum(line => line.Amount);
        CapacityLeft = capacity - total;
        FilledCapacity = capacity == 0 ? 0 : Math.Min(1, (float)total / capacity);
        if (Full) OnFull.TryInvoke();
    }

    public void RefreshTimer(DateTime now)
    {
        formulas.Set("yield", CapacityLeft);
        var seconds = Evaluate("time_till_full");
        timer.Patch(now, now.AddSeconds(float.IsFinite(seconds) ? seconds : 0));
    }

    /// <summary>Computes everything anew, after the safe was emptied or the business's stats have changed.</summary>
    public void Claim(DateTime now)
    {
        OnClaim.TryInvoke();
        RefreshYield(now);
        RefreshTimer(now);
        OnClaimed.TryInvoke();
    }

    private float Evaluate(string formula)
    {
        foreach (var stat in stats.Base.Keys) formulas.Set(stat, stats.Current.GetValueOrDefault(stat));
        formulas.Set("income_rate", incomeRates.GetValueOrDefault(_businessLevel));
        return formulas.Evaluate(formula);
    }
}
