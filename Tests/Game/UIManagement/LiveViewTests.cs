/*
 * Shows each live view of the gallery in four window sizes and collects faults of text and place,
 * and in two of them also compares keys and mouse through ListRound. The views are found by name,
 * which is why another test keeps the names unique.
 */
using System;
using System.Linq;
using Engine;
using Gallery;

namespace Tarnwick.Tests.UIManagement;

public sealed class LiveViewTests : GameTest
{
    public static TheoryData<string> Names => [.. LiveView.FindAll().Select(view => view.Name).Distinct()];

    /// <summary>
    /// Case is ignored, so names that differ only in capitals count as the same.
    /// </summary>
    [Fact]
    public void NoTwoEntriesOfTheGalleryShareAName() =>
        Assert.Empty(Entry.All().GroupBy(entry => entry.Name, StringComparer.OrdinalIgnoreCase).Where(same => same.Count() > 1).Select(same => same.Key));

    [Theory]
    [MemberData(nameof(Names))]
    public void EveryViewFitsIntoEveryWindow(string name)
    {
        Entry.Named(name)!.Show();
        Seconds(0.5f);
        foreach (var (width, height) in ((int, int)[])[(1920, 1080), (1280, 720), (1024, 768), (540, 960)])
        {
            Window.Resize(width, height);
            Frames(3);
            var faults = Faults();
            // The task panel may still be sliding in.
            for (var waits = 0; faults.Length > 0 && waits < 6; waits++)
            {
                // Up to six waits of half a second; a fault that is still there after 3 seconds is
                // real.
                Seconds(0.5f);
                faults = Faults();
            }
            // One of these windows is wide, and the other tall.
            if (faults.Length == 0 && width is 1280 or 540) faults = [.. ListRound.Faults()];
            Assert.True(faults.Length == 0, $"{name} at {width}x{height}:\n{string.Join('\n', faults)}");
        }
    }

    private static string[] Faults() => [.. TextFaults(), .. PlaceFaults()];
}
