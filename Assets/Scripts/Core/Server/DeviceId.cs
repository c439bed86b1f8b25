using System;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Tarnwick.Core.Registries;

namespace Tarnwick.Core.Server;

/// <summary>
/// What a guest's account hangs on. Whoever knows it can sign in as that guest, so it is stored protected, and others
/// only see its hash.
/// </summary>
public static class DeviceId
{
    public static string Value
    {
        get
        {
            var stored = Credentials.Reveal(Preferences.GetText(RegistryConstants.DEVICE_ID));
            if (stored.Length > 0) return stored;
            Preferences.Set(RegistryConstants.DEVICE_ID, Credentials.Protect(Credentials.InstallationId));
            return Credentials.InstallationId;
        }
    }

    public static string Hash => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Value)));
}
