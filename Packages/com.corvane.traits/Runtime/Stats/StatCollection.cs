/*
 * Builds one StatEntity per record, kept in a list for order and in a dictionary for look-up by
 * id. Base formulas are evaluated when the handler raises OnStatsInitialized and again when a
 * record is edited.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Formulas;

namespace Corvane.Traits.Stats;

public sealed class StatCollection : IStatCollection
{
    private readonly ITraitsHandler _traits;
    private readonly Dictionary<string, StatEntity> _indexedEntities = [];
    private readonly List<StatEntity> _entities = [];
    /// <summary>
    /// RecordUpdates holds only a weak reference to this callback; without the field it could be
    /// collected while the stats are in use.
    /// </summary>
    private readonly Action _updateEntities;

    public StatCollection(ITraitsHandler traits, List<StatRecord> records)
    {
        _traits = traits;
        _updateEntities = UpdateEntities;
        var listener = new WeakReference<Action>(_updateEntities);
        foreach (var record in records)
        {
            var entity = new StatEntity(record);
            record.OnRecordUpdated.Add(listener);
            // Throws on a second record with the same id.
            _indexedEntities.Add(record.Id, entity);
            _entities.Add(entity);
        }
        Modifiers = new StatModifiers(this);
        traits.OnStatsInitialized += EvaluateFormulas;
    }

    public IReadOnlyList<StatEntity> Values => _entities;

    public StatModifiers Modifiers { get; }

    public StatEntity? Get(string id) => _indexedEntities.GetValueOrDefault(id);

    private void UpdateEntities()
    {
        // All bases go back to their records' values before any formula runs, so formulas read the
        // edited numbers.
        foreach (var entity in _entities) entity.Initialize();
        EvaluateFormulas();
    }

    /// <summary>A formula may read a stat whose own formula comes later: passes go on while any of them gets further.</summary>
    private void EvaluateFormulas()
    {
        var pending = _entities.Where(entity => entity.HasBaseFormula).ToList();
        // All are marked before the first pass, so that no result of an earlier evaluation counts
        // as current.
        foreach (var entity in pending) entity.Reset();
        while (pending.Count > 0)
        {
            // Drops each stat that succeeds. If A reads B and comes first, pass one sets only B
            // and pass two sets A. A pass without success ends the loop, as the next would have
            // nothing new to read.
            if (pending.RemoveAll(TryEvaluate) > 0) continue;
            TraitsLogger.LogWarning(
                $"Can't evaluate all stat formulas within Traits: {TraitsLogger.Name(_traits.Id)}, because there are circular formulas.");
            return;
        }
    }

    private bool TryEvaluate(StatEntity entity)
    {
        var evaluation = entity.BaseFormula!.Evaluate(new FormulaEvaluationBuilder(_traits, null, null));
        if (evaluation.Successful) entity.SetBaseToFormulaEvaluation(evaluation.Value);
        return evaluation.Successful;
    }
}
