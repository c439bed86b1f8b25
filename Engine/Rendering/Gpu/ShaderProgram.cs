using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>
/// A program for the graphics card, from the texts of its two stages, without the line that names the version.
/// Vertex inputs say their slot: <c>layout(location = 0) in vec3 position;</c>. Matrices work as <c>matrix * vec4(point, 1)</c>.
/// </summary>
internal sealed unsafe class ShaderProgram : IDisposable
{
    private const string Head = "#version 330 core\n";

    private readonly Dictionary<string, int> _places = [];
    private readonly uint _id;

    public ShaderProgram(string name, string vertex, string fragment)
    {
        Name = name;
        var stages = (Compile(Gl.VertexShader, vertex), Compile(Gl.FragmentShader, fragment));
        _id = Gl.CreateProgram();
        Gl.AttachShader(_id, stages.Item1);
        Gl.AttachShader(_id, stages.Item2);
        Gl.LinkProgram(_id);
        Gl.DeleteShader(stages.Item1);
        Gl.DeleteShader(stages.Item2);
        int linked, length;
        Gl.GetProgramiv(_id, Gl.LinkStatus, &linked);
        if (linked != 0)
        {
            Bind("Frame", FrameUniforms.Binding);
            Bind("Bones", SkinnedMeshes.Binding);
            return;
        }
        Gl.GetProgramiv(_id, Gl.InfoLogLength, &length);
        var log = new byte[length + 1];
        fixed (byte* text = log) Gl.GetProgramInfoLog(_id, length, null, text);
        throw Refused(log);
    }

    public string Name { get; }

    public void Use() => Gl.UseProgram(_id);

    // Values go to the program in use. A name that the program doesn't have, or that its compiler dropped, is ignored.

    public void Set(string name, int value) => Gl.Uniform1i(Place(name), value);

    public void Set(string name, float value) => Gl.Uniform1f(Place(name), value);

    public void Set(string name, Vector2 value) => Gl.Uniform2f(Place(name), value.X, value.Y);

    public void Set(string name, Vector3 value) => Gl.Uniform3f(Place(name), value.X, value.Y, value.Z);

    public void Set(string name, Vector4 value) => Gl.Uniform4f(Place(name), value.X, value.Y, value.Z, value.W);

    public void Set(string name, Color value) => Gl.Uniform4f(Place(name), value.R, value.G, value.B, value.A);

    public void Set(string name, in Matrix4x4 value)
    {
        fixed (Matrix4x4* matrix = &value) Gl.UniformMatrix4fv(Place(name), 1, 0, (float*)matrix);
    }

    public void Set(string name, ReadOnlySpan<Matrix4x4> values)
    {
        fixed (Matrix4x4* matrices = values) Gl.UniformMatrix4fv(Place(name), values.Length, 0, (float*)matrices);
    }

    /// <summary>Puts the texture into a numbered slot, from 0 to 15, and tells the program where it is.</summary>
    public void Set(string name, int slot, Texture texture) => Set(name, slot, texture.Id);

    public void Set(string name, int slot, uint texture)
    {
        Gpu.Bind(slot, texture);
        Gl.Uniform1i(Place(name), slot);
    }

    public void Dispose()
    {
        if (Window.IsOpen) Gl.DeleteProgram(_id);
    }

    /// <summary>Blocks of values that many programs share have fixed places.</summary>
    private void Bind(string block, uint binding)
    {
        fixed (byte* name = Encoding.ASCII.GetBytes(block + '\0'))
            if (Gl.GetUniformBlockIndex(_id, name) is var index and not uint.MaxValue) Gl.UniformBlockBinding(_id, index, binding);
    }

    private int Place(string name)
    {
        if (_places.TryGetValue(name, out var place)) return place;
        fixed (byte* bytes = Encoding.ASCII.GetBytes(name + '\0')) place = Gl.GetUniformLocation(_id, bytes);
        _places.Add(name, place);
        return place;
    }

    private uint Compile(uint stage, string text)
    {
        var id = Gl.CreateShader(stage);
        var bytes = Encoding.UTF8.GetBytes(Head + text);
        fixed (byte* start = bytes)
        {
            var source = start;
            var size = bytes.Length;
            Gl.ShaderSource(id, 1, &source, &size);
        }
        Gl.CompileShader(id);
        int compiled, length;
        Gl.GetShaderiv(id, Gl.CompileStatus, &compiled);
        if (compiled != 0) return id;
        Gl.GetShaderiv(id, Gl.InfoLogLength, &length);
        var log = new byte[length + 1];
        fixed (byte* message = log) Gl.GetShaderInfoLog(id, length, null, message);
        throw Refused(log);
    }

    private WindowException Refused(byte[] log)
    {
        Log.Error($"the shader {Name} was refused: {Encoding.UTF8.GetString(log).TrimEnd('\0', '\n')}");
        return new WindowException($"the graphics driver can't run the shader \"{Name}\"");
    }
}
