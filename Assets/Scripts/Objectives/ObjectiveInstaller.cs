using Engine;
using Tarnwick.Objectives.Trackers;

namespace Tarnwick.Objectives;

/// <summary>Binds what follows and shows objectives. The entities and their service are bound with the game's other repositories.</summary>
public sealed partial class ObjectiveInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindAll<ObjectiveTrackerManager>();
        Container.BindAll<ChapterObjectiveHandler>();
        Container.Bind<ObjectiveTrackerFactory>();
        Container.Bind<ObjectiveReporting>();
        Container.BindAll<ObjectiveShowcase>();
        Container.BindAll<ObjectiveShowcaseUpdater>();
        BindDebugTools();
    }

    /// <summary>Only debug builds implement this.</summary>
    partial void BindDebugTools();
}
