using System;
using System.IO;
using System.Linq;
using Engine;
using Gallery;

namespace Tarnwick.Tests.UIManagement;

/// <summary>
/// Opens every screen, popup and world panel of the gallery and presses all of its buttons. Each must change something that the player
/// sees. A button that rightly does nothing is disabled or says why.
/// </summary>
public sealed class EveryButtonTests
{
    private const string Street = "GameplayScreen";

    /// <summary>The variants of one view share their buttons.</summary>
    public static TheoryData<string> Families => [.. LiveView.FindAll().Select(FamilyOf).Distinct()];

    [Theory]
    [MemberData(nameof(Families))]
    public void EveryButtonDoesSomething(string family)
    {
        using var round = new ButtonRound(hud: family == Street);
        foreach (var view in LiveView.FindAll().Where(view => FamilyOf(view) == family)) round.Visit(view);
        Assert.True(!round.Faults.Any(), string.Join('\n', round.Faults));
    }

    /// <summary>
    /// Screens and popups are views by themselves. A template of the world needs a place, so its view must be listed. The map's own templates
    /// are all in the views of the map.
    /// </summary>
    [Fact]
    public void EveryWorldTemplateWithButtonsHasAView()
    {
        using var run = new GameRun();
        string[] bases = ["Business", "Safe", "Site", "Station", "ButtonZone"];
        string[] elsewhere = ["Templates/Levels/", "Templates/Gallery/", "Templates/Map/"];
        var templates = Content.List("Templates").Where(id => !Array.Exists(elsewhere, id.StartsWith) && HasButtons(id));
        var views = LiveView.FindAll().SelectMany(view => view.Name.Split('.'));
        Assert.Empty(templates.Select(id => Path.GetFileName(id)).Except(bases).Except(views, StringComparer.OrdinalIgnoreCase));
    }

    private static string FamilyOf(LiveView view) => view.Name.Split('.')[0];

    private static bool HasButtons(string id) =>
        Content.TryGet<SceneObject>(id, out var template) && template.GetAllInChildren<RectTransform>().Exists(rect => rect.Get<IPointerClick>() is not null);
}
