using System.Collections.Generic;

namespace Corvane.Traits.Stats;

public interface IStatCollection
{
    /// <summary>In the order of the trait record.</summary>
    IReadOnlyList<StatEntity> Values { get; }

    StatModifiers Modifiers { get; }

    StatEntity? Get(string id);
}
