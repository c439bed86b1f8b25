/*
 * Adds to the location panel a background that tells whether the mission is running. The sprite is
 * chosen in ShowInstant, which the inherited Show also calls, so both ways of showing the panel
 * bring it up to date.
 */
using Engine;

namespace Tarnwick.Worlds.Locations;

/// <summary>The panel of a mission's marker. Its background changes while the mission runs.</summary>
public sealed class MissionLocationUI : LocationUI
{
    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private MissionLocationUIStyleRecord missionStyleRecord = null!;

    public override void ShowInstant()
    {
        base.ShowInstant();
        // A completed mission keeps its timer until it is claimed and still counts as started, so
        // both are tested.
        var running = Entity is MissionLocationEntity { Started: true, Completed: false };
        backgroundImage.Sprite = running ? missionStyleRecord.ActiveBackgroundSprite : missionStyleRecord.DefaultBackgroundSprite;
    }
}

public sealed class MissionLocationUIStyleRecord : Asset
{
    [Authored(Required = true)] public Sprite DefaultBackgroundSprite { get; private set; } = null!;
    [Authored(Required = true)] public Sprite ActiveBackgroundSprite { get; private set; } = null!;
}
