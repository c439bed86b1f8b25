using System.Collections.Generic;
using Tarnwick.Server.Businesses;
using Tarnwick.Server.Businesses.Payloads;

namespace Tarnwick.Businesses.Components;

/// <summary>Creates each component once. Their instance ids are unique over all businesses.</summary>
public sealed class BusinessComponentRepository(BusinessEntityFactory factory, BusinessSystem system)
{
    private readonly Dictionary<string, BusinessComponentEntity> _entities = [];

    /// <summary>Returns null when the component's definition or record is missing.</summary>
    public BusinessComponentEntity? Get(BusinessComponentId id, BusinessEntity business)
    {
        if (_entities.TryGetValue(id.InstanceId!, out var known)) return known;
        if (factory.Create(id, business, system.Config) is not { } entity) return null;
        if (system.TryGet(business.Id.InstanceId!, out var owner) && owner.Components.TryGetValue(id.InstanceId!, out var payload)) Patch(entity, payload);
        return _entities[id.InstanceId!] = entity;
    }

    public void Patch(BusinessComponentEntity entity, BusinessComponentPayload payload) =>
        entity.Patch(new BusinessComponentPatch(true, payload.Level, payload.Stats.ToEnumerable()));
}
