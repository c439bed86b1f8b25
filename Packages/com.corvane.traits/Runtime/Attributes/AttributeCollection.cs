/*
 * Builds one attribute entity per record and serves them by id or in record order. The stats must
 * exist first, because the constructor looks up each maximum among them. A change to any of the
 * records initialises all entities again.
 */
using System;
using System.Collections.Generic;
using Corvane.Traits.Stats;

namespace Corvane.Traits.Attributes;

public class AttributeCollection : IAttributeCollection
{
    private readonly ITraitsHandler _traits;
    private readonly Dictionary<string, AttributeEntity> _indexedEntities = [];
    private readonly List<AttributeEntity> _entities = [];
    /// <summary>
    /// Holds the only strong reference to the delegate. The records get a weak one, so without this
    /// field it could be collected and updates would cease.
    /// </summary>
    private readonly Action _updateEntities;

    public AttributeCollection(ITraitsHandler traits, List<AttributeRecord> records)
    {
        _traits = traits;
        _updateEntities = UpdateEntities;
        var listener = new WeakReference<Action>(_updateEntities);
        foreach (var record in records)
        {
            var entity = new AttributeEntity(record, FindMaxValue(record) ?? throw new ArgumentException(Complaint(record)));
            record.OnRecordUpdated.Add(listener);
            // Throws on a duplicate id.
            _indexedEntities.Add(record.Id, entity);
            _entities.Add(entity);
        }
    }

    public IReadOnlyList<AttributeEntity> Values => _entities;

    public AttributeEntity? Get(string id) => _indexedEntities.GetValueOrDefault(id);

    private void UpdateEntities()
    {
        foreach (var entity in _entities)
        {
            // Initialize puts the value back to its start. If the stat is missing, the entity
            // keeps its former maximum and value.
            if (FindMaxValue(entity.Record) is { } maxValue) entity.Initialize(maxValue);
            else TraitsLogger.LogWarning(Complaint(entity.Record));
        }
    }

    private StatEntity? FindMaxValue(AttributeRecord record) =>
        record.MaxValue is null ? null : _traits.Stats.Get(record.MaxValue.Id);

    private static string Complaint(AttributeRecord record) =>
        $"An attribute has to have a stat that determines its max value: {TraitsLogger.Name(record.Name)}";
}
