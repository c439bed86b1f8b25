using System;
using System.Numerics;

namespace Engine;

/// <summary>What a clip changes on an object.</summary>
internal enum ChannelKind
{
    Position,
    Rotation,
    Scale,
    Size,
    Color,
    Alpha,
    Active,
}

/// <summary>One moving value of one object, sampled ahead so that playing costs next to nothing.</summary>
internal sealed class ClipChannel
{
    private const float SamplesPerSecond = 60;

    private readonly Vector4[] _samples;
    private readonly bool _steps;

    public ClipChannel(string path, ChannelKind kind, MotionKeys keys, float length, bool loop, bool mirrored, float lag)
        : this(path, kind, SampleCount(length))
    {
        for (var i = 0; i < _samples.Length; i++)
        {
            var time = TimeOf(i);
            if (lag != 0) time = (time + 1 - lag) % 1;
            var value = _steps ? keys.Step(time, loop) : keys.Evaluate(time, loop);
            Set(i, Convert(value, keys.Width, mirrored));
        }
    }

    /// <summary>One whose samples are still to be set, in their order.</summary>
    public ClipChannel(string path, ChannelKind kind, int samples)
    {
        Path = path;
        Kind = kind;
        _steps = kind == ChannelKind.Active;
        _samples = new Vector4[samples];
    }

    public string Path { get; }

    public ChannelKind Kind { get; }

    public static int SampleCount(float length) => Math.Max(1, (int)MathF.Ceiling(length * SamplesPerSecond)) + 1;

    /// <summary>The moment of a sample, from 0 to 1.</summary>
    public float TimeOf(int sample) => (float)sample / (_samples.Length - 1);

    public void Set(int sample, Vector4 value)
    {
        // A quaternion and its negative are the same rotation. Choose the sign that is nearer to the previous sample, so
        // that interpolation takes the short way.
        if (sample > 0 && Kind == ChannelKind.Rotation && Vector4.Dot(value, _samples[sample - 1]) < 0) value = -value;
        _samples[sample] = value;
    }

    /// <summary>At a time from 0 to 1. A rotation comes without its length set to 1.</summary>
    public Vector4 Sample(float time)
    {
        var place = Math.Clamp(time, 0, 1) * (_samples.Length - 1);
        var index = Math.Min((int)place, _samples.Length - 2);
        if (_steps) return _samples[(int)(place + 0.001f)];
        return Vector4.Lerp(_samples[index], _samples[index + 1], place - index);
    }

    /// <summary>The other side of a body moves as in a mirror between left and right.</summary>
    private Vector4 Convert(Vector4 value, int width, bool mirrored)
    {
        switch (Kind)
        {
            case ChannelKind.Rotation:
                if (mirrored) (value.Y, value.Z) = (-value.Y, -value.Z);
                var turn = Rotations.FromEuler(value.X, value.Y, value.Z);
                return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
            case ChannelKind.Position when mirrored:
                return value with { X = -value.X };
            case ChannelKind.Scale when width == 1:
                return new Vector4(value.X);
            default:
                return value;
        }
    }
}
