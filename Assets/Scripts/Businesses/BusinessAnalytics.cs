/*
 * Turns the upgrade events of BusinessService into analytics events, from Initialize until
 * Dispose. Both business events go through Send and differ only in the UpgradeType.
 */
using System;
using Engine;
using Tarnwick.Analytics;
using Tarnwick.Analytics.AnalyticsEventContexts;

namespace Tarnwick.Businesses;

public sealed class BusinessAnalytics(BusinessService service, IAnalytics analytics) : IInitialize, IDisposable
{
    public void Initialize()
    {
        service.OnUpgrade += OnUpgrade;
        service.OnUpgradeInstant += OnUpgradeInstant;
        service.OnComponentUpgraded += OnComponentUpgraded;
    }

    public void Dispose()
    {
        service.OnUpgrade -= OnUpgrade;
        service.OnUpgradeInstant -= OnUpgradeInstant;
        service.OnComponentUpgraded -= OnComponentUpgraded;
    }

    private void OnUpgrade(BusinessEntity business) => Send(business, UpgradeType.Simple);

    private void OnUpgradeInstant(BusinessEntity business) => Send(business, UpgradeType.Instant);

    /// <summary>
    /// The level is read when the event arrives, so the moment at which the service raises it
    /// decides whether the old or the new level is reported. Raising it earlier or later there
    /// changes the data here.
    /// </summary>
    private void Send(BusinessEntity business, UpgradeType type) =>
        analytics.Send(new BusinessUpgradedAnalyticsEventContext(business.Id.Value, business.Level, type));

    private void OnComponentUpgraded(BusinessComponentUpgradedEventArgs args) =>
        analytics.Send(new BusinessComponentUpgradeAnalyticsEventContext(args.Business.Id.Value, args.Component.Id.Value, args.Component.Level));
}
