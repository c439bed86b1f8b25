/*
 * Checks three decisions that depend on the machine: which addresses may be opened, which graphics
 * chips share the main memory, and where a remembered window goes. The cases are plain data and
 * need no browser or second display, as the opener is replaced and the displays are passed in.
 */
using System.Collections.Generic;
using System.Linq;

namespace Engine.Tests;

public class AppTests : EngineTest
{
    [Theory]
    [InlineData("https://help.example/page?id=1", true)]
    [InlineData("http://localhost:8080", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/true", false)]
    [InlineData("help.example/page", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void OnlyWebAddressesAreOpened(string address, bool opens)
    {
        var opened = new List<string>();
        // The opener is static, so finally puts it back even when an assertion fails.
        var before = App.AddressOpener;
        App.AddressOpener = opened.Add;
        try
        {
            Assert.Equal(opens, App.OpenAddress(address));
            Assert.Equal(opens ? 1 : 0, opened.Count);
        }
        finally
        {
            App.AddressOpener = before;
        }
    }

    /// <summary>
    /// The 15,000 reported for an Intel chip must not outweigh its name, and "RX" alone doesn't
    /// make a separate card.
    /// </summary>
    [Theory]
    [InlineData("Intel(R) UHD Graphics 620", 0, true)]
    [InlineData("Mesa Intel(R) Xe Graphics (TGL GT2)", 15_000, true)]
    [InlineData("AMD Radeon 780M (radeonsi, phoenix, LLVM 19.1.1)", 4096, true)]
    [InlineData("AMD Radeon(TM) RX Vega 10 Graphics", 2048, true)]
    [InlineData("Apple M2", 0, true)]
    [InlineData("AMD Radeon RX 6700 XT", 12_288, false)]
    [InlineData("NVIDIA GeForce RTX 3060/PCIe/SSE2", 12_288, false)]
    public void AGpuThatSharesTheMachinesMemoryIsRecognised(string name, int reportedMemory, bool integrated) =>
        Assert.Equal(integrated, Device.IsIntegratedGraphics(name, reportedMemory));

    /// <summary>
    /// Second case: most of the window lies on the right display, so it moves to 1920 and up to
    /// 1080 - 600 = 480. Last case: it touches no display, so it is centred on the first, at (1920
    /// - 800) / 2 = 560.
    /// </summary>
    [Theory]
    [InlineData("2000 100 800 600", "2000 100 800 600")]
    [InlineData("1800 600 800 600", "1920 480 800 600")]
    [InlineData("-40 20 3000 2000", "0 0 1920 1080")]
    [InlineData("5000 100 800 600", "560 240 800 600")]
    public void ARememberedWindowFitsTheDisplaysOfToday(string place, string fitted) =>
        Assert.Equal(ReadRect(fitted), WindowPlace.Fit(ReadRect(place), [new Rect(0, 0, 1920, 1080), new Rect(1920, 0, 1920, 1080)]));

    private static Rect ReadRect(string text) => text.Split(' ').Select(float.Parse).ToArray() is [var x, var y, var width, var height]
        ? new Rect(x, y, width, height) : default;
}
