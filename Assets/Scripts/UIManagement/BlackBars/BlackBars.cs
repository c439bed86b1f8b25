/*
 * Slides two black bars, and in the comic theme two white stripes, between their shown and hidden
 * positions. Visible decides where they end: Target reads it, so it has to be set before Settle or
 * Animate computes the positions. Animate moves the bars there over time and Settle puts them
 * there at once, ending a running animation. While enabled, the bars also vanish when a level
 * loads.
 */
using System;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Levels;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.BlackBars;

public enum BlackBarTheme
{
    Default = 0,

    /// <summary>The bars are slanted, and a white stripe pops out of each.</summary>
    Comic = 1,
}

/// <summary>The bars that frame a cutscene at the top and the bottom of the window.</summary>
public sealed class BlackBars : UIManagerComponent
{
    private const int TOP_WHITE_BAR_OUT_POSITION = 150;
    private const int BOTTOM_WHITE_BAR_OUT_POSITION = -75;

    private LevelManager _levelManager = null!;
    private AssetManager _assetManager = null!;
    private Sequence? _animation;

    [Authored(Required = true)] private Image topRectImage = null!;
    [Authored(Required = true)] private Image bottomRectImage = null!;
    [Authored(Required = true)] private RectTransform topWhiteBarTransform = null!;
    [Authored(Required = true)] private RectTransform bottomWhiteBarTransform = null!;
    [Authored] private float blackBarDuration = 0.4f;
    [Authored] private float whiteBarDuration = 0.2f;
    [Authored] private Ease ease = Ease.OutCubic;

    public override event Action? OnLoaded;

    /// <summary>It changes when an animation starts. Setting it shows and hides nothing.</summary>
    public bool Visible { get; set; }

    public void Construct(LevelManager levelManager, AssetManager assetManager) => (_levelManager, _assetManager) = (levelManager, assetManager);

    public override void OnPreload()
    {
        // The bars hide first, because a waiting cutscene shows them from the event.
        HideInstant();
        OnLoaded.TryInvoke();
    }

    /// <summary>Bars that are already visible keep their theme.</summary>
    public void Show(BlackBarTheme theme)
    {
        if (Visible) return;
        var (sprites, comic) = (_assetManager.References, theme is BlackBarTheme.Comic);
        topRectImage.Sprite = comic ? sprites.ComicTopBlackBar : sprites.TopBlackBar;
        bottomRectImage.Sprite = comic ? sprites.ComicBottomBlackBar : sprites.BottomBlackBar;
        topWhiteBarTransform.Object.SetActive(comic);
        bottomWhiteBarTransform.Object.SetActive(comic);
        Object.SetActive(true);
        Animate(visible: true);
    }

    public void ShowInstant(BlackBarTheme theme)
    {
        // Show picks the theme and starts the animation, which Settle then ends at its final
        // positions. If the bars are already visible, this only finishes the animation.
        Show(theme);
        Settle();
    }

    public void Hide()
    {
        // An inactive object is settled at once instead of animated. An active one that is already
        // hiding has Visible false and isn't started again.
        if (!Object.ActiveInHierarchy) HideInstant();
        else if (Visible) Animate(visible: false).OnComplete(() => Object.SetActive(false));
    }

    public void HideInstant()
    {
        // Set before Settle, which would otherwise put the bars at their shown positions.
        Visible = false;
        Settle();
        Object.SetActive(false);
    }

    protected override void Enabling() => _levelManager.OnLoad += OnLevelLoad;

    protected override void Disabling()
    {
        _levelManager.OnLoad -= OnLevelLoad;
        // An animation cut off by the deactivation jumps to its end, so the bars don't stay
        // halfway.
        if (_animation.Running()) Settle();
    }

    private void OnLevelLoad(LoadLevelEventArgs _) => HideInstant();

    private void Settle()
    {
        _animation?.Kill();
        foreach (var (bar, y) in ((RectTransform, float)[])[.. Black(), .. White()]) bar.AnchoredPosition = bar.AnchoredPosition with { Y = y };
    }

    private Sequence Animate(bool visible)
    {
        Visible = visible;
        _animation?.Kill();
        _animation = new Sequence().For(this).Unscaled();
        // With the default durations, showing moves the black bars from 0 to 0.4 s and the white
        // from 0.4 to 0.6. Hiding reverses the order: white from 0 to 0.2, black from 0.2 to 0.6.
        foreach (var (bar, y) in Black()) _animation.Insert(visible ? 0 : whiteBarDuration, bar.MoveAnchoredYTo(y, blackBarDuration).Ease(ease));
        foreach (var (bar, y) in White())
            _animation.Insert(visible ? blackBarDuration : 0, bar.MoveAnchoredYTo(y, whiteBarDuration).Ease(visible ? Ease.OutBack : ease));
        return _animation;
    }

    /// <summary>
    /// Outwards is up for the top bar and down for the bottom one: at a height of 200 they hide at
    /// 200 and -200.
    /// </summary>
    private (RectTransform Bar, float Y)[] Black() => [Target(topRectImage.RectTransform, 0, 1), Target(bottomRectImage.RectTransform, 0, -1)];

    private (RectTransform Bar, float Y)[] White() =>
        [Target(topWhiteBarTransform, TOP_WHITE_BAR_OUT_POSITION, 1), Target(bottomWhiteBarTransform, BOTTOM_WHITE_BAR_OUT_POSITION, -1)];

    /// <summary>A hidden bar lies outside the window by its own height.</summary>
    private (RectTransform Bar, float Y) Target(RectTransform bar, float shown, int outwards) => (bar, Visible ? shown : outwards * bar.Size.Y);
}
