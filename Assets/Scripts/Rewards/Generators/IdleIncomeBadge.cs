using System;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Features;

namespace Tarnwick.Rewards.Generators;

/// <summary>Keeps a badge lit for as long as the storage of the districts' idle income is full.</summary>
public sealed class IdleIncomeBadge(RewardGeneratorService generators, BreadcrumbService breadcrumbs, FeatureService features, ITicker ticker)
    : IInitialize, IDisposable
{
    private const string BREADCRUMB_PATH = "CityAfkProfit";

    public void Initialize() => ticker.OnFullTick += Refresh;

    public void Dispose() => ticker.OnFullTick -= Refresh;

    private void Refresh() =>
        breadcrumbs.Follow(BREADCRUMB_PATH, features.Unlocked(FeatureConstants.WORLD) && generators.Get(RewardGeneratorService.CAMPAIGN_GROUP_ID).Full);
}
