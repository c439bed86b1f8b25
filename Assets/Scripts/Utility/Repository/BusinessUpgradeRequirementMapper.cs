using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;

namespace Tarnwick.Utility.Repository;

/// <summary>Levels by kind of business, as the server writes them, into requirements.</summary>
public sealed class BusinessUpgradeRequirementMapper(Lazy<BusinessRepository> businessRepository)
{
    public BusinessUpgradeBusinessRequirement[] Map(IReadOnlyDictionary<string, int> levels) =>
        [.. levels.Select(line => new BusinessUpgradeBusinessRequirement(line.Value, businessRepository.Value.Get(line.Key)))];
}
