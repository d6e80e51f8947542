/*
 * Checks SafeFile, which replaces a file's content as a whole and keeps the content before it in a
 * second file ending in ".previous". Each test works on one path in its own temporary folder and
 * then compares contents and file names. Most cases interfere with the file between calls, by
 * locks, links, bad content or leftovers, and check that earlier content survives.
 */
using System.Runtime.Versioning;
using System.Text;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Tests.Engine.Files;

public sealed class SafeFileTests : IDisposable
{
    private readonly TestFolder folder = new();
    /// <summary>
    /// The log is static and would keep the listener beyond the test, so Dispose has to end it.
    /// </summary>
    private readonly IDisposable listening = MorvaneWorld.Engine.Log.Listen(_ => { });

    private string Place => folder.File("profile/preferences");

    public void Dispose()
    {
        listening.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void New_content_replaces_the_old_without_leftover_files()
    {
        Assert.Null(SafeFile.ReadText(Place));
        SafeFile.Write(Place, "one");
        SafeFile.Write(Place, "two");

        Assert.Equal("two", SafeFile.ReadText(Place));
        Assert.Equal(["preferences", "preferences.previous"],
            Directory.GetFiles(Path.GetDirectoryName(Place)!).Select(Path.GetFileName).Order());
    }

    [Fact]
    [UnsupportedOSPlatform("windows")]
    public void Only_the_current_user_can_read_new_content()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Files have the rights of their folder.");
        // The second write also creates the ".previous" file, which must be just as private: mode
        // 600, reading and writing for the owner alone.
        for (var i = 0; i < 2; i++)
            SafeFile.Write(Place, "a secret");

        Assert.All(Directory.GetFiles(Path.GetDirectoryName(Place)!), file => Assert.Equal((UnixFileMode)0b110_000_000, File.GetUnixFileMode(file)));
    }

    [Fact]
    public void Temporary_files_of_a_killed_process_are_deleted_after_an_hour()
    {
        SafeFile.Write(Place, "one");
        // A temporary file is known by a GUID between the path and ".new". The foreign file has
        // the same ending but no GUID, so it stays although it is just as old.
        var old = $"{Place}.{Guid.NewGuid():n}.new";
        var recent = $"{Place}.{Guid.NewGuid():n}.new";
        var foreign = Place + ".film.new";
        Array.ForEach([old, recent, foreign], path => File.WriteAllText(path, ""));
        Array.ForEach([old, foreign], path => File.SetLastWriteTimeUtc(path, DateTime.UtcNow.AddHours(-2)));
        SafeFile.DeleteLeftovers(Path.GetDirectoryName(Place)!);

        Assert.Equal((false, true, true, true), (File.Exists(old), File.Exists(recent), File.Exists(foreign), File.Exists(Place)));
    }

    [Fact]
    public void File_that_cannot_be_opened_is_not_damaged()
    {
        SafeFile.Write(Place, "one");
        SafeFile.Write(Place, "two");
        // FileShare.None makes other attempts to open the file fail while the block runs.
        using (new FileStream(Place, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.Null(SafeFile.ReadText(Place));
            // With mustOpen a file that cannot be opened is an error instead of null, and
            // orPrevious does not hide this by returning "one".
            Assert.Throws<IOException>(() => SafeFile.Read(Place, Encoding.UTF8.GetString, orPrevious: true, mustOpen: true));
            Assert.Throws<IOException>(() => SafeFile.Write(Place, "three"));
        }

        Assert.Equal("two", SafeFile.ReadText(Place));
        Assert.Equal("one", SafeFile.ReadText(Place + ".previous"));
        // The failed write has left no temporary file, and the failed reads have not renamed the
        // locked file as damaged.
        Assert.Equal(2, Directory.GetFiles(Path.GetDirectoryName(Place)!).Length);
    }

    /// <summary>Programs that synchronise folders leave files that open, but whose content has to be fetched first.</summary>
    [Fact]
    public void File_that_opens_but_cannot_be_read_is_not_damaged()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems have no such file.");
        Directory.CreateDirectory(Path.GetDirectoryName(Place)!);
        // This file can be opened, but reading from its start fails because nothing is mapped at
        // address zero.
        File.CreateSymbolicLink(Place, "/proc/self/mem");

        Assert.Null(SafeFile.ReadText(Place));
        Assert.Throws<IOException>(() => SafeFile.Read(Place, Encoding.UTF8.GetString, mustOpen: true));
        // A read error is no proof of damage, so the link keeps its name.
        Assert.Equal([Place], Directory.GetFiles(Path.GetDirectoryName(Place)!));
    }

    [Fact]
    public void Link_to_an_endless_device_is_damaged()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There is no such device.");
        SafeFile.Write(Place, "41");
        File.Move(Place, Place + ".previous");
        File.CreateSymbolicLink(Place, "/dev/zero");

        // The device yields zeros without end, so the read must stop by itself. The function
        // rejects zeros with null, which counts as damage, and so "41" can only come from the
        // previous file.
        Assert.Equal("41", SafeFile.Read(Place, bytes => bytes[0] == 0 ? null : Encoding.UTF8.GetString(bytes), orPrevious: true));
    }

    [Fact]
    public void Link_is_replaced_and_its_content_not_copied()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Links need special rights.");
        SafeFile.Write(Place, "one");
        var secret = Place + ".secret";
        File.Move(Place, secret);
        File.CreateSymbolicLink(Place, secret);
        SafeFile.Write(Place, "two");

        // The write replaces the link itself, so its target still holds "one". There is no
        // previous file, as that would have copied the target's content to a new place.
        Assert.Equal(("one", "two", null), (SafeFile.ReadText(secret), SafeFile.ReadText(Place), SafeFile.ReadText(Place + ".previous")));
    }

    [Fact]
    public void Damaged_file_is_ignored_and_renamed()
    {
        SafeFile.Write(Place, "41");
        SafeFile.Write(Place, "4?");

        // The previous file holds "41" here, but without orPrevious the result is null. The
        // damaged file is moved aside, not deleted.
        Assert.Null(SafeFile.Read(Place, Number));
        Assert.Equal("4?", File.ReadAllText(Place + ".damaged"));

        // The path is vacant after the renaming, so this write has nothing to keep and must leave
        // "41" as the previous content.
        SafeFile.Write(Place, "4?");
        Assert.Equal("41", SafeFile.Read(Place, Number, orPrevious: true));

        // int.Parse throws on "4?", and Read takes an exception from this function as a sign of
        // damage.
        static string? Number(byte[] content) => int.Parse(Encoding.UTF8.GetString(content)).ToString();
    }
}
