/*
 * Lists views of the story: the opening, the ending, dialogues and a feature introduction. Much of
 * the state comes from the setup texts, so some actions are empty, while others wait until the
 * game has reached the point to be shown.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.Features;
using Tarnwick.Tutorial;

namespace Gallery.Views;

public sealed class StoryViews : ILiveViews
{
    /// <summary>
    /// Stops the game just short of c7-clock with lessons on. The Ending view then starts nothing
    /// itself and only waits for the cutscene handler to be playing.
    /// </summary>
    private const string BeforeTheEnding = """
        chapter 7; story before c7-clock; construction clock town-clock built=2
        object c7-enemy-001 1; object c7-enemy-002 1; object c7-enemy-003 1
        lessons on; cutscene cutscene-c7-opening; tutorial lesson-c7-clock
        """;

    public IEnumerable<LiveView> Views =>
    [
        new("Opening", () => { }, "lessons on"),
        new("Ending", () => RunUntil(() => Get<CutsceneHandler>().Playing, within: 20), BeforeTheEnding),
        new("Ending.party", () => Teleport(new Vector3(1, 1, 71)), "after the ending"),
        new("Ending.monument", () => Teleport(new Vector3(-6, 0, 60)), "after the ending"),
        new("Dialogue", () => Show("talk-c1-crates")),
        new("Dialogue.otto", () => Show("talk-c1-tool")),
        new("Dialogue.bea", () => Show("talk-c1-yard")),
        new("Dialogue.nib", () => Show("talk-c1-crank")),
        new("Dialogue.pointer", () => { }, "everything open; tutorial lesson-c1-rubble step=2"),
        new("Dialogue.chest", () => Press("Town/Shop"), "story before c1-rubble; business bus-bakery 1; tutorial lesson-c1-rubble step=2"),
        new("FeatureIntroductionPopup", () =>
        {
            Get<FeatureIntroductionService>().Request("featureintro-shop");
            WaitFor("FeatureIntroduction");
        }),
    ];

    /// <summary>
    /// Shows one step straight from its record, without playing the lesson that leads to it. The
    /// name completes the path, so talk-c1-tool loads Records/Story/ChapterOne/talk-c1-tool.
    /// </summary>
    private static void Show(string step)
    {
        var overlay = Get<TutorialUIHandler>();
        // The overlay may still be loading, and the step can only be set up on a loaded one.
        RunUntil(() => overlay.Loaded);
        overlay.SetupStepUI(Content.Get<TutorialStepRecord>($"Records/Story/ChapterOne/{step}"));
    }
}
