using System;
using System.Numerics;

namespace Engine;

/// <summary>The world has a picture of its own, so that its pixels may be larger and its edges smoother than those of the window.</summary>
internal sealed class WindowPicture : IDisposable
{
    private RenderTarget? _target;
    private Sheet? _softEdges;

    /// <summary>Of the size and smoothness that window and quality ask for now.</summary>
    public RenderTarget Fit()
    {
        var (width, height) = (Scaled(Window.Width), Scaled(Window.Height));
        if (_target is not null && _target.Width == width && _target.Height == height && _target.Samples == Quality.Samples) return _target;
        _target?.Dispose();
        return _target = new RenderTarget(width, height, true, Quality.Samples);
    }

    /// <summary>Draws the picture over the whole window.</summary>
    public void Present()
    {
        if (_target is null) return;
        if (_target.Samples > 1)
        {
            _target.Resolve();
            _target.Present();
            return;
        }
        _softEdges ??= new Sheet("SoftEdges.glsl");
        _softEdges.Program.Use();
        _softEdges.Program.Set("source", 0, _target);
        _softEdges.Program.Set("pixel", new Vector2(1f / _target.Width, 1f / _target.Height));
        _softEdges.Draw();
        Gpu.Restore();
    }

    public void Dispose()
    {
        _target?.Dispose();
        _softEdges?.Dispose();
    }

    private static int Scaled(int pixels) => Math.Max((int)(pixels * Quality.ResolutionScale), 1);
}
