/*
 * Renders a preview's stage into its texture on request, with the engine's own drawing of the
 * camera switched off. Assigning Environment must come first: it stores the settings, applies them
 * and subscribes to later changes. From then on each late update adds up real time and calls
 * Render once the preview is active and the frame limit allows it. The light is on only during
 * that call.
 */
using Engine;

namespace Corvane.UI3DPreview;

/// <summary>Draws the shown object into the preview's picture, as often as the settings allow.</summary>
[Order(1000)]
public sealed class PreviewCamera : Component
{
    [Authored(Required = true)] private Camera _camera = null!;

    /// <summary>Carries the camera, which turns about it.</summary>
    [Authored(Required = true)] private Transform pivot = null!;

    private PreviewEnvironment _environment = null!;
    private PreviewCameraSettings _settings = null!;
    private ClearMode _clear;
    private float _timeSinceLastRender;

    /// <summary>
    /// A limit of 30 gives about 0.033 seconds.
    /// </summary>
    public float TimeBetweenFrames => 1 / Performance.frameRateLimit;

    internal PreviewEnvironment Environment
    {
        set
        {
            _environment = value;
            _environment.OnTargetSpawned += OnTargetSpawned;
            // Keeps the authored clear mode, because Render overwrites the camera's and must be
            // able to return to it.
            _clear = _camera.Clear;
            _settings = value.Preview.Settings.Camera;
            OnSettingsChanged();
            _settings.OnChanged += OnSettingsChanged;
        }
    }

    private PreviewPerformanceSettings Performance => _environment.Preview.Settings.Performance;

    public void Render()
    {
        _camera.Clear = _settings.clearGLBufferBeforeRendering ? ClearMode.Color : _clear;
        _camera.Target = _environment.Preview.Texture2D;
        _environment.Light.ShineDuring(_camera.Render);
    }

    protected override void LateUpdating()
    {
        // Use real time, because the interface also runs in a pause.
        _timeSinceLastRender += Time.RealDelta;
        // Time has already been added, so a preview hidden for longer than the interval draws in
        // its first active update.
        if (!_environment.Preview.Object.ActiveInHierarchy) return;
        if (Performance.limitFrameRate && _timeSinceLastRender < TimeBetweenFrames) return;
        Render();
        _timeSinceLastRender = 0;
    }

    protected override void Destroying()
    {
        // Null when the component is destroyed before an environment was assigned; then there is
        // nothing to unsubscribe.
        if (_environment is null) return;
        _environment.OnTargetSpawned -= OnTargetSpawned;
        _settings.OnChanged -= OnSettingsChanged;
    }

    private void OnSettingsChanged()
    {
        // The camera renders only on request.
        _camera.Enabled = false;
        _camera.Transform.LocalPosition = _settings.Position;
        pivot.LocalRotation = Rotations.FromEuler(_settings.Rotation);
        // Aiming needs the final position, so it follows the position and the pivot's rotation.
        OnTargetSpawned();
        _camera.CullingMask = LayerMask.Of(_environment.Preview.Layer);
        _camera.Orthographic = _settings.Orthographic;
        _camera.Size = _settings.OrthographicSize;
        _camera.FieldOfView = _settings.FOV;
        _camera.Background = _settings.BackgroundColor;
    }

    private void OnTargetSpawned()
    {
        // On the first call from the Environment setter there is no target yet; the event repeats
        // the aiming once one is placed.
        if (_settings.LookAtTarget && _environment.Target.IsAlive()) _camera.Transform.LookAt(_environment.Target.Transform.Position);
    }
}
