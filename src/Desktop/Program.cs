using MorvaneWorld.Content;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Core;
using MorvaneWorld.Desktop;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Desktop.Sound;
using MorvaneWorld.Desktop.Window;
using MorvaneWorld.Engine;
using MorvaneWorld.Platform;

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
        Console.WriteLine($"{known.Name,-20} {known.About}");
    return 0;
}

NativeHeap.KeepFreedMemory();
Log.ShowsInfo = options.Dev;
// If the game is already running, only bring its window to the front and pass it the link.
var worlds = new JoinedWorlds(RunningGame.FolderOf(options));
if ((options.Link is not null || FoldersToFind().Any(CrashMarker.IsIn)) && TryHandOver())
    return 0;
// A link invites into the world that was played last.
if (options is { Link: not null, Join: null })
    options = options with { Join = worlds.Last };

if (!options.Gallery)
    JitProfile.Start(RunningGame.FolderOf(options));
var entry = options.Gallery ? GalleryEntry.Find(options.Entry!) : null;
if (options.Gallery && entry is null)
    return Fail($"The gallery has no \"{options.Entry}\"; \"gallery\" alone lists what it has.");
if (options.Language is { } language && (!options.Gallery || !GameTexts.LanguageCodes.Contains(language)))
    return Fail($"--language is for the gallery, and takes one of these: {string.Join(", ", GameTexts.LanguageCodes)}.");

try
{
    // With a simulated clock, screenshots do not depend on the speed of the machine.
    var time = options.Shot is not null && entry is not null ? new ManualTime() : null;
    using var host = new Host(time);
    if (options.Seed is { } seed)
        host.Chance = new Chance(seed);
    using var shown = new WindowedHost(host, new GameWindow("Morvane World", options.Size), forPictures: options.Shot is not null);
    using var sound = options.Mute || options.Shot is not null ? null : new SoundDevice(host);
    using var start = entry is null ? new GameStart(host, options, shown.Raise, TryHandOver) : null;
    start?.Prepare();
    // A page without one of its services would never be ready for its screenshot.
    var hasPageFailed = false;
    if (entry is not null)
    {
        Log.Written += logged => hasPageFailed |= logged.Level == LogLevel.Exception;
        host.Boot = () =>
        {
            if (options.Language is { } code)
                GameTexts.Load(code);
            entry = GalleryEntry.Find(options.Entry!)!;
            Guard.Run(entry.Open, $"opening \"{entry.Name}\"");
        };
        HotReload.Applied += host.RequestRestart;
    }

    host.Start();
    if (options.Shot is { } file)
    {
        int waited = 0;
        shown.AfterDrawing = _ =>
        {
            if (hasPageFailed)
                return true;
            // Skip the rendering of gallery pages until shortly before the screenshot. The first frames are delayed, so that
            // other threads can load the content.
            shown.SkipsScreen = entry is not null && waited < options.AtFrame - 4;
            if (shown.SkipsScreen && waited < 60)
                Thread.Sleep(50);
            // With "--at playing", frames are counted from the moment the game is playable.
            if (options.AtPlaying && start is { IsPlaying: false } || entry is { IsReady: false } || ++waited < options.AtFrame)
                return false;
            using var picture = shown.TakePicture();
            Screenshot.Save(picture, file);
            return true;
        };
    }

    shown.Run(time is null ? null : time.Advance);
    return start?.ExitCode ?? (options.Shot is not null && hasPageFailed ? 1 : 0);
}
catch (Exception exception) when (GameStart.IsExpected(exception))
{
    return Fail(exception.Message);
}

bool TryHandOver()
{
    if (options is not { Gallery: false, Shot: null })
        return false;
    var running = FoldersToFind().FirstOrDefault(folder => SingleInstancePipe.TryHandOver(folder.Path, options.Link ?? ""));
    if (running is null)
        return false;
    Console.WriteLine($"The game is already running with {running.Path}; its window comes to the front.");
    return true;
}

// The folders of running games that this start may mean. A link means any game, preferably the one that was started last.
IEnumerable<DataFolder> FoldersToFind()
{
    if ((options.Join ?? (options.Link is null ? null : worlds.Last)) is { } server && worlds.FindByAddress(server) is { } joined)
        yield return joined;
    if (options.Join is null)
        yield return RunningGame.FolderOf(options);
}

static int Fail(string message)
{
    Console.Error.WriteLine(message);
    return 1;
}
