/*
 * Passes a link between two processes over a named pipe whose name is derived from the folder, so
 * both sides find each other without any stored address. The running game listens in a background
 * loop that serves one connection at a time, until disposal cancels it. The later start connects,
 * sends a two-byte length and then the UTF-8 bytes, and counts the link as taken only when one
 * agreed byte comes back.
 */
using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Through it a later start of the program hands its link to the game that already runs with the same player's folder. Only
/// programs of the same user get in.
/// </summary>
internal sealed class LinkDoor : IDisposable
{
    private const int LongestLink = 2048;
    private const byte Thanks = 1;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private readonly CancellationTokenSource closing = new();
    private readonly Action<string> received;
    private readonly Task opened;

    /// <param name="received">Called from other threads.</param>
    public LinkDoor(string folder, Action<string> received)
    {
        this.received = received;
        var name = NameOf(folder);
        opened = Task.Run(() => Receive(name));
    }

    /// <summary>Whether a running game has taken the link.</summary>
    public static bool TryHandOver(string folder, string link)
    {
        // The limit counts UTF-8 bytes, not characters. At most 2048 also fits the two-byte length
        // that is sent first.
        var bytes = Encoding.UTF8.GetBytes(link);
        if (bytes.Length > LongestLink)
            return false;
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            // With no listener, this ends in a TimeoutException after 300 ms, which becomes false
            // below.
            pipe.Connect(TimeSpan.FromMilliseconds(300));
            using var limit = new CancellationTokenSource(Patience);
            return Speak(pipe, bytes, limit.Token).GetAwaiter().GetResult();
        }
        catch (Exception exception) when (exception is TimeoutException or IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            return false;
        }
    }

    public void Dispose()
    {
        // Cancelling ends both a wait for a connection and a conversation; the wait below is
        // bounded, so closing cannot hang on the callback.
        closing.Cancel();
        opened.Wait(Patience);
    }

    private static async Task<bool> Speak(Stream pipe, byte[] link, CancellationToken limit)
    {
        // The caller blocks on this task, so the continuations must not need its thread.
        await pipe.WriteAsync(BitConverter.GetBytes((ushort)link.Length), limit).ConfigureAwait(false);
        await pipe.WriteAsync(link, limit).ConfigureAwait(false);
        var answer = new byte[1];
        // If the other side closes without an answer, the read gives 0 bytes and the result is
        // false.
        return await pipe.ReadAsync(answer, limit).ConfigureAwait(false) == 1 && answer[0] == Thanks;
    }

    private async Task Receive(string name)
    {
        while (!closing.IsCancellationRequested)
        {
            try
            {
                using var pipe = new NamedPipeServerStream(
                    name, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(closing.Token);
                using var limit = CancellationTokenSource.CreateLinkedTokenSource(closing.Token);
                // Waiting for a connection has no time limit, but a connected program that stays
                // silent would keep out others, so its turn ends after two seconds.
                limit.CancelAfter(Patience);
                await Listen(pipe, limit.Token);
            }
            catch (Exception exception) when (exception is IOException or OperationCanceledException)
            {
                // Whoever knocked has gone again.
            }
            catch (Exception exception)
            {
                Log.Exception(exception, "waiting for links of other starts");
                return;
            }
        }
    }

    private async Task Listen(Stream pipe, CancellationToken limit)
    {
        var size = new byte[2];
        await pipe.ReadExactlyAsync(size, limit);
        if (BitConverter.ToUInt16(size) is var length && length > LongestLink)
            return;
        var link = new byte[length];
        await pipe.ReadExactlyAsync(link, limit);
        // The callback runs before the answer, so an exception in it leaves the other start
        // without thanks.
        received(Encoding.UTF8.GetString(link));
        await pipe.WriteAsync(new[] { Thanks }, limit);
    }

    /// <summary>The same for every way to write the folder's path, and short enough for every system.</summary>
    private static string NameOf(string folder)
    {
        var path = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        // Twelve bytes of the hash give 24 hex digits, so the name has 32 characters however long
        // the path is.
        return "morvane-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(path)).AsSpan(0, 12));
    }
}
