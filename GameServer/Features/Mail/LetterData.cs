using System.Collections.Generic;
using GameServer.Core;
using GameServer.Features.Rewards;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Mail;

[GameData("letters")]
sealed class LetterData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>What a new player finds in the mailbox.</summary>
        public List<Letter> Welcome { get; set; } = [];
    }

    public sealed class Letter
    {
        public int Type { get; set; }
        public string Subject { get; set; } = "";
        public string Message { get; set; } = "";
        public RewardPayload Reward { get; set; } = RewardPayload.Empty;
        public bool Claimed { get; set; }
        public double AgeHours { get; set; }
    }

    public void Check(DataCheck check)
    {
        for (var i = 0; i < Server.Welcome.Count; i++) check.Reward($"server.welcome[{i}].reward", Server.Welcome[i].Reward);
    }
}
