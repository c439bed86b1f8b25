/*
 * Maps each variant key of a kind of chest to its meshes and particles. The pairs are authored as
 * an array and turned into a dictionary for lookups by key.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Chests;

/// <summary>The looks of a kind of chest. The server defines what each variant holds.</summary>
public sealed class ChestRecord : Asset, IIdentifiable
{
    [Authored] private VariantVisual[] visuals = [];

    [Authored(Required = true)] public string Id { get; private set; } = "";

    /// <summary>
    /// Built on the first read and kept, so later changes to the array don't show. Two entries with
    /// the same key make ToDictionary throw.
    /// </summary>
    public IReadOnlyDictionary<string, ChestVisualRecord> Visuals => field ??= visuals.ToDictionary(item => item.Key, item => item.Value);

    [Authored]
    private sealed class VariantVisual
    {
        public string Key { get; set; } = "";
        public ChestVisualRecord Value { get; set; } = null!;
    }
}

public sealed class ChestVisualRecord : Asset
{
    [Authored(Required = true)] public Mesh Mesh { get; private set; } = null!;

    /// <summary>The lid, with its origin at the hinge.</summary>
    [Authored(Required = true)] public Mesh TopMesh { get; private set; } = null!;

    /// <summary>
    /// The particles are optional, unlike the meshes, so readers must expect null.
    /// </summary>
    [Authored] public SceneObject? MarkerParticles { get; private set; }
    [Authored] public SceneObject? OpenIdleParticles { get; private set; }
    [Authored] public SceneObject? OpenBurstParticles { get; private set; }
}
