/*
 * Registers the core services of the game container, each at a numbered place, and makes the timer
 * configuration out of the server's rules.
 */
using Engine;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Repositories;
using Tarnwick.Core.Timers;
using Tarnwick.Server.Timers;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindCore(Places game)
    {
        // CreateConfig is handed over as a method, not called here, because it needs the container
        // to reach the timer rules and the item mapper.
        game.At(1).Bind<IConfig>().From(CreateConfig);
        game.At(2).BindAll<LoadingManager>();
        game.At(3).BindAll<LoadingGraphicsHandler>();
        game.At(14).BindAll<GameManager>().FromScene();
        game.At(53).BindAll<TimerRepository>();
        game.At(108).BindAll<TimerService>();
        game.At(155).BindAll<RepositoryClearService>();
    }

    /// <summary>The timer list has arrived by now: no game scene loads without it.</summary>
    private static IConfig CreateConfig(Container container)
    {
        // A null config would fail on the first rule read below, so this must not run before the
        // timer list is there.
        var rules = container.Get<TimerSystem>().Config!;
        return new Config
        {
            CompleteCost = container.Get<ItemMapper>().Map(rules.CompleteCost),
            SkipSeconds = (int)rules.SkipSeconds,
            SkipAdAvailableMin = (int)rules.SkipAdAvailableMin,
            SkipAdAvailableMax = (int)rules.SkipAdAvailableMax,
            AutoComplete = (int)rules.AutoComplete,
        };
    }
}
