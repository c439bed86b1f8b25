/*
 * Keeps the set of cutscenes that are playing; Cutscene adds itself through Play and leaves
 * through Stop. The player's silhouette is enabled again only when the last one has left, so
 * overlapping cutscenes don't undo each other's request.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Players;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Cutscenes;

/// <summary>Knows which cutscenes play, for everything that has to hide meanwhile.</summary>
public sealed class CutsceneHandler(PlayerSpawner playerSpawner)
{
    private const string RequestId = "CutsceneHandler";

    private readonly HashSet<Cutscene> _cutscenes = [];

    public event Action<Cutscene>? OnPlay;

    public event Action<Cutscene>? OnStop;

    public bool Playing => _cutscenes.Count > 0;

    public bool DisableResourceNodeTint => _cutscenes.Any(cutscene => cutscene.DisableResourceNodeTint);

    public void Play(Cutscene cutscene)
    {
        if (!_cutscenes.Add(cutscene)) throw new InvalidOperationException($"Cutscene {cutscene.Name} is already playing!");
        playerSpawner.Player?.DisableSilhouette(RequestId);
        // Raised after the set has changed, so listeners already read the new value of Playing.
        OnPlay.TryInvoke(cutscene);
    }

    public void Stop(Cutscene cutscene)
    {
        if (!_cutscenes.Remove(cutscene)) return;
        if (!Playing) playerSpawner.Player?.EnableSilhouette(RequestId);
        OnStop.TryInvoke(cutscene);
    }
}
