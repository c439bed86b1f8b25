/*
 * Shows the gallery entry named by the first word, or lists the entries: with code 0 if no name
 * was given, with 1 if it is unknown. Show opens the window before the entry builds its scene,
 * then runs it, or takes a picture if a path was given.
 */
using System;
using System.Globalization;
using System.IO;
using System.Text.RegularExpressions;
using Engine;
using Gallery;

try
{
    if (args.Length > 0 && Entry.Named(args[0]) is { } entry) return Show(entry);
    if (args.Length > 0) Console.Error.WriteLine($"There is no \"{args[0]}\". There are:");
    foreach (var one in Entry.All()) Console.WriteLine($"  {one.Name,-28} {one.About}");
    return args.Length == 0 ? 0 : 1;
}
catch (Exception failure) when (failure is WindowException or DriverException or InvalidDataException)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}

int Show(Entry entry)
{
    var picture = args.Length > 1 ? args[1] : null;
    Entry.Arguments = args.Length > 3 ? args[3..] : [];
    // A size such as 800x600 may stand anywhere among the words; from the fourth on, the entry
    // gets it as an argument too.
    var size = Array.Find(args, word => Regex.IsMatch(word, @"^\d+x\d+$"))?.Split('x');
    var (width, height) = size is null ? entry.Size : (int.Parse(size[0], CultureInfo.InvariantCulture), int.Parse(size[1], CultureInfo.InvariantCulture));

    using var run = new GameRun();
    ContentTypes.Add(typeof(Entry).Assembly);
    Window.Open(entry.Name, width, height, visible: picture is null);
    Window.Draws = false;
    entry.Show();
    if (picture is null)
    {
        Window.Draws = true;
        Window.Run();
        return 0;
    }
    // The game lowers its quality on a machine without a graphics card, but one picture can afford the best.
    if (entry is LiveView) Quality.Level = 2;
    // A missing or unreadable number gives half a second.
    Seconds(args.Length > 2 && float.TryParse(args[2], CultureInfo.InvariantCulture, out var seconds) ? seconds : 0.5f);
    Picture(picture);
    return 0;
}
