/*
 * Exposes the authored parts of a hero grid and its cards, so that a view can fill them from
 * outside. HeroPanel hands out its title and cards. Each HeroCard takes one goon through
 * SetGoonEntity, which sets only the icon; the other parts are left to the view, and the nullable
 * ones are null unless authored.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Goons;

namespace Tarnwick.UIManagement.Components;

/// <summary>A titled grid of hero cards. The view that uses it fills the cards.</summary>
public sealed class HeroPanel : CanvasComponent
{
    [Authored(Required = true)] public Label Title { get; private set; } = null!;
    [Authored] public IReadOnlyList<HeroCard> Cards { get; private set; } = [];
}

/// <summary>The card of one goon.</summary>
public sealed class HeroCard : CanvasComponent
{
    [Authored(Required = true)] public LoadableImage IconLoadableImage { get; private set; } = null!;
    [Authored] public ProgressBar.ProgressBar? ProgressBar { get; private set; }
    [Authored] public SceneObject? InfoBar { get; private set; }
    [Authored] public Image? BackgroundImage { get; private set; }
    [Authored] public LoadableImage? InfoBarIconLoadableImage { get; private set; }
    [Authored] public LoadableImage? SpecialityIconLoadableImage { get; private set; }
    [Authored] public Label? InfoBarTitle { get; private set; }
    [Authored] public IReadOnlyList<Image> StarFillImages { get; private set; } = [];

    public GoonItemEntity? GoonEntity { get; private set; }

    /// <summary>
    /// LoadableImage ignores a sprite it already holds, so passing the same goon again does not
    /// reload the icon.
    /// </summary>
    public void SetGoonEntity(GoonItemEntity goonEntity)
    {
        GoonEntity = goonEntity;
        IconLoadableImage.SetSprite(goonEntity.Sprite);
    }
}
