using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace Gallery;

/// <summary>Lists the live views of one feature. The gallery finds every class that implements it.</summary>
public interface ILiveViews
{
    IEnumerable<LiveView> Views { get; }
}

/// <summary>A screen, popup or world panel in the running game.</summary>
/// <param name="name">The view's class, and behind a dot the variant: "ShopScreen.poor".</param>
/// <param name="open">Brings the view up with the driver.</param>
/// <param name="savedGame">The name of a saved game, or its lines.</param>
public sealed class LiveView(string name, Action open, string savedGame = "everything open") : Entry
{
    public override string Name => name;

    public override string About => $"live: {(savedGame == "" ? "a new game" : savedGame)}";

    /// <summary>The shape that players get.</summary>
    public override (int Width, int Height) Size => (1280, 720);

    /// <summary>The listed views, and one for each screen and popup that has none of its name: it is opened without a context.</summary>
    public static List<LiveView> FindAll()
    {
        var listed = Instances<ILiveViews>().SelectMany(feature => feature.Views).ToList();
        var plain = Ids("Scenes/Screens").Select(id => new LiveView($"{id}Screen", () => OpenScreen(id)))
            .Concat(Ids("UI/Popups").Select(id => new LiveView($"{id}Popup", () => OpenPopup(id))));
        return [.. listed, .. plain.Where(view => !listed.Exists(own => own.Name == view.Name))];
    }

    public override void Show() => Show("");

    /// <param name="more">Further lines of the saved game, such as "have cur-money 0".</param>
    public void Show(string more)
    {
        Play(savedGame + more);
        open();
    }

    private static IEnumerable<string> Ids(string folder) =>
        Content.List(folder).Where(id => Path.GetDirectoryName(id[(folder.Length + 1)..]) is "" or "Development").Select(id => Path.GetFileName(id));
}
