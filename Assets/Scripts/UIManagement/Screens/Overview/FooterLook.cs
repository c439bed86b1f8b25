using Engine;

namespace Tarnwick.UIManagement.Screens;

/// <summary>How the footer's buttons show that their feature is locked.</summary>
internal static class FooterLook
{
    private const string LOCK_SPRITE_ASSET = "<sprite=\"Icon\" name=Icon_19>";

    public static void Show(Label label, string title, Image icon, bool locked)
    {
        label.Text = locked ? LOCK_SPRITE_ASSET + title : title;
        label.Color = label.Color with { A = locked ? 0.2f : 1 };
        icon.Color = icon.Color with { A = locked ? 0.3f : 1 };
    }
}
