using System.Collections.Generic;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Chests;

/// <summary>The looks of a kind of chest. The server defines what each variant holds.</summary>
public sealed class ChestRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";
    [Authored] public Dictionary<string, ChestVisualRecord> Visuals { get; private set; } = [];
}

public sealed class ChestVisualRecord : Asset
{
    [Authored(Required = true)] public Mesh Mesh { get; private set; } = null!;

    /// <summary>The lid, with its origin at the hinge.</summary>
    [Authored(Required = true)] public Mesh TopMesh { get; private set; } = null!;

    [Authored] public SceneObject? MarkerParticles { get; private set; }
    [Authored] public SceneObject? OpenIdleParticles { get; private set; }
    [Authored] public SceneObject? OpenBurstParticles { get; private set; }
}
