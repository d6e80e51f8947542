using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Desktop;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Desktop.Sound;
using MorvaneWorld.Desktop.Window;
using MorvaneWorld.Engine;

Options options;
try
{
    options = Options.Parse(args);
}
catch (FormatException exception)
{
    return Fail(exception.Message);
}

if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

if (options is { Gallery: true, Entry: null })
{
    foreach (var known in GalleryEntry.All)
        Console.WriteLine($"{known.Name,-20} {known.About}");
    return 0;
}

var entry = GalleryEntry.Find(options.Entry ?? "materials");
if (entry is null)
    return Fail($"The gallery has no \"{options.Entry}\"; \"gallery\" alone lists what it has.");

try
{
    // A saved picture shows the same moment on every machine, however long it draws.
    var time = options.Shot is null ? null : new ManualTime();
    using var host = new Host(time);
    using var shown = new WindowedHost(host, new GameWindow("Morvane World", options.Size), forPictures: options.Shot is not null);
    using var sound = options.Mute || time is not null ? null : new SoundDevice(host);
    host.Boot = entry.Open;
    host.Start();
    if (options.Shot is { } file)
        shown.AfterDrawing = frame =>
        {
            if (frame < options.AtFrame)
                return false;
            using var picture = shown.TakePicture();
            Screenshot.Save(picture, file);
            return true;
        };
    shown.Run(time is null ? null : time.Advance);
    return 0;
}
catch (Exception exception) when (exception is WindowException or IOException or UnauthorizedAccessException)
{
    return Fail(exception.Message);
}

static int Fail(string message)
{
    Console.Error.WriteLine(message);
    return 1;
}
