using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>All scenes that are loaded. Each comes beside the others; none replaces another.</summary>
public static partial class Scenes
{
    private static readonly List<Scene> Loaded = [];
    private static readonly List<IComposition> Uninitialised = [];
    private static readonly List<IComposition> Ticking = [];
    private static Scene _active = NewEmpty();

    public static event Action<Scene>? OnLoaded;

    public static event Action<Scene>? OnUnloaded;

    public static IReadOnlyList<Scene> All => Loaded;

    /// <summary>Where new objects without a parent go.</summary>
    public static Scene Active
    {
        get => _active;
        set => _active = value is { Live: true } ? value : throw new InvalidOperationException($"the scene {value} is not loaded");
    }

    /// <summary>Injects the objects of every scene that comes from now on.</summary>
    public static IComposer? Composer { get; set; }

    /// <summary>
    /// Brings a scene to life whose objects are built: services, wake, enable. Its start hooks have run when the task ends.
    /// </summary>
    internal static async Task<Scene> Enter(Scene scene, CancellationToken token)
    {
        scene.Composition = Composer?.Compose(scene);
        scene.Live = true;
        Loaded.Add(scene);
        Activation.Refresh([.. scene.Roots]);
        if (scene.Composition is not null) Add(scene.Composition);
        await Tasks.NextFrame();
        scene.Loaded = true;
        if (token.IsCancellationRequested)
        {
            Leave(scene);
            token.ThrowIfCancellationRequested();
        }
        Raise(OnLoaded, scene);
        return scene;
    }

    /// <summary>Disable hooks, destroy hooks, then the services.</summary>
    internal static void Leave(Scene scene)
    {
        if (!scene.Live) return;
        var roots = new List<SceneObject>(scene.Roots);
        foreach (var root in roots)
        {
            root.SetActiveSilently(false);
            Activation.Refresh(root);
        }
        foreach (var root in roots) Destruction.Now(root);
        scene.Live = scene.Loaded = false;
        Loaded.Remove(scene);
        if (_active == scene) _active = Loaded.Count > 0 ? Loaded[^1] : NewEmpty();
        if (scene.Composition is { } composition) Remove(composition);
        Raise(OnUnloaded, scene);
    }

    /// <summary>Services that start at the next start point and then run each frame.</summary>
    internal static void Add(IComposition composition)
    {
        Uninitialised.Add(composition);
        Ticking.Add(composition);
    }

    internal static void Remove(IComposition composition)
    {
        Uninitialised.Remove(composition);
        Ticking.Remove(composition);
        composition.Dispose();
    }

    internal static void InitialiseNew()
    {
        while (Uninitialised.Count > 0)
        {
            var composition = Uninitialised[0];
            Uninitialised.RemoveAt(0);
            Guard.Run(composition, static c => c.Initialise());
        }
    }

    internal static void Tick()
    {
        for (var i = 0; i < Ticking.Count; i++)
        {
            try
            {
                Ticking[i].Tick();
            }
            catch (Exception failure)
            {
                Log.Exception(failure, Ticking[i]);
            }
        }
    }

    internal static void Reset()
    {
        foreach (var scene in Loaded.ToArray()) Leave(scene);
        Loaded.Clear();
        Uninitialised.Clear();
        Ticking.Clear();
        Composer = null;
        OnLoaded = null;
        OnUnloaded = null;
        _active = NewEmpty();
    }

    private static Scene NewEmpty()
    {
        var scene = new Scene("Empty") { Live = true, Loaded = true };
        Loaded.Add(scene);
        return scene;
    }

    private static void Raise(Action<Scene>? handlers, Scene scene)
    {
        if (handlers is not null) Guard.Run(scene, handlers);
    }
}
