using Engine;

namespace Corvane.UI3DPreview;

public sealed class PreviewLight : Component
{
    [Authored(Required = true)] private Light _light = null!;

    private PreviewEnvironment _environment = null!;
    private PreviewLightingSettings _settings = null!;

    internal PreviewEnvironment Environment
    {
        set
        {
            _environment = value;
            _settings = value.Preview.Settings.Lighting;
            OnSettingsChanged();
            _settings.OnChanged += OnSettingsChanged;
        }
    }

    private void OnSettingsChanged()
    {
        _light.Object.SetActive(_settings.Enable);
        if (!_settings.Enable) return;
        _light.Transform.LocalPosition = _settings.Position;
        _light.Transform.LocalRotation = Rotations.FromEuler(_settings.Rotation);
        _light.Type = _settings.Type;
        _light.Range = 200;
        _light.CullingMask = LayerMask.Of(_environment.Preview.Layer);
        _light.Color = _settings.Color;
        _light.Intensity = _settings.Intensity;
    }

    protected override void Destroying()
    {
        if (_settings is not null) _settings.OnChanged -= OnSettingsChanged;
    }
}
