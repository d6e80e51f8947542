using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// Accepts TCP connections and runs a handler for each. The number of connections is limited, in total and for each address, so that a
/// single one cannot lock out everybody else. Disposing closes them all and waits for their handlers.
/// </summary>
internal sealed class Listener : IDisposable
{
    /// <summary>Enough for many people behind one router.</summary>
    public const int MaxConnectionsOfAddress = 250;

    private const int MaxConnections = 2000;
    private static readonly TimeSpan StopLimit = TimeSpan.FromSeconds(5);

    private readonly Socket listening;
    private readonly Func<Socket, CancellationToken, Task> serve;
    private readonly Action<string> log;
    private readonly CancellationTokenSource stopping = new();
    private readonly Dictionary<Socket, Task> connections = [];
    private readonly Dictionary<IPAddress, int> connectionsByAddress = [];
    private readonly Task accepting;

    public Listener(IPEndPoint at, Func<Socket, CancellationToken, Task> serve, Action<string> log)
    {
        this.serve = serve;
        this.log = log;
        listening = new Socket(at.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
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
            foreach (var socket in connections.Keys)
                Close(socket);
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
        if (socket.RemoteEndPoint is not IPEndPoint client)
            return false;
        var network = ClientNetwork.Of(client.Address);
        lock (connections)
        {
            var others = connectionsByAddress.GetValueOrDefault(network);
            if (connections.Count >= MaxConnections || others >= MaxConnectionsOfAddress)
                return false;
            connectionsByAddress[network] = others + 1;
            connections[socket] = Task.Run(() => Serve(socket, network));
            return true;
        }
    }

    private async Task Serve(Socket socket, IPAddress network)
    {
        try
        {
            socket.NoDelay = true;
            await serve(socket, stopping.Token);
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
            lock (connections)
            {
                connections.Remove(socket);
                if (--connectionsByAddress[network] == 0)
                    connectionsByAddress.Remove(network);
            }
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
