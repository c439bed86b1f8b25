using Engine;
using PlexoraSpace;
using Tarnwick.Social;

namespace Tarnwick.UIManagement.Screens.Settings;

/// <summary>The buttons of the general page that lead out of the game.</summary>
public sealed class GeneralSettingsButtonSetter : CanvasComponent
{
    private SupportService _support = null!;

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

    /// <summary>The links come from the remote configuration. One that is missing, or isn't a web address, leads to the home page.</summary>
    private static void Open(string? link)
    {
        if (!App.OpenAddress(link ?? "")) App.OpenAddress(HOMEPAGE_URL);
    }
}
