/*
 * Flattens the main catalogues in chapter order once, at construction, and answers lookups from
 * that table.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Server.Objectives;

namespace Tarnwick.Objectives;

/// <summary>Numbers the story's objectives across all chapters, from 0.</summary>
public sealed class ObjectiveMainCatalogueIndexService(ObjectiveSystem system)
{
    private const int Chapters = 7;

    /// <summary>
    /// If chapter 1 has 4 objectives, chapter 2 starts at 4. A chapter without a main catalogue
    /// adds none, and a duplicate id throws.
    /// </summary>
    private readonly Dictionary<string, int> _objectiveIndexes = Enumerable.Range(1, Chapters)
        .Select(chapter => system.Config.Collections.GetValueOrDefault($"lvl-main-c{chapter}")?.GetValueOrDefault(ObjectiveCatalogues.MAIN))
        .SelectMany(catalogue => catalogue?.Objectives ?? [])
        .Select((objective, index) => (objective.Id, index)).ToDictionary();

    /// <summary>
    /// Throws for an objective outside these catalogues.
    /// </summary>
    public int GetIndex(ObjectiveEntity objective) => _objectiveIndexes[objective.Id];
}
