using Engine;
using Tarnwick.Objectives.Trackers;
using Tarnwick.Objectives.UI;
using Tarnwick.Tutorial;

namespace Tarnwick.Objectives;

/// <summary>Binds what follows and shows objectives. The entities and their service are bound with the game's other repositories.</summary>
public sealed partial class ObjectiveInstaller : Installer
{
    /// <summary>It points the way to the map.</summary>
    [Authored(Required = true)] private TutorialSequenceRecord mapHint = null!;

    /// <summary>It points the way to the raid that the story asks for.</summary>
    [Authored(Required = true)] private TutorialSequenceRecord raidHint = null!;

    /// <summary>It points at the inventory.</summary>
    [Authored(Required = true)] private TutorialSequenceRecord gearHint = null!;

    public override void InstallBindings()
    {
        Container.BindAll<ObjectiveTrackerManager>();
        Container.BindAll<ChapterObjectiveHandler>();
        Container.Bind<ObjectiveTrackerFactory>();
        Container.Bind<ObjectiveReporting>();
        Container.BindAll<ObjectiveShowcase>();
        Container.BindAll<ObjectiveShowcaseUpdater>();
        Container.BindAll<ObjectiveShowcaseTutorial>().With(new DroneHints(mapHint, raidHint));
        Container.BindAll<ObjectiveGearHint>().With(gearHint);
        Container.Bind<ObjectivePanelUI>().FromScene();
        Container.Bind<ObjectivePanelUIAnimations>().FromScene();
        Container.Bind<ObjectiveRequirementPanelUI>().FromScene();
        Container.BindAll<ObjectivePanelToggler>();
        Container.BindAll<ObjectiveRequirementDriver>();
        BindDebugTools();
    }

    /// <summary>Only debug builds implement this.</summary>
    partial void BindDebugTools();
}
