/*
 * Keeps named values in two lists, one for textures and one for everything else. Colours, floats
 * and vectors are all stored as Vector4, so they share their names: a value set as one kind can be
 * read as another. Set and Find do the work for both lists, searching from the start and comparing
 * names by exact case.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Named colours, numbers and textures for a shader. What isn't set keeps the value of whatever lies below.</summary>
public sealed class MaterialValues
{
    private readonly List<KeyValuePair<string, Vector4>> _numbers = [];
    private readonly List<KeyValuePair<string, Texture?>> _textures = [];

    public bool IsEmpty => _numbers.Count == 0 && _textures.Count == 0;

    internal List<KeyValuePair<string, Vector4>> Numbers => _numbers;

    internal List<KeyValuePair<string, Texture?>> Textures => _textures;

    /// <summary>Returns transparent black if the value isn't set.</summary>
    public Color GetColor(string name) => TryGet(name, out var value) ? new Color(value.X, value.Y, value.Z, value.W) : Color.Clear;

    public void SetColor(string name, Color value) => SetVector(name, new Vector4(value.R, value.G, value.B, value.A));

    /// <summary>
    /// Reads X alone, so for a name that was set as a colour this is its red.
    /// </summary>
    public float GetFloat(string name) => TryGet(name, out var value) ? value.X : 0;

    public void SetFloat(string name, float value) => SetVector(name, new Vector4(value, 0, 0, 0));

    public Vector4 GetVector(string name) => TryGet(name, out var value) ? value : default;

    public void SetVector(string name, Vector4 value) => Set(_numbers, name, value);

    /// <summary>
    /// Null means either that the name isn't set or that it was set to null.
    /// </summary>
    public Texture? GetTexture(string name) => Find(_textures, name) is var i and >= 0 ? _textures[i].Value : null;

    /// <summary>
    /// Null is stored like any other value: the entry stays, and IsEmpty is false.
    /// </summary>
    public void SetTexture(string name, Texture? value) => Set(_textures, name, value);

    public void Clear()
    {
        _numbers.Clear();
        _textures.Clear();
    }

    public void CopyFrom(MaterialValues? other)
    {
        Clear();
        if (other is null) return;
        _numbers.AddRange(other._numbers);
        _textures.AddRange(other._textures);
    }

    /// <summary>
    /// Tells a value that is zero from one that isn't set, which lets Material.Color fall back to
    /// white.
    /// </summary>
    internal bool TryGet(string name, out Vector4 value)
    {
        var i = Find(_numbers, name);
        value = i >= 0 ? _numbers[i].Value : default;
        return i >= 0;
    }

    private static void Set<T>(List<KeyValuePair<string, T>> into, string name, T value)
    {
        var i = Find(into, name);
        // Replacing in place keeps each name once in its list, at its old position.
        if (i >= 0) into[i] = new(name, value);
        else into.Add(new(name, value));
    }

    private static int Find<T>(List<KeyValuePair<string, T>> values, string name)
    {
        for (var i = 0; i < values.Count; i++)
            if (string.Equals(values[i].Key, name, StringComparison.Ordinal)) return i;
        return -1;
    }
}
