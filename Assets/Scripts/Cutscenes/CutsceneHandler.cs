using System;
using System.Collections.Generic;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Cutscenes;

// TODO: Starting, skipping and remembering cutscenes are missing.
/// <summary>Knows whether a cutscene plays, for all that has to step aside meanwhile.</summary>
public sealed class CutsceneHandler
{
    private readonly HashSet<Cutscene> _cutscenes = [];

    public event Action<Cutscene>? OnPlay;

    public event Action<Cutscene>? OnStop;

    public bool Playing => _cutscenes.Count > 0;

    public void Play(Cutscene cutscene)
    {
        if (_cutscenes.Add(cutscene)) OnPlay.TryInvoke(cutscene);
    }

    public void Stop(Cutscene cutscene)
    {
        if (_cutscenes.Remove(cutscene)) OnStop.TryInvoke(cutscene);
    }
}
