using System.Collections.Generic;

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
}
