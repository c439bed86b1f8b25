using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>All contexts that wait for their start, and those with something to tick. Outer ones come first.</summary>
internal static class Contexts
{
    private static readonly List<Container> Waiting = [];
    private static readonly List<Container> Starting = [];
    private static readonly List<Container> Ticking = [];

    public static void Add(Container container) => Waiting.Add(container);

    /// <summary>At each start point. Contexts that open meanwhile start as well, before any start hook.</summary>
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

    /// <summary>There is no fallback: a scene whose services can't start leaves again, an object is switched off.</summary>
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
