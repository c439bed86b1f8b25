/*
 * Gives the authored data of an objective; its progress lives in an entity.
 */
namespace Corvane.Objectives;

public interface IObjectiveRecord
{
    string Id { get; }
    string? CatalogueId { get; }
    int MaxProgress { get; }
}
