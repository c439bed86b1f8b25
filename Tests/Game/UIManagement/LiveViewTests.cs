using System;
using System.Linq;
using Engine;
using Gallery;

namespace Tarnwick.Tests.UIManagement;

public sealed class LiveViewTests : GameTest
{
    public static TheoryData<string> Names => [.. LiveView.FindAll().Select(view => view.Name).Distinct()];

    [Fact]
    public void NoTwoEntriesOfTheGalleryShareAName() =>
        Assert.Empty(Entry.All().GroupBy(entry => entry.Name, StringComparer.OrdinalIgnoreCase).Where(same => same.Count() > 1).Select(same => same.Key));

    [Theory]
    [MemberData(nameof(Names))]
    public void EveryViewShowsItsWholeTextInEveryWindow(string name)
    {
        Entry.Named(name)!.Show();
        Seconds(0.5f);
        foreach (var (width, height) in ((int, int)[])[(540, 960), (1080, 1920), (1920, 1080)])
        {
            Window.Resize(width, height);
            Frames(3);
            var faults = TextFaults();
            Assert.True(faults.Length == 0, $"{name} at {width}x{height}:\n{string.Join('\n', faults)}");
        }
    }
}
