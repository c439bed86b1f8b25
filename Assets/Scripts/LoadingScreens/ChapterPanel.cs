using System.Globalization;
using Engine;

namespace Tarnwick.LoadingScreens;

/// <summary>Which chapter the player is about to enter.</summary>
public sealed class ChapterPanel : RisingPanel
{
    [Authored(Required = true)] private Label chapterIndexLabel = null!;
    [Authored(Required = true)] private Label chapterTitleLabel = null!;

    /// <summary>Counts from 0.</summary>
    public void Set(int index, string title)
    {
        chapterIndexLabel.Text = string.Create(CultureInfo.InvariantCulture, $"Chapter {index + 1}");
        chapterTitleLabel.Text = title;
    }
}
