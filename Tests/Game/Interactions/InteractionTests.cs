/*
 * Puts a pawn into and out of interaction zones and compares what the zones report. Zone() spawns
 * a zone and subscribes to its events, which append words to one shared list. After() plays on,
 * joins the words in the order they came and empties the list, so each check sees only what is
 * new. The panel test reads visibility instead, through a local helper that makes a change, waits
 * and looks.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.Drone;
using Tarnwick.Interactions;
using Tarnwick.Tests.Pawns;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Popups.Sorry;
using Tarnwick.Worlds;

namespace Tarnwick.Tests.Interactions;

public sealed class InteractionTests : PawnTest
{
    /// <summary>
    /// An offset from Middle, which Spawn adds for the zones. It lies 10 m from Vector3.Zero, the
    /// place the tests use for being outside.
    /// </summary>
    private static readonly Vector3 Inside = new(10, 0, 0);

    private readonly List<string> _events = [];

    [Fact]
    public void AZoneCountsWhoIsInsideAndLetsInOnlyItsTags()
    {
        var zone = Zone(duration: 0);
        // The thug stands within the zone's reach but must cause no event, as his tags don't fit.
        DressedThug(Inside + Vector3.UnitX);
        Assert.Equal("", After(0.2f));
        Put(Inside);
        Assert.Equal("entered occupied", After(0.2f));
        Near(new(1.2f, 1, 1.2f), zone.Transform.LocalScale);

        // A second collider of the same pawn comes and goes.
        zone.InteractorEnter(Pawn.Interactor);
        // The pawn's first entry is still open, so this exit must not be taken for his leaving.
        zone.InteractorExit(Pawn.Interactor);
        Assert.Equal("", After(0.2f));
        Put(Vector3.Zero);
        Assert.Equal("exited empty", After(0.2f));
        Assert.Equal(Vector3.One, zone.Transform.LocalScale);
        Assert.Empty(Pawn.Interactor.Interactions);
    }

    [Fact]
    public void ATimedWaitCompletesOnceAndIsCancelledByEveryWayOut()
    {
        var zone = Zone(duration: 1);
        // Walking out, switching off the interactor and switching off the zone must all give the
        // same events.
        foreach (var leave in new Action[] { () => Put(Vector3.Zero), () => Pawn.Interactor.Enabled = false, () => zone.Enabled = false })
        {
            Put(Inside);
            Assert.Equal("entered started occupied", After(0.5f));
            Assert.Single(FindAll<TimedProgressBar>());
            leave();
            // Two seconds are more than the whole duration of 1, so a wait that ran on in secret
            // would show up as "completed".
            Assert.Equal("canceled exited empty", After(2));
            Assert.Empty(FindAll<TimedProgressBar>());
            // He steps out before both are enabled again. Otherwise he would be inside at that
            // moment and the next round would begin with stray events.
            Put(Vector3.Zero);
            Seconds(0.2f);
            Pawn.Interactor.Enabled = zone.Enabled = true;
        }
        Put(Inside);
        // He stays for three times the duration, yet "completed" comes once.
        Assert.Equal("entered started occupied completed", After(3));
    }

    [Fact]
    public void AWaitForStandingStillStartsAtEachStop()
    {
        Zone(duration: 1, whileMoving: false);
        Put(Inside);
        // Being put there isn't a stop after a walk, so no wait starts even in 1.5 s.
        Assert.Equal("entered occupied", After(1.5f));
        HoldKey(Key.W, 0.1f);
        // After 0.6 s the wait of 1 s is still running, which lets the next step cancel it.
        Assert.Equal("started", After(0.6f));
        HoldKey(Key.S, 0.1f);
        Assert.Equal("canceled started completed", After(2));
    }

    [Fact]
    public void APanelShowsItsButtonInTheZoneAndStepsAsideForEverythingElse()
    {
        var panel = Spawn("Templates/Zones/ButtonZone").GetInChildren<WorldUI>()!;
        // The test made this panel itself, so it hands it to the tracker here.
        Get<WorldObjectTracker>().WorldUIs.Appendable.Enqueue(panel);
        Assert.Equal((false, false), Shows(() => Put(Inside + new Vector3(5, 0, 0))));
        // At 4 m the panel shows without its button, at 5 m neither shows, and the button needs
        // the pawn inside.
        Assert.Equal((true, false), Shows(() => Put(Inside + new Vector3(4, 0, 0))));
        Assert.Equal((true, true), Shows(() => Put(Inside)));

        var cutscene = new Cutscene();
        Assert.Equal((false, false), Shows(() => Get<CutsceneHandler>().Play(cutscene)));
        Assert.Equal((true, true), Shows(() => Get<CutsceneHandler>().Stop(cutscene)));
        Assert.Equal((false, false), Shows(() => Fly(Get<DroneManager>().Open)));
        Assert.Equal((true, true), Shows(() => Fly(Get<DroneManager>().Close)));
        Assert.Equal((false, false), Shows(() => OpenPopup<SorryPopup>()));
        Assert.Equal((true, true), Shows(() => Get<ScreenManager>().Active!.Popups.CloseAll(animate: false)));

        (bool Panel, bool Button) Shows(Action change)
        {
            change();
            Seconds(0.6f);
            return (panel.Canvas.Object.ActiveSelf, Shown("ButtonZone/*/Button") is not null);
        }

        static void Fly(Action start)
        {
            start();
            // Opening and closing the drone take a while, and the look at the panel has to wait
            // for their end.
            RunUntil(() => !Get<DroneManager>().Toggling);
        }
    }

    private static SceneObject Spawn(string template)
    {
        var copy = ServicesOf("Game")!.Instantiate(Content.Get<SceneObject>(template));
        copy.Transform.Position = Middle + Inside;
        return copy;
    }

    private Interaction Zone(float duration, bool whileMoving = true)
    {
        var zone = Spawn("Templates/Zones/Zone").Get<Interaction>()!;
        (zone.InteractionDuration, zone.InteractWhileMoving) = (duration, whileMoving);
        zone.OnInteractionEnter.Add(() => _events.Add("occupied"));
        zone.OnInteractionExit.Add(() => _events.Add("empty"));
        zone.OnInteractorEntered.Add(_ => _events.Add("entered"));
        zone.OnInteractorExited.Add(_ => _events.Add("exited"));
        zone.OnInteractionStarted.Add(_ => _events.Add("started"));
        zone.OnInteractionCanceled.Add(_ => _events.Add("canceled"));
        zone.OnInteractionCompleted.Add(_ => _events.Add("completed"));
        return zone;
    }

    /// <summary>Plays on, and returns the events since the last call.</summary>
    private string After(float seconds)
    {
        Seconds(seconds);
        var heard = string.Join(' ', _events);
        _events.Clear();
        return heard;
    }
}
