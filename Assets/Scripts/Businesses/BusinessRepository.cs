using System.Collections.Generic;
using System.Linq;

namespace Tarnwick.Businesses;

// TODO: This invents a business for any id. It must mirror the server's businesses.
/// <summary>All businesses, each made once.</summary>
public sealed class BusinessRepository
{
    private readonly Dictionary<string, BusinessEntity> _entities = [];

    public IReadOnlyCollection<BusinessEntity> Values => _entities.Values;

    public BusinessEntity Get(BusinessId id)
    {
        if (!_entities.TryGetValue(id, out var entity)) _entities.Add(id, entity = new BusinessEntity(id));
        return entity;
    }

    /// <summary>The first of that kind, if one was made.</summary>
    public BusinessEntity? Get(string recordId) => _entities.Values.FirstOrDefault(entity => entity.Id.RecordId == recordId);
}
