using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Gives the camera on the same object the view of the live virtual camera, and blends when another one goes live.
/// It never steps by itself: whoever owns it calls <see cref="Step"/> once per frame and after each switch.
/// </summary>
public sealed class CameraBrain : Component
{
    private VirtualCamera? _from;
    private CameraView _fromView;
    private CameraView _view;
    private CameraBlend _blend = new();
    private Vector2? _ownClipRange;
    private float _blended;
    private int _lastFrame = -1;

    [Authored] public CameraBlend DefaultBlend { get; set; } = new();

    /// <summary>Those between two certain cameras, by their names. "*" stands for any camera, and the first match counts.</summary>
    [Authored] public List<CameraBlend> CustomBlends { get; private set; } = [];

    /// <summary>The virtual camera that is seen, or blended to.</summary>
    public VirtualCamera? Live { get; private set; }

    public bool Blending { get; private set; }

    public CameraBlend? FindBlend(string from, string to)
    {
        foreach (var blend in CustomBlends)
            if ((blend.From == from || blend.From == "*") && (blend.To == to || blend.To == "*")) return blend;
        return null;
    }

    /// <summary>Without any virtual camera the view stays. Paused games still blend.</summary>
    public void Step()
    {
        // A second step in a frame follows a switch and must not run the time twice.
        var delta = _lastFrame == Time.Frame ? 0 : AnimationLoop.RealDelta;
        _lastFrame = Time.Frame;
        var live = VirtualCamera.Live ?? (Live.IsAlive() ? Live : null);
        if (live is null) return;
        if (live != Live) Switch(live);
        live.UpdateState(Vector3.UnitY, delta);
        _view = Blending ? Blend(live.View, delta) : live.View;
        Show(_override is { } show ? CameraView.Lerp(_view, show.View, show.Weight) : _view);
    }

    private (CameraView View, float Weight)? _override;

    /// <summary>Shows another view over the live one; timelines do this while their camera clips run.</summary>
    internal void Override(CameraView view, float weight) => _override = (view, weight);

    internal void EndOverride() => _override = null;

    private void Switch(VirtualCamera live)
    {
        var interrupted = Blending;
        _blend = Live is null ? new CameraBlend() : FindBlend(Live.Name, live.Name) ?? DefaultBlend;
        Blending = Live is not null && _blend.Duration > 0;
        // The old camera keeps following its target while it fades; a blend that was cut short stands still.
        _from = interrupted ? null : Live;
        _fromView = _view;
        _blended = 0;
        Live = live;
    }

    private CameraView Blend(CameraView to, float delta)
    {
        _blended += delta;
        if (_blended >= _blend.Duration)
        {
            Blending = false;
            _from = null;
            return to;
        }
        if (_from.IsAlive())
        {
            _from.UpdateState(Vector3.UnitY, delta);
            _fromView = _from.View;
        }
        return CameraView.Lerp(_fromView, to, _blend.Share(_blended / _blend.Duration));
    }

    private void Show(CameraView view)
    {
        Transform.SetPose(view.Position, view.Rotation);
        if (Get<Camera>() is not { } camera) return;
        camera.FieldOfView = view.FieldOfView;
        _ownClipRange ??= new Vector2(camera.Near, camera.Far);
        var range = Live!.ClipRange ?? _ownClipRange.Value;
        (camera.Near, camera.Far) = (range.X, range.Y);
    }
}

/// <summary>The transition from one virtual camera to another.</summary>
public sealed class CameraBlend
{
    [Authored] public string From { get; private set; } = "";

    [Authored] public string To { get; private set; } = "";

    /// <summary>In seconds; 0 cuts.</summary>
    [Authored] public float Duration { get; set; }

    /// <summary>The share of the new view over the time, both from 0 to 1. Left out, it starts and ends softly.</summary>
    [Authored] public Curve? Ease { get; private set; }

    internal float Share(float time) => Ease is null ? time * time * (3 - 2 * time) : Math.Clamp(Ease.Evaluate(time), 0, 1);
}
