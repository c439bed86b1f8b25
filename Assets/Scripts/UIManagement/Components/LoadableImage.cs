using System;
using System.Numerics;
using Corvane.PoolManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>An image that loads its sprite by reference. It shows a spinner until the sprite arrives, and then fades it in.</summary>
public sealed class LoadableImage : Image
{
    private const float FADE_DURATION = 0.1f;

    private ILogger _logger = null!;
    private AssetManager? _assetManager;
    private Borrowed<Loading>? _spinner;
    private AssetReference _spriteReference;
    private Tween? _fade;
    private Sprite? _queuedSprite;
    private bool _waiting;
    private bool _assigned;

    /// <summary>The image releases its sprite when it stops showing it. Use this for large pictures.</summary>
    [Authored] private bool unloadAssets;

    /// <summary>The image starts empty, so an authored sprite is only a sample for the gallery.</summary>
    [Authored] private bool clearSprite = true;

    /// <summary>The image shows a spinner while it loads, and fades out before it changes its sprite.</summary>
    [Authored] private bool loadingBar = true;

    /// <summary>With 0 the spinner takes half the size of the image.</summary>
    [Authored] private float loadingIconSize;

    [Authored] private float defaultAlpha = 1;

    /// <summary>Setting it shows the sprite at once and drops a load that is under way.</summary>
    public override Sprite? Sprite
    {
        get => base.Sprite;
        set
        {
            // Content files set it too, before the image has its services.
            if (_assetManager is null) base.Sprite = value;
            else
            {
                Hold(default);
                ApplySpriteInstant(value);
            }
        }
    }

    public void Construct(ILogger logger, AssetManager assetManager, PoolManager poolManager)
    {
        (_logger, _assetManager) = (logger, assetManager);
        _spinner ??= new Borrowed<Loading>(poolManager);
    }

    /// <summary>Setting the current reference again does nothing and does not run the callback.</summary>
    public void SetSprite(AssetReference spriteReference, Action? onSpriteLoaded = null)
    {
        if (!spriteReference.IsSet)
        {
            Reject("Trying to set invalid sprite reference for ");
            return;
        }
        if (spriteReference == _spriteReference) return;
        Hold(spriteReference);
        var cached = _assetManager!.LoadedAssets.TryGetValue(spriteReference.Id!, out var asset) && asset.Asset is not null;
        if (!cached) Wait();
        _assetManager.Request<Sprite>(spriteReference, sprite =>
        {
            if (!this.IsAlive() || _spriteReference != spriteReference) return;
            ApplySpriteInstant(sprite);
            if (!cached && ActiveAndEnabled) FadeIn();
            onSpriteLoaded.TryInvoke();
        });
    }

    /// <summary>Changes to the sprite with a fade.</summary>
    public void SetSprite(Sprite? newSprite)
    {
        if (newSprite is null)
        {
            Reject("Trying to set invalid sprite for ");
            return;
        }
        if (newSprite == (_queuedSprite ?? Sprite)) return;
        Hold(default);
        if (loadingBar && Sprite is not null && ActiveAndEnabled)
        {
            _queuedSprite = newSprite;
            _fade?.Kill();
            _fade = this.FadeTo(0, FADE_DURATION).Unscaled().OnComplete(Change);
        }
        else Change();

        void Change()
        {
            ApplySpriteInstant(newSprite);
            if (ActiveAndEnabled) FadeIn();
        }
    }

    /// <summary>Empties the image. It looks as if it were loading until it gets another sprite.</summary>
    public void RemoveSprite()
    {
        Hold(default);
        Wait();
    }

    public void ResetLoadingAnimation()
    {
        _waiting = false;
        _spinner?.Return();
    }

    protected override void Waking()
    {
        base.Waking();
        if (clearSprite && !_assigned && _assetManager is not null) ApplySpriteInstant(null);
    }

    protected override void Enabling()
    {
        base.Enabling();
        if (_waiting) PlayLoadingAnimation();
    }

    protected override void Disabling()
    {
        base.Disabling();
        _spinner?.Return();
        if (_fade.Running()) ApplySpriteInstant(_queuedSprite ?? Sprite);
    }

    protected override void Destroying()
    {
        Hold(default);
        base.Destroying();
    }

    private void Reject(string message)
    {
        _logger.Error(message + Object.Name);
        RemoveSprite();
    }

    private void Hold(AssetReference reference)
    {
        if (unloadAssets && _spriteReference.IsSet && _assetManager.IsAlive()) _assetManager.Release(_spriteReference);
        _spriteReference = reference;
    }

    private void Wait()
    {
        ApplySpriteInstant(null);
        _waiting = loadingBar;
        if (_waiting) PlayLoadingAnimation();
    }

    private void PlayLoadingAnimation()
    {
        if (!ActiveAndEnabled || _assetManager is null) return;
        var size = loadingIconSize > 0 ? loadingIconSize : MathF.Min(160, MathF.Min(RectTransform.Size.X, RectTransform.Size.Y) / 2);
        var spinner = _spinner!.Take(_assetManager.References.LoadingIcon, Transform, Vector2.Zero).RectTransform;
        spinner.LocalScale = new Vector3(size / spinner.Size.X);
    }

    private void ApplySpriteInstant(Sprite? sprite)
    {
        ResetLoadingAnimation();
        _fade?.Kill();
        (_queuedSprite, _assigned) = (null, true);
        base.Sprite = sprite;
        // An image without a sprite would draw a white box.
        Color = Color.SetA(sprite is null ? 0 : defaultAlpha);
    }

    private void FadeIn() => _fade = this.FadeTo(defaultAlpha, loadingBar ? FADE_DURATION : 2 * FADE_DURATION).From(0).Unscaled();
}
