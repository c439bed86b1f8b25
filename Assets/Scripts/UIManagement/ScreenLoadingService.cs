using Engine;
using Tarnwick.Core.Loading;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement;

/// <summary>Loads the screens that have to be there at once, before the first level.</summary>
public sealed class ScreenLoadingService(ScreenManager screenManager) : IGameGate, IInitialize
{
    private bool _loaded;

    bool IGameGate.Open => _loaded;

    public void Initialize()
    {
        screenManager.Load<EmptyScreen>();
        screenManager.Load<GameplayScreen>(_ => _loaded = true);
    }
}
