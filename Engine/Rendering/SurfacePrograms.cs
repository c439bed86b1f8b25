/*
 * Picks, builds and keeps the shader programs for surfaces. Both forms of Use turn a material or a
 * pass into flags and ask Get, which looks in a dictionary and on a miss has Build put a head of
 * #define lines before the embedded GLSL texts. They then activate the program and set its
 * uniforms, so Use must come before the draw call. Clear empties the dictionary, which makes the
 * next Get compile afresh; setting Shader.Text calls it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Engine;

/// <summary>What a program for surfaces must be able to do. Each combination is compiled when it is first drawn.</summary>
[Flags]
internal enum SurfaceKind
{
    Still = 1,
    Instanced = 2,
    Skinned = 4,
    Depth = 8,
    Textured = 16,
    Unlit = 32,
    Transparent = 64,
    TwoSided = 128,
    Silhouette = 256,
    Screen = 512,
}

internal static class SurfacePrograms
{
    public const int MaxBones = 80;

    private static readonly Dictionary<(SurfaceKind, Shader?), ShaderProgram> Programs = [];
    private static readonly Dictionary<string, string> Texts = [];

    public static SurfaceKind KindOf(Material material, Texture? texture) =>
        (texture is null ? 0 : SurfaceKind.Textured) | (material.Unlit ? SurfaceKind.Unlit : 0)
        | (material.Transparent ? SurfaceKind.Transparent : 0) | (material.TwoSided ? SurfaceKind.TwoSided : 0);

    public static ShaderProgram Get(SurfaceKind kind, Shader? shader = null)
    {
        // Depth needs none of a material's looks, so those flags and the shader are dropped and
        // all materials share a few programs: Depth, Instanced and Textured (8 + 2 + 16) become
        // 10.
        if ((kind & SurfaceKind.Depth) != 0)
            (kind, shader) = (kind & (SurfaceKind.Depth | SurfaceKind.Still | SurfaceKind.Instanced | SurfaceKind.Skinned), null);
        // A fallback is also stored under the shader that failed, so that one isn't compiled again
        // at each draw.
        if (!Programs.TryGetValue((kind, shader), out var program)) Programs.Add((kind, shader), program = BuildOrUsual(kind, shader));
        return program;
    }

    /// <summary>Makes the card ready for surfaces of a material, with the values of one renderer over it.</summary>
    public static ShaderProgram Use(SurfaceKind how, Material material, MaterialValues? own = null)
    {
        var program = Get(how | KindOf(material, own?.GetTexture(Material.TextureName) ?? material.Texture), material.Shader);
        program.Use();
        program.Set("groundShade", GroundShade.Slot);
        var slot = GroundShade.Slot + 1;
        // Later values win: those for all shaders, then the material's, then the renderer's. The
        // slot counts on through the three calls, so no two textures share one.
        if (material.Shader is not null) Give(program, Shader.Globals, ref slot);
        Give(program, material.Values, ref slot);
        if (own is not null) Give(program, own, ref slot);
        Gpu.SetState(material.Transparent ? BlendMode.Alpha : BlendMode.Opaque, material.Transparent ? DepthMode.Test : DepthMode.TestAndWrite,
            !material.TwoSided);
        return program;
    }

    /// <summary>For passes that show only the shape. Of the material they ask whether its back counts too.</summary>
    public static void Use(SurfaceKind how, PassKind pass, Material? material = null)
    {
        if (material is not null) Gpu.SetCulling(!material.TwoSided);
        // Here every pass but Shadow gets the silhouette program, so Picture has to take the other
        // Use, as it does in MeshGroup.
        var program = Get(how | (pass == PassKind.Shadow ? SurfaceKind.Depth : SurfaceKind.Silhouette));
        program.Use();
        if (pass == PassKind.Silhouette) program.Set("silhouette", Silhouettes.Color);
    }

    private static void Give(ShaderProgram program, MaterialValues values, ref int slot)
    {
        // Tint and flash are left out because they travel with each instance, packed by
        // MovingPart.Update.
        foreach (var (name, value) in values.Numbers)
            if (name is not (Material.ColorName or Material.FlashName)) program.Set(name, value);
        foreach (var (name, texture) in values.Textures)
            if (texture.IsAlive()) program.Set(name, slot++, texture);
    }

    /// <summary>After a change of quality or of a shader, or when the window is gone.</summary>
    public static void Clear()
    {
        foreach (var program in Programs.Values) program.Dispose();
        Programs.Clear();
    }

    public static string Read(string file)
    {
        if (Texts.TryGetValue(file, out var text)) return text;
        using var stream = typeof(SurfacePrograms).Assembly.GetManifestResourceStream(file)
            ?? throw new InvalidOperationException($"the engine was built without {file}");
        // Build searches for SHADE between two bare line feeds and wouldn't find it in a text with
        // Windows line endings.
        return Texts[file] = new StreamReader(stream, Encoding.UTF8).ReadToEnd().ReplaceLineEndings("\n");
    }

    /// <summary>If a shader in the content has a mistake, that is logged once, and the usual shader is used.</summary>
    private static ShaderProgram BuildOrUsual(SurfaceKind kind, Shader? shader)
    {
        // Without a custom shader there is nothing to fall back on, so the filter lets the
        // exception go on to the caller.
        try
        {
            return Build(kind, shader);
        }
        catch (WindowException) when (shader is not null)
        {
            return Build(kind, null);
        }
    }

    private static ShaderProgram Build(SurfaceKind kind, Shader? shader)
    {
        var head = new StringBuilder();
        // Instanced with Textured gives "#define INSTANCED" and "#define TEXTURED". A flag that is
        // renamed therefore needs the same change in the GLSL texts.
        foreach (var flag in Enum.GetValues<SurfaceKind>())
            if ((kind & flag) != 0)
                head.Append("#define ").Append(flag == SurfaceKind.TwoSided ? "TWO_SIDED" : flag.ToString().ToUpperInvariant()).Append('\n');
        head.Append($"#define MAX_BONES {MaxBones}\n#define SHADOW_WIDTH {Quality.ShadowWidth}\n#define SHADOW_SIZE {Quality.ShadowSize}\n");
        if (Quality.ShadesGround) head.Append("#define GROUND_SHADE\n");
        if (shader is not null) head.Append("#define CUSTOM\n");
        head.Append(Read("Frame.glsl"));
        var fragment = (kind & SurfaceKind.Depth) != 0 ? Read("DepthFragment.glsl") : Read("WorldFragment.glsl").Replace("\nSHADE\n", $"\n{shader?.Text}\n");
        return new ShaderProgram(shader?.Name ?? $"surface ({kind})", head + Read("WorldVertex.glsl"), head + fragment);
    }
}
