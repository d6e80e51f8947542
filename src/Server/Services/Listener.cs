using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// Accepts TCP connections and runs a handler for each. Their number is limited: some are closed for new ones, so that nobody can lock out
/// everybody else. Disposing closes them all and waits for their handlers.
/// </summary>
internal sealed class Listener : IDisposable
{
    /// <summary>How many connections are closed at once to make room, because choosing them takes time.</summary>
    private const int ClosedAtOnce = 20;

    /// <summary>How many closed connections may still be ending.</summary>
    private const int MaxClosing = 200;

    private static readonly TimeSpan StopLimit = TimeSpan.FromSeconds(5);

    private readonly Socket listening;
    private readonly Func<Connection, CancellationToken, Task> serve;
    private readonly Action<string> log;
    private readonly CancellationTokenSource stopping = new();
    private readonly Dictionary<Connection, Task> connections = [];
    private readonly Task accepting;

    public Listener(ServerOptions options, int port, Func<Connection, CancellationToken, Task> serve)
    {
        this.serve = serve;
        log = options.Log;
        var at = new IPEndPoint(options.Interface, port);
        // Each connection has buffers of the same size. By default, the system lets them grow to megabytes.
        listening = new Socket(at.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
        {
            SendBufferSize = Limits.SocketBuffer,
            ReceiveBufferSize = Limits.SocketBuffer,
        };
        if (at.Address.Equals(IPAddress.IPv6Any))
            listening.DualMode = true;
        try
        {
            listening.Bind(at);
            listening.Listen(512);
        }
        catch
        {
            listening.Dispose();
            throw;
        }

        EndPoint = (IPEndPoint)listening.LocalEndPoint!;
        accepting = Task.Run(Accept);
    }

    public IPEndPoint EndPoint { get; }

    /// <summary>Closes every connection. New ones are still accepted.</summary>
    public void DropAll()
    {
        lock (connections)
            foreach (var connection in connections.Keys)
                Close(connection.Socket);
    }

    public void Dispose()
    {
        stopping.Cancel();
        listening.Dispose();
        accepting.Wait(StopLimit);
        Task[] open;
        lock (connections)
            open = [.. connections.Values];
        DropAll();
        if (!Task.WaitAll(open, StopLimit))
            log("A connection did not close in time.");
        stopping.Dispose();
    }

    private async Task Accept()
    {
        while (!stopping.IsCancellationRequested)
        {
            Socket socket;
            try
            {
                socket = await listening.AcceptAsync(stopping.Token);
            }
            catch (Exception e) when (e is OperationCanceledException or ObjectDisposedException)
            {
                return;
            }
            catch (SocketException e)
            {
                // The client aborted the connection, or the process has run out of file handles.
                log($"Could not accept a connection: {e.SocketErrorCode}.");
                await Task.Delay(20);
                continue;
            }

            if (!TryServe(socket))
                socket.Dispose();
        }
    }

    private bool TryServe(Socket socket)
    {
        // Null if the client has disconnected already.
        if (socket.RemoteEndPoint is null)
            return false;
        var connection = new Connection(socket);
        lock (connections)
        {
            if (connections.Count >= Limits.Connections + MaxClosing)
                return false;
            if (connections.Keys.Count(one => !one.IsClosing) >= Limits.Connections)
                MakeRoom();
            connections[connection] = Task.Run(async () =>
            {
                await Serve(connection);
                lock (connections)
                    connections.Remove(connection);
            });
            return true;
        }
    }

    /// <summary>
    /// The latest connection of each player goes on. Of the others, those of the networks with the most connections are closed first, and of these
    /// the oldest.
    /// </summary>
    private void MakeRoom()
    {
        var open = connections.Keys.Where(one => !one.IsClosing).OrderBy(one => one.Opened).ToList();
        var playing = open.Where(one => one.Player != 0).GroupBy(one => one.Player).Select(player => player.Last()).ToHashSet();
        var sizes = open.CountBy(one => one.Network).ToDictionary();
        var closed = open.OrderBy(playing.Contains).ThenByDescending(one => sizes[one.Network]).Take(ClosedAtOnce).ToList();
        foreach (var connection in closed)
        {
            connection.CancelRequests();
            Close(connection.Socket);
        }

        log($"Too many connections, so {closed.Count} were closed. Players were using {closed.Count(playing.Contains)} of them.");
    }

    private async Task Serve(Connection connection)
    {
        var socket = connection.Socket;
        try
        {
            socket.NoDelay = true;
            await serve(connection, stopping.Token);
        }
        catch (Exception e) when (e is SocketException or IOException or OperationCanceledException or ObjectDisposedException)
        {
            // The client has disconnected, or the server is stopping.
        }
        catch (Exception e)
        {
            log($"A connection ended with an error: {e}");
        }
        finally
        {
            Close(socket);
            socket.Dispose();
        }
    }

    private static void Close(Socket socket)
    {
        try
        {
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // Already closed.
        }
    }
}

internal sealed class Connection(Socket socket)
{
    private readonly CancellationTokenSource closing = new();

    public Socket Socket => socket;

    /// <summary>The address of the client.</summary>
    public IPAddress From { get; } = AddressOf(socket.RemoteEndPoint!);

    /// <summary>
    /// The address of this machine that the client has reached. Read only when it is needed: on macOS that fails if the client has already
    /// disconnected, which must not end the loop that accepts the others.
    /// </summary>
    public IPAddress Reached => AddressOf(socket.LocalEndPoint!);

    public IPAddress Network { get; } = ClientNetwork.Of(AddressOf(socket.RemoteEndPoint!));

    public long Opened { get; } = Stopwatch.GetTimestamp();

    /// <summary>Canceled when it is closed to make room.</summary>
    public CancellationToken Closing => closing.Token;

    public bool IsClosing => closing.IsCancellationRequested;

    /// <summary>0 before the client has signed in.</summary>
    public long Player { get; set; }

    /// <summary>Those that wait for their turn, which can take long. The client repeats them with its next connection.</summary>
    public void CancelRequests() => closing.Cancel();

    /// <summary>A socket for both kinds of addresses reports those of IPv4 in the form of IPv6.</summary>
    private static IPAddress AddressOf(EndPoint end) =>
        ((IPEndPoint)end).Address is { IsIPv4MappedToIPv6: true } mapped ? mapped.MapToIPv4() : ((IPEndPoint)end).Address;
}
