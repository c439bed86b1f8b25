/*
 * Builds a letter entity from its payload. Unix seconds become a date, the numeric type is looked
 * up among the authored mail types, and the code becomes the status.
 */
using Corvane.Utility;
using Tarnwick.Core;
using Tarnwick.Server.Mail.Payloads;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Server.Mail;

public sealed class LetterEntityFactory(ILogger logger, MailTypesRecord types, RewardMapper rewardMapper)
{
    public LetterEntity Create(LetterMessagePayload payload)
    {
        var letter = new LetterEntity
        {
            Id = payload.Id,
            Subject = payload.Subject,
            Message = payload.Content.Message,
            CreateTime = payload.CreateTime.Seconds.FromUnixTimestamp(),
            TypeRecord = FindType(payload),
            Reward = rewardMapper.Map(payload.Content.Reward),
        };
        // A new entity's status is 0, below each named status, so the forward-only Patch accepts
        // the first code: 1001 gives Read.
        letter.Patch((LetterEntity.Status)payload.Code);
        return letter;
    }

    private MailType FindType(LetterMessagePayload payload)
    {
        foreach (var type in types.MailTypes)
            if (type.ServerCode == payload.Content.Type) return type;
        logger.Error($"ERROR:: Couldn't find type record for mail \"{payload.Subject}\" of type \"{payload.Content.Type}\". Switching to system type...");
        // Needs at least one authored type, since an empty array would throw here.
        return types.MailTypes[0];
    }
}
