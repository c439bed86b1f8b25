using System;

namespace Engine.Recipes;

/// <summary>Lets through what is low, high or around a frequency, which may move while it runs.</summary>
internal struct Filter
{
    private float _g;
    private float _k;
    private float _scale;
    private float _first;
    private float _second;

    /// <param name="resonance">0.7 is flat, more rings.</param>
    public void Tune(float hertz, float resonance = 0.7f)
    {
        _g = MathF.Tan(MathF.PI * Math.Clamp(hertz, 10, 20000) / AudioOutput.SampleRate);
        _k = 1 / resonance;
        _scale = 1 / (1 + _g * (_g + _k));
    }

    public float Low(float sample)
    {
        Step(sample, out var low, out _);
        return low;
    }

    public float High(float sample)
    {
        Step(sample, out var low, out var band);
        return sample - _k * band - low;
    }

    /// <summary>Keeps the level of the band, however narrow it is.</summary>
    public float Band(float sample)
    {
        Step(sample, out _, out var band);
        return band * _k;
    }

    private void Step(float sample, out float low, out float band)
    {
        var v = sample - _second;
        band = _scale * (_first + _g * v);
        low = _second + _g * band;
        _first = 2 * band - _first;
        _second = 2 * low - _second;
    }
}
