using System.Collections.Generic;

namespace Engine;

/// <summary>The volumes that the game may change, by name and in decibels.</summary>
public sealed class AudioMixer : Asset
{
    /// <summary>In decibels.</summary>
    public const float Silence = -80;

    [Authored]
    public List<AudioGroup> Groups { get; set; } = [];

    /// <summary>False when no group listens to that name.</summary>
    public bool Set(string parameter, float decibels)
    {
        var found = false;
        foreach (var group in Groups)
        {
            if (group.Parameter != parameter) continue;
            group.Decibels = decibels;
            found = true;
        }
        return found;
    }

    public bool TryGet(string parameter, out float decibels)
    {
        decibels = Groups.Find(group => group.Parameter == parameter)?.Decibels ?? float.NaN;
        return !float.IsNaN(decibels);
    }

    protected internal override void Built()
    {
        foreach (var group in Groups)
            if (group.Parameter.Length == 0) Mistake($"{group.AssetId} has no parameter to change it by");
    }
}
