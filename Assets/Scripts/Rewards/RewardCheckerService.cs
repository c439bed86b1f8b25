using System;
using System.Linq;
using System.Threading;
using Engine;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Objectives;
using Tarnwick.Utility;
using Tarnwick.Workshops;

namespace Tarnwick.Rewards;

/// <summary>Reads the workshop again when an objective has paid a blueprint, so that its recipe can be crafted at once.</summary>
public sealed class RewardCheckerService(ObjectiveService objectives, WorkshopService workshops, CancellationToken session) : IInitialize, IDisposable
{
    public void Initialize() => objectives.OnClaimed += OnClaimed;

    public void Dispose() => objectives.OnClaimed -= OnClaimed;

    private void OnClaimed(ObjectiveEntity objective)
    {
        if (objective.Reward.Items.Any(line => line.Item is RecipeItemEntity)) Retry.UntilDone(workshops.RefreshAsync, session).Forget();
    }
}
