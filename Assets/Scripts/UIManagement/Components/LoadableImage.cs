using System;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>An image whose sprite is loaded when it is needed, and given back when another takes its place.</summary>
public sealed class LoadableImage : Image
{
    private AssetManager _assetManager = null!;
    private AssetReference _spriteReference;

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    public void SetSprite(AssetReference spriteReference, Action? onSpriteLoaded = null)
    {
        RemoveSprite();
        _spriteReference = spriteReference;
        Enabled = false;
        _assetManager.Request<Sprite>(spriteReference, sprite =>
        {
            if (_spriteReference != spriteReference) return;
            Sprite = sprite;
            Enabled = true;
            onSpriteLoaded.TryInvoke();
        });
    }

    /// <summary>A sprite that was authored stays.</summary>
    public void RemoveSprite()
    {
        if (!_spriteReference.IsSet) return;
        if (_assetManager.IsAlive()) _assetManager.Release(_spriteReference);
        _spriteReference = default;
        Sprite = null;
        Enabled = false;
    }

    protected override void Destroying()
    {
        RemoveSprite();
        base.Destroying();
    }
}
