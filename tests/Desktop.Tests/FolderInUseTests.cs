using MorvaneWorld.Core;
using MorvaneWorld.Desktop;
using MorvaneWorld.Desktop.Window;
using MorvaneWorld.Engine;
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

    [Fact]
    public void Links_to_other_files_do_not_empty_these()
    {
        Assert.SkipWhen(System.OperatingSystem.IsWindows(), "Links need special rights.");
        using var folder = new TestFolder();
        using var other = new TestFolder();
        var letter = other.File("letter");
        File.WriteAllText(letter, "Dear aunt");
        foreach (var name in (string[])["playing", "running", "full-screen"])
            File.CreateSymbolicLink(folder.File(name), letter);

        var memory = new FullScreenMemory(folder.File("full-screen"));
        memory.Note(false);
        memory.Note(true);
        using (var host = new Host())
            CrashMarker.Of(host, new(folder.Path));
        new FolderInUse(new(folder.Path), _ => Task.CompletedTask).Dispose();

        Assert.Equal("Dear aunt", File.ReadAllText(letter));
    }
}
