using System;
using System.IO;
using System.Threading.Tasks;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Utility.Constants;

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

    [Theory]
    [InlineData("header"), InlineData("first entries"), InlineData("last entry")]
    public async Task ADamagedLogIsToldKeptAndTheRestCanBePlayed(string damage)
    {
        var log = StateFile + "-wal";
        using (var server = await ServerProcess.StartAsync(_folder))
        {
            using var player = await TestClient.SignInAsync(server.Address, "somebody");
            server.Kill();
        }
        var bytes = File.ReadAllBytes(log);
        bytes.AsSpan(damage switch { "header" => 0, "first entries" => 4000, _ => bytes.Length - 100 }, 20).Fill(0xAB);
        File.WriteAllBytes(log, bytes);

        if (damage != "last entry")
        {
            Assert.Contains("is damaged and can't be read. Its files are kept in", (await Assert.ThrowsAnyAsync<IOException>(StartAsync)).Message);
            Assert.Equal(bytes, File.ReadAllBytes(Path.Combine(Assert.Single(Directory.GetDirectories(_folder)), "local.db-wal")));
        }
        await using var again = await StartAsync();
        (await TestClient.SignInAsync(again.Address, "somebody")).Dispose();
    }

    [Fact]
    public async Task AClockThatIsSetBackDoesNotStopTheTimeNorANewStart()
    {
        var machine = new ManualTime();
        var start = machine.Now;
        await using (var server = await StartAsync(machine))
        {
            machine.Now = start.AddDays(1);
            using var player = await TestClient.SignInAsync(server.Address, "somebody");
            machine.Now = start;
            Assert.Equal(start.AddDays(1), server.Clock.UtcNow);
            machine.Now = start.AddMinutes(5);
            Assert.Equal(start.AddDays(1).AddMinutes(5), server.Clock.UtcNow);
            var booster = new StartTimerRequest { Id = "PlayerBooster_Timer", System = "PlayerBooster", Duration = 150 };
            await player.CallAsync<object>(ServerRpcConstants.Timers.START, booster);
        }
        machine.Now = start.AddHours(3);
        await using var next = await StartAsync(machine);
        Assert.Equal(start.AddDays(1).AddHours(3), next.Clock.UtcNow);
        // From where the clock has caught up, it is right again.
        machine.Now = start.AddDays(2);
        Assert.Equal(machine.Now, next.Clock.UtcNow);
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

    private Task<LocalServer> StartAsync() => StartAsync(TimeProvider.System);

    private Task<LocalServer> StartAsync(TimeProvider time) => LocalServer.StartAsync(new ServerSettings { Port = 0, StateFolder = _folder, Time = time });

    private sealed class ManualTime : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
