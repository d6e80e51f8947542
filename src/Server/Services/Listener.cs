using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// Accepts TCP connections and runs a handler for each. The number of connections is limited, in total and for each network. At a limit, some
/// are closed for new ones, so that nobody can lock out everybody else. Disposing closes them all and waits for their handlers.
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
    private readonly int connectionsOfHousehold;
    private readonly CancellationTokenSource stopping = new();
    private readonly Dictionary<Connection, Task> connections = [];
    private readonly Dictionary<(IPAddress, int), int> connectionsByNetwork = [];
    private readonly Task accepting;
    private int closing;

    public Listener(ServerOptions options, int port, Func<Connection, CancellationToken, Task> serve)
    {
        this.serve = serve;
        log = options.Log;
        // A player who is alone has the same address as strangers on their machine, who must not lock them out. So only the limit for all applies,
        // which makes room. This one is never reached: it is more than there can be, with those that are closing.
        connectionsOfHousehold = options.OnlyDevice is null ? Limits.ConnectionsOfHousehold : 2 * Limits.Connections;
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
            if (closing >= MaxClosing)
                return false;
            foreach (var network in connection.Networks)
                if (ShareOf(network) >= connectionsOfHousehold)
                    MakeRoom(one => one.Networks.Contains(network), $"connections from the network of {connection.From}");
            if (connections.Count - closing >= Limits.Connections)
                MakeRoom(_ => true, "connections");
            Count(connection, 1);
            connections[connection] = Task.Run(async () =>
            {
                await Serve(connection);
                lock (connections)
                {
                    connections.Remove(connection);
                    if (connection.IsClosing)
                        closing--;
                    else
                        Count(connection, -1);
                }
            });
            return true;
        }
    }

    /// <summary>
    /// Those who have played here for longest go on. First, connections are closed that have no player, or whose player has come back with a
    /// later one: those of the networks with the most connections, and of these the oldest. Then those of the newest players.
    /// </summary>
    private void MakeRoom(Predicate<Connection> isAmongThem, string them)
    {
        var players = new HashSet<long>();
        var closed = connections.Keys.Where(one => !one.IsClosing).OrderByDescending(one => one.Opened)
            .Select(one => (Connection: one, Since: players.Add(one.Player) ? one.PlayerSince : long.MaxValue))
            .Where(one => isAmongThem(one.Connection))
            .OrderByDescending(one => one.Since)
            .ThenByDescending(one => one.Connection.Networks.Sum(ShareOf))
            .ThenBy(one => one.Connection.Opened)
            .Take(ClosedAtOnce).ToList();
        foreach (var (connection, _) in closed)
        {
            closing++;
            Count(connection, -1);
            connection.CancelRequests();
            Close(connection.Socket);
        }

        log($"Too many {them}, so {closed.Count} were closed. Players were using {closed.Count(one => one.Since < long.MaxValue)} of them.");
    }

    /// <summary>How many open connections a network has for each household that may be in it.</summary>
    private int ShareOf(((IPAddress, int) Network, int Households) around) =>
        connectionsByNetwork.GetValueOrDefault(around.Network) / around.Households;

    private void Count(Connection connection, int change)
    {
        foreach (var (network, _) in connection.Networks)
            if ((connectionsByNetwork[network] = connectionsByNetwork.GetValueOrDefault(network) + change) == 0)
                connectionsByNetwork.Remove(network);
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

    /// <summary>The networks around the client, beginning with that of the household.</summary>
    public ((IPAddress, int) Network, int Households)[] Networks { get; } = ClientNetwork.Around(AddressOf(socket.RemoteEndPoint!));

    public long Opened { get; } = Stopwatch.GetTimestamp();

    /// <summary>Canceled when it is closed to make room.</summary>
    public CancellationToken Closing => closing.Token;

    public bool IsClosing => closing.IsCancellationRequested;

    /// <summary>0 before the client has signed in.</summary>
    public long Player { get; set; }

    /// <summary>When the player was created, in Unix seconds. Later than all others before the client has signed in.</summary>
    public long PlayerSince { get; set; } = long.MaxValue;

    /// <summary>Those that wait for their turn, which can take long. The client repeats them with its next connection.</summary>
    public void CancelRequests() => closing.Cancel();

    /// <summary>A socket for both kinds of addresses reports those of IPv4 in the form of IPv6.</summary>
    private static IPAddress AddressOf(EndPoint end) =>
        ((IPEndPoint)end).Address is { IsIPv4MappedToIPv6: true } mapped ? mapped.MapToIPv4() : ((IPEndPoint)end).Address;
}
