using System;
using System.Collections.Generic;
using Engine;

namespace Tarnwick.Utility.Tools;

/// <summary>Shows some of several variants, each time others where that is possible.</summary>
public sealed class ObjectRandomizer : Component
{
    /// <summary>Draws by the time at the start, and leaves everybody else's chance as it was.</summary>
    [Authored] private bool useSystemRandom;
    [Authored] private int activeObjectCount = 1;
    [Authored] private List<SceneObject> objects = [];

    private List<int> _previousIndexes = [];

    [Callable]
    public void Randomize() => Show(Choose(_previousIndexes));

    protected override void Starting()
    {
        var state = Rng.State;
        if (useSystemRandom) Rng.Seed((int)Math.Round(Time.Now * 10));
        var chosen = Choose([]);
        if (useSystemRandom) Rng.State = state;
        Show(chosen);
    }

    private List<int> Choose(List<int> avoided)
    {
        var candidates = new List<int>();
        if (activeObjectCount <= 0) return candidates;
        for (var i = 0; i < objects.Count; i++) candidates.Add(i);
        if (avoided.Count < candidates.Count) candidates.RemoveAll(avoided.Contains);
        while (candidates.Count > activeObjectCount) candidates.RemoveAt(Rng.Range(0, candidates.Count));
        return candidates;
    }

    private void Show(List<int> chosen)
    {
        for (var i = objects.Count - 1; i >= 0; i--) Switch(objects[i], false);
        for (var i = chosen.Count - 1; i >= 0; i--) Switch(objects[chosen[i]], true);
        _previousIndexes = chosen;
    }

    private static void Switch(SceneObject variant, bool on)
    {
        foreach (var child in variant.Transform.Children)
            foreach (var component in child.Object.Components)
                if (component is IObjectRandomizerComponent switched) switched.enabled = on;
        variant.SetActive(on);
    }
}

/// <summary>Something directly below a variant that is switched with it, such as an objective.</summary>
public interface IObjectRandomizerComponent
{
    bool enabled { get; set; }
}
