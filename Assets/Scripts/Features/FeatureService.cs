using System.Collections.Generic;

namespace Tarnwick.Features;

/// <summary>Which parts of the game the story has opened so far. Nothing in the game opens one yet.</summary>
public sealed class FeatureService
{
    private readonly HashSet<string> _unlocked = [];

    public bool Unlocked(string feature) => _unlocked.Contains(feature);
}
