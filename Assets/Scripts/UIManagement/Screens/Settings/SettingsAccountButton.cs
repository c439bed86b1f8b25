using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Screens.Settings;

/// <summary>Offers to link the platform's account, or shows the linked one. Its badge is lit until the player has seen it once.</summary>
public sealed class SettingsAccountButton : CanvasComponent
{
    private BreadcrumbService _breadcrumbs = null!;

    /// <summary>Its main object is the look of an account that isn't linked.</summary>
    [Authored(Required = true)] private ToggleObjects looks = null!;

    [Authored(Required = true)] private Label usernameText = null!;
    [Authored(Required = true)] private BreadcrumbActivator breadcrumb = null!;

    public void Construct(BreadcrumbService breadcrumbs) => _breadcrumbs = breadcrumbs;

    public void Show(bool linked, string username)
    {
        usernameText.Text = username;
        looks.SetActive(!linked);
        if (!linked) _breadcrumbs.Light(breadcrumb.NodeName!);
    }

    protected override void Disabling()
    {
        if (breadcrumb.Active) _breadcrumbs.Dismiss(breadcrumb.NodeName!);
    }
}
