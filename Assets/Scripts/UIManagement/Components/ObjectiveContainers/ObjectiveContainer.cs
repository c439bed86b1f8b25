/*
 * Shows one objective as a tile with icon, progress, background and checkmark, or a plain icon
 * through Override. Setting Entity subscribes to the objective and draws it; from then on OnUpdate
 * and OnCompleted redraw the tile and play the bounces. ShowLook sets the background, title color,
 * search image and whether the button can be clicked, so that they change together. A click hands
 * the objective to the showcase.
 */
using System.Numerics;
using Engine;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Components.ObjectiveContainers;

/// <summary>The tile of one objective. It follows the progress, and a click shows the objective's place in the world.</summary>
public sealed class ObjectiveContainer : CanvasComponent
{
    private ObjectiveShowcase _showcase = null!;
    private ObjectiveEntity? _entity;
    private Tween? _pop;
    private Tween? _completion;

    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private LoadableImage iconImage = null!;
    [Authored] private Image? searchImage;
    [Authored(Required = true)] private Image checkmarkImage = null!;
    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private ObjectiveContainerStyleRecord styleRecord = null!;

    /// <summary>Setting null stops following the objective and leaves the look as it is.</summary>
    public ObjectiveEntity? Entity
    {
        get => _entity;
        set
        {
            // Unsubscribing comes first, so setting the same objective twice does not leave two
            // handlers on it.
            _entity?.OnUpdate -= OnUpdate;
            _entity?.OnCompleted -= OnCompleted;
            _entity = value;
            if (value is null) return;
            value.OnUpdate += OnUpdate;
            value.OnCompleted += OnCompleted;
            // Scale 1 also undoes the larger icon that Override may have left.
            ShowIcon(value.Icon, 1);
            CompletedGraphicsVisible = value.Completed;
            Refresh(value);
        }
    }

    /// <summary>
    /// Redraws even when the value is unchanged. Override changes the look without touching this
    /// property, so skipping equal values would leave the plain look on the next objective.
    /// </summary>
    public bool CompletedGraphicsVisible
    {
        get;
        set
        {
            field = value;
            ShowLook(value ? styleRecord.CompletedBackground : styleRecord.DefaultBackground, open: !value);
            checkmarkImage.Object.SetActive(value);
        }
    }

    public void Construct(ObjectiveShowcase showcase) => _showcase = showcase;

    public void Refresh(ObjectiveEntity entity)
    {
        title.Text = $"{entity.Progress}/{entity.MaxProgress}";
        // Only takes the completed look away, for an objective that is open again. Turning it on
        // is left to the Entity setter and OnCompleted.
        if (CompletedGraphicsVisible && !entity.Completed) CompletedGraphicsVisible = false;
    }

    /// <summary>Shows a plain icon instead of an objective.</summary>
    public void Override(AssetReference sprite, string? text = null)
    {
        // Stops following first, or a later update would write progress over this text.
        Entity = null;
        title.Text = text ?? "";
        ShowIcon(sprite, styleRecord.OverriddenIconScale);
        ShowLook(styleRecord.OverriddenBackground, open: false);
        checkmarkImage.Object.SetActive(false);
    }

    public void PlayPopAnimation() => Bounce(ref _pop, Transform, styleRecord.PopScale, styleRecord.PopDuration, styleRecord.PopEase);

    public void PlayCompletionAnimation()
    {
        checkmarkImage.Object.SetActive(true);
        Bounce(ref _completion, checkmarkImage.Transform, styleRecord.CheckmarkAppearScale, styleRecord.CheckmarkAppearDuration,
            styleRecord.CheckmarkAppearEase);
    }

    protected override void Waking() => button.OnClick.Add(Showcase);

    protected override void Disabling()
    {
        // Finishing instead of killing lets the scales end at 1, so the tile does not come back
        // stuck in the middle of a bounce.
        _pop?.Finish();
        _completion?.Finish();
    }

    protected override void Destroying() => Entity = null;

    /// <summary>
    /// Jumps to the given scale and eases back to 1; a pop with the default style goes from 1.2 to
    /// 1 in 0.5 seconds. The explicit start keeps quick repeats from building on a half-finished
    /// scale. The tween is passed by reference, so that the tile and the checkmark each replace
    /// their own.
    /// </summary>
    private static void Bounce(ref Tween? tween, Transform target, float from, float seconds, Ease ease)
    {
        tween?.Kill();
        tween = target.ScaleTo(1, seconds).From(new Vector3(from)).Ease(ease).Unscaled();
    }

    private void Showcase()
    {
        if (_entity is not null) _showcase.Activate(new ObjectiveShowcaseRequest(_entity));
    }

    private void OnUpdate(ObjectiveEntity entity)
    {
        Refresh(entity);
        PlayPopAnimation();
    }

    private void OnCompleted(ObjectiveEntity entity)
    {
        // Must come before Refresh and the animation: it switches to the completed look and shows
        // the checkmark that then bounces.
        CompletedGraphicsVisible = true;
        Refresh(entity);
        PlayCompletionAnimation();
    }

    private void ShowIcon(AssetReference sprite, float scale)
    {
        iconImage.SetSprite(sprite);
        iconImage.Transform.LocalScale = new Vector3(scale);
    }

    /// <summary>
    /// Open means that the objective can still be clicked and looked for. Completed and overridden
    /// tiles are closed and use the positive color.
    /// </summary>
    private void ShowLook(Sprite? background, bool open)
    {
        backgroundImage.Sprite = background;
        button.Interactable = open;
        title.Color = open ? styleRecord.NegativeColor : styleRecord.PositiveColor;
        searchImage?.Object.SetActive(open);
    }
}
