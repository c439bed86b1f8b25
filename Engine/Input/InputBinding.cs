using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What moves an action: controls, or four groups of buttons that make a direction. Blanks separate paths.</summary>
public sealed class InputBinding
{
    private readonly List<InputControl>[] _directions = [[], [], [], []];

    [Authored] public string Name { get; init; } = "";

    [Authored] public string Path { get; init; } = "";

    [Authored] public string Up { get; init; } = "";

    [Authored] public string Down { get; init; } = "";

    [Authored] public string Left { get; init; } = "";

    [Authored] public string Right { get; init; } = "";

    public bool IsComposite => Path.Length == 0;

    /// <summary>A mask is a binding that tells only what matters: a name, a path, or both.</summary>
    public bool Matches(InputBinding mask) => (mask.Name.Length == 0 || mask.Name == Name) && (mask.Path.Length == 0 || mask.Path == Path);

    /// <summary>The direction of a composite; two keys at once give a diagonal of length 1.</summary>
    internal Vector2 Direction
    {
        get
        {
            var direction = new Vector2(Held(_directions[3]) - Held(_directions[2]), Held(_directions[0]) - Held(_directions[1]));
            return direction.LengthSquared() > 1 ? Vector2.Normalize(direction) : direction;
        }
    }

    internal InputBinding Copy() => new() { Name = Name, Path = Path, Up = Up, Down = Down, Left = Left, Right = Right };

    /// <summary>Adds the controls of the path and finds those of the directions.</summary>
    internal void Resolve(List<InputControl> controls, Func<string, bool> counts)
    {
        Find(Path, controls, counts);
        string[] paths = [Up, Down, Left, Right];
        for (var i = 0; i < paths.Length; i++)
        {
            _directions[i].Clear();
            Find(paths[i], _directions[i], counts);
        }
    }

    private static int Held(List<InputControl> buttons)
    {
        foreach (var button in buttons)
            if (button.Value != Vector2.Zero) return 1;
        return 0;
    }

    private static void Find(string paths, List<InputControl> into, Func<string, bool> counts)
    {
        foreach (var path in paths.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (counts(path)) InputControl.Find(path, into);
    }
}
