using System;

namespace Corvane.Objectives;

public interface IObjectiveRepository
{
    event Action<IObjectiveEntity>? OnEntityCreated;

    /// <summary>Makes the entity at its first use. An id has one entity, whatever catalogue asked for it first.</summary>
    IObjectiveEntity Get(string id, string? catalogueId);

    /// <summary>The first objective that isn't both completed and claimed.</summary>
    IObjectiveEntity? GetCurrentInCatalogue(string catalogueId);
}
