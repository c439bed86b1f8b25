/*
 * Turns path text into small values that read the state of Input on demand. Find parses one path
 * and appends what it names to the caller's list; Value, Pressed, Released and Changed then look
 * up the present state by From and Index, so a control keeps no state of its own.
 * InputBinding.Resolve calls Find for each path it accepts, and its Direction tests Value. Find
 * relies on the record's equality to leave out duplicates.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>One thing on a device that a binding reads. Its path is written as "&lt;Keyboard&gt;/w".</summary>
internal readonly record struct InputControl(InputControl.Source From, int Index)
{
    /// <summary>
    /// Decides what Index means: a button id shared by keys, mouse buttons and touches, a touch
    /// number for Position, and nothing for Scroll, where it is 0.
    /// </summary>
    internal enum Source
    {
        Button,
        Position,
        Scroll,
    }

    /// <summary>
    /// A held button gives (1, 0), so the test against zero in InputBinding.Held works for it.
    /// </summary>
    public Vector2 Value => From switch
    {
        Source.Button => Input.Buttons.Held(Index) ? Vector2.UnitX : Vector2.Zero,
        Source.Position => Input.TouchPosition(Index),
        _ => Input.Scroll,
    };

    public bool Pressed => From == Source.Button && Input.Buttons.Pressed(Index);

    public bool Released => From == Source.Button && Input.Buttons.Released(Index);

    public bool Changed => From switch
    {
        Source.Button => Pressed || Released,
        Source.Position => Input.TouchMoved(Index),
        _ => Input.Scroll != Vector2.Zero,
    };

    /// <summary>Adds the controls of a path: several for "touch*", none for a device that isn't supported.</summary>
    public static void Find(string path, List<InputControl> into)
    {
        var parts = path.Split('/');
        if (parts.Length < 2) throw Unknown(path);
        switch (parts[0])
        {
            // Returns before the second part is looked at, so whatever follows the device is
            // accepted and adds nothing.
            case "<Gamepad>":
                return;
            case "<Keyboard>":
                if (!Enum.TryParse<Key>(parts[1], true, out var key)) throw Unknown(path);
                Add(new InputControl(Source.Button, (int)key));
                return;
            case "*":
                if (parts[1] == "{Submit}") Add(new InputControl(Source.Button, (int)Key.Enter));
                else if (parts[1] == "{Cancel}") Add(new InputControl(Source.Button, (int)Key.Escape));
                else throw Unknown(path);
                return;
            case "<Mouse>":
                Add(parts[1] switch
                {
                    "position" => new InputControl(Source.Position, 0),
                    "scroll" => new InputControl(Source.Scroll, 0),
                    "leftButton" => new InputControl(Source.Button, Input.MouseButtonId(MouseButton.Left)),
                    "rightButton" => new InputControl(Source.Button, Input.MouseButtonId(MouseButton.Right)),
                    "middleButton" => new InputControl(Source.Button, Input.MouseButtonId(MouseButton.Middle)),
                    _ => throw Unknown(path),
                });
                return;
            // A touch path of another shape fails this condition and ends in the default case,
            // which throws.
            case "<Touchscreen>" when parts.Length == 3 && parts[1].StartsWith("touch", StringComparison.Ordinal):
                var which = parts[1]["touch".Length..];
                // "touch2" gives first = last = 2, and "touch*" runs from 0 to MaxTouches - 1. A
                // number outside that range, or no number, throws.
                var first = which == "*" ? 0 : int.TryParse(which, out var touch) && touch is >= 0 and < Input.MaxTouches ? touch : throw Unknown(path);
                var last = which == "*" ? Input.MaxTouches - 1 : first;
                for (var i = first; i <= last; i++)
                {
                    // A wrong third part throws in the first round, before this path has added a
                    // control.
                    Add(parts[2] switch
                    {
                        "position" => new InputControl(Source.Position, i),
                        "press" => new InputControl(Source.Button, Input.TouchButton(i)),
                        _ => throw Unknown(path),
                    });
                }
                return;
            default:
                throw Unknown(path);
        }

        // The mouse is touch 0 as well; one change must not count twice.
        void Add(InputControl control)
        {
            if (!into.Contains(control)) into.Add(control);
        }
    }

    private static FormatException Unknown(string path) => new($"\"{path}\" names no control such as <Keyboard>/w or <Mouse>/position");
}
