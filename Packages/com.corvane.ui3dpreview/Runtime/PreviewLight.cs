/*
 * Lights one preview's stage from its lighting settings. Assigning Environment applies them and
 * subscribes to later changes, until destruction. The light component stays disabled between
 * pictures, and the preview camera passes its drawing to ShineDuring, which enables it for just
 * that call.
 */
using System;
using Engine;

namespace Corvane.UI3DPreview;

public sealed class PreviewLight : Component
{
    [Authored(Required = true)] private Light light = null!;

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

    /// <summary>All previews share a layer, so the light is on only while its own one is drawn.</summary>
    internal void ShineDuring(Action draw)
    {
        light.Enabled = true;
        draw();
        light.Enabled = false;
    }

    private void OnSettingsChanged()
    {
        light.Enabled = false;
        // Enable acts on the whole object, apart from the component's switch, which ShineDuring
        // flips for each picture.
        light.Object.SetActive(_settings.Enable);
        // Values changed while disabled aren't lost: setting Enable raises the event again, and
        // all of them are applied then.
        if (!_settings.Enable) return;
        light.Transform.LocalPosition = _settings.Position;
        light.Transform.LocalRotation = Rotations.FromEuler(_settings.Rotation);
        light.Type = _settings.Type;
        light.Range = 200;
        light.CullingMask = LayerMask.Of(_environment.Preview.Layer);
        light.Color = _settings.Color;
        light.Intensity = _settings.Intensity;
    }

    protected override void Destroying()
    {
        if (_settings is not null) _settings.OnChanged -= OnSettingsChanged;
    }
}
