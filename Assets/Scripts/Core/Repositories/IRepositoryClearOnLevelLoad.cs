using Tarnwick.Levels;

namespace Tarnwick.Core.Repositories;

/// <summary>Holds the state of one level only.</summary>
public interface IRepositoryClearOnLevelLoad
{
    void ClearOnLevelLoad(LoadLevelEventArgs loadLevelEventArgs);
}
