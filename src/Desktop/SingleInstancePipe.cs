using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Desktop;

/// <summary>
/// A named pipe through which a second start of the program passes its link to the running game with the same data folder. Restricted to
/// the current user.
/// </summary>
internal sealed class SingleInstancePipe : IDisposable
{
    private const int MaxLinkLength = 2048;
    private const byte Thanks = 1;

    /// <summary>In bytes, on macOS. Linux allows some more.</summary>
    private const int MaxSocketPath = 103;

    private const PipeOptions Private = PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly;
    private static readonly TimeSpan PipeTimeout = TimeSpan.FromSeconds(10);

    private readonly CancellationTokenSource closing = new();
    private readonly Func<string, Task> received;
    private readonly Task opened;

    /// <param name="received">
    /// Called on other threads. The other start ends when the task has completed. While this game is closing it never does, so the other start waits
    /// until the pipe is closed, and then opens the folder itself.
    /// </param>
    public SingleInstancePipe(string folder, Func<string, Task> received)
    {
        this.received = received;
        opened = Receive(NameOf(folder));
    }

    /// <summary>Returns whether a running game has received the link.</summary>
    public static bool TryHandOver(string folder, string link)
    {
        var bytes = Encoding.UTF8.GetBytes(link);
        if (bytes.Length > MaxLinkLength)
            return false;
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.InOut, Private);
            pipe.Connect(TimeSpan.FromMilliseconds(300));
            using var limit = new CancellationTokenSource(PipeTimeout);
            return Speak(pipe, bytes, limit.Token).GetAwaiter().GetResult();
        }
        catch (Exception exception) when (exception is TimeoutException or IOException or UnauthorizedAccessException
            or OperationCanceledException or ArgumentException)
        {
            // No game, another user's, or a path that is too long for a socket.
            return false;
        }
    }

    public void Dispose()
    {
        closing.Cancel();
        opened.Wait(PipeTimeout);
    }

    /// <summary>
    /// Independent of how the folder's path is written, and short enough for every system. Except on Windows this is a file, in a folder where no
    /// other user can create it first, unless the path of that folder is too long for a socket.
    /// </summary>
    internal static string NameOf(string folder)
    {
        var path = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var name = "morvane-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(path)).AsSpan(0, 6));
        var place = Path.GetFullPath(Path.Combine(RunningGame.DefaultFolder, name));
        return OperatingSystem.IsWindows() || Encoding.UTF8.GetByteCount(place) > MaxSocketPath ? name : place;
    }

    private static async Task<bool> Speak(Stream pipe, byte[] link, CancellationToken limit)
    {
        await pipe.WriteAsync(BitConverter.GetBytes((ushort)link.Length), limit).ConfigureAwait(false);
        await pipe.WriteAsync(link, limit).ConfigureAwait(false);
        var answer = new byte[1];
        return await pipe.ReadAsync(answer, limit).ConfigureAwait(false) == 1 && answer[0] == Thanks;
    }

    private static NamedPipeServerStream Open(string name) => new(
        name, PipeDirection.InOut, NamedPipeServerStream.MaxAllowedServerInstances, PipeTransmissionMode.Byte, Private);

    /// <summary>Runs synchronously up to the first await, so that the pipe is open when the constructor returns.</summary>
    private async Task Receive(string name)
    {
        NamedPipeServerStream? waiting = null;
        try
        {
            PrivateFolder.Create(RunningGame.DefaultFolder);
            waiting = Open(name);
            while (true)
            {
                try
                {
                    await waiting.WaitForConnectionAsync(closing.Token).ConfigureAwait(false);
                }
                catch (UnauthorizedAccessException)
                {
                    // Another user was refused.
                    continue;
                }

                // The next pipe is opened before this one is closed, because closing the last pipe of a name disconnects all waiting
                // clients.
                var caller = waiting;
                waiting = Open(name);
                _ = Serve(caller);
            }
        }
        catch (OperationCanceledException)
        {
            // The game is closing.
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "waiting for links of other starts");
        }
        finally
        {
            waiting?.Dispose();
        }
    }

    private async Task Serve(Stream caller)
    {
        using var pipe = caller;
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(closing.Token);
        limit.CancelAfter(PipeTimeout);
        try
        {
            await Listen(pipe, limit.Token).ConfigureAwait(false);
        }
        catch (Exception exception) when (exception is IOException or OperationCanceledException)
        {
            // The other process has disconnected.
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "receiving a link from another start");
        }
    }

    private async Task Listen(Stream pipe, CancellationToken limit)
    {
        var size = new byte[2];
        await pipe.ReadExactlyAsync(size, limit).ConfigureAwait(false);
        if (BitConverter.ToUInt16(size) is var length && length > MaxLinkLength)
            return;
        var link = new byte[length];
        await pipe.ReadExactlyAsync(link, limit).ConfigureAwait(false);
        await received(Encoding.UTF8.GetString(link)).WaitAsync(limit).ConfigureAwait(false);
        await pipe.WriteAsync(new[] { Thanks }, limit).ConfigureAwait(false);
    }
}
