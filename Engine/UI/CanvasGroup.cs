namespace Engine;

/// <summary>Fades everything below it, and can block its input.</summary>
public sealed class CanvasGroup : CanvasComponent
{
    private float _alpha = 1;

    /// <summary>At 0 nothing is drawn, but pointer events still hit it.</summary>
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

    /// <summary>Whether the buttons, toggles, sliders and scroll bars below react to input.</summary>
    [Authored]
    public bool Interactable { get; set; } = true;

    /// <summary>If false, pointer events pass through to whatever is behind.</summary>
    [Authored]
    public bool BlocksRays { get; set; } = true;

    /// <summary>Keys press the buttons below even if pointer events pass through.</summary>
    [Authored]
    public bool TakesKeys { get; set; }

    [Authored]
    public bool IgnoreParentGroups { get; set; }

    /// <summary>Whether all canvas groups above an object allow input.</summary>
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
