/*
 * Runs one tween per mesh that fades the flash colour's alpha from 1 to 0, and Tint writes each
 * step into the material values of the mesh's slots. A dictionary remembers the running tweens, so
 * a new request can replace an old one.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Utility.Showcases;

/// <summary>Flashes the meshes of a showcased object.</summary>
public sealed class ShowcaseFlasher : Component
{
    private readonly Dictionary<MeshRenderer, Tween> _flashes = [];
    private readonly MaterialValues _values = new();

    [Authored] public Color Color { get; set; } = Color.White;
    [Authored] public float Duration { get; set; } = 0.6f;
    [Authored] public int LoopAmount { get; set; } = 2;
    [Authored] public Ease Ease { get; set; } = Ease.Flash;

    /// <summary>A mesh that is already flashing starts again.</summary>
    public void Activate(MeshRenderer[]? meshRenderers)
    {
        foreach (var renderer in meshRenderers ?? [])
        {
            if (!renderer.IsAlive()) continue;
            // The old tween has to go before the new one is stored, because its OnKill removes
            // whatever entry the renderer has.
            if (_flashes.Remove(renderer, out var running)) running.Kill();
            _flashes[renderer] = Tweens.Run(1, 0, Duration, strength => Tint(renderer, strength))
                .Ease(Ease).Loop(LoopAmount).For(renderer).OnKill(() => _flashes.Remove(renderer));
        }
    }

    private void Tint(MeshRenderer renderer, float strength)
    {
        for (var slot = 0; slot < renderer.SlotCount; slot++)
        {
            // Reading the slot first keeps its other values when the set is written back.
            renderer.GetValues(_values, slot);
            _values.SetColor(ShaderConstants.EffectFlashColor, Color.WithAlpha(strength));
            renderer.SetValues(_values, slot);
        }
    }
}
