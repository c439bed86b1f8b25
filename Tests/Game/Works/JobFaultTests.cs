/*
 * Starts and ends four kinds of timed job while the relay holds, refuses or loses the server call,
 * or the server restarts. A Job entry tells how to reach the start button, what it costs and how
 * to see that it runs or has ended; the test takes it through Disturb twice, for the start call
 * and for the end call. A restart of the game then shows whether the result was stored.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Interactions.Stations;
using Tarnwick.UIManagement.Popups.Workshop.WorkshopCraft;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Workshops;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants;

namespace Tarnwick.Tests.Works;

/// <summary>Runs one table of faults against every kind of timed job. None may take a cost twice or lose a job.</summary>
public sealed class JobFaultTests : GameTest
{
    /// <summary>
    /// Built before a game runs, when the cases are listed, so anything that touches the game has
    /// to stay inside a lambda. A job without a ClaimButton is one whose end call the game sends by
    /// itself.
    /// </summary>
    private static readonly Dictionary<string, Job> Jobs = new()
    {
        ["construction"] = new(Rpc.Constructions.FILL, "res-wood", 18, () => Teleport("Bridge/Zone"), "Needs/First/Drop", () => Bridge.Started)
        {
            EndCall = Rpc.Constructions.COMPLETE,
            Ended = () => Bridge is { Started: false, ActivePartIndex: 1 },
        },
        ["business"] = new(Rpc.Business.UPGRADE, "res-wood", 18, OpenBakery, "Content/Build", () => Bakery.UpgradeTimer is not null)
        {
            EndCall = Rpc.Business.COMPLETE,
            Ended = () => Bakery is { UpgradeTimer: null, Level: 1 },
        },
        ["tool"] = new(Rpc.ItemUpgrades.START, "res-scrap", 12, () => Teleport("ToolBench/Zone"), "ToolBench/*/Craft", () => Bench.InProgress)
        {
            EndCall = Rpc.ItemUpgrades.CLAIM,
            ClaimButton = "ToolBench/*/Claim",
            Ended = () => !Bench.InProgress && Get<Inventory>().Entity.Find("to-tool") is ToolItemEntity { Level: 2 },
        },
        ["workshop"] = new(Rpc.Workshops.MAKE, "res-wood", 15, OpenPlanks, "WorkshopCraft/*/Craft", () => Workshop.ActiveWorkspaces.Count() == 1)
        {
            EndCall = Rpc.Workshops.CLAIM,
            ClaimButton = "Worker1/*/Claim",
            Ended = () => !Workshop.ActiveWorkspaces.Any() && Workshop.Experience == 25 && Count("res-planks") == 17,
        },
    };

    public enum Fault
    {
        DoublePress,
        Refusal,
        LostReply,
        KilledServer,
    }

    /// <summary>
    /// Pairs each of the four kinds with each of the four faults, 16 cases. The kind travels as its
    /// key, and the test looks the Job up again.
    /// </summary>
    public static IEnumerable<object[]> Cases => Jobs.Keys.SelectMany(_ => Enum.GetValues<Fault>(), (kind, fault) => new object[] { kind, fault });

    /// <summary>
    /// This and the next three look their object up on each read, so the Running and Ended checks
    /// still work after the game has been restarted.
    /// </summary>
    private static ConstructionEntity Bridge => Find<Construction>("Bridge").Entity;

    private static BusinessEntity Bakery => Get<BusinessRepository>().Get("bus-bakery")!;

    private static StationEntity Bench => Find<Station>("ToolBench").Entity;

    private static WorkshopEntity Workshop => Get<WorkshopService>().Get();

    [Theory]
    [MemberData(nameof(Cases))]
    public void AJobIsPaidOnceAndEndsOnce(string kind, Fault fault)
    {
        var job = Jobs[kind];
        Play("everything open; workshop 1 slots=3; business bus-bakery");
        job.Approach();
        Seconds(1);
        // Taken after the approach and before the first press; later amounts are measured against
        // it.
        var before = Count(job.CostItem);

        Disturb(fault, job.StartCall, job.StartButton, () => { }, whileRefused: () => Assert.Equal((before, false), (Count(job.CostItem), job.Running())));
        // Equality catches a double charge: with a cost of 18, a second payment would leave before
        // - 36 and the wait would never end well.
        RunUntil(() => job.Running() && Count(job.CostItem) == before - job.Cost, "the job, paid once");

        // Closes the craft window if one is open, so that the claim starts from the screen behind
        // it.
        if (FindAll<WorkshopCraftPopup>() is [var popup]) popup.OnClickClose();
        // Time moves on inside Disturb, when the fault is already in place; otherwise a job that
        // ends by itself could send its call untouched.
        Disturb(fault, job.EndCall, job.ClaimButton, () => SkipTime(TimeSpan.FromSeconds(30)), whileRefused: () => Assert.True(job.Running()));
        RunUntil(job.Ended, "the end of the job");

        RestartGame();
        Assert.Equal((before - job.Cost, true), (Count(job.CostItem), job.Ended()));
        // The faulty calls may log errors, which are taken here. A double press gets no such
        // allowance.
        if (fault != Fault.DoublePress) TakeErrors();
    }

    /// <summary>Causes a call under a fault. Without a button, the game makes the call by itself.</summary>
    private void Disturb(Fault fault, string call, string? button, Action prepare, Action whileRefused)
    {
        // LostReply and KilledServer both lose the call; they part below, where one waits longer
        // and the other restarts the server.
        using (fault switch { Fault.DoublePress => Relay.Hold(call), Fault.Refusal => Relay.Refuse(call), _ => Relay.Lose(call) })
        {
            prepare();
            if (button is not null) Press(button);
            // Calls that are held, refused or lost count too, so this waits for the attempt and
            // not for its success.
            RunUntil(() => Relay.Calls(call).Length > 0, call);
            Seconds(0.5f);
            // The first call is still held, so this second click falls into the gap before the
            // answer. Exactly one call may be on record afterwards.
            if (fault == Fault.DoublePress && button is not null) Click(Middle(button));
            Seconds(fault == Fault.LostReply ? 5 : 0.5f);
            if (fault == Fault.DoublePress) Assert.Single(Relay.Calls(call));
            if (fault == Fault.Refusal) whileRefused();
            if (fault == Fault.KilledServer) RestartServer();
        }

        // Pressed after the relay is back to normal. After a lost call nobody presses again, so
        // the game has to recover alone.
        if (fault == Fault.Refusal && button is not null) Press(button);
    }

    /// <summary>
    /// An item that is not in the inventory counts as 0.
    /// </summary>
    private static long Count(string item) => Get<Inventory>().Entity.Find(item)?.Count ?? 0;

    private static void OpenBakery()
    {
        Teleport("Bakery/Zone");
        Press("Canvas/Manage");
    }

    private static void OpenPlanks()
    {
        OpenScreen<WorkshopScreen>();
        PressText("Planks");
    }

    private sealed record Job(string StartCall, string CostItem, int Cost, Action Approach, string StartButton, Func<bool> Running)
    {
        public required string EndCall { get; init; }

        public string? ClaimButton { get; init; }

        public required Func<bool> Ended { get; init; }
    }
}
