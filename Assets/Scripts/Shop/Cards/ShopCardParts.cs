using Engine;

namespace Tarnwick.Shop;

// Records describe the look of a card or a popup with these entries. What an entry leaves out stays as the layout has it.

public sealed class ShopCardImage
{
    [Authored] public Sprite? Sprite { get; set; }
    [Authored] public Color? Color { get; set; }
    [Authored] public ImageType? ImageType { get; set; }
    [Authored] public ShopCardRectSettings? ImageRectSettings { get; set; }

    /// <summary>Fills the image and shows it.</summary>
    public void Apply(Image image)
    {
        image.Sprite = Sprite ?? image.Sprite;
        image.Color = Color ?? image.Color;
        image.Type = ImageType ?? image.Type;
        ImageRectSettings?.Apply(image.RectTransform);
        image.Object.SetActive(true);
    }
}

public sealed class ShopCardText
{
    [Authored] public string Title { get; set; } = "";

    /// <summary>The title holds placeholders that the offer's popup fills in.</summary>
    [Authored] public bool ApplyStringFormat { get; set; }
    [Authored] public Color? Color { get; set; }
    [Authored] public float? FontSize { get; set; }
    [Authored] public Alignment? AlignmentOptions { get; set; }
    [Authored] public ShopCardRectSettings? ImageRectSettings { get; set; }

    /// <summary>Fills the label and shows it. A given text replaces the title.</summary>
    public void Apply(Label label, string? text = null)
    {
        label.Text = text ?? Title;
        label.Color = Color ?? label.Color;
        label.FontSize = FontSize ?? label.FontSize;
        label.Alignment = AlignmentOptions ?? label.Alignment;
        ImageRectSettings?.Apply(label.RectTransform);
        label.Object.SetActive(true);
    }
}

/// <summary>A grid that shows the offer's reward as item cells.</summary>
public sealed class ShopCardPanel
{
    [Authored] public ShopCardRectSettings? PanelRectSettings { get; set; }

    /// <summary>Without a sprite the cells stand on the card itself.</summary>
    [Authored] public Sprite? Background { get; set; }
    [Authored] public int CellSize { get; set; } = 150;

    /// <summary>The number of cells in a row.</summary>
    [Authored] public int ConstraintCount { get; set; } = 2;
}

public sealed class ShopParticle
{
    [Authored(Required = true)] public ParticleImage Particle { get; set; } = null!;

    /// <summary>The child index that the effect takes under its parent.</summary>
    [Authored] public int PlacementInHierarchy { get; set; }
    [Authored] public ShopCardRectSettings? ParticleRectSettings { get; set; }
}
