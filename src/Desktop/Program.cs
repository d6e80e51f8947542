/*
 * Checks the command line, then runs either the gallery or the game in one window and returns the
 * exit code. Help, the gallery's list and wrong options end the program before a log or window
 * exists. A game first tries to hand over to one that is already running, then opens its log and
 * settles which world to join, because the host, window and start below are built from those
 * options. Expected failures end with a message and code 1, while others reach the handler for
 * unhandled exceptions.
 */
using System.Globalization;
using MorvaneWorld.Content;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Desktop;
using MorvaneWorld.Desktop.Sound;
using MorvaneWorld.Desktop.Window;

// What is written and sorted follows the game's language (Texts.Culture) or none, never the system's.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

CommandLine options;
try
{
    options = CommandLine.Parse(args);
}
catch (FormatException exception)
{
    return Fail(exception.Message);
}

if (options.WantsHelp)
{
    Console.WriteLine(CommandLine.Help);
    return 0;
}

if (options is { Gallery: true, Entry: null })
{
    foreach (var known in GalleryEntry.All)
        Console.WriteLine($"{known.Name.PadRight(GalleryEntry.All.Max(entry => entry.Name.Length))}  {known.About}");
    return 0;
}

if (options is { Gallery: true, Entry: { } name } && GalleryEntry.Find(name) is null)
    return Fail($"The gallery has no \"{name}\"; \"gallery\" alone lists what it has.");
if (options.Language is { } language && (!options.Gallery || !GameTexts.LanguageCodes.Contains(language)))
    return Fail($"--language is for the gallery, and takes one of these: {string.Join(", ", GameTexts.LanguageCodes)}.");

// Set before the window exists, so that the graphics driver's allocations already follow these
// thresholds.
NativeHeap.KeepFreedMemory();
Log.ShowsInfo = options.Dev;
// Stays null in the gallery. The handler below captures the variable, not its value, so it sees
// the log that is assigned later.
LogFile? log = null;
AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
{
    log?.WriteCrash(crash.ExceptionObject);
    ShowError($"The game has ended with an unexpected error, described in\n{log?.Path}");
};
try
{
    if (!options.Gallery)
    {
        // Asked before LogFile is constructed, which may shorten the shared file and adds a line
        // to it. The options must also still lack the Join that a link adds below, or the search
        // would leave out the player's own folder.
        if (SecondStart.TryHandOver(options))
            return 0;
        log = new LogFile(RunningGame.FolderOf(options));
        // A link invites into the world that was played last.
        if (options is { Link: not null, Join: null })
            options = options with { Join = new JoinedWorlds(RunningGame.FolderOf(options)).Last };
        // Hide affects only later entries, so the names are registered before the host and the
        // game can log them.
        foreach (var server in new[] { options.Join, options.Testing }.OfType<ServerPlace>())
            log.Hide(server.Host);
        // Their paths may name the player's town.
        foreach (var path in new[] { RunningGame.MapOf(options).File, options.Track }.OfType<string>())
            Array.ForEach([Path.GetFileName(path), path, Path.GetFullPath(path)], log.Hide);
        JitProfile.Start(RunningGame.FolderOf(options));
    }

    // With a simulated clock, screenshots of the gallery do not depend on the speed of the machine.
    var time = options is { Gallery: true, Shot: not null } ? new ManualTime() : null;
    using var host = new Host(time);
    if (options.Seed is { } seed)
        host.Chance = new Chance(seed);
    var fullScreen = options.Gallery || options.Shot is not null
        ? null
        : new FullScreenMemory(RunningGame.FolderOf(options).File("full-screen"));
    var window = new GameWindow("Morvane World", options.Size, fullScreen);
    using var shown = new WindowedHost(host, window, forPictures: options.Shot is not null);
    log?.Describe($"Graphics: {window.Driver}");
    using var sound = options.Mute || options.Shot is not null ? null : new SoundDevice(host);
    using IStart start = options.Gallery ? new GalleryStart(host, options) : new GameStart(host, options, shown.Raise);
    start.Prepare();
    host.Start();
    if (options.Shot is { } file)
        shown.AfterDrawing = new ScreenshotTimer(shown, start, file, options.AtFrame, skipsFrames: options.Gallery).Update;
    shown.Run(time is null ? null : time.Advance);
    return start.ExitCode;
}
catch (Exception exception) when (GameStart.IsExpected(exception))
{
    // Whatever the try block had opened is disposed by now, in reverse order: start, sound, window
    // host, then host.
    Log.Failure(exception);
    ShowError(exception.Message);
    return 1;
}

void ShowError(string message)
{
    // With these options, nobody could close it.
    if (options is { Gallery: false, Yes: false })
        GameWindow.ShowError(message);
}

static int Fail(string message)
{
    Log.Print(message);
    return 1;
}
