/*
 * Writes 500 lines of about 10,000 characters and checks that the newest ends the current file,
 * while all files together hold between 1 and 2.1 times MostBytes.
 */
using System.IO;
using System.Linq;
using Desktop;

namespace PlayThrough;

public sealed class LogFileTests
{
    [Fact]
    public void TheLogKeepsTheLatestLinesInBoundedFiles()
    {
        var folder = Directory.CreateTempSubdirectory("log");
        var log = new LogFile(folder.FullName);
        for (var i = 0; i < 500; i++) log.Write($"{new string('x', 10_000)} error {i}");

        Assert.EndsWith("error 499\n", File.ReadAllText(log.FullName));
        Assert.InRange(folder.GetFiles().Sum(file => file.Length), LogFile.MostBytes, 2.1 * LogFile.MostBytes);
        folder.Delete(true);
    }
}
