using Tarnwick.Server.Backend;

namespace Tarnwick.Server.Rewards;

// TODO: This makes no calls to the server yet.
/// <summary>How the server draws rewards.</summary>
public sealed class RewardSystem : IBackendSystem
{
    public string Name => "RewardSystem";

    /// <summary>None until the server has sent it.</summary>
    public RewardSystemConfig? Config { get; internal set; }
}
