using System;
using System.IO;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Engine;

public enum NetworkKind
{
    None,
    Local,

    /// <summary>A mobile network, where the player may pay for each byte.</summary>
    Carrier,
}

/// <summary>Facts about the machine. Those about the GPU are known once the window is open.</summary>
public static class Device
{
    private static bool _watched;
    private static volatile NetworkKind _network;

    /// <summary>Raised on the game thread, but only after <see cref="Network"/> has been read once.</summary>
    public static event Action? OnNetworkChanged;

    /// <summary>The manufacturer's name for the machine, or an empty text if it is unknown.</summary>
    public static string Model { get; } = ReadModel();

    /// <summary>Null on a desktop.</summary>
    public static IAndroidDevice? Android { get; set; }

    public static string System => RuntimeInformation.OSDescription;

    /// <summary>The language as two letters, such as "en".</summary>
    public static string Language { get; } = ReadLanguage();

    /// <summary>The memory in megabytes.</summary>
    public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public static string GraphicsName { get; private set; } = "";

    /// <summary>The GPU's memory in megabytes, or 0 if the CPU renders.</summary>
    public static int GraphicsMemory { get; private set; }

    /// <summary>True if the GPU shares the machine's memory. Such chips are slow, however much memory they report.</summary>
    public static bool HasIntegratedGraphics { get; private set; }

    /// <summary>The loopback interface counts as a local network, because the game server may run on this machine.</summary>
    public static NetworkKind Network
    {
        get
        {
            if (_watched) return _network;
            _watched = true;
            _network = ReadNetwork();
            NetworkChange.NetworkAddressChanged += static (_, _) =>
            {
                var now = ReadNetwork();
                if (now == _network) return;
                _network = now;
                MainThread.Post(static () => Guard.Raise(OnNetworkChanged));
            };
            return _network;
        }
    }

    /// <summary>Most integrated GPUs report no memory of their own. The others are recognised by name.</summary>
    public static bool IsIntegratedGraphics(string name, int reportedMemory) =>
        reportedMemory == 0 || name.Contains("Intel") || name.Contains("Radeon") && IsRadeonInProcessor(name);

    internal static void ReadGraphics()
    {
        GraphicsName = Gl.ReadText(Gl.Renderer);
        var software = GraphicsName.Contains("llvmpipe") || GraphicsName.Contains("softpipe") || GraphicsName.Contains("GDI Generic");
        var reported = Gl.ReadMemory();
        HasIntegratedGraphics = IsIntegratedGraphics(GraphicsName, reported);
        GraphicsMemory = software ? 0 : reported > 0 ? reported : Memory / 2;
    }

    /// <summary>Cards are named "RX" or "Pro" with a number. The chips in processors are "Graphics", "Vega 8" or "780M".</summary>
    private static bool IsRadeonInProcessor(string name) => name.Contains(" Graphics") || !(name.Contains("RX ") || name.Contains("Pro "));

    private static string ReadModel()
    {
        try
        {
            return OperatingSystem.IsLinux() ? File.ReadAllText("/sys/class/dmi/id/product_name").Trim() : "";
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }

    private static string ReadLanguage()
    {
        var locale = OperatingSystem.IsWindows() ? ReadWindowsLocale()
            : Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all
            : Environment.GetEnvironmentVariable("LANG") ?? "";
        return locale.Length >= 2 && char.IsAsciiLetterLower(locale[0]) && (locale.Length == 2 || !char.IsAsciiLetter(locale[2])) ? locale[..2] : "en";
    }

    private static string ReadWindowsLocale()
    {
        var name = new char[85];
        return GetUserDefaultLocaleName(name, name.Length) > 0 ? new string(name).TrimEnd('\0') : "";
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);

    private static NetworkKind ReadNetwork()
    {
        var (loopback, carrier) = (false, false);
        foreach (var network in NetworkInterface.GetAllNetworkInterfaces())
        {
            if (network.OperationalStatus == OperationalStatus.Down) continue;
            if (network.NetworkInterfaceType == NetworkInterfaceType.Loopback) loopback = true;
            else if (network.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2) carrier = true;
            else return NetworkKind.Local;
        }
        return carrier ? NetworkKind.Carrier : loopback ? NetworkKind.Local : NetworkKind.None;
    }
}
