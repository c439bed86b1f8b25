using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Text.RegularExpressions;
using Engine;
using Gallery;
using Tarnwick.Core;

var entries = Entry.All();
if (args.Length == 0 || (entries.GetValueOrDefault(args[0]) ?? (args[0].Contains('/') ? new Page(args[0]) : null)) is not { } entry)
{
    if (args.Length > 0) Console.Error.WriteLine($"there is no \"{args[0]}\"; there are:");
    foreach (var (name, one) in entries) Console.WriteLine($"  {name,-14} {one.About}");
    return args.Length == 0 ? 0 : 1;
}

var picture = args.Length > 1 ? Path.GetFullPath(args[1]) : null;
Entry.Arguments = args.Length > 3 ? args[3..] : [];
var size = Array.Find(args, word => Regex.IsMatch(word, @"^\d+x\d+$"))?.Split('x');
var (width, height) = size is null ? entry.Size : (int.Parse(size[0], CultureInfo.InvariantCulture), int.Parse(size[1], CultureInfo.InvariantCulture));
App.Begin();
GameLayers.Register();
ContentTypes.Add(typeof(Entry).Assembly);
try
{
    Window.Open(args[0], width, height, picture is null);
}
catch (WindowException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
entry.Show();
if (picture is null)
{
    Window.Run();
}
else
{
    // Frames of even length, as fast as they come, so that the same picture comes out each time.
    Window.FrameRate = 0;
    var seconds = args.Length > 2 ? float.Parse(args[2], CultureInfo.InvariantCulture) : 0.5f;
    Window.Draws = false;
    for (var i = 0; i < seconds * 60; i++) FrameLoop.Step(1 / 60f);
    Window.Draws = true;
    FrameLoop.Step(1 / 60f);
    Window.SavePicture(picture);
    FrameLoop.Step(1 / 60f);
}
App.End();
Window.Close();
return 0;
