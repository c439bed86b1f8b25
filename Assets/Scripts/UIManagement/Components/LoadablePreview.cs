/*
 * Loads a 3D template by reference, shows it through the base preview and passes the resulting
 * sprite to a LoadableImage. Setting Asset leads to Load, which holds the reference, requests the
 * template and calls ShowPreview when it arrives. Hold keeps one reference at a time, and Release
 * and Destroying give it back.
 */
using Corvane.UI3DPreview;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;

namespace Tarnwick.UIManagement.Components;

/// <summary>A preview that loads its 3D template by reference and shows a spinner meanwhile.</summary>
public sealed class LoadablePreview : Preview
{
    private ILogger _logger = null!;
    private AssetManager _assetManager = null!;
    private AssetReference _held;

    [Authored(Required = true)] private LoadableImage loadableImage = null!;

    /// <summary>The template to show at the start, if any.</summary>
    [Authored] private AssetReference assetReference;

    public AssetReference Asset
    {
        get => _held;
        set
        {
            // An unset reference is only logged and the current preview stays. Setting the held
            // reference again does nothing.
            if (!value.IsSet) _logger.Error("Trying to set invalid sprite reference for " + Object.Name);
            else if (value != _held) Load(value);
        }
    }

    public void Construct(ILogger logger, AssetManager assetManager) => (_logger, _assetManager) = (logger, assetManager);

    /// <summary>Shows a copy of a template that the caller has already loaded.</summary>
    public void ShowPreview(SceneObject newAsset)
    {
        SetSource(newAsset);
        Show();
    }

    public override void Release()
    {
        loadableImage.RemoveSprite();
        TearDown();
        Hold(default);
    }

    protected override void SetSprite() => loadableImage.SetSprite(Sprite);

    protected override void Starting()
    {
        // A reference that was set before the start takes precedence over the authored one.
        if (assetReference.IsSet && !_held.IsSet) Asset = assetReference;
    }

    protected override void Destroying()
    {
        Hold(default);
        base.Destroying();
    }

    private void Load(AssetReference reference)
    {
        Hold(reference);
        var arrived = false;
        _assetManager.Request<SceneObject>(reference, template =>
        {
            arrived = true;
            // A template that arrives after another reference was set, or after Release, is
            // ignored.
            if (_held == reference) ShowPreview(template);
        });
        // Request may call back before it returns. Emptying the image then would wipe the preview
        // just shown, so the spinner is only for a template still on its way.
        if (!arrived) loadableImage.RemoveSprite();
    }

    private void Hold(AssetReference reference)
    {
        // The manager may already be gone when this is destroyed during shutdown.
        if (_held.IsSet && _assetManager.IsAlive()) _assetManager.Release(_held);
        _held = reference;
    }
}
