using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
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
/// A template of the interface on a canvas of its own. There is no game behind it, so screens and popups are shown
/// as a <see cref="LiveView"/> instead. The templates in the folders below are entries, and any other can be named by its id.
/// </summary>
public class Page(string template) : Entry
{
    private static readonly string[] Folders = ["UI/Gallery", "UI/Kit", "UI/Overlays", "UI/Loading"];

    private Container _services = null!;

    public override string About => $"interface: {template}";

    public override string Name => GetType() == typeof(Page) ? Path.GetFileName(template).ToLowerInvariant() : base.Name;

    public string Template => template;

    public static IEnumerable<Page> Find() => Folders.SelectMany(Content.List).Select(id => new Page(id));

    /// <summary>The copy of the template, once it shows.</summary>
    public SceneObject Shown { get; private set; } = null!;

    public override void Show()
    {
        var canvas = Copies.Instantiate(Content.Get<SceneObject>("UI/Kit/Canvas")).Transform;
        var back = new SceneObject("Back", canvas, true).Add<Image>();
        back.RectTransform.Stretch(Vector2.Zero, Vector2.One);
        back.Color = Color.Parse("#7FA08E");

        // Keep the stage inactive until its components are injected.
        var stage = new SceneObject("Stage", canvas, true);
        ((RectTransform)stage.Transform).Stretch(Vector2.Zero, Vector2.One);
        stage.SetActive(false);
        var shown = Shown = Copies.Instantiate(Content.Get<SceneObject>(template), stage.Transform);
        Inject(shown);
        shown.SetActive(true);
        stage.SetActive(true);
        Fill(shown);
    }

    /// <summary>Override this to fill the template with what only code can set.</summary>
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
            Console.WriteLine($"No game runs behind {template}, so only its look shows: {missing.Message}");
            foreach (var component in shown.GetAllInChildren<Component>())
                if (component is not Graphic && component.GetType().Assembly != typeof(Component).Assembly) Destruction.Destroy(component);
            FrameLoop.Step(0);
        }
    }

    /// <summary>It tells what is authored on it and never starts.</summary>
    private static T Idle<T>(string template) where T : Component
    {
        var holder = new SceneObject(typeof(T).Name);
        holder.SetActive(false);
        var manager = Copies.Instantiate(Content.Get<T>(template), holder.Transform);
        manager.Enabled = false;
        // Widgets need only the layer of the floating labels. The other parts would wake without their services.
        foreach (var part in manager.Transform.Children) part.Object.SetActive(part == (manager as UIManager)?.InfoPopupParent);
        holder.SetActive(true);
        return manager;
    }
}
