using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Rewards;
using GameServer.Features.Story;
using GameServer.Features.World;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Mail;

[GameData("letters")]
internal sealed class LetterData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>Those without a chapter or a lost district are sent to every new player.</summary>
        public Dictionary<string, Letter> Letters { get; set; } = [];
    }

    public sealed class Letter
    {
        public int Type { get; set; }
        public string Subject { get; set; } = "";
        public string Message { get; set; } = "";
        public RewardPayload Reward { get; set; } = RewardPayload.Empty;
        public bool Claimed { get; set; }

        /// <summary>How old the letter is when it is sent. With a negative age it arrives that much later.</summary>
        public double AgeHours { get; set; }

        /// <summary>The letter is sent when the player completes this chapter.</summary>
        public string? Chapter { get; set; }

        /// <summary>The letter is sent when a riot takes this district, because that often happens while the player is away.</summary>
        public string? LostDistrict { get; set; }
    }

    public void Check(DataCheck check)
    {
        foreach (var (id, letter) in Server.Letters)
        {
            check.Reward($"server.letters.{id}.reward", letter.Reward);
            check.That(letter.Chapter is null || check.Data<ChapterData>().Config.Chapters.Any(chapter => chapter.Id == letter.Chapter),
                $"server.letters.{id}.chapter", "there is no such chapter.");
            check.That(letter.LostDistrict is null || check.Data<WorldData>().Districts.GetValueOrDefault(letter.LostDistrict) is { Definition.MaxRiots: > 0 },
                $"server.letters.{id}.lost_district", "there is no such district with riots.");
        }
    }
}
