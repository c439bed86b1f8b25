using System;
using System.Collections.Generic;
using System.Runtime.ExceptionServices;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>The loaded scenes. Loading one never unloads another.</summary>
public static partial class Scenes
{
    private static readonly List<Scene> Loaded = [];
    private static readonly List<(Scene Scene, TaskCompletionSource Done)> Leaving = [];
    private static Scene _kept = NewKept();
    private static Scene _active = _kept;

    /// <summary>Raised when all Starting hooks of a scene have run.</summary>
    public static event Action<Scene>? OnLoaded;

    public static event Action<Scene>? OnUnloaded;

    /// <summary>The loaded scenes, oldest first. The first one contains the objects that are kept across scenes.</summary>
    public static IReadOnlyList<Scene> All => Loaded;

    /// <summary>The scene to which new objects without a parent belong.</summary>
    public static Scene Active
    {
        get => _active;
        set => _active = value is { Live: true } ? value : throw new InvalidOperationException($"the scene {value} is not loaded");
    }

    /// <summary>Creates a scene in code. The objects that are created inside the callback belong to it, and wake when it has returned.</summary>
    public static Task<Scene> Build(string name, Action build, string? parentContext = null, CancellationToken token = default)
    {
        var scene = new Scene(name, parentContext);
        var before = _active;
        _active = scene;
        try
        {
            build();
        }
        finally
        {
            _active = before;
        }
        return Enter(scene, token);
    }

    /// <summary>
    /// Unloads a scene at the end of the frame: first the Disabling and Destroying hooks run, and then its services are
    /// disposed. An object of the scene itself can call this.
    /// </summary>
    public static Task Unload(Scene scene)
    {
        if (scene == _kept) throw new InvalidOperationException("what is kept across scenes can't be unloaded");
        if (!scene.Live) return Task.CompletedTask;
        foreach (var (leaving, gone) in Leaving)
            if (leaving == scene) return gone.Task;
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Leaving.Add((scene, done));
        return done.Task;
    }

    /// <summary>Injects and activates a scene whose objects are built. The task ends when its Starting hooks have run.</summary>
    internal static async Task<Scene> Enter(Scene scene, CancellationToken token)
    {
        try
        {
            Composition.Compose(scene);
        }
        catch
        {
            Leave(scene);
            throw;
        }
        scene.Live = true;
        Loaded.Add(scene);
        Activation.Refresh(scene.Roots);
        await Tasks.NextFrame();
        if (scene.Failure is not null) ExceptionDispatchInfo.Throw(scene.Failure);
        if (token.IsCancellationRequested) await Unload(scene);
        if (!scene.Live) throw new OperationCanceledException($"the scene {scene} left while it was loading", token);
        scene.Loaded = true;
        Guard.Raise(OnLoaded, scene);
        return scene;
    }

    /// <summary>Called when the services of a scene can't start. The scene is unloaded, and its load fails.</summary>
    internal static void Fail(Scene scene, Exception failure)
    {
        scene.Failure = failure;
        Leave(scene);
    }

    internal static void Keep(SceneObject root) => _kept.Adopt(root);

    internal static Container ContextOf(string name, Scene child)
    {
        for (var i = Loaded.Count - 1; i >= 0; i--)
            if (Loaded[i].Name == name && Loaded[i].Container is { } container) return container;
        throw new ContainerException($"{child}: its parent context {name} is not loaded");
    }

    internal static void RunUnloads()
    {
        for (var i = 0; i < Leaving.Count; i++)
        {
            Leave(Leaving[i].Scene);
            Leaving[i].Done.SetResult();
        }
        Leaving.Clear();
    }

    internal static void Reset()
    {
        for (var i = Loaded.Count - 1; i >= 0; i--) Leave(Loaded[i]);
        Leaving.Clear();
        OnLoaded = null;
        OnUnloaded = null;
        _active = _kept = NewKept();
    }

    private static void Leave(Scene scene)
    {
        var wasLive = scene.Live;
        Destruction.Now([.. scene.Roots]);
        scene.Container?.Dispose();
        scene.Live = scene.Loaded = false;
        // The last hooks may have created root objects, which belong to this scene too.
        Destruction.Now([.. scene.Roots]);
        Loaded.Remove(scene);
        if (_active == scene) _active = Loaded.Count > 0 ? Loaded[^1] : _kept;
        if (wasLive) Guard.Raise(OnUnloaded, scene);
    }

    private static Scene NewKept()
    {
        var scene = new Scene("Kept") { Live = true, Loaded = true };
        Loaded.Add(scene);
        return scene;
    }
}
