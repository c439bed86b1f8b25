using System.Linq;
using Engine;
using PlexoraSpace;
using Tarnwick.Social;

namespace Tarnwick.UIManagement.Screens.Settings;

/// <summary>The buttons of the general page that lead out of the game.</summary>
public sealed class GeneralSettingsButtonSetter : CanvasComponent
{
    private SupportService _support = null!;

    /// <summary>The box around the links. The account page has none.</summary>
    [Authored] private SceneObject? social;
    [Authored] private SceneObject? discordButton;
    [Authored] private SceneObject? facebookButton;
    [Authored] private SceneObject? instagramButton;

    private static string HOMEPAGE_URL => $"{PlexoraSettings.Current.ConfigServer}/help";

    private static SocialLinksRemoteRecord Links => PlexoraConfig.remoteConfig.socialLinks;

    public void Construct(SupportService support) => _support = support;

    [Callable]
    public void OnClickDiscord() => Open(Links.discordLink);

    [Callable]
    public void OnClickFacebook() => Open(Links.facebookLink);

    [Callable]
    public void OnClickInstagram() => Open(Links.instagramLink);

    [Callable]
    public void OnClickWithdrawConsent() => Plexora.ShowGDPRPopup();

    [Callable]
    public void OnClickSupport()
    {
        if (!_support.Opening) _support.Open();
    }

    /// <summary>The links come from the remote configuration, and one that is missing has no button.</summary>
    protected override void Enabling()
    {
        var buttons = new[] { (discordButton, Links.discordLink), (facebookButton, Links.facebookLink), (instagramButton, Links.instagramLink) };
        foreach (var (button, link) in buttons) button?.SetActive(!string.IsNullOrWhiteSpace(link));
        social?.SetActive(buttons.Any(entry => entry.Item1 is { ActiveSelf: true }));
    }

    /// <summary>A link that isn't a web address leads to the home page.</summary>
    private static void Open(string? link)
    {
        if (!App.OpenAddress(link ?? "")) App.OpenAddress(HOMEPAGE_URL);
    }
}
