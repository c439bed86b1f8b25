/*
 * Starts the cloud services for one fixed environment and logs how that went, without holding up
 * the caller.
 */
using System;
using System.Threading.Tasks;
using Engine;

namespace Tarnwick.Core;

/// <summary>Starts the platform's online services in the background. Nothing waits for them.</summary>
public sealed class CloudServicesInitializer(ILogger logger) : IInitialize
{
    private const string ENVIRONMENT = "production";

    /// <summary>
    /// Returns at the first real wait inside Start, so the services may not be ready when this is
    /// done.
    /// </summary>
    public void Initialize() => Start().Forget();

    private async Task Start()
    {
        // The task is forgotten, so no caller could catch its failure. It has to be caught and
        // logged in here.
        try
        {
            await CloudServices.Start(ENVIRONMENT);
            logger.Info("[CloudServicesInitializer] Cloud services initialised");
        }
        catch (Exception failure)
        {
            logger.Error($"[CloudServicesInitializer] Cloud services failed to initialise: {failure.Message}");
        }
    }
}
