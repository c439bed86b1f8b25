/*
 * Damages files on disk and checks how the build cache and the installation key recover. Each test
 * gets a temporary folder, which serves as the cache and, in the key test, as the data folder of
 * the restarted app.
 */
using System.IO;
using System.Linq;

namespace Engine.Tests;

public sealed class StoredFileTests : EngineTest
{
    /// <summary>
    /// Order matters: the old folder has to be read before the next initialiser replaces it.
    /// </summary>
    private readonly string _usualCache = BuildCache.Folder;
    private readonly string _folder = BuildCache.Folder = Directory.CreateTempSubdirectory("stored").FullName;

    [Theory]
    [InlineData("emptied"), InlineData("cut off"), InlineData("changed")]
    public void ADamagedCacheEntryIsMadeAgain(string damage)
    {
        var made = 0;
        // The counter marks the builds: the first is filled with 1, a rebuild with 2. The last Get
        // still sees 2, so the rebuilt entry was stored.
        byte[] Get() => BuildCache.Get("Test", BuildCache.Key("a"), () => Enumerable.Repeat((byte)++made, 101).ToArray());
        Get();
        Damage(Assert.Single(Directory.GetFiles(_folder, "*", SearchOption.AllDirectories)), damage);

        Assert.Equal(Enumerable.Repeat((byte)2, 101), Get());
        Assert.Equal(2, Get()[0]);
    }

    [Fact]
    public void TheCacheStaysWithinItsLimit()
    {
        for (var i = 0; i < 40; i++) BuildCache.Get("Test", BuildCache.Key($"{i}"), () => new byte[100_000], megabytes: 1);
        // 4,000,000 bytes go in under a limit of 1,048,576. The lower bound rules out a cache that
        // simply empties itself.
        Assert.InRange(new DirectoryInfo(_folder).GetFiles("*", SearchOption.AllDirectories).Sum(file => file.Length), 500_000, 1 << 20);
    }

    [Theory]
    [InlineData("cut off"), InlineData("changed"), InlineData("deleted")]
    public void ALostKeyIsReplacedOnlyByItsCopy(string damage)
    {
        var file = Path.Combine(_folder, "installation.key");
        Restart();
        Preferences.Set("secret", Credentials.Protect("account"));
        var backup = File.ReadAllBytes(file);
        Damage(file, damage);
        Restart();
        Assert.Equal(backup, File.ReadAllBytes(file));

        // With the key and its copy both damaged, the start has to fail and name the file. Putting
        // the saved bytes back makes the old secret readable again.
        Damage(file, damage);
        Damage(file + ".copy", damage);
        Assert.Contains(file, Assert.Throws<InvalidDataException>(Restart).Message);
        // A new key would let the second start through.
        Assert.Throws<InvalidDataException>(Restart);
        File.WriteAllBytes(file, backup);
        Restart();
        Assert.Equal("account", Credentials.Reveal(Preferences.GetText("secret")));
    }

    public override void Dispose()
    {
        BuildCache.Folder = _usualCache;
        base.Dispose();
        Directory.Delete(_folder, true);
    }

    private static void Damage(string file, string how)
    {
        var bytes = File.ReadAllBytes(file);
        // Needs a file of at least one byte. The flipped bit keeps the length, so size alone can't
        // reveal it.
        bytes[^1] ^= 1;
        if (how == "deleted") File.Delete(file);
        else File.WriteAllBytes(file, how == "changed" ? bytes : bytes[..(how == "emptied" ? 0 : bytes.Length / 2)]);
    }

    private void Restart()
    {
        App.End();
        App.Begin(_folder);
    }
}
