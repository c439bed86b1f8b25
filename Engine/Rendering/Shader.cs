using System.Collections.Generic;
using System.IO;

namespace Engine;

/// <summary>
/// A way to colour surfaces: a text with one function <c>vec4 shade(vec4 color, vec3 place, vec3 normal)</c>.
/// It can call <c>lit(color, place, normal)</c> for light and shadow, read <c>surfacePlace</c> and everything in
/// Frame.glsl, and declare uniforms, which get the values of the material by their names.
/// </summary>
[FileEnding(".glsl")]
public sealed class Shader : Asset
{
    private string? _text;

    public string Text
    {
        get => _text ??= File.ReadAllText(SourceFile);
        set
        {
            _text = value;
            foreach (var program in Programs.Values) program.Dispose();
            Programs.Clear();
        }
    }

    internal Dictionary<SurfaceKind, ShaderProgram> Programs { get; } = [];
}
