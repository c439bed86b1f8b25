using System;
using System.IO;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>The desktop's stand-in for the native library. Events end in the <see cref="EventFile"/> and never leave the machine.</summary>
internal sealed class DesktopLibrary : IPlexoraLibrary
{
    private readonly EventFile? _file = App.KeepsData ? new EventFile(Path.Combine(App.DataFolder, EventFile.Name)) : null;
    private string _sessionId = "";

    public string InstallStore => "desktop";

    public int ApplicationStartTimestamp { get; } = PlexoraManager.CurrentTimestampInSeconds - (int)Time.SinceStart;

    public int EventSequence { get; private set; }

    public string StartSession(string appToken, string gameId)
    {
        _file?.Secrets = [appToken, gameId];
        EventSequence = 0;
        return _sessionId = Guid.NewGuid().ToString();
    }

    public void SendEvent(string eventName, string recordJson, string fps)
    {
        EventSequence++;
        _file?.Append(_sessionId, EventSequence, eventName, recordJson, fps);
    }

    /// <summary>No consent is needed, because no data leaves the machine.</summary>
    public Task ShowConsentDialog() => Task.CompletedTask;

    public Task<string> DetermineAdvertisingId() => Task.FromResult(Guid.Empty.ToString());

    public void ShowRatePopup() => App.OpenAddress(PlexoraSettings.Current.StorePage(PlexoraSettings.Current.BundleId));

    public void InitializeSocial() { }
}
