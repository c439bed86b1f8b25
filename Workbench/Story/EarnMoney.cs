/*
 * Picks one safe at construction, then lets its present content decide between gathering first and
 * collecting.
 */
using System.Linq;
using Tarnwick.Businesses;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Empties the fullest safe, or breaks crates while the safes hold next to nothing.</summary>
internal sealed class EarnMoney(int amount) : Errand
{
    private const int WorthTheWay = 50;

    private readonly Business? _fullest = FindAll<Business>().Where(business => business.Entity.Level > 0).MaxBy(SafeOf);

    /// <summary>
    /// For an amount of 30, a safe with 30 will do; for 500, one with 50 does too, as a part.
    /// </summary>
    private bool WorthIt => _fullest is not null && (SafeOf(_fullest) >= amount || SafeOf(_fullest) >= WorthTheWay);

    public override Errand? First => !WorthIt && Supplies.NearestSource(Supplies.Money) is { } crate ? new Gather(crate) : null;

    public override bool Press() => WorthIt && TryPress($"{_fullest!.Name}/*/Till/Collect");

    public override void Go(Walker walker)
    {
        // If no crate is found, this leads even to a poor safe.
        if (_fullest is not null) walker.ApproachZone(_fullest);
    }

    private static int SafeOf(Business business) => business.Entity.Safe.Yield is [{ Amount: var money }, ..] ? money : 0;
}
