using System;
using System.Globalization;
using System.IO;
using Engine;
using Gallery;

var entries = Entry.All();
if (args.Length == 0 || !entries.TryGetValue(args[0], out var type))
{
    if (args.Length > 0) Console.Error.WriteLine($"there is no \"{args[0]}\"; there are:");
    foreach (var (name, kind) in entries) Console.WriteLine($"  {name,-14} {((Entry)Activator.CreateInstance(kind)!).About}");
    return args.Length == 0 ? 0 : 1;
}

var picture = args.Length > 1 ? Path.GetFullPath(args[1]) : null;
Entry.Arguments = args.Length > 3 ? args[3..] : [];
var entry = (Entry)Activator.CreateInstance(type)!;
App.Begin();
Window.Open(type.Name, entry.Size.Width, entry.Size.Height, picture is null);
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
