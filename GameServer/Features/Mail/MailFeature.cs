/*
 * Sends configured letters and lets the player read and claim them. Letters go out for a new
 * account or through SendLettersOf, and Send stores each one as a notification with its content as
 * JSON. Read and claim requests share Change, which picks the requested letters, applies the given
 * step to each and replies with their new state. The code on the stored notification is the only
 * record of whether a reward has been granted.
 */
using System;
using System.Linq;
using System.Text.Json;
using GameServer.Core;
using Tarnwick.Server.Core;
using Tarnwick.Server.Mail.Payloads;
using Tarnwick.Utility.Constants;
using Codes = Tarnwick.Server.Core.ServerNotificationConstants.Codes;

namespace GameServer.Features.Mail;

/// <summary>The mailbox. A letter is a stored notification whose code is its status.</summary>
internal sealed class MailFeature(LetterData data, Notifications notifications, Rewards.Rewards rewards) : IFeature, INewAccountHandler
{
    public void Register(ProcedureMap procedures)
    {
        procedures.Action<LetterPayload, LetterMessagesPayload>(ServerRpcConstants.Mail.READ, (call, request) => Change(call, request, Read));
        procedures.Action<LetterPayload, LetterMessagesPayload>(ServerRpcConstants.Mail.CLAIM, (call, request) => Change(call, request, Claim));
    }

    public void OnAccountCreated(Call call) => SendLettersOf(call);

    /// <summary>Sends the letters about the end of a chapter or the loss of a district, or those for every new player.</summary>
    public void SendLettersOf(Call call, string? chapter = null, string? lostDistrict = null)
    {
        // Both conditions must match, and null matches only null. A call with just a chapter
        // therefore skips letters tied to a district, and a call with neither sends those for new
        // players.
        foreach (var letter in data.Server.Letters.Values.Where(letter => letter.Chapter == chapter && letter.LostDistrict == lostDistrict)) Send(call, letter);
    }

    public void Send(Call call, LetterData.Letter letter)
    {
        var content = new LetterContentPayload { Type = letter.Type, Message = letter.Message, Reward = letter.Reward };
        // A letter sent as claimed shows its reward but cannot grant it, because Claim returns
        // early on that code.
        notifications.Send(call, letter.Claimed ? Codes.LETTER_CLAIMED : Codes.LETTER_UNREAD, letter.Subject,
            JsonSerializer.Serialize(content, WireJson.Options), TimeSpan.FromHours(letter.AgeHours));
    }

    /// <summary>Ignores letters that no longer exist.</summary>
    private LetterMessagesPayload Change(Call call, LetterPayload request, Action<Call, StoredNotification> change)
    {
        // Current leaves out expired letters and those dated ahead, so neither can be read or
        // claimed. An id that is repeated in the request still selects its letter once.
        var letters = notifications.Current(call).Where(n => n.IsLetter && request.Ids.Contains(n.Id)).ToList();
        foreach (var letter in letters) change(call, letter);
        // Built after the changes, so that the reply carries the new codes.
        return new LetterMessagesPayload { Messages = letters.Select(letter => Message(call, letter)).ToList() };
    }

    private static void Read(Call call, StoredNotification letter)
    {
        // Only an unread letter becomes read. Resetting a claimed one would let its reward be
        // granted again.
        if (letter.Code == Codes.LETTER_UNREAD) letter.Code = Codes.LETTER_READ;
    }

    private void Claim(Call call, StoredNotification letter)
    {
        // A repeated claim grants nothing, but the letter is still part of the reply.
        if (letter.Code == Codes.LETTER_CLAIMED) return;
        letter.Code = Codes.LETTER_CLAIMED;
        rewards.Grant(call, Content(letter).Reward);
    }

    /// <summary>
    /// The stored time is in milliseconds and the client gets whole seconds, so 1,999 becomes 1.
    /// </summary>
    private static LetterMessagePayload Message(Call call, StoredNotification letter) => new()
    {
        Id = letter.Id,
        UserID = call.PlayerId,
        Subject = letter.Subject,
        Content = Content(letter),
        Code = letter.Code,
        Sender = "",
        CreateTime = new LetterMessagePayload.CreateTimeInfo { Seconds = letter.CreatedAt / 1000 },
        Persistent = true,
    };

    /// <summary>
    /// Must use the same JSON options as Send, which wrote this text.
    /// </summary>
    private static LetterContentPayload Content(StoredNotification letter) =>
        JsonSerializer.Deserialize<LetterContentPayload>(letter.Content, WireJson.Options);
}
