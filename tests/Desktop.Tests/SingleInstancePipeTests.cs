/*
 * Checks how a second start of the game hands its link to the one already running, through a pipe
 * named after the data folder. The tests open the receiving end in the same process, and Receive
 * collects the links in a queue. TryHandOver returns true only once the link has been handled, so
 * the queue can be compared without waiting.
 */
using System.Collections.Concurrent;
using System.IO.Pipes;
using System.Runtime.Versioning;
using MorvaneWorld.Desktop;

namespace MorvaneWorld.Tests.Desktop;

public class SingleInstancePipeTests
{
    /// <summary>
    /// A new name for each test keeps tests that run at the same time from reaching each other's
    /// pipes.
    /// </summary>
    private readonly string folder = Path.Combine(Path.GetTempPath(), $"morvane-{Guid.NewGuid():N}");
    private readonly ConcurrentQueue<string> received = new();

    [Fact]
    public void Links_reach_only_the_game_with_the_same_folder()
    {
        using (new SingleInstancePipe(folder, Receive))
        {
            // A slash at the end still means the same folder.
            Assert.True(SingleInstancePipe.TryHandOver(folder + "/", "qvrn://x?panel=10"));
            Assert.True(SingleInstancePipe.TryHandOver(folder, "qvrn://x?id=ü"));
            Assert.False(SingleInstancePipe.TryHandOver(folder + "2", "qvrn://x?panel=11"));
            // A link that is too long is refused, and must not turn up in the queue below either.
            Assert.False(SingleInstancePipe.TryHandOver(folder, new string('x', 5000)));
        }

        Assert.Equal(["qvrn://x?panel=10", "qvrn://x?id=ü"], received);
        Assert.False(SingleInstancePipe.TryHandOver(folder, "qvrn://x?panel=12"));
    }

    [Fact]
    public void Links_in_quick_succession_all_arrive()
    {
        var links = Enumerable.Range(0, 2000).Select(number => $"qvrn://x?id={number}").ToList();
        using var door = new SingleInstancePipe(folder, Receive);

        Assert.All(links, link => Assert.True(SingleInstancePipe.TryHandOver(folder, link)));

        Assert.Equal(links, received);
    }

    [Fact]
    [UnsupportedOSPlatform("windows")]
    public void Other_users_cannot_take_the_name_first()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Pipes are no files.");
        using var door = new SingleInstancePipe(folder, Receive);
        // Outside Windows, the name is the path of a file. Whoever can write to its directory
        // could create that file before the game does.
        var place = File.GetUnixFileMode(Path.GetDirectoryName(SingleInstancePipe.NameOf(folder))!);

        Assert.Equal(UnixFileMode.None, place & (UnixFileMode.GroupWrite | UnixFileMode.OtherWrite));
    }

    [Fact]
    public void Stalled_caller_does_not_block_others()
    {
        using var door = new SingleInstancePipe(folder, Receive);
        using var slow = new NamedPipeClientStream(SingleInstancePipe.NameOf(folder));
        slow.Connect(TestWait.Limit);
        // A message starts with its length in bytes, as two bytes. The text is held back, so this
        // connection stays open half-way while another caller is served.
        slow.Write(BitConverter.GetBytes((ushort)4));

        Assert.True(SingleInstancePipe.TryHandOver(folder, "quick"));
        slow.Write("slow"u8);
        // Waits for the answer, which comes after the link was received; otherwise the comparison
        // could be too early.
        slow.ReadByte();

        Assert.Equal(["quick", "slow"], received);
    }

    [Fact]
    public async Task Start_while_the_last_game_closes_waits_for_its_end()
    {
        var door = new SingleInstancePipe(folder, link =>
        {
            received.Enqueue(link);
            // This task never completes, like a game that no longer answers while it closes.
            return new TaskCompletionSource().Task;
        });
        var start = Task.Run(() => SingleInstancePipe.TryHandOver(folder, ""));
        // Only when the link has arrived is the caller surely waiting for the answer.
        TestWait.Until(() => !received.IsEmpty);
        Assert.False(start.IsCompleted);
        door.Dispose();

        // The caller learns that nobody took the link, and so can start a game itself.
        Assert.False(await start);
    }

    private Task Receive(string link)
    {
        received.Enqueue(link);
        return Task.CompletedTask;
    }
}
