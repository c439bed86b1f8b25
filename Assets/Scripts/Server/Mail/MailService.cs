using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Mail.Payloads;

namespace Tarnwick.Server.Mail;

/// <summary>Reads, claims and deletes letters. Their entities have changed by the time a call returns.</summary>
public sealed class MailService(MailSystem system)
{
    public Task ReadAsync(LetterEntity[] letters, CancellationToken canceller) => system.ReadAsync(Request(letters), canceller);

    /// <summary>Returns the rewards of the letters that the server still had.</summary>
    public async Task<ItemContainer[]> ClaimAsync(LetterEntity[] letters, CancellationToken canceller)
    {
        var reply = await system.ClaimAsync(Request(letters), canceller);
        return [.. letters.Where(letter => reply.Messages.Exists(message => message.Id == letter.Id)).SelectMany(letter => letter.Reward.Items)];
    }

    public Task DeleteAsync(LetterEntity[] letters, CancellationToken canceller) => system.DeleteAsync(Request(letters), canceller);

    private static LetterPayload Request(LetterEntity[] letters) => new() { Ids = [.. letters.Select(letter => letter.Id)] };
}
