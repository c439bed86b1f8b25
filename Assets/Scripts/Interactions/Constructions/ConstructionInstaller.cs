/*
 * Binds what the components of one building site share, and sends an analytics event whenever the
 * site's OnStarted fires, from Initialize until Dispose.
 */
using System;
using Engine;
using Tarnwick.Analytics;
using Tarnwick.Analytics.AnalyticsEventContexts;

namespace Tarnwick.Interactions.Constructions;

public sealed class ConstructionInstaller : ObjectInstaller
{
    [Authored(Required = true)] private Interaction interaction = null!;

    public override void InstallBindings()
    {
        Container.Bind<Construction>().FromRoot();
        Container.Bind<Interaction>().Given(interaction);
        Container.BindAll<ConstructionAnalyticsService>();
    }
}

/// <summary>Reports the start of each stage.</summary>
public sealed class ConstructionAnalyticsService(Construction construction, IAnalytics analytics) : IInitialize, IDisposable
{
    public void Initialize() => construction.OnStarted.Add(Report);

    public void Dispose() => construction.OnStarted.Remove(Report);

    /// <summary>
    /// The entity is read when the event fires and not in Initialize, so it only has to exist by
    /// the time a stage starts.
    /// </summary>
    private void Report() => analytics.Send(new ConstructionStartedAnalyticsEventContext(construction.Entity.Id.Value));
}
