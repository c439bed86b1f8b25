/*
 * Fills in a banner and two lines of text, waits for closeDelay and then closes itself with an
 * animation. The context's OnClose runs right after that close is requested.
 */
using System.Threading.Tasks;
using Engine;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups;

/// <summary>Shows a short message and then closes itself.</summary>
public sealed class NotificationPopup : UIPopup
{
    private NotificationPopupContext _context = null!;

    [Authored(Required = true)] private LoadableImage banner = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label subtitle = null!;
    [Authored] private float closeDelay = 1;

    public void Construct(NotificationPopupContext context) => _context = context;

    protected override void Open()
    {
        base.Open();
        // The banner is optional; without one the authored image stays untouched.
        if (_context.Banner.IsSet) banner.SetSprite(_context.Banner);
        Write(title, _context.Title);
        Write(subtitle, _context.Subtitle);
        CloseLater().Forget();
    }

    protected override void Closed()
    {
        base.Closed();
        banner.RemoveSprite();
    }

    private static void Write(Label label, string? text)
    {
        // A null or blank text switches its label off.
        label.Enabled = !string.IsNullOrWhiteSpace(text);
        label.Text = text ?? "";
    }

    private async Task CloseLater()
    {
        // Unscaled, so it also runs out while game time stands still. If Lifetime is cancelled
        // first, neither Close nor OnClose runs.
        await Tasks.Delay(closeDelay, Lifetime, scaled: false);
        Screen.Popups.Close(this, animate: true);
        _context.OnClose.TryInvoke();
    }
}
