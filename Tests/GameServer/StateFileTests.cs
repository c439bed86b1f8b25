/*
 * Checks that the state file survives damage, a lost log, a full disk, a clock set back and a lost
 * device key. Most tests run PlayAsync, which starts a server, signs in and stops it again, then
 * change the files while no server has them open, and start once more. Getting the same player id
 * back proves that the state was kept, since signing in with an unknown device creates a new
 * player. ManualTime stands for the machine's clock and can be handed from one server to the next.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Text.Json;
using System.Threading.Tasks;
using Microsoft.Data.Sqlite;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Utility.Constants;

namespace GameServer.Tests;

public sealed class StateFileTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so each starts with an empty folder, and Dispose
    /// deletes it.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("gameserver-").FullName;

    private string StateFile => Path.Combine(_folder, "local.db");
    private string Copy => StateFile + ".copy";
    /// <summary>
    /// SQLite keeps its write-ahead log beside the database under this name.
    /// </summary>
    private string Log => StateFile + "-wal";

    [Theory]
    [InlineData("missing"), InlineData("emptied"), InlineData("cut off"), InlineData("header"), InlineData("page"), InlineData("text")]
    public async Task ADamagedFileIsKeptAndItsCopyTakesItsPlace(string damage)
    {
        var player = await PlayAsync();
        // With the old copy gone, a file of that name must come from the next start, so it
        // contains the player created above.
        File.Delete(Copy);
        // Each good start renews the copy.
        await using (await StartAsync())
            while (!File.Exists(Copy)) await Task.Delay(20);
        var damaged = Damage(damage);

        // Where the damaged files can't be kept, nothing changes.
        File.WriteAllText(StateFile + ".damaged", "");
        await Assert.ThrowsAnyAsync<IOException>(StartAsync);
        // The copy is the last good state here, so a start that can't put the damaged files aside
        // must not use it up.
        Assert.True(File.Exists(Copy));
        File.Delete(StateFile + ".damaged");

        // This start fails too, but it has moved the damaged files into a folder of their own. The
        // copy takes over at the next start, which PlayAsync makes at the end.
        var message = (await Assert.ThrowsAnyAsync<IOException>(StartAsync)).Message;
        var kept = Assert.Single(Directory.GetDirectories(_folder));
        Assert.Contains($"kept in {kept}. Start the game again to go on with its copy from {DateTime.Now:yyyy-MM-dd}", message);
        // A missing file leaves no bytes to compare.
        if (damage != "missing") Assert.Equal(damaged, File.ReadAllBytes(Path.Combine(kept, "local.db")));
        Assert.Equal(player, await PlayAsync());
    }

    [Fact]
    public async Task ADamagedFileWithoutACopyIsNamedAndLeftAsItIs()
    {
        await PlayAsync();
        File.Delete(Copy);
        var damaged = Damage("page");
        Assert.Contains($"{StateFile} is damaged. Restore it", (await Assert.ThrowsAnyAsync<IOException>(StartAsync)).Message);
        Assert.Equal(damaged, File.ReadAllBytes(StateFile));
    }

    /// <summary>
    /// Three entries wait in the log. A broken header makes all of it unreadable and leaves 0, a
    /// broken end costs the last entry and leaves 2. The player is in the main file and survives
    /// each case.
    /// </summary>
    [Theory]
    [InlineData("nothing", 3), InlineData("the header", 0), InlineData("the last entry", 2)]
    public async Task ADamagedLogCostsOnlyWhatCannotBeRead(string damage, int entriesLeft)
    {
        var player = await PlayAsync();
        var log = LeaveLog();
        // Overwrites two bytes, either at the very start or 100 bytes before the end. SQLite
        // checks a checksum for each frame of the log and stops at the first that doesn't match,
        // so the earlier entries still count.
        if (damage != "nothing") log.AsSpan(damage == "the header" ? 0 : log.Length - 100, 2).Fill(0xAB);
        File.WriteAllBytes(Log, log);
        Assert.Equal(player, await PlayAsync());
        Assert.Equal(entriesLeft, CountEntries());
    }

    [Fact]
    public async Task AfterAFirstStartOnAFullDiskTheNextOneWorks()
    {
        if (OperatingSystem.IsWindows()) return;
        var (program, settings) = (Path.Combine(AppContext.BaseDirectory, "GameServer.dll"), Path.Combine(_folder, "settings.json"));
        await File.WriteAllTextAsync(settings, JsonSerializer.Serialize(new { port = 0, stateFolder = _folder }));
        // The shell lets no file grow beyond 8 KB.
        var start = new ProcessStartInfo("bash", ["-c", "trap '' XFSZ; ulimit -f 8; exec dotnet \"$@\"", "-", program, settings])
        {
            RedirectStandardError = true,
            // Else .NET itself needs a large file.
            Environment = { ["DOTNET_EnableWriteXorExecute"] = "0" },
        };
        using var server = Process.Start(start)!;
        // With XFSZ ignored, a write beyond the limit returns an error that the server can report,
        // where the signal would end it. Reading to the end waits until the process closes its
        // error output.
        Assert.Contains("Check that the disk has free space", await server.StandardError.ReadToEndAsync());
        // Runs in the same folder without the limit, so whatever the failed start left there must
        // not get in the way.
        await PlayAsync();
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
            // The machine goes back a day but the server's time stays where it was, then moves on
            // at the machine's pace: five minutes later it is at one day and five minutes.
            machine.Now = start;
            Assert.Equal(start.AddDays(1), server.Clock.UtcNow);
            machine.Now = start.AddMinutes(5);
            Assert.Equal(start.AddDays(1).AddMinutes(5), server.Clock.UtcNow);
            var booster = new StartTimerRequest { Id = "PlayerBooster_Timer", System = "PlayerBooster", Duration = 150 };
            await player.CallAsync<object>(ServerRpcConstants.Timers.START, booster);
        }
        machine.Now = start.AddHours(3);
        await using var next = await StartAsync(machine);
        // The lead of one day outlives the restart: the machine is at 3 hours, the server at one
        // day and 3 hours.
        Assert.Equal(start.AddDays(1).AddHours(3), next.Clock.UtcNow);
        // From where the clock has caught up, it is right again.
        machine.Now = start.AddDays(2);
        // The lead is dropped and not added: at two days on the machine the server shows two days,
        // not three.
        Assert.Equal(machine.Now, next.Clock.UtcNow);
    }

    [Fact]
    public async Task AGameThatHasLostItsKeyGetsTheTownThatWasPlayedLastAndNobodyElseDoes()
    {
        var machine = new ManualTime();
        var mine = await PlayAsync(machine, "mine");
        machine.Now = machine.Now.AddDays(1);
        var another = await PlayAsync(machine, "another");
        machine.Now = machine.Now.AddDays(1);
        // Playing "mine" once more makes it the town played last although "another" was created
        // later, so the two can't be confused below.
        Assert.Equal(mine, await PlayAsync(machine, "mine"));

        machine.Now = machine.Now.AddDays(100);
        // An unknown device that is also the one named in OnlyDevice gets the last town. A known
        // device keeps its own, and a stranger who isn't the named device gets a new one.
        Assert.Equal(mine, await PlayAsync(machine, "new key", "new key"));
        Assert.Equal(another, await PlayAsync(machine, "another", "another"));
        Assert.DoesNotContain(await PlayAsync(machine, "stranger", "new key"), new[] { mine, another });
    }

    [Fact]
    public async Task OnlyTheOwnerCanReadTheFilesEvenIfTheyWereOpenBefore()
    {
        if (OperatingSystem.IsWindows()) return;
        await (await StartAsync()).DisposeAsync();
        // Lets everybody read the file, so the next start has to take that right away again and
        // not just create new files correctly.
        File.SetUnixFileMode(StateFile, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.OtherRead);

        await using var server = await StartAsync();
        using var player = await TestClient.SignInAsync(server.Address, "somebody");
        // The server is still running, so files that exist only while the database is open are
        // checked too.
        foreach (var file in Directory.GetFiles(_folder)) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>Signs somebody in and returns his id.</summary>
    private async Task<string> PlayAsync(TimeProvider? time = null, string device = "somebody", string? onlyDevice = null)
    {
        await using var server = await StartAsync(time ?? TimeProvider.System, onlyDevice);
        using var player = await TestClient.SignInAsync(server.Address, device);
        return player.PlayerId;
    }

    /// <summary>
    /// Returns the bytes it wrote, so a test can check that they were kept unchanged. For "missing"
    /// the file is deleted after writing.
    /// </summary>
    private byte[] Damage(string how)
    {
        var bytes = File.ReadAllBytes(StateFile);
        // The header is the first 4096 bytes, the page is the fourth block, from byte 12288. For
        // "text" a single byte inside a stored JSON text changes, which leaves the structure of
        // the database intact. What remains is cut to nothing or to half.
        if (how is "header" or "page") bytes.AsSpan(how == "header" ? 0 : 3 * 4096, 4096).Fill(0xAB);
        else if (how == "text") bytes[bytes.AsSpan().IndexOf("{\"balances\""u8)] = 0xAB;
        else bytes = bytes[..(how == "emptied" ? 0 : bytes.Length / 2)];
        File.WriteAllBytes(StateFile, bytes);
        if (how == "missing") File.Delete(StateFile);
        return bytes;
    }

    /// <summary>The log of a server that was killed before it moved three entries into the file.</summary>
    private byte[] LeaveLog()
    {
        using var database = OpenFile();
        Execute(database, "PRAGMA journal_mode = WAL");
        foreach (var entry in new[] { 1, 2, 3 }) Execute(database, $"INSERT INTO settings VALUES ('entry {entry}', 1)");
        // Both files are read while the connection is open, because closing the last one moves the
        // log into the database and deletes it. Writing the old file back afterwards undoes that
        // move.
        var (file, log) = (File.ReadAllBytes(StateFile), File.ReadAllBytes(Log));
        database.Dispose();
        File.WriteAllBytes(StateFile, file);
        return log;
    }

    private long CountEntries()
    {
        using var database = OpenFile();
        return (long)Execute(database, "SELECT count(*) FROM settings WHERE name LIKE 'entry%'")!;
    }

    private SqliteConnection OpenFile()
    {
        // Without pooling, disposing really closes the file, so it can be read, replaced or
        // deleted right away.
        var database = new SqliteConnection($"Data Source={StateFile};Pooling=False");
        database.Open();
        return database;
    }

    private static object? Execute(SqliteConnection database, string sql)
    {
        using var command = database.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    /// <summary>
    /// An overload and not just a default value, since a method with optional parameters can't be
    /// passed by name to ThrowsAnyAsync.
    /// </summary>
    private Task<LocalServer> StartAsync() => StartAsync(TimeProvider.System);

    private Task<LocalServer> StartAsync(TimeProvider time, string? onlyDevice = null) =>
        LocalServer.StartAsync(new ServerSettings { Port = 0, StateFolder = _folder, Time = time, OnlyDevice = Task.FromResult(onlyDevice) });

    private sealed class ManualTime : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
