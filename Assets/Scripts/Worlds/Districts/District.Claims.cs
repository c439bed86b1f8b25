using System;
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Worlds.Districts;

// The claim of finished locations and of the district itself, and the claim of a finished mission.
public sealed partial class District
{
    private const int MaxClaimAttempts = 10;
    private const string OverlayRequestId = nameof(District);

    private bool _claimingMission;

    public event Action? OnClaimSequenceCompleted;
    public event Action? OnMissionClaimSequenceCompleted;
    public event Action? OnClaimFX;

    /// <summary>Returns at once. The callback gets the district's reward, or null if the district wasn't claimed or the claim failed.</summary>
    public void ClaimAsync(Action<Reward?> callback) => RunClaimAsync(callback).Forget();

    private async Task RunClaimAsync(Action<Reward?> callback)
    {
        using var canceller = CancellationTokenSource.CreateLinkedTokenSource(Lifetime, _session);
        var (token, wasRioting) = (canceller.Token, Entity.Rioting);
        Reward? reward = null;
        try
        {
            await ClaimLocationsAsync(token);
            if (Entity.State == DistrictState.Pending) reward = await _worldService.ClaimDistrictAsync(Entity.CityId, Entity.Id, token);
        }
        catch (Exception failure) when (!token.IsCancellationRequested)
        {
            // The district stays pending, so the next opening of the map tries again.
            _logger.Error($"[District] Failed to claim {Entity.Id}:\n{failure}");
            _ui.InformFailed();
        }
        // A district that is won back has an empty reward, and is celebrated all the same.
        if (reward is not null || (wasRioting && !Entity.Rioting))
        {
            var place = new Orientation(StyleRecord.ClaimEffectOffset, Quaternion.Identity, Footprint(StyleRecord.ClaimEffectSizeMultiplier));
            _effects.PlayOnce(StyleRecord.ClaimEffectPrefab, place);
            OnClaimFX.TryInvoke();
            await Tasks.Delay(StyleRecord.ClaimDelay, token, scaled: false);
        }
        UpdateGraphics();
        OnClaimSequenceCompleted.TryInvoke();
        callback.TryInvoke(reward);
    }

    /// <summary>More locations may be pending than have a marker. Those get theirs in the next round.</summary>
    private async Task ClaimLocationsAsync(CancellationToken token)
    {
        for (var attempt = 0; attempt < MaxClaimAttempts; attempt++)
        {
            foreach (var marker in Locations.Where(marker => marker.Entity.Pending).ToArray())
            {
                var location = marker.Entity;
                await marker.ClaimAsync(token);
                if (location is RiotLocationEntity) Entity.RemoveRiot(location.Id.Value);
            }
            if (Entity.PendingLocationCount == 0) return;
            UpdateLocations();
        }
        _logger.Error($"[District] Failed to claim all locations (max attempts reached) {Entity.Id}");
    }

    private async Task ClaimMissionAsync()
    {
        if (_claimingMission) return;
        _claimingMission = true;
        _overlay.Show(OverlayRequestId);
        try
        {
            var reward = await _worldService.ClaimMissionAsync(Entity.MissionEntity, _session);
            var context = new ClaimRewardPopupContext(reward.Items, "Mission Completed") { BannerReference = StyleRecord.MissionClaimPopupBanner };
            _screenManager.OpenPopup<ClaimRewardPopup>(new OpenRequest { Context = context, SkipQueue = true });
            // The popup darkens the background too. The overlap keeps it from flickering.
            await Tasks.Delay(0.05f, _session, scaled: false);
            OnMissionClaimSequenceCompleted.TryInvoke();
        }
        catch (Exception failure) when (!_session.IsCancellationRequested)
        {
            _logger.Error($"[District] Failed to claim the mission of {Entity.Id}:\n{failure}");
            _ui.InformFailed();
        }
        finally
        {
            _claimingMission = false;
            if (_overlay.IsAlive()) _overlay.Hide(OverlayRequestId);
        }
    }
}
