
namespace Engine;

/// <summary>
/// A way to colour surfaces: a text with one function <c>vec4 shade(vec4 color, vec3 place, vec3 normal)</c>.
/// It can call <c>lit(color, place, normal)</c> for light and shadow, read <c>surfacePlace</c> and everything in
/// Frame.glsl, and declare uniforms (<c>vec4</c> or <c>sampler2D</c>), which get the values of the material by their names.
/// </summary>
[FileEnding(".glsl")]
public sealed class Shader : Asset
{
    private string? _text;

    /// <summary>Values for every shader, below those of its material.</summary>
    public static MaterialValues Globals { get; } = new();

    public string Text
    {
        get => _text ??= ReadSourceText();
        set
        {
            _text = value;
            SurfacePrograms.Clear();
        }
    }

    /// <summary>A switch for all shaders. One that declares <c>uniform vec4 KEYWORD;</c> reads it as <c>KEYWORD.x > 0.5</c>.</summary>
    public static void SetKeyword(string keyword, bool on) => Globals.SetFloat(keyword, on ? 1 : 0);
}
