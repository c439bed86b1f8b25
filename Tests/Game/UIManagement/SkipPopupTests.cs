/*
 * Drives the popup that shortens a running timer by gold, by advert or for free, and checks the
 * screen, the server calls and the reported skip events together. Each test seeds a game with
 * Play, records events from then on with Listen, and opens the popup on a timer found by its id.
 * The events gather in one list, so a skip reported twice, or reported for a refused call, shows
 * up there.
 */
using System;
using System.Collections.Generic;
using Tarnwick.Ads;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Tests.Ads;
using Tarnwick.UIManagement.Popups.Skip;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Timers;

namespace Tarnwick.Tests.UIManagement;

public sealed class SkipPopupTests : GameTest
{
    private readonly List<string> _skips = [];

    private static bool Open => FindAll<SkipPopup>().Count > 0;

    [Fact]
    public void GoldEndsTheTimerOnBothSidesAndARefusalLeavesThePopupOpen()
    {
        Play("have cur-goldcoin 25; timer short 600; timer long 20000");
        Listen();
        var popup = OpenSkip("long");
        Assert.Null(Shown("Options/Advert"));
        Press("Pay/Button");
        Seconds(0.3f);
        // The price of the long timer is above the 25 gold held, so the game must turn the press
        // down itself, without a call.
        Assert.Contains("not enough gold", Texts());
        Assert.Empty(Relay.Calls(Rpc.COMPLETE));
        Press("Skip/*/Close");
        RunUntil(() => !Open);

        popup = OpenSkip("short");
        // The refusal covers just this press; the same button works once the using has ended.
        using (Relay.Refuse(Rpc.COMPLETE)) Press("Pay/Button");
        Seconds(0.5f);
        Assert.Contains("failed", Texts());
        Assert.True(Open && !popup.Timer.Completed);
        Assert.Empty(_skips);
        Assert.NotEmpty(TakeErrors());

        Press("Pay/Button");
        Seconds(1);
        Assert.True(!Open && popup.Timer.Completed && EndedOnServer("short"));
        // The short timer costs 20, so 25 - 20 leaves 5. A charge kept from the refused attempt
        // would show here.
        Assert.Equal("5", Text("cur-goldcoin/Amount"));
        Assert.Equal(["""{"ID":"short","Amount":20,"Type":1}"""], _skips);
    }

    [Fact]
    public void AnAdvertIsNeverWatchedForNothingAndTheEndIsFree()
    {
        Play("have cur-goldcoin 25; timer job 400");
        Listen();
        var popup = OpenSkip("job");
        var end = popup.Timer.CompleteAt;
        Assert.Equal("skip 5 min", Text("Options/Advert/Title"));
        using (Relay.Refuse(Rpc.SKIP))
        {
            Press("Options/Advert/Button");
            Adverts.Watch();
            RunUntil(() => Relay.Calls(Rpc.SKIP).Length == 1);
            Seconds(1);
            // The advert was watched but its skip refused. This press must send the owed skip
            // again, a second call, without showing another advert.
            Press("Options/Advert/Button");
            Seconds(0.2f);
            Assert.Equal((2, false), (Relay.Calls(Rpc.SKIP).Length, Adverts.Showing));
        }
        Assert.NotEmpty(TakeErrors());
        // Nobody presses here: the third call has to come from the game itself. It moves the end
        // 300 seconds earlier, give or take two.
        Seconds(10);
        Assert.Equal(3, Relay.Calls(Rpc.SKIP).Length);
        Assert.InRange((end - popup.Timer.CompleteAt).TotalSeconds, 298, 302);
        Assert.Equal("instant skip", Text("Options/Advert/Title"));

        // Leaves 25 seconds on the timer, where the gold option gives way to a free end.
        SkipTime(Get<Supervisor>().GetRemainingDuration(popup.Timer) - TimeSpan.FromSeconds(25));
        Seconds(1);
        Assert.Null(Shown("Options/Pay"));
        PressText("FREE");
        Seconds(1);
        Assert.True(!Open && popup.Timer.Completed && EndedOnServer("job"));
        Assert.Equal("25", Text("cur-goldcoin/Amount"));
        Assert.Equal(["""{"ID":"job","Amount":0,"Type":3}""", """{"ID":"job","Amount":0,"Type":0}"""], _skips);
    }

    private static SkipPopup OpenSkip(string id)
    {
        Assert.True(Get<Supervisor>().TryGet(id, out var timer));
        return OpenPopup<SkipPopup>(new SkipPopupContext(id, AdPlacements.ConstructionSkip, timer));
    }

    private static bool EndedOnServer(string id)
    {
        // Refreshes first, so that the answer rests on the server's timers and not on what the
        // client already held.
        Wait(Get<TimerService>().RefreshAsync(default));
        return !Get<TimerService>().Skippable(id);
    }

    private void Listen() => PlexoraSpace.PlexoraManager.OnEvent += (name, context) =>
    {
        if (name == "TimerSkip") _skips.Add(context);
    };
}
