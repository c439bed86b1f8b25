using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The contexts that have to be started, and those that tick. Outer ones come first.</summary>
internal static class Contexts
{
    private static readonly List<Container> Waiting = [];
    private static readonly List<Container> Starting = [];
    private static readonly List<Container> Ticking = [];

    public static void Add(Container container) => Waiting.Add(container);

    /// <summary>Called at each start point of the frame. It also starts contexts that are created meanwhile.</summary>
    public static void StartNew()
    {
        while (Waiting.Count > 0)
        {
            Starting.AddRange(Waiting);
            Waiting.Clear();
            foreach (var container in Starting) Start(container);
            foreach (var container in Starting)
                if (container.Context.Initialize()) Ticking.Add(container);
            Starting.Clear();
        }
    }

    /// <summary>Each frame. Contexts that start during the walk tick from the next frame on.</summary>
    public static void Tick()
    {
        var count = Ticking.Count;
        var ended = false;
        for (var i = 0; i < count; i++)
        {
            Ticking[i].Context.Tick();
            ended |= Ticking[i].Context.Ended;
        }
        if (ended) Ticking.RemoveAll(static container => container.Context.Ended);
    }

    public static void Reset()
    {
        Waiting.Clear();
        Ticking.Clear();
    }

    /// <summary>If services can't start, a scene is unloaded again, and an object is deactivated.</summary>
    private static void Start(Container container)
    {
        try
        {
            container.Context.Start();
        }
        catch (Exception failure)
        {
            container.Dispose();
            if (container.Context.Scene is { } scene)
            {
                Scenes.Fail(scene, failure);
                return;
            }
            Log.Exception(failure, container);
            container.Context.StayOff();
        }
    }
}
