/*
 * Tests the driver with which other tests play the game: pressing, walking, scrolling, skipping
 * time and meddling with server replies. The first tests provoke refusals and check through Fails
 * that the message names the cause. The later ones follow an action to its effect, such as a
 * counted click, the player's position or a timer on both clocks. The last one searches the
 * sources for clock reads that SkipTime couldn't move.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Economy;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Energies;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Tests.Driving;

public sealed class DriverTests : GameTest
{
    [Fact]
    public void APressThatAPlayerCouldNotMakeFailsAndSaysWhy()
    {
        Play();
        Press("Gameplay/*/Pause");
        Press("AccountTab");
        // The pattern fits the texts of two buttons, and the message must name both so that the
        // caller can narrow it.
        Fails(() => Press("Session/*/Text"), "is ambiguous", "Reload/", "SignOut/");
        Press("SignOut");
        // Pressing SignOut has brought up a question that lies over Reload. Its texts are part of
        // the message, and "Return" closes it for the steps below.
        Fails(() => Press("Reload"), "is covered by", "Texts: ", "SIGN OUT");
        PressText("Return");

        // Kept as an object, because it is disabled and moved below. Both are undone, and the last
        // press shows that nothing else stood in the way.
        var button = Find<Button>("Settings/*/Back");
        button.Interactable = false;
        Fails(() => Press(button), "is disabled");
        button.Interactable = true;
        button.Transform.Parent!.LocalPosition += new Vector3(5000, 0, 0);
        Fails(() => Press(button), "outside the window");
        button.Transform.Parent.LocalPosition -= new Vector3(5000, 0, 0);
        Press(button);
        RunUntil(() => Playing);
    }

    [Fact]
    public void APanelInTheWorldIsPressedAndItsTextsAreChecked()
    {
        Play();
        WalkTo("Places/Market");
        // The panel must be on a layer that this camera draws. The lowest set bit of its mask
        // gives the number: a mask of 32 gives layer 5.
        var camera = Get<CameraManager>().WorldUICamera;
        var panel = Copies.Instantiate(Content.Get<Canvas>("UI/Kit/WorldCanvas"));
        (panel.WorldCamera, panel.Object.Layer) = (camera, BitOperations.TrailingZeroCount(camera.CullingMask));
        // Takes the camera's rotation, so that the panel lies flat to the view and can be hit.
        panel.Transform.SetPose(PositionOf("Places/Market") + new Vector3(1, 3, 0), camera.Transform.Rotation);
        var button = ServicesOf("Game")!.Instantiate(Content.Get<Button>("UI/Kit/Button"), panel.Transform);
        var clicks = 0;
        button.OnClick.Add(() => clicks++);
        Press("WorldCanvas/Button");
        Assert.Equal(1, clicks);

        (string Text, string? Fault)[] cases =
        [
            ("<b>1</b> < 2", null), ("<colour=red>Go", "raw tag"), ("{0} left", "raw tag"), ("3 res-wood", "an id"), (new string('W', 90), "is cut"),
        ];
        // The first text has a proper tag and a lone "<", which are both allowed. The others must
        // give exactly one fault, with the 90 letters being too wide for the button.
        foreach (var (text, fault) in cases)
        {
            button.Object.GetInChildren<Label>()!.Text = text;
            if (fault is null) Assert.Empty(TextFaults());
            else Assert.Contains(fault, Assert.Single(TextFaults()));
        }
    }

    [Fact]
    public void AWalkGetsPastWhatTheNavigationMeshDoesNotKnow()
    {
        Play();
        Teleport("Places/Crossroads");
        var car = new SceneObject("Car");
        car.Transform.Position = new Vector3(5, 1, 0);
        // The box reaches from x 4 to 6 and z -2.2 to 2.2 around the car. The goal at x 10 lies
        // beyond it, while x 5 is inside and can't be reached.
        car.Add<BoxCollider>().Size = new Vector3(2, 2, 4.4f);
        var goal = new Vector3(10, 0, 0);
        WalkTo(goal);
        Assert.InRange(Vector3.Distance(goal, PlayerPosition), 0, 0.7f);
        Fails(() => WalkTo(new Vector3(5, 0, 0)), "is stuck");
    }

    [Fact]
    public void ScrollingReachesAButtonInNestedLists()
    {
        new Gallery.Shelves().Show();
        const string path = "Shelf[7]/*/IconButton[8]";
        var clicks = 0;
        Find<Button>(path).OnClick.Add(() => clicks++);
        // Find gets at the button while it is still scrolled away, but Press needs it in sight.
        ScrollTo(path);
        Press(path);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void ASkipMovesTimersEnergiesAndTokensOnBothSides()
    {
        const string booster = "PlayerBooster_Timer";
        // Starts with no fuel, so that the refill after two days can be seen.
        Play("have en-fuel 0");
        Wait(Get<TimerService>().StartAsync(new StartTimerRequest(booster, "PlayerBooster", 180), default));
        Assert.True(Get<Supervisor>().TryGet(booster, out var timer));
        // The countdown lasts 182 seconds for the 180 asked for: 170 leave it open, and 13 more
        // make 183.
        SkipTime(TimeSpan.FromSeconds(170));
        Assert.False(timer.Completed);
        Seconds(13);
        Assert.True(timer.Completed);

        SkipTime(TimeSpan.FromDays(2));
        RunUntil(() => Get<EnergyManager>().Energies.Single().Count == 30);
        Wait(Get<TimerService>().RefreshAsync(default));
        // The game and the server must agree within a second after both skips, or later timers
        // would end at different times.
        Assert.InRange(Math.Abs((Get<Satellite>().Time - Server.Running.Clock.UtcNow).TotalSeconds), 0, 1);
    }

    [Fact]
    public void RepliesAreHeldLostAndRefusedAndTheGameComesBackAfterARestart()
    {
        Play("have cur-money 0");
        using (Relay.Refuse(BackendRpcConstants.Grant)) Assert.ThrowsAny<Exception>(() => Wait(Grant()));
        using (Relay.Lose(BackendRpcConstants.Grant, times: 1)) Wait(Grant());
        // One call was refused, one lost and one was the client's own repeat of the lost one.
        Assert.Equal(3, Relay.Calls(BackendRpcConstants.Grant).Length);

        var hold = Relay.Hold(BackendRpcConstants.Grant);
        var held = Grant();
        Seconds(3);
        Assert.False(held.IsCompleted);
        // Lets the reply go; until then the grant had to stay open for 3 seconds without failing.
        hold.Dispose();
        Wait(held);

        RestartGame(away: TimeSpan.FromHours(5));
        // The refused grant adds nothing, the lost one and its repeat add 1 together, and the held
        // one adds 1. A repeat that was booked twice would give 3.
        Assert.Equal(2, Get<Inventory>().Entity.Find("cur-money")!.Count);

        static Task Grant() => Get<RpcService>().SendRequest(
            BackendRpcConstants.Grant, new GrantCurrenciesRequest { Currencies = new Dictionary<string, long> { ["cur-money"] = 1 } }, default);
    }

    [Fact]
    public void NoRuleOfTheGameReadsTheClockThatASkipCannotMove()
    {
        var repository = Path.Combine(Content.Folder, "../..");
        var files = ((string[])["Assets/Scripts", "Packages", "GameServer/Features"])
            .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(repository, folder), "*.cs", SearchOption.AllDirectories));
        // Finds DateTime and DateTimeOffset with UtcNow, Now or Today, even in comments and
        // strings. The names of the files found appear in the failure.
        Assert.Empty(files.Where(file => Regex.IsMatch(File.ReadAllText(file), @"\bDateTime(Offset)?\.(UtcNow|Now|Today)\b")).Select(Path.GetFileName));
    }

    /// <summary>
    /// Assert.Throws wants exactly a DriverException, so another error from the game doesn't pass
    /// for a refusal.
    /// </summary>
    private static void Fails(Action action, params string[] words)
    {
        var message = Assert.Throws<DriverException>(action).Message;
        foreach (var word in words) Assert.Contains(word, message);
    }
}
