/*
 * Checks what the log file keeps, leaves out and hides. Each test opens a LogFile on its own
 * folder, writes through the program-wide Log and reads the text back. The LogFile must be open
 * before anything is logged, and names to hide must be given before the message that contains
 * them.
 */
using System.Runtime.CompilerServices;
using MorvaneWorld.Core;
using MorvaneWorld.Desktop;
using MorvaneWorld.Engine;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Tests.Desktop;

/// <summary>The log of the program also gets the entries of tests that run in parallel, so only those with this class's marks count.</summary>
public sealed class LogFileTests : IDisposable
{
    private const string Version = "Morvane World 1.";

    private readonly TestFolder folder = new();
    private readonly IDisposable quiet = Log.Listen(_ => { });

    /// <summary>
    /// Reads the file anew at each use, often while the log is open, so an entry must be in the
    /// file once the call that logged it has returned.
    /// </summary>
    private string Text => File.ReadAllText(folder.File("log.txt"));

    [Fact]
    public void Faults_are_written_once_a_start_with_their_stacks()
    {
        // The exception has to be really thrown, because one that is only created has no stack to
        // write.
        var fault = Record.Exception(static () => Directory.GetFiles("a broken wheel"))!;
        for (int start = 0; start < 2; start++)
        {
            using var log = Open();
            log.Describe("Graphics: a slate");
            for (int frame = 0; frame < 3; frame++)
                Log.Exception(fault, "turning the wheel");
            Log.Info("the player's own");
        }

        // Skips the time before the entry: a date, a time with Z and the spaces take 21
        // characters.
        Assert.StartsWith(Version, Text[21..]);
        // Two starts with three equal faults each give two entries, so repetitions are dropped
        // within a start but not across starts.
        Assert.Equal((2, 2, 2), (Count(Version), Count("a slate"), Count("turning the wheel")));
        Assert.Contains("   at ", Text);
        Assert.DoesNotContain("the player's own", Text);
    }

    [Fact]
    public void Only_faults_are_written_of_tasks_that_nothing_waited_for()
    {
        using var log = Open();
        Abandon(new HttpRequestException("late news"));
        Abandon(new TimeoutException("late news"));
        Abandon(new InvalidOperationException("lost wheel"));
        // A task reports an exception that nobody observed only when it is finalized, so the
        // garbage collection and the finalizers must both have run before the text is read.
        GC.Collect();
        GC.WaitForPendingFinalizers();

        Assert.Contains("lost wheel", Text);
        Assert.DoesNotContain("late news", Text);

        // Must not be inlined, or the test's own frame could keep the task alive through the
        // collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static void Abandon(Exception exception) => _ = Task.FromException(exception);
    }

    [Fact]
    public void Files_and_starts_have_an_end()
    {
        for (int start = 0; start < 4; start++)
        {
            using var log = Open();
            // A hundred texts of a twentieth of the limit are five times the limit in each start.
            // The last crash must survive this.
            for (int i = 0; i < 100; i++)
                Log.Warning($"{i} {new string('*', LogFile.MaxLength / 20)}");
            log.WriteCrash($"crash {start}.");
        }

        using var next = Open();
        Assert.InRange(Text.Length, LogFile.MaxLength / 2, LogFile.MaxLength);
        Assert.Contains("crash 3.", Text);
    }

    /// <summary>
    /// Hosts and addresses are replaced but ports stay. A driver version such as 31.0.101.4502 only
    /// resembles an address, as 4502 is above 255, and stays too.
    /// </summary>
    [Theory]
    [InlineData("refused (tower.example:4254)", "refused (***:4254)")]
    [InlineData("refused 203.0.113.7:4253", "refused ***:4253")]
    [InlineData("refused [2001:db8::7]:4253", "refused ***:4253")]
    [InlineData("no space in /servers/tower.example_4253/player", "no space in /servers/***/player")]
    [InlineData("driver 31.0.101.4502 of [X] in 4.6.0", "driver 31.0.101.4502 of [X] in 4.6.0")]
    public void Servers_of_friends_are_not_named(string message, string written)
    {
        using var log = Open();
        log.Hide("tower.example");
        // The name of a map file whose path ends with a slash.
        log.Hide("");
        Log.Warning(message);
        Assert.Contains($"Warning: {written}{Environment.NewLine}", Text);
    }

    [Fact]
    public void Entries_cannot_contain_others()
    {
        using var log = Open();
        // The escape character is replaced and the text after the line break gets a leading bar,
        // so it cannot pass for an entry of its own.
        Log.Warning("\u001B[2J\n2027-01-01 00:00:00Z Error: made up");
        Assert.Contains($"Warning: \uFFFD[2J{Environment.NewLine}| 2027-01-01", Text);
    }

    [Fact]
    public void Neither_a_map_file_nor_its_folder_is_named()
    {
        using var log = Open();
        var map = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "Tallow Bridge", "(home).osm.pbf");
        // The file name is hidden before the whole path, yet the path must come out as a single
        // mark and not leave its folders readable.
        log.Hide(Path.GetFileName(map));
        log.Hide(map);
        Log.Warning($"There is no map file {map}.");
        Log.Warning($"{Path.GetFileName(map)} is damaged.");
        // The stored map's name contains only "home", without brackets or endings, and that must
        // be hidden as well.
        Log.Warning("No space for /maps/home-0123456789abcdef-fedcba9876543210.tiles.new");
        Assert.Contains("Warning: There is no map file ***.", Text);
        Assert.Contains("Warning: *** is damaged.", Text);
        Assert.Contains("/maps/***-0123456789abcdef-", Text);
    }

    [Fact]
    public void Unreadable_messages_are_not_copied()
    {
        using var log = Open();
        // Reading 8 bytes from a buffer of 3 fails. The bytes of "key" start with 107 and 101, so
        // these numbers in the log would reveal the content.
        Log.Exception(Record.Exception(static () => new ByteBuffer("key"u8.ToArray()).ReadLong())!, "a frame");
        Assert.Contains("Tried to read 8 bytes", Text);
        Assert.DoesNotContain("107,101", Text);
    }

    [Fact]
    public void Only_the_player_can_read_it_and_it_does_not_name_them()
    {
        using var log = Open();
        Log.Warning(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "a map"));
        Assert.Contains(Path.Combine("~", "a map"), Text);
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(folder.File("log.txt")));
    }

    [Fact]
    public void A_disk_that_refuses_stops_nothing()
    {
        // A folder in the place of the file makes every write fail. Once it is gone, the next
        // entry must also bring the earlier ones that could not be written.
        Directory.CreateDirectory(folder.File("log.txt"));
        using var log = Open();
        Log.Warning("a full disk");
        Directory.Delete(folder.File("log.txt"));
        Log.Warning("a disk with room");
        Assert.StartsWith(Version, Text[21..]);
        Assert.Contains("a full disk", Text);
        Assert.Contains("a disk with room", Text);
    }

    public void Dispose()
    {
        quiet.Dispose();
        folder.Dispose();
    }

    private LogFile Open() => new(new DataFolder(folder.Path));

    /// <summary>
    /// Splitting gives one part more than there are occurrences.
    /// </summary>
    private int Count(string words) => Text.Split(words).Length - 1;
}
