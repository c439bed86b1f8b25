/*
 * Plays the mailbox through its buttons and compares three views of it: the letters in the
 * repository, the rows on the screen and the badge in the street. Relay disturbs single server
 * calls, so the tests can show that rewards are paid once and that letters are still read, claimed
 * and deleted after a failure. A new game begins with four letters, which is the base of the
 * counts below. Tests that provoke failures collect the logged errors with TakeErrors at a point
 * where some must exist.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Chapters;
using Tarnwick.Server.Core;
using Tarnwick.Server.Mail;
using Tarnwick.Server.Mail.Payloads;
using Tarnwick.Server.Transport;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Mailbox;
using Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants;

namespace Tarnwick.Tests.Settings;

public sealed class MailTests : GameTest
{
    private const string HudBadge = "Buttons/Mail/*/Regular/Text";

    private static IReadOnlyList<LetterEntity> Letters => Get<MailRepository>().Get();

    private static long Money => Get<Inventory>().Entity.Find("cur-money")?.Count ?? 0;

    /// <summary>
    /// Reads the rows that are active on the screen, not the repository, and sorts them, so
    /// comparisons don't depend on the order of display. Equal subjects stay in the list, which
    /// lets its length count letters.
    /// </summary>
    private static string[] Subjects => [.. FindAll<LetterUI>().Where(row => row.ActiveAndEnabled).Select(row => row.LetterEntity.Subject).Order()];

    [Fact]
    public void ALetterIsClaimedOnceDespiteALostReplyAndThenDeleted()
    {
        Play();
        Assert.Equal("4", Text(HudBadge));
        Press("Buttons/Mail");
        Press("Letter[0]");
        // Deleting a letter whose reward is still uncollected brings up a warning first, and the
        // letter stays claimable.
        Press("Actions/Delete");
        RunUntil(() => Texts().Contains("You didn't collect rewards"));

        using (Relay.Lose(Rpc.Mail.CLAIM))
        {
            Press("Actions/Claim");
            RunUntil(() => Texts().Contains("Connection Failed"));
        }
        // The client must be connected again before the second claim, or the press would meet the
        // broken connection.
        RunUntil(() => Get<ISatellite>().Available);
        using (Relay.Refuse(BackendRpcConstants.Wallet))
        {
            Press("Actions/Claim");
            Press("ClaimReward/*/Claim");
        }
        RunUntil(() => Money == 100);

        Press("Actions/Delete");
        PressText("confirm");
        RunUntil(() => Letters.Count == 3);
        RestartGame();
        // Four letters less the deleted one leave 3. The money is 100 although the claim was
        // pressed twice, and both figures hold after the restart.
        Assert.Equal((3, 100), (Letters.Count, Money));
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void ALetterIsReadAndDeletedAlthoughTheRepliesWereLost()
    {
        Play();
        Press("Buttons/Mail");
        using (Relay.Lose(Rpc.Mail.READ))
        {
            Press("Letter[1]");
            // Reading one of the four unread letters leaves three, even though the reply to the
            // read call was lost.
            RunUntil(() => Get<ISatellite>().Available && Letters.Count(letter => letter.CurrentStatus is LetterEntity.Status.Unread) == 3);
        }
        // The request is forwarded before the path is checked, so the server does delete the
        // letter and only the reply is dropped.
        Relay.Rule = async request => await request.Forward() is { } reply && request.Path != Routes.DeleteNotifications ? reply : null;
        Press("Letter[1]");
        Press("Actions/Delete");
        PressText("confirm");
        RunUntil(() => Letters.Count == 3);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void AllPagesOfAFullMailboxAreClaimedAndDeletedTogether()
    {
        Play("letter otto-hello 100");
        // The four letters of a new game and the hundred added ones make 104.
        Assert.Equal(104, Letters.Count);
        Press("Buttons/Mail");
        using (Relay.Refuse(Rpc.Mail.CLAIM))
        {
            Press("ClaimAll");
            RunUntil(() => Texts().Contains("Connection Failed"));
        }
        Assert.NotEmpty(TakeErrors());
        Assert.Single(Letters, letter => letter.Pending);

        Press("ClaimAll");
        Press("ClaimReward/*/Claim");
        // An unknown id in the same request must not keep the known letter from being deleted: 104
        // rows become 103.
        Wait(Get<MailSystem>().DeleteAsync(new LetterPayload { Ids = ["unknown", Letters[0].Id] }, default));
        Assert.Equal((103, 100), (Subjects.Length, Money));
        Press("DeleteAll");
        PressText("confirm");
        WaitFor("NoMail");
        Assert.Empty(Subjects);
    }

    [Fact]
    public void LettersArriveAndExpireWhilePlayingAndWhileAway()
    {
        Play();
        Press("Buttons/Mail");
        Wait(Get<RpcService>().SendRequest(Rpc.Chapters.COMPLETE, new ChapterCompleteRequest { Id = "chapter-1" }, default));
        SkipTime(TimeSpan.FromMinutes(61));
        RunUntil(() => Subjects is ["Nice bridge", "Welcome home, love", "Your deposit", "Your van"]);
        // The sort is stable, so this holds only if the repository already lists the newest
        // letters first. Letters of the same time may stand in any order.
        Assert.Equal(Letters.OrderByDescending(letter => letter.CreateTime), Letters);
        Press("Settings/*/Back");
        Seconds(2);
        Assert.Equal("2", Text(HudBadge));

        RestartGame(TimeSpan.FromDays(29));
        // After 29 days "Your deposit" has gone and "Have you eaten?" has come, so the number of
        // letters is four again and only the subjects show the change.
        Assert.Equal(["Have you eaten?", "Nice bridge", "Welcome home, love", "Your van"], Letters.Select(letter => letter.Subject).Order());
        Assert.Equal("3", Text(HudBadge));
    }

    [Fact]
    public void TheBadgeStaysUntilTheGiftIsTaken()
    {
        Play();
        Press("Buttons/Mail");
        Press("Letter[1]");
        // After a look into the shop, the letter still lies on the mailbox.
        OpenScreen<ShopScreen>();
        PressKey(Key.Escape);
        Press("Mail/Window/Close");
        Assert.Equal(4, Subjects.Length);
        Press("Settings/*/Back");
        Seconds(2);
        Assert.Equal("1", Text(HudBadge));
        RestartGame();
        Assert.Equal("1", Text(HudBadge));

        Press("Buttons/Mail");
        Press("ClaimAll");
        Press("ClaimReward/*/Claim");
        Press("Settings/*/Back");
        Seconds(2);
        // With nothing left to take, the badge is hidden instead of showing a zero.
        Assert.Null(Shown(HudBadge));
        RestartGame();
        Assert.Null(Shown(HudBadge));
    }

    [Fact]
    public void TomorrowsLetterArrivesDuringPlayAndALateRewardFollowsThePlayer()
    {
        Play();
        // Stops one minute short of 24 hours, so the next skip crosses the limit while the game is
        // running.
        RestartGame(TimeSpan.FromHours(24) - TimeSpan.FromMinutes(1));
        Assert.DoesNotContain(Letters, letter => letter.Subject == "Have you eaten?");
        SkipTime(TimeSpan.FromMinutes(1));
        RunUntil(() => Letters.Any(letter => letter.Subject == "Have you eaten?"));

        Press("Buttons/Mail");
        // The claim is held back while the player presses again and leaves the mailbox. The reward
        // popup then appears in the street, and the single call shows that the second press sent
        // nothing.
        using (Relay.Hold(Rpc.Mail.CLAIM))
        {
            Press("ClaimAll");
            Press("ClaimAll");
            Press("Settings/*/Back");
            RunUntil(() => Playing);
        }
        Press("ClaimReward/*/Claim");
        RunUntil(() => Playing);
        Assert.Equal((1, 250), (Relay.Calls(Rpc.Mail.CLAIM).Length, Money));
    }

    [Fact]
    public void ALetterClaimedDuringAHeistStaysOutOfTheTrunk()
    {
        Play("everything open; letter bea-bridge");
        RunPlayer.Start("heist-depot");
        Press("Gameplay/Pause");
        Press("MailTab");
        Press("ClaimAll");
        Press("ClaimReward/*/Claim");
        Seconds(4);
        // Both weights stay at zero, because a reward from a letter must not count as loot of the
        // running heist.
        Assert.Equal((0, 0), (RunPlayer.Run.CollectedItemWeight, RunPlayer.Run.ConfirmedItemWeight));
    }
}
