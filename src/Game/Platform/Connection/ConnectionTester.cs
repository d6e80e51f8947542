/*
 * Finds out whether at least one of several hosts accepts a TCP connection. RunTest tries them in
 * parallel on background threads, then queues the result to the main thread, where the callback
 * runs. One run counts at a time: a new run or Dispose cancels the current one, whose callback is
 * then not called.
 */
using System.Net.Sockets;

namespace MorvaneWorld.Platform;

/// <summary>Tests connections by opening and closing them at once, on background threads.</summary>
/// <param name="knownHosts">Hosts that are always reachable if the network works.</param>
public sealed class ConnectionTester(IReadOnlyList<ConnectionTestTarget> knownHosts, NetworkWatch network, MainThread mainThread)
    : IConnectionTester, IDisposable
{
    /// <summary>
    /// Holds for each host separately, and includes looking up its name.
    /// </summary>
    private static readonly TimeSpan SingleConnectionTestTimeOut = TimeSpan.FromSeconds(10);

    private CancellationTokenSource? current;

    public bool HasNetwork => network.IsThere;

    public bool IsRunning => current is not null;

    public void RunTest(IReadOnlyList<ConnectionTestTarget> targets, Action<bool> testResultCallback)
    {
        current?.Cancel();
        var run = current = new CancellationTokenSource();
        Task.Run(async () =>
        {
            var isConnected = await CanReachAny(targets, run.Token);
            mainThread.Enqueue(() =>
            {
                // Another run or Dispose has taken over since, so this result is dropped.
                if (current != run)
                    return;
                // Cleared before the callback, which may start the next run, as ConnectionHandler
                // does to test the game server after the known hosts.
                current = null;
                // Ends the attempts still open after another host has answered.
                run.Cancel();
                testResultCallback(isConnected);
            });
        });
    }

    public void RunTestWithKnownHosts(Action<bool> testResultCallback) => RunTest(knownHosts, testResultCallback);

    public void Dispose()
    {
        current?.Cancel();
        current = null;
    }

    private static async Task<bool> CanReachAny(IEnumerable<ConnectionTestTarget> targets, CancellationToken cancellation)
    {
        // Attempts come in the order in which they finish, so one quick answer is enough, and a
        // dead host delays only a negative result. With no targets the result is false.
        await foreach (var attempt in Task.WhenEach(targets.Select(target => CanReach(target, cancellation))))
        {
            if (await attempt)
                return true;
        }

        return false;
    }

    private static async Task<bool> CanReach(ConnectionTestTarget target, CancellationToken cancellation)
    {
        // Ends the attempt at the time limit or when the run is cancelled, whichever comes first.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        limit.CancelAfter(SingleConnectionTestTimeOut);
        try
        {
            using var socket = await DirectConnection.Open(target.Host, target.Port, limit.Token);
            return true;
        }
        catch (Exception exception) when (exception is SocketException or ArgumentException or OperationCanceledException)
        {
            return false;
        }
    }
}
