using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What moves an action: controls, or four groups of buttons that make a direction. Blanks separate paths.</summary>
public sealed class InputBinding
{
    private readonly List<InputControl>[] _directions = [[], [], [], []];

    [Authored] public string Name { get; private set; } = "";

    [Authored] public string Path { get; private set; } = "";

    [Authored] public string Up { get; private set; } = "";

    [Authored] public string Down { get; private set; } = "";

    [Authored] public string Left { get; private set; } = "";

    [Authored] public string Right { get; private set; } = "";

    public bool IsComposite => Path.Length == 0;

    /// <summary>The direction of a composite; two keys at once give a diagonal of length 1.</summary>
    internal Vector2 Direction
    {
        get
        {
            var direction = new Vector2(Held(_directions[3]) - Held(_directions[2]), Held(_directions[0]) - Held(_directions[1]));
            return direction.LengthSquared() > 1 ? Vector2.Normalize(direction) : direction;
        }
    }

    /// <summary>Adds the controls of the path and finds those of the directions.</summary>
    internal void Resolve(List<InputControl> controls)
    {
        Find(Path, controls);
        string[] paths = [Up, Down, Left, Right];
        for (var i = 0; i < paths.Length; i++)
        {
            _directions[i].Clear();
            Find(paths[i], _directions[i]);
        }
    }

    private static int Held(List<InputControl> buttons)
    {
        foreach (var button in buttons)
            if (button.Value != Vector2.Zero) return 1;
        return 0;
    }

    private static void Find(string paths, List<InputControl> into)
    {
        foreach (var path in paths.Split(' ', StringSplitOptions.RemoveEmptyEntries)) InputControl.Find(path, into);
    }
}
