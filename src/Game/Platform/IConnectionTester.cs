namespace MorvaneWorld.Platform;

public interface IConnectionTester
{
    /// <summary>False when this machine has no network at all, not even its own.</summary>
    bool HasNetwork { get; }

    /// <summary>Tries to reach places that always answer; calls back once, on the main thread.</summary>
    void RunTestWithKnownHosts(Action<bool> testResultCallback);
}
