using Engine;

namespace PlexoraSpace;

/// <summary>Lets the player review the consent: in the mediation's form where the law asks for that one, else in the services' own window.</summary>
internal sealed class PlexoraConsent(IAdMediation mediation, PlexoraLocalization localization)
{
    private GdprPopup? _window;

    public bool Given => Preferences.GetInt(PlexoraKeys.Consent) == 1;

    public void Review()
    {
        if (mediation.InConsentRegion) mediation.ShowConsentForm();
        else if (!_window.IsAlive()) OpenWindow();
    }

    public void Set(bool given)
    {
        mediation.SetUserConsent(given);
        Preferences.Set(PlexoraKeys.Consent, given ? 1 : 0);
        Preferences.Save();
    }

    /// <summary>The address comes from a remote text if there is one, so only http and https addresses are opened.</summary>
    public void OpenLink(string key, string defaultPage)
    {
        var address = localization.NoLocalizationKey(key) ? PlexoraSettings.Current.ConfigServer + defaultPage : localization.GetLocalizedText(key);
        if (!App.OpenAddress(address)) Log.Warning($"[Plexora] The link {key} isn't an absolute http or https address.");
    }

    private void OpenWindow()
    {
        _window = Copies.Instantiate(Content.Get<GdprPopup>("UI/Overlays/GdprPopup"));
        _window.Object.KeepAcrossScenes().Name = "[GdprPopup]";
        _window.Show(this);
    }
}
