/*
 * Lets RepositoryClearService tell a repository that a level is unloading.
 */
using Tarnwick.Levels;

namespace Tarnwick.Core.Repositories;

/// <inheritdoc cref="IRepositoryClearOnLevelLoad"/>
public interface IRepositoryClearOnLevelUnload
{
    void ClearOnLevelUnload(Level level);
}
