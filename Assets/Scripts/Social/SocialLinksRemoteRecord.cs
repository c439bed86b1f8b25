namespace Tarnwick.Social;

/// <summary>Where the game is on social pages; a link that is missing isn't offered.</summary>
public record struct SocialLinksRemoteRecord
{
    public string? discordLink;
    public string? facebookLink;
    public string? instagramLink;
}
