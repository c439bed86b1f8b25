namespace PlexoraSpace;

/// <summary>The libraries that the services need from the device. The defaults are the desktop's stand-ins, which send nothing anywhere.</summary>
public sealed class PlexoraPlatform
{
    public IPlexoraLibrary Library { get; init; } = new DesktopLibrary();

    public IAppAnalytics AppAnalytics { get; init; } = new NoOutsideServices();

    public ICrashReporter CrashReporter { get; init; } = new NoOutsideServices();

    public IAttributionService Attribution { get; init; } = new NoOutsideServices();

    public IAdMediation Mediation { get; init; } = new NoAdNetworks();

    public ISecondAdNetwork SecondNetwork { get; init; } = new NoAdNetworks();
}
