using Corvane.PoolManagement;
using Corvane.UI3DPreview;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>Creates the cells, rows and other pieces that views build at run time. Every piece comes with its services injected.</summary>
public sealed class UIFactory(Container container, AssetManager assetManager, PoolManager poolManager)
{
    private AssetReferenceRecord Templates => assetManager.References;

    /// <summary>Takes an active copy of any template from its pool. Give it back with <see cref="Return"/>.</summary>
    public T Spawn<T>(T template, Transform? parent = null) where T : Component => Activate(Take(template), parent);

    public void Return<T>(T template, T instance) where T : Component
    {
        // When the program ends, the pools may be destroyed before the views.
        if (poolManager.IsAlive()) poolManager.Return(template, instance);
    }

    public LoadablePreview CreateLoadablePreview(LoadablePreview template) => container.Instantiate(template);

    public Preview CreatePreview(Preview template) => container.Instantiate(template);

    public Button Create(Button template) => container.Instantiate(template);

    public LoadableImage Create(LoadableImage template) => container.Instantiate(template);

    public UITextPair Create(UITextPairRequest pairRequest)
    {
        var pair = Spawn(Templates.UITextPair, pairRequest.Parent);
        pair.CanvasGroup?.Alpha = 1;
        pair.UITextPairRequest = pairRequest;
        return pair;
    }

    // TODO: The workshop and the raids add CreateWorkshopInfoElement, CreateRecipeElementUI, CreateRecipeHint and CreateRaidPanel on top of Spawn.

    private static T Activate<T>(T instance, Transform? parent) where T : Component
    {
        if (parent is not null) instance.Transform.AttachTo(parent);
        instance.Object.SetActive(true);
        return instance;
    }

    private T Take<T>(T template) where T : Component
    {
        var instance = poolManager.Spawn(template, enable: false);
        container.InjectOnce(instance.Object);
        return instance;
    }
}
