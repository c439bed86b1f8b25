using System.Linq;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Server.RewardPass;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Screens.BattlePass;

/// <summary>Keeps a badge lit for each reward of a pass that can be claimed. It must sit on an object that is always active.</summary>
public sealed class BattlePassBreadcrumbs : Component
{
    private static readonly string[] Tracks = ["Free", "Epic", "Legendary"];

    private RewardPassService _passes = null!;
    private BreadcrumbService _breadcrumbs = null!;

    private Subscriptions Handlers => field ??= new Subscriptions(this);

    /// <summary>The last key repeats the id, because a key may occur only once in the whole badge tree.</summary>
    public static string Path(IRewardPassEntity pass, int tier, int level) =>
        $"{BreadcrumbService.BATTLE_PASS}.{pass.Id}.{pass.Id}-{Tracks[tier]}{level * Tracks.Length + tier}";

    public void Construct(RewardPassService passes, BreadcrumbService breadcrumbs) => (_passes, _breadcrumbs) = (passes, breadcrumbs);

    protected override void Starting()
    {
        Handlers.Add(() => _passes.OnInitialized += FollowAll, () => _passes.OnInitialized -= FollowAll);
        Handlers.Add(() => _passes.OnActivePass += Follow, () => _passes.OnActivePass -= Follow);
        FollowAll();
    }

    private void FollowAll()
    {
        foreach (var pass in _passes.GetActive<IRewardPassEntity>()) Follow(pass);
    }

    private void Follow(IRewardPassEntity pass)
    {
        Handlers.Add(() => pass.OnUpdate += Refresh, () => pass.OnUpdate -= Refresh);
        Refresh(pass);
    }

    private void Refresh(IRewardPassEntity pass)
    {
        foreach (var (index, tier) in pass.Tiers.Index())
            for (var level = 0; level < tier.Rewards.Count; level++)
                _breadcrumbs.Follow(Path(pass, index, level), tier.Claimable(level));
    }
}
