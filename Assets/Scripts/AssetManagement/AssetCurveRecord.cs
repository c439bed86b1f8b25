using Engine;

namespace Tarnwick.AssetManagement;

/// <summary>Motions that all of the interface shares: a size over seconds.</summary>
public sealed class AssetCurveRecord : Asset
{
    [Authored(Required = true)] public UIButtonCurves UIButtons { get; private set; }

    [Authored(Required = true)] public UIParticleCurves UIParticles { get; private set; }
}

[Authored]
public struct UIButtonCurves
{
    /// <summary>Once, to catch the eye.</summary>
    public Curve Pop { get; set; }

    /// <summary>Again and again, while the button asks to be pressed.</summary>
    public Curve Pulse { get; set; }
}

[Authored]
public struct UIParticleCurves
{
    public Curve LateOutBounce { get; set; }
}
