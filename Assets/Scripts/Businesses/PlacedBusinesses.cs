using System.Collections.Generic;

namespace Tarnwick.Businesses;

/// <summary>Finds the scene object of a business. Each object adds itself while its level is active.</summary>
public sealed class PlacedBusinesses
{
    private readonly List<Business> _businesses = [];

    public IReadOnlyList<Business> All => _businesses;

    /// <summary>Returns null when the business stands in no active level.</summary>
    public Business? Find(BusinessEntity entity) => _businesses.FindLast(business => business.Entity == entity);

    internal void Add(Business business) => _businesses.Add(business);

    internal void Remove(Business business) => _businesses.Remove(business);
}
