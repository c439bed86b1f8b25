using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick;

/// <summary>The sky of a scene. The one that was enabled last is drawn.</summary>
public sealed class Sky : Component
{
    [Authored] public SkyManager.SkyType Type { get; set => Change(ref field, value); }

    /// <summary>The sky fades into the haze between these two, where 0 is straight up and 1 is the horizon.</summary>
    [Authored] public float FadeStart { get; set => Change(ref field, value); } = 0.5f;

    [Authored] public float FadeEnd { get; set => Change(ref field, value); } = 1;

    /// <summary>Six square faces in a row: north, east, south, west, up and down.</summary>
    [Authored] public Sprite? Cubemap { get; set => Change(ref field, value); }

    /// <summary>A flat picture that fills the screen behind the world.</summary>
    [Authored] public Sprite? Image { get; set => Change(ref field, value); }

    [Authored] public bool ImageKeepAspect { get; set => Change(ref field, value); }
    [Authored] public Vector2 ImageScale { get; set => Change(ref field, value); } = Vector2.One;
    [Authored] public Vector2 ImageOffset { get; set => Change(ref field, value); }

    protected override void Enabling() => SkyManager.Instance.RegisterObject(this);

    protected override void Disabling() => SkyManager.Instance.UnregisterObject(this);

    private void Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value)) return;
        stored = value;
        if (SkyRendererer.ActiveSky == this) SkyRendererer.UpdateSky();
    }
}
