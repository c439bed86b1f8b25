using System.Collections.Generic;

namespace Tarnwick;

/// <summary>Knows all enabled skies, so that the one before comes back when the last one goes.</summary>
public sealed class SkyManager
{
    public const string SkyCubampKeyword = "_SKY_CUBEMAP";
    public const string SkyImageKeyword = "_SKY_IMAGE";

    private readonly List<Sky> _objects = [];

    public enum SkyType
    {
        Cubemap = 0,
        Image = 1,
    }

    public static SkyManager Instance { get; } = new();

    /// <summary>Null while no sky is enabled.</summary>
    public Sky? GetActiveSky() => _objects.Count > 0 ? _objects[^1] : null;

    public void RegisterObject(Sky sky)
    {
        if (!_objects.Contains(sky)) _objects.Add(sky);
        SkyRendererer.UpdateSky();
    }

    public void UnregisterObject(Sky sky)
    {
        if (_objects.Remove(sky)) SkyRendererer.UpdateSky();
    }
}
