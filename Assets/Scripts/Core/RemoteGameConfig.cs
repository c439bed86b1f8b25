using PlexoraSpace;
using Tarnwick.Social;

/// <summary>
/// Values that can be tuned without a new version. The field names are the keys of the remote configuration; until it
/// arrives, and for keys that it leaves out, these defaults hold.
/// </summary>
public sealed class RemoteGameConfig : IRemoteGameConfig
{
    public bool debugPanelEnabled;
    public ToolBooster toolBooster = new();
    public SocialLinksRemoteRecord socialLinks;

    public sealed class ToolBooster
    {
        public bool enabled = true;
        public int duration = 10;
        public int cooldown = 30;
        public int damageMultiplier = 2;
    }
}
