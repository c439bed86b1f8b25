/*
 * Registers the game in the dependency container by reflection, so a new data class or service
 * needs no entry here. The procedure map and the realms are built from the role interfaces when
 * they are resolved.
 */
using System.Linq;
using System.Threading.Tasks;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace GameServer.Core;

internal static class GameServices
{
    /// <summary>Adds the game data, every service of this assembly under each of its roles, and what runs them.</summary>
    public static void AddGame(this IServiceCollection services, ServerSettings settings, Clock clock, Task<GameData> data)
    {
        services.AddSingleton(settings);
        services.AddSingleton(clock);
        // Registering doesn't wait for the data. Result blocks at the first resolve until loading
        // ends, and throws there if loading failed.
        foreach (var type in GameData.Types) services.AddSingleton(type, _ => data.Result.Get(type));
        foreach (var type in typeof(IService).Assembly.GetTypes().Where(t => t is { IsClass: true, IsAbstract: false } && t.IsAssignableTo(typeof(IService))))
        {
            services.AddSingleton(type);
            // Roles forward to the class's own registration, so a class that is both IFeature and
            // IPlayTimeHandler stays one instance; registering the type again would create a
            // second with separate fields.
            foreach (var role in type.GetInterfaces().Where(i => i != typeof(IService) && i.IsAssignableTo(typeof(IService))))
                services.AddSingleton(role, provider => provider.GetRequiredService(type));
        }
        services.AddSingleton(provider =>
        {
            var procedures = new ProcedureMap();
            // An id that two features register throws here, when the map is first resolved.
            foreach (var feature in provider.GetServices<IFeature>()) feature.Register(procedures);
            return procedures;
        });
        services.AddSingleton(provider => new Realms(id => new Realm(id, settings, clock,
            provider.GetRequiredService<NewAccounts>(), provider.GetServices<IPlayTimeHandler>(), provider.GetRequiredService<ILogger<Realm>>())));
    }
}
