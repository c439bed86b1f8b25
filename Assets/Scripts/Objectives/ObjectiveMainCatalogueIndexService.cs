namespace Tarnwick.Objectives;

// TODO: The running index of an objective across the chapters is missing.
public sealed class ObjectiveMainCatalogueIndexService
{
    public int GetIndex(ObjectiveEntity objective) => 0;
}
