using System.Globalization;
using System.Linq;
using System.Numerics;
using Engine;
using BadgeTree = Corvane.Breadcrumbs.BreadcrumbSystem;

namespace Tarnwick.Breadcrumbs;

/// <summary>The red dot on a button or cell. It shows how many badges are lit at or below its path.</summary>
public sealed class BreadcrumbActivator : CanvasComponent
{
    private const float PopSeconds = 0.25f;

    private BadgeTree? _tree;

    [Authored] private BreadcrumbType breadcrumbType;
    [Authored(Required = true)] private SceneObject breadcrumbContent = null!;
    [Authored(Required = true)] private SceneObject regularBackground = null!;
    [Authored(Required = true)] private SceneObject tinyBackground = null!;
    [Authored(Required = true)] private Label breadcrumbAmount = null!;
    [Authored] private string? nodeName;

    /// <summary>More paths that count here, for a button that leads to several places.</summary>
    [Authored] private string[] moreNodes = [];

    [Authored] private bool showAmount = true;

    /// <summary>This event has to call <see cref="PopIn"/> or show the content in another way.</summary>
    [Authored] private AuthoredEvent onActivated = new();

    [Authored] private AuthoredEvent onDeactivated = new();

    public enum BreadcrumbType
    {
        Tiny = 0,
        Regular = 1,
    }

    [Authored(Required = true)] public RectTransform Rect { get; set; } = null!;

    /// <summary>The path that is shown. An empty path hides the badge.</summary>
    public string? NodeName
    {
        get => nodeName;
        set
        {
            nodeName = value;
            ToggleBreadcrumb();
        }
    }

    /// <summary>When false, the label reads "!" instead of the count.</summary>
    public bool ShowAmount
    {
        get => showAmount;
        set
        {
            showAmount = value;
            ToggleBreadcrumb();
        }
    }

    public BreadcrumbType BreadcrumbSize
    {
        get => breadcrumbType;
        set
        {
            breadcrumbType = value;
            regularBackground.SetActive(value == BreadcrumbType.Regular);
            tinyBackground.SetActive(value == BreadcrumbType.Tiny);
        }
    }

    public bool Active => Count > 0;

    private int Count => _tree is null ? 0 : _tree.GetValue(nodeName) + moreNodes.Sum(_tree.GetValue);

    /// <summary>The tree is null when a layout is shown outside the game.</summary>
    public void Construct(BadgeTree? breadcrumbSystem = null) => _tree = breadcrumbSystem;

    public void ToggleBreadcrumb()
    {
        var count = Count;
        breadcrumbAmount.Object.SetActive(count > 0);
        if (count > 0)
        {
            breadcrumbAmount.Text = showAmount ? count.ToString(CultureInfo.InvariantCulture) : "!";
            onActivated.Invoke();
            return;
        }
        breadcrumbContent.SetActive(false);
        if (!string.IsNullOrEmpty(nodeName)) onDeactivated.Invoke();
    }

    [Callable]
    public void UpdateValue() => ToggleBreadcrumb();

    [Callable]
    public void PopIn()
    {
        if (breadcrumbContent.ActiveSelf) return;
        Tweens.Kill(breadcrumbContent.Transform);
        breadcrumbContent.Transform.ScaleTo(1, PopSeconds).From(Vector3.Zero).Ease(Ease.OutBack).Unscaled();
        breadcrumbContent.SetActive(true);
    }

    // Hidden and pooled badges don't listen to the tree; they catch up here.
    protected override void Enabling()
    {
        _tree?.OnLeafValueChanged += ToggleBreadcrumb;
        BreadcrumbSize = breadcrumbType;
        ToggleBreadcrumb();
    }

    protected override void Disabling() => _tree?.OnLeafValueChanged -= ToggleBreadcrumb;
}
