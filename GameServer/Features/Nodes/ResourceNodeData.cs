using System.Collections.Generic;
using GameServer.Core;
using GameServer.Features.Rewards;
using Tarnwick.Server.ResourceNodes;

namespace GameServer.Features.Nodes;

[GameData("resource-nodes")]
internal sealed class ResourceNodeData : IGameData
{
    public ResourceNodeConfig Config { get; set; } = new();
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>Seconds after the last hit from which a node stands again at the next sign-in. Kinds that bar a way have 0, which is never.</summary>
        public Dictionary<string, long> Regrowth { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        foreach (var (id, node) in Config.ResourceNodes)
        {
            var where = $"config.resource_nodes.{id}";
            check.That(!id.Contains('#') && !id.StartsWith("ResourceNode_"), where, "ids have no # and no prefix here.");
            check.That(node is { Stages: > 0, Health: > 0 }, where, "its stages and its health must be above 0.");
            check.That(Server.Regrowth.ContainsKey(id), "server.regrowth", $"{id} is missing.");
            check.Cost($"{where}.resources", node.Resources);
        }
    }
}
