using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.DebounceService;
using Tarnwick.UIManagement.InfoPopups;

namespace Gallery;

/// <summary>
/// A template of the interface on a canvas of its own. The pages in Assets/Content/UI/Gallery, the parts of the kit,
/// the screens and the popups are entries; any other template can be named by its id.
/// </summary>
public class Page(string template) : Entry
{
    private static readonly string[] Folders = ["UI/Gallery", "UI/Kit", "UI/Screens", "UI/Popups", "UI/Overlays", "UI/Loading"];

    private Container _services = null!;

    public override string About => $"interface: {template}";

    /// <summary>The entries by the names of their files.</summary>
    public static IEnumerable<(string Name, string Template)> Find()
    {
        foreach (var folder in Folders)
            foreach (var id in Content.List(folder)) yield return (Path.GetFileName(id).ToLowerInvariant(), id);
    }

    /// <summary>The copy of the template, once it shows.</summary>
    public SceneObject Shown { get; private set; } = null!;

    public override void Show()
    {
        var canvas = Copies.Instantiate(Content.Get<SceneObject>("UI/Kit/Canvas")).Transform;
        var back = new SceneObject("Back", canvas, true).Add<Image>();
        back.RectTransform.Stretch(Vector2.Zero, Vector2.One);
        back.Color = Color.Parse("#7FA08E");

        // Nothing wakes before it has its services.
        var stage = new SceneObject("Stage", canvas, true);
        ((RectTransform)stage.Transform).Stretch(Vector2.Zero, Vector2.One);
        stage.SetActive(false);
        var shown = Shown = Copies.Instantiate(Content.Get<SceneObject>(template), stage.Transform);
        Inject(shown);
        shown.SetActive(true);
        stage.SetActive(true);
        Fill(shown);
    }

    /// <summary>For what only code can show.</summary>
    protected virtual void Fill(SceneObject shown) { }

    /// <summary>One more copy of a template, with its services.</summary>
    protected SceneObject Add(string part, Transform parent) => _services.Instantiate(Content.Get<SceneObject>(part), parent);

    private static Container WidgetServices()
    {
        var services = new Container("Gallery");
        services.Bind<IClickDebounceService, ClickDebounceService>();
        services.Bind<ILogger, PlexoraLogger>();
        services.Bind<PoolManager>().Given(new SceneObject("Pools").Add<PoolManager>());
        services.Bind<AssetManager>().Given(Idle<AssetManager>("Templates/Assets"));
        services.Bind<UIManager>().Given(Idle<UIManager>("UI/GameCanvas"));
        services.Bind<InfoPopupFactory>();
        return services;
    }

    /// <summary>Widgets work; what needs more of the game shows only its look.</summary>
    private void Inject(SceneObject shown)
    {
        _services = WidgetServices();
        try
        {
            _services.Inject(shown);
        }
        catch (ContainerException missing)
        {
            Console.WriteLine($"only the look of it: {missing.Message}");
            foreach (var component in shown.GetAllInChildren<Component>())
                if (component is not Graphic && component.GetType().Assembly != typeof(Component).Assembly) Destruction.Destroy(component);
            FrameLoop.Step(0);
        }
    }

    /// <summary>It tells what is authored on it and never starts.</summary>
    private static T Idle<T>(string template) where T : Component
    {
        var manager = Copies.Instantiate(Content.Get<T>(template));
        manager.Enabled = false;
        return manager;
    }
}
