namespace MorvaneWorld.Platform;

public sealed record ConnectionTestTarget(string Host, int Port);

/// <summary>Tests which hosts can be reached.</summary>
public interface IConnectionTester
{
    /// <summary>False if the machine has no network at all, not even a loopback interface.</summary>
    bool HasNetwork { get; }

    bool IsRunning { get; }

    /// <summary>
    /// Calls back once, on the main thread, whether any of the hosts could be reached. A test in progress is cancelled without a callback.
    /// </summary>
    void RunTest(IReadOnlyList<ConnectionTestTarget> targets, Action<bool> testResultCallback);

    /// <summary>Tests hosts that are always reachable if the network works.</summary>
    void RunTestWithKnownHosts(Action<bool> testResultCallback);
}
