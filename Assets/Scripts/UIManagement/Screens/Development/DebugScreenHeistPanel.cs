/*
 * Builds a list of heist buttons from an optional heist service. Starting creates one item per
 * heist, and a press asks the service for that heist's start popup, passing OnHeistLoading as the
 * callback that turns the shortcuts on and hides the panel. Open and Hide only switch the object
 * on and off and do not rebuild the list.
 */
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Lists every heist of the first city. A press opens its start popup, whether or not the player has reached it.</summary>
public sealed class DebugScreenHeistPanel : Component
{
    private const string CITY_ID = "city-0";

    [Authored(Required = true)] private Transform panelItemParent = null!;
    [Authored(Required = true)] private DebugScreenHeistPanelItem panelItemTemplate = null!;
    [Authored(Required = true)] private SceneObject emptyNote = null!;

    private Container _container = null!;
    private DebugManager _debugManager = null!;
    private IDebugHeists? _heists;

    public void Construct(Container container, DebugManager debugManager, IDebugHeists? heists = null) =>
        (_container, _debugManager, _heists) = (container, debugManager, heists);

    public void Open() => Object.SetActive(true);

    [Callable]
    public void Hide() => Object.SetActive(false);

    protected override void Starting()
    {
        // Without the service the list is empty, which leads to the empty note and no items.
        // Heists are sorted by district first, then by their order within it.
        var heists = (_heists?.GetHeists(CITY_ID) ?? []).OrderBy(heist => heist.DistrictOrder).ThenBy(heist => heist.Order).ToList();
        emptyNote.SetActive(heists.Count == 0);
        foreach (var heist in heists)
        {
            var item = _container.Instantiate(panelItemTemplate, panelItemParent);
            item.Title.Text = $"{heist.Id}<br><color=#ccc><size=80%>{heist.Title}, {heist.DistrictTitle}";
            // Each pass has its own heist variable, so every button opens its own heist. Items
            // exist only if the service returned heists, so it cannot be null here.
            item.Button.OnClick.Add(() => _heists!.OpenStartPopup(heist.Id, OnHeistLoading));
        }
    }

    private void OnHeistLoading()
    {
        _debugManager.ToggleShortcuts(true);
        Hide();
    }
}

public sealed class DebugScreenHeistPanelItem : Component
{
    [Authored(Required = true)] public Label Title { get; private set; } = null!;

    [Authored(Required = true)] public Button Button { get; private set; } = null!;
}
