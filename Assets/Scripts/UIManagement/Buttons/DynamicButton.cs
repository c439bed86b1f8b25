using System;
using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>A button whose colour, glow and idle animation can change with the state of the game.</summary>
public class DynamicButton : Button
{
    private static readonly string[] Triggers = Enum.GetNames<ButtonAnimationType>();

    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private Image glow = null!;
    [Authored(Required = true)] private Image shadow = null!;
    [Authored(Required = true)] private SceneObject animationHolder = null!;
    [Authored(Required = true)] private Animator animator = null!;
    [Authored] private ButtonType type;
    [Authored] private ButtonAnimationType buttonAnimationType;
    [Authored] private bool activated;
    [Authored] private bool glowActivated;
    [Authored] private bool shadowActivated;

    [Authored] public DynamicButtonLoadingState? LoadingState { get; set; }

    public ButtonType ButtonType => type;

    /// <summary>Only a green one goes on, and a grey one takes nothing. A green way back is the answer to a question about a loss.</summary>
    public override ButtonKey Key => (base.Key, type) switch
    {
        (ButtonKey.Continue, ButtonType.Destructive) => ButtonKey.Lose,
        (ButtonKey.Spend or ButtonKey.Choose, ButtonType.Disabled) => ButtonKey.None,
        (ButtonKey.Continue, not ButtonType.Positive) => ButtonKey.None,
        (ButtonKey.Back, ButtonType.Positive) => ButtonKey.Decline,
        var (key, _) => key,
    };

    [Authored(Required = true)] protected DynamicButtonRecord DynamicButtonRecord { get; private set; } = null!;

    public void SetType(ButtonType value) => Change(ref type, value);

    public void SetActivated(bool value) => Change(ref activated, value);

    public void SetGlowActive(bool value) => Change(ref glowActivated, value);

    public void SetShadowActive(bool value) => Change(ref shadowActivated, value);

    /// <summary>Sets the idle animation. A hidden button starts it when it is shown.</summary>
    public void SetAnimationType(ButtonAnimationType value)
    {
        buttonAnimationType = value;
        if (!Object.ActiveInHierarchy) return;
        animator.Enabled = value != ButtonAnimationType.Disabled;
        animationHolder.SetActive(animator.Enabled);
        // A trigger that the animator hasn't consumed yet would conflict with the new one.
        foreach (var trigger in Triggers) animator.ResetTrigger(trigger);
        animator.SetTrigger(value.ToString());
    }

    public override void Click()
    {
        if (LoadingState is { InLoadingState: true }) LoadingState.Click();
        else base.Click();
    }

    public virtual void UpdateUI()
    {
        backgroundImage.Sprite = activated ? DynamicButtonRecord.GetActivatedSprite(type) : DynamicButtonRecord.GetSprite(type);
        (glow.Color, glow.Enabled) = (DynamicButtonRecord.GetGlowColor(type), glowActivated);
        (shadow.Color, shadow.Enabled) = (DynamicButtonRecord.GetShadowColor(type), shadowActivated);
    }

    protected override void Waking() => UpdateUI();

    protected override void Enabling()
    {
        base.Enabling();
        SetAnimationType(buttonAnimationType);
    }

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        UpdateUI();
    }
}
