using System.Globalization;
using Engine;

namespace Tarnwick.LoadingScreens;

/// <summary>Which chapter the player is about to enter.</summary>
public sealed class ChapterPanel : CanvasComponent
{
    [Authored(Required = true)] private Label chapterIndexLabel = null!;
    [Authored(Required = true)] private Label chapterTitleLabel = null!;

    [Authored(Required = true)] public RisingPanel Rising { get; private set; } = null!;

    /// <summary>Counts from 0.</summary>
    public void Set(int index, string title)
    {
        chapterIndexLabel.Text = string.Create(CultureInfo.InvariantCulture, $"Chapter {index + 1}");
        chapterTitleLabel.Text = title;
    }
}
