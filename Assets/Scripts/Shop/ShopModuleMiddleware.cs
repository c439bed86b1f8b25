using System;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Middleware;

namespace Tarnwick.Shop;

/// <summary>Unlocks a module when all of its rules are met. Nothing locks it again.</summary>
public sealed class ShopModuleMiddleware
{
    private readonly MiddlewarePipeline<ShopModuleEntity> _pipeline = new();

    public ShopModuleMiddleware(BusinessService businesses) => _pipeline.Use(new BusinessUnlockedMiddleware(businesses));

    public void Execute(ShopModuleEntity module, Action? next = null) => _pipeline.Execute(module, () =>
    {
        module.Unlocked = true;
        next?.Invoke();
    });
}

/// <summary>Stops a module with a <see cref="BusinessModuleRule"/> until the player has opened a business.</summary>
public sealed class BusinessUnlockedMiddleware(BusinessService businesses) : IMiddleware<ShopModuleEntity>
{
    public void Process(ShopModuleEntity module, Action next)
    {
        if (module.Unlocked || !module.Rules.OfType<BusinessModuleRule>().Any() || businesses.Get().Any(business => business.Level > 0)) next();
    }
}
