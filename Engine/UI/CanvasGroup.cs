namespace Engine;

/// <summary>Fades all that hangs below it, and can keep input away from it.</summary>
public sealed class CanvasGroup : CanvasComponent
{
    private float _alpha = 1;

    /// <summary>At 0 nothing is drawn, yet it can still be hit.</summary>
    [Authored]
    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value) return;
            _alpha = value;
            RectTransform.Redraw();
        }
    }

    /// <summary>Whether buttons, toggles, sliders and scroll bars below take input.</summary>
    [Authored]
    public bool Interactable { get; set; } = true;

    /// <summary>Without it presses go through to what lies behind.</summary>
    [Authored]
    public bool BlocksRays { get; set; } = true;

    [Authored]
    public bool IgnoreParentGroups { get; set; }

    /// <summary>Whether all groups above something let it take input.</summary>
    public static bool AllowInput(Transform at)
    {
        for (var step = at; step is not null; step = step.Parent)
        {
            if (step is not RectTransform { Group: { } group }) continue;
            if (!group.Interactable) return false;
            if (group.IgnoreParentGroups) return true;
        }
        return true;
    }

    protected internal override void Enabling()
    {
        RectTransform.Group = this;
        RectTransform.Redraw();
    }

    protected internal override void Disabling()
    {
        RectTransform.Group = null;
        RectTransform.Redraw();
    }
}
