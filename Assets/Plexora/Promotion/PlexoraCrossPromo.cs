using System;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>Downloads the icons of the promoted apps once and keeps them in the data folder.</summary>
internal sealed class PlexoraCrossPromo
{
    /// <summary>Null until every download has ended.</summary>
    public PlexoraCrossPromoData? Prepared { get; private set; }

    public async Task Prepare(PlexoraCrossPromoData configured, CancellationToken canceller)
    {
        var apps = configured.cross_promo.FindAll(app => IsSafeFileName(app.app_id));
        if (apps.Count == 0) return;
        await Task.WhenAll(apps.Select(app => Prepare(app, canceller)));
        Prepared = new PlexoraCrossPromoData { cross_promo = apps };
    }

    /// <summary>The id comes from the network and must not lead out of the folder.</summary>
    private static bool IsSafeFileName(string id) => id.Length > 0 && id.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' or '_');

    private static async Task Prepare(PlexoraCrossPromoItem app, CancellationToken canceller)
    {
        app.store_url = PlexoraSettings.Current.StorePage(app.app_id);
        var folder = Path.Combine(App.DataFolder, "plexoraPromo");
        var file = Path.Combine(folder, app.app_id + ".png");
        try
        {
            if (!File.Exists(file))
            {
                if (ImageFiles.ToPng(await PlexoraWeb.Get(app.icon, useAuth: false, canceller)) is not { } png) return;
                Directory.CreateDirectory(folder);
                File.WriteAllBytes(file, png);
            }
            app.icon = file;
        }
        catch (Exception failure) when (failure is HttpRequestException or IOException or UnauthorizedAccessException)
        {
            // The entry keeps its web address, and the next run tries again.
        }
    }
}
