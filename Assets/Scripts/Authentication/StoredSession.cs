using Engine;
using Tarnwick.Core.Registries;
using Tarnwick.Server.Transport;

namespace Tarnwick.Authentication;

/// <summary>What stays on this device of a sign-in: protected tokens, and how the player signed in.</summary>
internal static class StoredSession
{
    public static string AuthToken => Credentials.Reveal(Preferences.GetText(RegistryConstants.AUTH_TOKEN));

    public static string RefreshToken => Credentials.Reveal(Preferences.GetText(RegistryConstants.REFRESH_TOKEN));

    public static bool HasKind => Preferences.Has(RegistryConstants.AUTH_PROVIDER);

    /// <summary>By the platform's game account; else as a guest, by the device.</summary>
    public static bool ByProvider
    {
        get => Preferences.GetInt(RegistryConstants.AUTH_PROVIDER) == 1;
        set => Registry.Set(RegistryConstants.AUTH_PROVIDER, value);
    }

    public static void Write(GameServerSession session)
    {
        Preferences.Set(RegistryConstants.AUTH_TOKEN, Credentials.Protect(session.AuthToken));
        Preferences.Set(RegistryConstants.REFRESH_TOKEN, Credentials.Protect(session.RefreshToken));
    }

    public static void DeleteTokens()
    {
        Preferences.Delete(RegistryConstants.AUTH_TOKEN);
        Preferences.Delete(RegistryConstants.REFRESH_TOKEN);
    }
}
