namespace Engine;

/// <summary>
/// How a surface looks beside its own colours. One material serves many renderers: what should differ on one of
/// them goes into its <see cref="Renderer.SetValues"/>.
/// </summary>
public sealed class Material : Asset
{
    public const string ColorName = "_Color";
    public const string TextureName = "_MainTex";
    public const string FlashName = "_Effect_Flash_Color";

    private Texture? _texture;

    /// <summary>The material of all surfaces that have no other.</summary>
    public static readonly Material Standard = new() { Name = "Standard" };

    /// <summary>None for the usual one, which shows light, shadow and haze.</summary>
    [Authored]
    public Shader? Shader { get; set; }

    [Authored]
    public Color Color
    {
        get => Values.TryGet(ColorName, out var value) ? new Color(value.X, value.Y, value.Z, value.W) : Color.White;
        set => Values.SetColor(ColorName, value);
    }

    [Authored]
    public Texture? Texture
    {
        get => _texture;
        set => Values.SetTexture(TextureName, _texture = value);
    }

    /// <summary>Lets through what lies behind by the alpha of its colour.</summary>
    [Authored]
    public bool Transparent { get; set; }

    /// <summary>Shows its colours as they are, without light and shadow.</summary>
    [Authored]
    public bool Unlit { get; set; }

    /// <summary>Shows its back faces too.</summary>
    [Authored]
    public bool TwoSided { get; set; }

    /// <summary>For a <see cref="RenderPass"/>: the mesh lies over the picture itself, from -1 to 1.</summary>
    [Authored]
    public bool OnScreen { get; set; }

    public MaterialValues Values { get; } = new();

    /// <summary>Plain ones can be merged with others, since all that they say is in the colours of the mesh.</summary>
    internal bool IsPlain => Shader is null && _texture is null && !Transparent && !Unlit && !TwoSided && Color == Color.White;
}
