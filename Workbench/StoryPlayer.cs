using System;
using System.Linq;
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.LoadingScreens;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Server.Objectives;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Showcases;
using static Workbench.Driver;

namespace Workbench;

/// <summary>
/// Plays the story with the mouse, as a stranger would: it reads every line, follows the lessons' pointers, and otherwise goes by the
/// objective panel, its strip and the arrows. It knows no objective by name, only how to go about each kind.
/// </summary>
public sealed class StoryPlayer
{
    private const float Reach = 1.3f;
    private const float SecondsBetweenMoves = 0.9f;
    private const float SecondsAtASource = 8;

    private static readonly string[] Acknowledgements = ["FeatureIntroduction/*/Continue", "ClaimReward/*/Claim", "BusinessUpgradeCompleted"];
    private static readonly string[] WaysOut = ["Window/Close", "Footer/Back"];

    private readonly Func<bool> _done;

    private StoryPlayer(Func<bool> done) => _done = done;

    private static ObjectivePanelUI Panel => Get<ObjectivePanelUI>();

    private static ObjectiveEntity? OpenObjective => Panel is { Available: true, Objective: { Completed: false } objective } ? objective : null;

    private static bool Talking => Get<TutorialUIHandler>().CurrentStepRecord is { TutorialCharacterConfig.Enabled: true };

    private static bool OnTheStreet =>
        Get<ScreenManager>().Active is GameplayScreen { Popups.Empty: true } && !Talking && !Get<CutsceneHandler>().Playing && !Get<LoadingScreen>().Visible;

    private static ObjectiveRequirementItemUI? Missing => FindAll<ObjectiveRequirementItemUI>().Find(row => row.AvailableAmount < row.RequiredAmount);

    private static bool Waiting => FindAll<TimerProgressBar>("Tile/Body/Needs").Exists(bar => bar.Timer is not null);

    /// <summary>Plays until the condition holds, and stops in that very frame unless it is in the middle of a click.</summary>
    /// <param name="within">The simulated seconds after which the player gives up.</param>
    public static void PlayUntil(Func<bool> done, float within, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        var player = new StoryPlayer(done);
        for (var end = WallClock.UtcNow.AddSeconds(within); !done(); player.Linger(SecondsBetweenMoves))
        {
            if (WallClock.UtcNow > end) throw new DriverException($"The player at {PlayerPosition} didn't get to {what} in {within} s.");
            player.Move();
        }
    }

    private void Move()
    {
        if (Talking) Click(Window.Size / 2);
        else if (Acknowledgements.Any(TryPress) || FollowPointer() || OpenObjective is { } objective && UseMenus(objective)) return;
        else if (!OnTheStreet) _ = WaysOut.Any(TryPress);
        else if (OpenObjective is null || Waiting) return;
        else if (Missing is { } row) Fetch(row);
        else FollowArrow();
    }

    private static bool FollowPointer() =>
        FindAll<TutorialGuide>().Any(guide => guide is { Live: true, StepButton: { } button } && TryPress(button));

    /// <summary>Presses the next button that an objective of this kind calls for, if one shows and the player can pay.</summary>
    private static bool UseMenus(ObjectiveEntity objective) => Missing is null && !Waiting && objective.Type switch
    {
        ObjectiveType.BUSINESS => TryPress("Content/Build") || TryPress("Canvas/Manage"),
        ObjectiveType.BUSINESS_COMPONENT => SelectComponent(objective) || TryPress("UpgradeComponent") || TryPress("Canvas/Manage"),
        ObjectiveType.TOOL_CRAFTING => TryPress("Progress/Claim") || TryPress("Canvas/Craft"),
        ObjectiveType.CONSTRUCTION => TryPress("Drop"),
        ObjectiveType.PICKUP_NODE or ObjectiveType.RESOURCE_NODE or ObjectiveType.ITEM or ObjectiveType.KILL or ObjectiveType.CHEST => false,
        _ => throw new DriverException($"The player can't play objectives of the kind {objective.Type} yet."),
    };

    private static bool SelectComponent(ObjectiveEntity objective)
    {
        var wanted = ((BusinessComponentObjectiveRequirementsPayload)objective.Requirements!).ComponentId;
        return FindAll<BusinessComponentsPopup>() is [var popup] && popup.SelectedBusinessComponentUI?.Entity.Id.RecordId != wanted
            && FindAll<BusinessComponentUI>().Exists(tile => tile.Entity.Id.RecordId == wanted && TryPress(tile));
    }

    /// <summary>Taps the missing item, walks to where the camera goes, and stays until that source is used up.</summary>
    private void Fetch(ObjectiveRequirementItemUI row)
    {
        if (!TryPress($"Needs/Items/{row.Name}/Item") || Get<Showcase>().Request.Transform is not { } source) return;
        Approach(source.Position);
        Linger(SecondsAtASource, () => !source.IsAlive() || Missing != row || !OnTheStreet);
    }

    private void FollowArrow()
    {
        var arrows = FindAll<Transform>().Where(shown => shown.Name.StartsWith("ObjectiveArrow", StringComparison.Ordinal));
        if (arrows.MinBy(arrow => Vector3.Distance(arrow.Position, PlayerPosition)) is { } nearest) Approach(nearest.Position);
    }

    private void Approach(Vector3 place)
    {
        // An arrow floats, so the goal is the ground below it.
        if (Physics.Raycast(new Ray(place + Vector3.UnitY, -Vector3.UnitY), out var ground, layers: LayerMask.Of("Ground"))) place = ground.Point;
        var objective = OpenObjective;
        if (Vector3.Distance(PlayerPosition, place) > Reach)
            WalkTo(place, Reach, until: () => _done() || !OnTheStreet || OpenObjective != objective || !PlayerPawn.Alive);
    }

    private void Linger(float seconds, Func<bool>? until = null)
    {
        for (var end = WallClock.UtcNow.AddSeconds(seconds); WallClock.UtcNow < end && !_done() && until?.Invoke() != true;) Frames(1);
    }
}
