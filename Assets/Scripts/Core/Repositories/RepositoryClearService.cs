/*
 * Passes the level manager's load and unload events on to two arrays of repositories, in array
 * order. Clearing happens only between Initialize and Dispose.
 */
using System;
using Engine;
using Tarnwick.Levels;

namespace Tarnwick.Core.Repositories;

/// <summary>Empties what belongs to one level when the next one comes.</summary>
public sealed class RepositoryClearService(
    IRepositoryClearOnLevelLoad[] clearOnLoad, IRepositoryClearOnLevelUnload[] clearOnUnload, LevelManager levelManager)
    : IInitialize, IDisposable
{
    public void Initialize()
    {
        levelManager.OnLoad += ClearOnLoad;
        levelManager.OnUnload += ClearOnUnload;
    }

    /// <summary>
    /// Without this the level manager would keep holding the service and go on clearing its
    /// repositories.
    /// </summary>
    public void Dispose()
    {
        levelManager.OnLoad -= ClearOnLoad;
        levelManager.OnUnload -= ClearOnUnload;
    }

    private void ClearOnLoad(LoadLevelEventArgs args)
    {
        foreach (var repository in clearOnLoad) repository.ClearOnLevelLoad(args);
    }

    private void ClearOnUnload(Level level)
    {
        foreach (var repository in clearOnUnload) repository.ClearOnLevelUnload(level);
    }
}
