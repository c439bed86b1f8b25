/*
 * Copies a title and a level into all the labels authored for them. The subclass takes both from a
 * business, but doesn't follow it, so its owner must call Refresh after a change.
 */
using Engine;
using Tarnwick.Businesses;

namespace Tarnwick.Drone.UI;

/// <summary>Writes a building's name and level into its label and its menu.</summary>
public class DroneTitleSetter : Component
{
    [Authored] private Label[] titleLabels = [];
    [Authored] private Label[] levelLabels = [];

    public void SetTitle(string title)
    {
        foreach (var label in titleLabels) label.Text = title;
    }

    public void SetLevel(string level)
    {
        foreach (var label in levelLabels) label.Text = level;
    }
}

public sealed class DroneBuildingTitleSetter : DroneTitleSetter
{
    private BusinessEntity _entity = null!;

    public void Construct(BusinessEntity entity) => _entity = entity;

    public void Refresh()
    {
        SetTitle(_entity.Title);
        // The level is written as a plain number, so an unbuilt business gives "0".
        SetLevel($"{_entity.Level}");
    }
}
