/*
 * Checks that a data folder belongs to one running game at a time, and that later starts pass
 * their links to that game through .link files in the folder. Open builds the holder of a folder,
 * whose callback adds arriving links to the received list. TryHandOver plays the later start: true
 * means that the running game took the link, false that the start has to go on by itself. Links
 * are taken while the host's frames run, so tests differ in whether they run any. The last test
 * fills the folder with file links and checks that writing leaves their target alone.
 */
using System.Runtime.InteropServices;
using MorvaneWorld.Analytics;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Desktop;
using MorvaneWorld.Desktop.Window;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Files;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Geo;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Tests.Desktop;

public class FolderInUseTests
{
    private readonly List<string> received = [];

    [Fact]
    public void Second_game_is_refused()
    {
        using var folder = new TestFolder();
        using var first = Open(folder);

        // The first holder lives until the end of the test, so the second Open meets a folder that
        // is still held.
        Assert.Contains(folder.Path, Assert.Throws<FolderInUseException>(() => Open(folder)).Message);
    }

    [Fact]
    public void Failed_start_leaves_the_folder_to_the_next_one()
    {
        using var folder = new TestFolder();
        // A plain file where a folder is needed makes the start fail with an IOException after it
        // has begun.
        File.WriteAllText(folder.File("players"), "not a folder");
        using var host = new Host();
        var options = CommandLine.Parse(["--data", folder.Path]);

        Assert.Throws<IOException>(() => new RunningGame(host, options, WorldMap.Open(seed: 1), raise: () => { }, fail: _ => { }));
        // Throws if the failed constructor still holds the folder.
        Open(folder).Dispose();
        // The start has set them for all games of the program, but this folder is deleted now.
        CreatureLibrary.Cache = null;
        SoundClip.Cache = null;
    }

    [Fact]
    public async Task Links_reach_the_running_game()
    {
        using var folder = new TestFolder();
        using var other = new TestFolder();
        // Left over by a game that ended a day ago: its link must not be received, and its file
        // must be gone at the end.
        var killed = folder.File("playing-killed.link");
        File.WriteAllText(killed, "qvrn://x?id=yesterday");
        File.SetLastWriteTimeUtc(killed, DateTime.UtcNow.AddDays(-1));
        var foreign = folder.File("homepage.link");
        File.WriteAllText(foreign, "Dear aunt");
        using var host = new Host();
        using var game = Open(folder, host.MainThread);

        string[] links = ["", "qvrn://x?id=ü", "qvrn://x?panel=10"];
        var starts = Task.WhenAll(links.Select(link => Task.Run(() => FolderInUse.TryHandOver(new(folder.Path), link))));
        // The starts wait on other threads while this one runs the frames. Awaiting them at once
        // would run no frame, and they would not be answered.
        TestWait.Until(() => starts.IsCompleted, host.Frame);

        Assert.DoesNotContain(false, await starts);
        // The three starts race, so both sides are sorted before they are compared.
        Assert.Equal(links.Order(), received.Order());
        Assert.False(FolderInUse.TryHandOver(new(other.Path), ""));
        Assert.Equal([foreign], Directory.GetFiles(folder.Path, "*.link"));
    }

    [Fact]
    public async Task Start_while_the_last_game_closes_waits_for_its_end()
    {
        using var folder = new TestFolder();
        // This game gets a main thread that nothing runs, so the link file stays until the game is
        // disposed and the waiting start gets false.
        var game = Open(folder);
        var start = Task.Run(() => FolderInUse.TryHandOver(new(folder.Path), "qvrn://x?panel=10"));
        TestWait.Until(() => Directory.GetFiles(folder.Path, "*.link").Length > 0);
        Assert.False(start.IsCompleted);
        game.Dispose();

        Assert.False(await start);
        Assert.Empty(Directory.GetFiles(folder.Path, "*.link"));
    }

    /// <summary>As in a folder that somebody else has packed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    [InlineData(true, true)]
    public void Nothing_is_written_through_links(bool exists, bool isHard = false)
    {
        Assert.SkipWhen(System.OperatingSystem.IsWindows(), "Links need special rights.");
        using var folder = new TestFolder();
        using var other = new TestFolder();
        var letter = other.File("letter");
        if (exists)
            File.WriteAllText(letter, "Dear aunt");
        // The cache is later asked to write "mesh", but the link lies at "mesh.new", the name that
        // a new file has before it is complete.
        foreach (var name in (string[])["playing", "running", "full-screen", "log.txt", "events.jsonl", "mesh.new"])
            Assert.True(isHard ? Link(letter, folder.File(name)) == 0 : File.CreateSymbolicLink(folder.File(name), letter).LinkTarget == letter);

        var memory = new FullScreenMemory(folder.File("full-screen"));
        memory.Note(false);
        memory.Note(true);
        using (var host = new Host())
        {
            CrashMarker.Of(host, new(folder.Path));
            var events = new AnalyticsFile(folder.File("events.jsonl"), host.Clock);
            events.Add("start");
            events.Flush();
        }

        Open(folder).Dispose();
        new LogFile(new(folder.Path)).Dispose();
        new FileCache(folder.Path, "1").Write("mesh", content => content.Write(1));

        // Without a letter the symbolic links point nowhere, and writing through one would create
        // it. So the letter must still be missing, or still have its old text.
        Assert.Equal(exists ? "Dear aunt" : null, File.Exists(letter) ? File.ReadAllText(letter) : null);
        Assert.All((string[])["log.txt", "events.jsonl", "mesh"], name => Assert.NotEqual(0, new FileInfo(folder.File(name)).Length));
    }

    private FolderInUse Open(TestFolder folder, MainThread? mainThread = null) => new(new(folder.Path), mainThread ?? new(), received.Add);

    /// <summary>
    /// Makes a hard link, a second name for the same file, and returns 0 on success.
    /// </summary>
    [DllImport("libc", EntryPoint = "link")]
    private static extern int Link(string file, string name);
}
