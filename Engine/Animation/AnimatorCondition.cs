/*
 * Turns the text of a condition into a small value that can be tested again and again without
 * parsing. TryParse picks the test by the number of words and lets the controller resolve the name
 * to an index, so the controller must know its parameters first. Holds gets the parameter's
 * current number from its caller, which looks it up by that index.
 */
using System;
using System.Globalization;

namespace Engine;

/// <summary>One test of a parameter: "Moving", "!Moving", "ActionType = 10" or "Velocity > 0.5".</summary>
internal readonly record struct AnimatorCondition(int Parameter, AnimatorCondition.Test Kind, float Value)
{
    internal enum Test
    {
        Set,
        Unset,
        Equal,
        Different,
        Above,
        Below,
    }

    public bool Holds(float value) => Kind switch
    {
        Test.Set => value != 0,
        Test.Unset => value == 0,
        Test.Equal => value == Value,
        Test.Different => value != Value,
        Test.Above => value > Value,
        _ => value < Value,
    };

    public static bool TryParse(string text, AnimatorController controller, out AnimatorCondition condition, out string problem)
    {
        condition = default;
        problem = "";
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var value = 0f;
        var unset = words is [['!', ..]];
        // Spaces separate the parts: "Velocity > 0.5" has three words and is a comparison, whereas
        // "Velocity>0.5" is one word and is looked up as a name.
        Test? test = words switch
        {
            [_] => unset ? Test.Unset : Test.Set,
            [_, var sign, var number] when float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out value) => sign switch
            {
                "=" => Test.Equal,
                "!=" => Test.Different,
                ">" => Test.Above,
                "<" => Test.Below,
                _ => null,
            },
            _ => null,
        };
        if (test is null)
        {
            problem = $"\"{text.Trim()}\" is no condition such as \"Moving\", \"!Moving\" or \"Velocity > 0.5\"";
            return false;
        }
        var name = unset ? words[0][1..] : words[0];
        var parameter = controller.FindParameter(Animator.Hash(name));
        if (parameter < 0) problem = $"there is no parameter \"{name}\"";
        condition = new AnimatorCondition(parameter, test.Value, value);
        return parameter >= 0;
    }
}
