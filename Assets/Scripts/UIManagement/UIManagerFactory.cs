/*
 * Takes shared interface components from the pool for UIManagerComponentLoader and gives them
 * back.
 */
using Corvane.PoolManagement;
using Engine;

namespace Tarnwick.UIManagement;

public sealed class UIManagerFactory(Container container, PoolManager poolManager)
{
    public T CreateComponent<T>(T template, Transform parent) where T : UIManagerComponent
    {
        // It stays disabled until its services are injected, so that no activation code runs
        // without them.
        var instance = poolManager.Spawn(template, enable: false);
        instance.Transform.SetParent(parent, false);
        container.InjectOnce(instance.Object);
        instance.Object.SetActive(true);
        return instance;
    }

    public void Return<T>(T template, T instance) where T : UIManagerComponent
    {
        // Does nothing once the pool manager is gone, as can happen during teardown.
        if (poolManager.IsAlive()) poolManager.Return(template, instance);
    }
}
