using System.Runtime.InteropServices;
using MorvaneWorld.Analytics;
using MorvaneWorld.Desktop;
using MorvaneWorld.Desktop.Window;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Files;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Tests.Desktop;

public class FolderInUseTests
{
    [Fact]
    public void Second_game_is_refused()
    {
        using var folder = new TestFolder();
        using var first = new FolderInUse(new(folder.Path), _ => Task.CompletedTask);

        Assert.Contains(folder.Path, Assert.Throws<IOException>(() => new FolderInUse(new(folder.Path), _ => Task.CompletedTask)).Message);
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

        new FolderInUse(new(folder.Path), _ => Task.CompletedTask).Dispose();
        new LogFile(new(folder.Path)).Dispose();
        new FileCache(folder.Path, "1").Write("mesh", content => content.Write(1));

        Assert.Equal(exists ? "Dear aunt" : null, File.Exists(letter) ? File.ReadAllText(letter) : null);
        Assert.All((string[])["log.txt", "events.jsonl", "mesh"], name => Assert.NotEqual(0, new FileInfo(folder.File(name)).Length));
    }

    [DllImport("libc", EntryPoint = "link")]
    private static extern int Link(string file, string name);
}
