/*
 * Extends the recipe tile with a state that decides its look and what a tap on it leads to.
 * Initialize takes the state from the workshop and shows it at once; RefreshState compares again
 * later and bounces the tile into its new look. State is what the tile has adopted, while
 * CurrentState is computed from the workshop on each read. Taps go out through OnClick with the
 * tile itself, so the listener can judge by State.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.Utility.Extensions;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Screens.Workshop;

public enum RecipeElementState
{
    Active = 0,

    /// <summary>A workspace is crafting it.</summary>
    Inactive = 1,
    LevelLocked = 2,
    BlueprintLocked = 3,
}

/// <summary>A recipe on the workshop screen. It shows whether it can be crafted now.</summary>
public sealed class WorkshopScreenRecipeElement : RecipeElementUI
{
    private const float DimAlpha = 0.2f;

    private WorkshopEntity _workshop = null!;
    private Sequence? _animation;

    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private SceneObject inactiveBackground = null!;
    [Authored(Required = true)] private SceneObject lockIcon = null!;
    [Authored(Required = true)] private Label unlockLevelLabel = null!;
    [Authored(Required = true)] private CanvasGroup iconCanvasGroup = null!;
    [Authored(Required = true)] private ParticleSystem popFX = null!;
    [Authored(Required = true)] private ParticleSystem shineFX = null!;
    [Authored(Required = true)] private TutorialStepUI tutorialPointer = null!;
    [Authored(Required = true)] private RecipeItemRecord tutorialRecipeRecord = null!;
    [Authored] private float firstAnimationDuration = 0.17f;
    [Authored] private float secondAnimationDuration = 0.51f;
    [Authored] private float unlockDelay = 0.35f;

    public event Action<WorkshopScreenRecipeElement>? OnClick;

    public RecipeElementState State { get; private set; }

    public bool IsCrafting => _workshop.RecipesCrafting.Contains(Recipe);

    /// <summary>
    /// Availability is checked first, then crafting. A recipe that is not available is level locked
    /// if a level unlocks it, and needs a blueprint otherwise.
    /// </summary>
    private RecipeElementState CurrentState => _workshop.AvailableRecipes.Contains(Recipe)
        ? IsCrafting ? RecipeElementState.Inactive : RecipeElementState.Active
        : Recipe.UnlockedByLevel ? RecipeElementState.LevelLocked : RecipeElementState.BlueprintLocked;

    public void Construct(WorkshopService workshops) => _workshop = workshops.Get();

    public override void Initialize(WorkshopRecipeEntity recipe)
    {
        base.Initialize(recipe);
        title.Text = recipe.Product.Name;
        tutorialPointer.Object.SetActive(recipe.Id == tutorialRecipeRecord.Id);
        SetStateVisually(State = CurrentState);
    }

    /// <summary>
    /// Replaces the hint of the base class: what happens on a tap is left to the listener of
    /// OnClick.
    /// </summary>
    public override void OnRecipeClick()
    {
        // A station taps the tile without its button, and the lesson must go on then too.
        if (State == RecipeElementState.Active && tutorialPointer.Object.ActiveSelf) tutorialPointer.CompleteStep();
        OnClick.TryInvoke(this);
    }

    public void RefreshState()
    {
        // Without this check each refresh would restart the bounce, and would cut off a running
        // unlock effect.
        if (State == CurrentState) return;

        // The state changes before the look does, so a tap during the bounce already gets the new
        // answer.
        State = CurrentState;
        Bounce(0);
    }

    public void PlayShineFX(float delay) => Tweens.Later(delay, shineFX.Play).Unscaled().For(this);

    public void PlayUnlockFX()
    {
        // Changes the look alone and leaves State as it is. With the default times the lock stays
        // for 0.35 seconds, the tile shrinks for 0.17, and the look of State returns after 0.52.
        SetStateVisually(RecipeElementState.LevelLocked);
        Bounce(unlockDelay);
    }

    protected override void Disabling()
    {
        // Stops the bounce and a waiting shine. A bounce cut off midway would leave the tile
        // shrunken, hence the scale reset.
        Tweens.Kill(this);
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>The tile takes the look of its state at the low point of the bounce.</summary>
    private void Bounce(float delay)
    {
        // Two bounces at once would fight over the scale.
        _animation?.Kill();
        _animation = new Sequence()
            .Wait(delay)
            .Append(Transform.ScaleTo(0.9f, firstAnimationDuration))
            .Call(() =>
            {
                // Reads State when the low point is reached, not when the bounce began.
                SetStateVisually(State);
                if (State == RecipeElementState.Active) popFX.Play();
            })
            .Append(Transform.ScaleTo(1, secondAnimationDuration).Ease(Ease.OutBack))
            .For(this).Unscaled();
    }

    private void SetStateVisually(RecipeElementState state)
    {
        // Works from the parameter and not from State, because PlayUnlockFX shows a state that the
        // tile is not in.
        button.Key = state == RecipeElementState.Active ? ButtonKey.Choose : ButtonKey.Explain;
        lockIcon.SetActive(state is RecipeElementState.LevelLocked or RecipeElementState.BlueprintLocked);
        iconCanvasGroup.Alpha = state == RecipeElementState.Active ? 1 : DimAlpha;
        BackgroundImage.Enabled = state == RecipeElementState.Active;
        inactiveBackground.SetActive(state != RecipeElementState.Active);
        unlockLevelLabel.Text = state == RecipeElementState.LevelLocked ? $"{Recipe.UnlockedAtLevel}" : "";
    }
}
