/*
 * Checks the lessons, the talks and pointers that guide a new player: when they begin, wait, give
 * way to each other, end and stay away. A test sets the story with Play, follows the current step
 * through Step, and passes talks with Finish, which builds on WaitForLine and Tap. Lesson then
 * tells whether a sequence counts as completed. Relay can refuse the calls behind the lessons, and
 * the tests use this to check that a failure neither locks the player nor loses his progress.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Features;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Objectives;
using Tarnwick.Players;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Mail;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Story;

public sealed class LessonTests : GameTest
{
    private static bool ControlsWork => Get<PlayerSpawner>().Player!.Controls.Enabled;

    /// <summary>
    /// Null while no step is current, which the tests read as no lesson being at work.
    /// </summary>
    private static string? Step => Get<TutorialUIHandler>().CurrentStepRecord?.Id;

    [Fact]
    public void AnInterruptedConversationStartsOverAndAFinishedOneNeverReturns()
    {
        Play("lessons on; cutscene all; story before c1-lawn");
        WaitForLine("talk-c1-threat");
        Assert.False(ControlsWork);
        // The first tap leaves the line standing, which is why Finish taps twice.
        Tap();
        Assert.Equal("talk-c1-threat", Step);
        Assert.Contains("Click or press Space", Texts());
        // He had set off before the talk began.
        Swipe(Window.Size / 2, Window.Size / 2 + new Vector2(80, 0));
        // A drag isn't a tap, so it must not count as the second one that goes on to the next
        // line.
        Assert.Equal("talk-c1-threat", Step);
        Tap();
        WaitForLine("talk-c1-lawn");
        Assert.Contains("Aunt Poppy", Texts());

        // The second talk has begun but isn't finished, so the conversation must start over with
        // talk-c1-threat.
        RestartGame();
        Finish("talk-c1-threat");
        // The refusal covers only the end of the last talk. The controls must come back at once
        // while the lesson stays open, and the lesson must complete without another tap when calls
        // get through again.
        using (Relay.Refuse(BackendRpcConstants.UpdateTutorial))
        {
            Finish("talk-c1-lawn");
            Assert.True(ControlsWork, "the player doesn't wait for the server");
            Assert.False(Lesson("lesson-c1-lawn").Completed);
        }
        RunUntil(() => Lesson("lesson-c1-lawn").Completed);
        Assert.NotEmpty(TakeErrors());

        RestartGame();
        Seconds(2);
        Assert.Equal((null, true), (Step, ControlsWork));
    }

    /// <summary>His hammer opens the bakery's door while Aunt Poppy says her first words.</summary>
    [Fact]
    public void WhoeverWalksOnFromTheFirstMoneyIsStillWelcomed()
    {
        Play("lessons on; cutscene all; story before c1-crates");
        WaitForLine("talk-c1-home");
        // The objective completes while talk-c1-home is still on the screen. That talk must stay
        // until it is tapped away, and then talk-c1-wood follows directly, as talk-c1-crates would
        // ask for what is done.
        Wait(Get<ObjectiveService>().Complete(Get<ObjectiveService>().Get("c1-crates")!, default));
        Seconds(3);
        Finish("talk-c1-home");
        WaitForLine("talk-c1-wood");
    }

    [Fact]
    public void NobodyAsksForWhatIsDoneAlready()
    {
        Play("chapter 3; lessons on; cutscene all; story before c3-workshop; workshop 2");
        WaitForLine("talk-c3-depot");
        RunUntil(() => Get<ObjectiveService>().Get("c3-workshop")!.Completed);
        // What nobody has heard to the end is said again, although its task is done.
        RestartGame();
        Finish("talk-c3-depot");
        // The talk about the workshop is left out because its objective is completed. Its lesson
        // must still count as completed, which is checked below.
        Assert.NotEqual("talk-c3-workshop", Step);
        WaitForLine("talk-c3-tool");
        Assert.True(Lesson("lesson-c3-workshop").Completed);
    }

    [Fact]
    public void TheCageOpensForWhoeverBeatsItsGuardsBeforeHeIsSentThere()
    {
        Play("chapter 4; lessons on; cutscene all; story before c4-stone; tutorial lesson-c4-stone; have res-stone 0");
        Assert.NotEmpty(FindAll<Transform>("Cage/Locked"));
        // The guards are gone before c4-stone completes, so the cage must open ahead of the story,
        // and the talk that c4-stone leads to must come all the same.
        FindAll<NpcSpawner>("Enemies").ForEach(guard => guard.GiveUp());
        RunUntil(() => FindAll<Transform>("Cage/Open").Count > 0, within: 5);

        Wait(Get<ObjectiveService>().Complete(Get<ObjectiveService>().Get("c4-stone")!, default));
        WaitForLine("talk-c4-hoo");
    }

    [Fact]
    public void ADragThatBeginsWhileTheSpeakerLeavesMovesThePlayer()
    {
        Play("lessons on; cutscene all; story before c1-crates");
        Finish("talk-c1-home");
        Finish("talk-c1-crates");
        RunUntil(() => ControlsWork);
        // The drag only tests something if the dialogue is still there while the controls work
        // already, so this moment is checked before the mouse goes down.
        Assert.NotNull(Shown("Dialogue"));
        var (start, middle) = (PlayerPosition, Window.Size / 2);
        Input.MoveMouse(middle);
        Input.Press(MouseButton.Left);
        for (var step = 0; step < 30; step++)
        {
            Frames(1);
            // Each frame takes the mouse 5 further to the right, from 0 in the first to 5 * 29 =
            // 145 in the last.
            Input.MoveMouse(middle + Vector2.UnitX * 5 * step);
        }
        Assert.True(Vector3.Distance(start, PlayerPosition) > 0.5f);
    }

    [Fact]
    public void ALessonGivesWayToANewerOneAndNeverLocksWhenItCannotBegin()
    {
        Play("lessons on; cutscene all; story before c1-wood");
        WaitForLine("talk-c1-wood");
        // The newer talk starts over the older one. The older lesson then counts as completed, so
        // it doesn't wait to come back.
        Find<TutorialSequence>("ToolTalk").Play();
        WaitForLine("talk-c1-tool");
        Assert.True(Lesson("lesson-c1-wood").Completed);
        Press("SkipLesson");
        RunUntil(() => Shown("Dialogue") is null);
        Assert.True(ControlsWork && Lesson("lesson-c1-tool").Completed);

        // This refusal isn't disposed, so it still holds during the wait below. The lesson can't
        // be accepted, and no step and no locked controls may remain.
        Relay.Refuse(BackendRpcConstants.AcceptTutorial);
        Find<TutorialSequence>("YardTalk").Play();
        Seconds(2);
        Assert.Equal((null, true), (Step, ControlsWork));
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void OnlyUnclaimedMailIsTaughtAndWhatWasSaidIsNotSaidAgain()
    {
        Play("chapter 2; story before c2-diner; lessons on; cutscene all");
        Finish("talk-c2-diner");
        Finish("talk-c2-mail");
        WaitFor("Mail/Pointer/Guide");
        // Both talks were heard to the end, so after the restart only the pointer may return,
        // without a dialogue.
        RestartGame();
        WaitFor("Mail/Pointer/Guide");
        Seconds(2);
        Assert.Null(Shown("Dialogue"));

        // The order matters: the lesson is begun again, then each claimable letter is claimed, and
        // only then is one step completed. With no gift left, the rest of the lesson must end by
        // itself.
        Get<TutorialService>().BeginTutorial(Lesson("lesson-c2-diner"), default);
        Wait(Get<MailService>().ClaimAsync([.. Get<MailRepository>().Get().Where(letter => letter.Claimable)], default));
        Get<TutorialService>().CompleteStep(Lesson("lesson-c2-diner"), default);
        RunUntil(() => Lesson("lesson-c2-diner").Completed);
    }

    [Fact]
    public void TheLessonAboutTheMailEndsWithTheLastGiftAlsoIfEachIsTakenByItself()
    {
        // Step 2 comes after the two talks, so the lesson starts with the pointer at the mail
        // button.
        Play("chapter 2; story before c2-diner; lessons on; cutscene all; tutorial lesson-c2-diner step=2");
        Press("Buttons/Mail");
        WaitFor("ClaimAll/Pointer/Guide");
        var letters = Get<MailRepository>().Get();
        // Each round takes the first letter that can still be claimed, so the loop ends with the
        // last gift. Until then the pointer must stay.
        while (letters.FirstOrDefault(letter => letter.Claimable) is { } gift)
        {
            Assert.NotNull(Shown("ClaimAll/Pointer/Guide"));
            // The index counts all the letters, not just the claimable ones.
            Press($"Letter[{letters.ToList().IndexOf(gift)}]");
            Press("Actions/Claim");
            Press("ClaimReward/*/Claim");
            Press("Mail/Window/Close");
            Seconds(1);
        }
        Assert.Equal((null, true), (Shown("ClaimAll/Pointer/Guide"), Lesson("lesson-c2-diner").Completed));
    }

    [Fact]
    public void TheShopIsUnlockedDespiteAFailureThenIntroducedThenPointedAt()
    {
        Play("lessons on; cutscene all");
        Find<TutorialSequence>("RubbleTalk").Play();
        WaitForLine("talk-c1-rubble");
        using (Relay.Refuse(ServerRpcConstants.Features.UNLOCK))
        {
            Find<FeatureUnlocker>("ShopUnlock").Unlock();
            Seconds(0.5f);
        }
        Assert.NotEmpty(TakeErrors());
        RunUntil(() => Get<FeatureService>().Unlocked(FeatureConstants.SHOP));
        Seconds(1);
        // The feature is unlocked by now, but its introduction has to wait until the talks are
        // over.
        Assert.Null(Shown("FeatureIntroduction"));
        Finish("talk-c1-rubble");
        Finish("talk-c1-shop");
        WaitFor("FeatureIntroduction");
        Seconds(1);
        var icon = Find<Image>("Town/Shop/Body/Icon");
        // Before Continue is pressed, the shop's icon is hidden and no pointer shows. The order is
        // talk, introduction, icon, pointer.
        Assert.Equal((false, null), (icon.Enabled, Shown("Shop/Pointer/Guide")));
        Press("FeatureIntroduction/*/Continue");
        RunUntil(() => icon.Enabled);
        WaitFor("Shop/Pointer/Guide");
        // Unlike a talk, a pointer leaves the controls on and shows no button to skip it.
        Assert.Equal((true, null), (ControlsWork, Shown("SkipLesson")));
        Press("Town/Shop");
        RunUntil(() => Shown("Shop/Pointer/Guide") is null);
    }

    [Fact]
    public void AnUnlockThatNeverArrivedIsThereAtTheNextStart()
    {
        Play("story before c1-rubble");
        // The test calls no unlock itself, so the start of the game at this point of the story
        // must have brought the feature.
        Assert.True(Get<FeatureService>().Unlocked(FeatureConstants.SHOP));
    }

    [Fact]
    public void AFocusedButtonTakesPressesThroughTheDimmer()
    {
        Play();
        Get<OverlayBackground>().Show("test");
        var pause = Middle("Gameplay/*/Pause");
        var focus = Shown("Gameplay/*/Pause")!.Add<TutorialFocusHandler>();
        // The round without focus goes first, because the game must still be running when the
        // focused button pauses it.
        foreach (var focused in (bool[])[false, true])
        {
            focus.Enabled = focused;
            Seconds(0.5f);
            Click(pause);
            Seconds(0.5f);
            Assert.Equal(focused, !Playing);
        }
    }

    [Fact]
    public void AnIntroductionWaitsForAScreenAndEndsWithItsPopup()
    {
        Play("everything open");
        var (screens, introductions) = (Get<ScreenManager>(), Get<FeatureIntroductionService>());
        // With no screen open the request must be kept, neither shown nor dropped, until the
        // gameplay screen opens.
        screens.CloseAll();
        introductions.Request("featureintro-shop");
        Seconds(0.5f);
        Assert.False(introductions.IntroductionActive);
        var screen = OpenScreen<GameplayScreen>();
        RunUntil(() => introductions.IntroductionActive);
        Assert.Single(screen.Popups.Active.OfType<FeatureIntroductionPopup>());
        // The popup is closed from outside, without its Continue button. The introduction must end
        // all the same and leave the icon visible.
        screen.Popups.CloseAll(animate: false);
        RunUntil(() => !introductions.IntroductionActive);
        Assert.True(Find<Image>("Town/Shop/Body/Icon").Enabled);
    }

    [Fact]
    public void ASpeakerOrAPointerWhoseStepIsOverBeforeItShowsStaysAway()
    {
        Play("everything open; tutorial lesson-c1-rubble step=0");
        RunUntil(() => Get<TutorialUIHandler>().Loaded);

        // Poppy's template is still loading, and the pointer at the shop still waits for its delay.
        for (var step = 0; step < 3; step++) Get<TutorialService>().CompleteStep(Lesson("lesson-c1-rubble"), default);
        Seconds(2);

        Assert.Equal((null, null, true), (Shown("Dialogue"), Shown("Shop/Pointer/Guide"), ControlsWork));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheGearLessonPointsTheWayToTheCapAndEndsWhenItIsWorn(bool byKey)
    {
        Play("chapter 2; lessons on; cutscene all; gear eq-guard-head; gear eq-street-head");
        Find<TutorialSequence>("GearLesson").Play();
        Finish("talk-gear");
        // Each step is passed in the same way, with Space or with a click into the guide's ring.
        // The account owns two pieces for the head, and in the end only the cap may be worn.
        foreach (var step in (string[])["point-inventory", "point-cap", "point-equip"])
        {
            WaitForLine(step);
            Seconds(1);
            if (byKey) PressKey(Key.Space);
            else Click(Middle("Guide/Ring"));
        }
        RunUntil(() => Lesson("lesson-gear").Completed);
        Assert.Equal("eq-street-head", Assert.Single(Get<OwnedGear>().Worn).Id.RecordId);
    }

    /// <summary>
    /// The id must belong to a known sequence. The lookup is repeated at each call, so it also fits
    /// after a restart.
    /// </summary>
    private static TutorialSequenceEntity Lesson(string id) => Get<TutorialService>().GetSequence(id)!;

    /// <summary>
    /// The step may be current before its line can be seen, so half a second more passes before the
    /// caller taps or looks.
    /// </summary>
    private static void WaitForLine(string step)
    {
        RunUntil(() => Step == step, step);
        Seconds(0.5f);
    }

    /// <summary>
    /// The first tap leaves the line standing, and the second goes on from it.
    /// </summary>
    private static void Finish(string step)
    {
        WaitForLine(step);
        Tap();
        Tap();
    }

    private static void Tap()
    {
        Click(Window.Size / 2);
        Seconds(0.1f);
    }
}
