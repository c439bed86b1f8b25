using System.Collections.Generic;

namespace PlexoraSpace;

/// <summary>The other apps that the studio wants to promote.</summary>
public sealed class PlexoraCrossPromoData
{
    public List<PlexoraCrossPromoItem> cross_promo = [];
}

public sealed class PlexoraCrossPromoItem
{
    public string app_id = "";

    /// <summary>The path of the local file, or the web address if the download failed.</summary>
    public string icon = "";

    public string name = "";

    /// <summary>The place of the app in a list that shows them.</summary>
    public int sequence;

    public string store_url = "";
}
