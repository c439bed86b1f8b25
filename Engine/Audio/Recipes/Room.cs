using System;

namespace Engine.Recipes;

/// <summary>The echo of a room: eight ways for the sound to wander about, each fed by all the others.</summary>
internal sealed class Room
{
    private static readonly int[] Ways = [1013, 1259, 1481, 1733, 1987, 2287, 2593, 2879];

    private readonly float[][] _lines = Array.ConvertAll(Ways, length => new float[length]);
    private readonly int[] _at = new int[Ways.Length];
    private readonly float[] _dull = new float[Ways.Length];
    private readonly float[] _kept = new float[Ways.Length];

    /// <param name="seconds">Until the echo has died away.</param>
    public Room(float seconds)
    {
        for (var i = 0; i < Ways.Length; i++) _kept[i] = MathF.Exp(-6.9f * Ways[i] / (seconds * AudioOutput.SampleRate));
    }

    /// <summary>Puts the echo in place of the sound.</summary>
    public void Fill(Tape tape)
    {
        Span<float> sounds = stackalloc float[Ways.Length];
        var left = tape.Left;
        var right = tape.Right;
        tape.Used = tape.Length;
        for (var i = 0; i < tape.Length; i++)
        {
            var sum = 0f;
            for (var way = 0; way < Ways.Length; way++)
            {
                // Walls take the highs first.
                _dull[way] += 0.55f * (_lines[way][_at[way]] * _kept[way] - _dull[way]);
                sounds[way] = _dull[way];
                sum += _dull[way];
            }
            var (fromLeft, fromRight) = (left[i], right[i]);
            (left[i], right[i]) = (0, 0);
            for (var way = 0; way < Ways.Length; way++)
            {
                var isLeft = (way & 1) == 0;
                _lines[way][_at[way]] = sounds[way] - sum * 2 / Ways.Length + (isLeft ? fromLeft : fromRight);
                _at[way] = (_at[way] + 1) % Ways[way];
                if (isLeft) left[i] += sounds[way] * 0.5f;
                else right[i] += sounds[way] * 0.5f;
            }
        }
    }
}
