/*
 * Shows the panel for emptying a business's safe and hands its press to the till. While enabled,
 * it runs UpdateAmount on a claim, on a satellite event and every second, so the panel and the
 * till follow the safe as it fills. Construct has to come before the first enabling, which already
 * reads the entity.
 */
using System;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Businesses.UI;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Drone.UI.BusinessButtons;

/// <summary>Empties the safe of a business from above. It shows once the safe is a tenth full.</summary>
public sealed class DroneBusinessClaimButton : Component
{
    private const float LeastShownCapacity = 0.1f;

    private BusinessEntity _entity = null!;
    private ITicker _ticker = null!;
    private ISatellite _satellite = null!;
    private Subscriptions? _whileEnabled;

    [Authored(Required = true)] private BusinessSafeTill till = null!;
    [Authored(Required = true)] private PopInOut panel = null!;
    [Authored(Required = true)] private Transform particleSpawnPivot = null!;

    public event Action? OnCollect;
    public event Action? OnCollectEmpty;

    public void Construct(BusinessEntity entity, ITicker ticker, ISatellite satellite) =>
        (_entity, _ticker, _satellite) = (entity, ticker, satellite);

    [Callable]
    public void OnClaimClick()
    {
        // OnCollect goes along for the till to use, and a refused claim raises OnCollectEmpty
        // instead.
        if (!till.TryClaim(particleSpawnPivot, OnCollect)) OnCollectEmpty.TryInvoke();
    }

    protected override void Enabling()
    {
        _whileEnabled ??= new Subscriptions(this);
        _whileEnabled.Add(() => _entity.Safe.OnClaimed += UpdateAmount, () => _entity.Safe.OnClaimed -= UpdateAmount);
        _whileEnabled.AddConnection(_satellite, UpdateAmount);
        _whileEnabled.AddEverySecond(_ticker, UpdateAmount);
        UpdateAmount();
    }

    protected override void Disabling() => _whileEnabled?.Clear();

    private void UpdateAmount()
    {
        // Without the satellite the fill is ignored: a safe at 0.05 is hidden while the satellite
        // is available and shown while it isn't. At level 0 the panel stays hidden either way.
        panel.SetVisible(_entity.Level > 0 && (!_satellite.Available || _entity.Safe.FilledCapacity >= LeastShownCapacity));
        till.Refresh();
    }
}
