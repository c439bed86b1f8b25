using System.Collections.Generic;

namespace Corvane.Traits.Attributes;

public interface IAttributeCollection
{
    /// <summary>In the order of the trait record.</summary>
    IReadOnlyList<AttributeEntity> Values { get; }

    AttributeEntity? Get(string id);
}
