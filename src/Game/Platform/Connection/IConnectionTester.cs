namespace MorvaneWorld.Platform;

public sealed record ConnectionTestTarget(string Host, int Port);

/// <summary>Tests which hosts can be reached.</summary>
public interface IConnectionTester
{
    /// <summary>False when this machine has no network at all, not even its own.</summary>
    bool HasNetwork { get; }

    bool IsRunning { get; }

    /// <summary>
    /// Calls back once, on the main thread, with whether any of the places could be reached. A test that still runs ends
    /// without a word.
    /// </summary>
    void RunTest(IReadOnlyList<ConnectionTestTarget> targets, Action<bool> testResultCallback);

    /// <summary>The same with places that always answer.</summary>
    void RunTestWithKnownHosts(Action<bool> testResultCallback);
}
