using System;
using System.IO;
using System.Threading.Tasks;

namespace GameServer.Tests;

public sealed class StateFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("gameserver-").FullName;

    private string StateFile => Path.Combine(_folder, "local.db");

    [Theory]
    [InlineData("emptied", "is empty"), InlineData("cut off", "is damaged"), InlineData("header", "is damaged"), InlineData("page", "is damaged")]
    public async Task ADamagedFileIsNamedAndLeftAsItIs(string damage, string expected)
    {
        await using (var server = await StartAsync()) (await TestClient.SignInAsync(server.Address, "somebody")).Dispose();
        var bytes = File.ReadAllBytes(StateFile);
        if (damage is "header" or "page") bytes.AsSpan(damage == "header" ? 0 : 3 * 4096, 4096).Fill(0xAB);
        else bytes = bytes[..(damage == "emptied" ? 0 : bytes.Length / 2)];
        File.WriteAllBytes(StateFile, bytes);

        var failure = await Assert.ThrowsAnyAsync<IOException>(StartAsync);
        Assert.Contains($"{StateFile} {expected}. Restore it", failure.Message);
        Assert.Equal(bytes, File.ReadAllBytes(StateFile));
    }

    [Fact]
    public async Task OnlyTheOwnerCanReadTheFilesEvenIfTheyWereOpenBefore()
    {
        if (OperatingSystem.IsWindows()) return;
        await (await StartAsync()).DisposeAsync();
        File.SetUnixFileMode(StateFile, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.OtherRead);

        await using var server = await StartAsync();
        using var player = await TestClient.SignInAsync(server.Address, "somebody");
        foreach (var file in Directory.GetFiles(_folder)) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    public void Dispose() => Directory.Delete(_folder, true);

    private Task<LocalServer> StartAsync() => LocalServer.StartAsync(new ServerSettings { Port = 0, StateFolder = _folder });
}
