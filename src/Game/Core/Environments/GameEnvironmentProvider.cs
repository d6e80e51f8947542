/*
 * Picks the environment by the first matching substring of the address, then fires the signal; a
 * null or empty address gives Unspecified and no signal.
 */
namespace MorvaneWorld.Core;

public sealed class GameEnvironmentProvider(SignalBus signalBus) : IEnvironmentProvider
{
    /// <summary>
    /// Volatile, since the connection's thread writes it while other threads may read it.
    /// </summary>
    private volatile GameEnvironment current;

    public GameEnvironment CurrentEnvironment => current;

    public void SetEnvironment(string? url)
    {
        current = GameEnvironment.Unspecified;
        if (string.IsNullOrEmpty(url))
            return;
        current = url.Contains(".beta.") ? GameEnvironment.Development
            : url.Contains(".test.") ? GameEnvironment.Testing
            : url.Contains(".cloud.") ? GameEnvironment.Production
            : GameEnvironment.Unspecified;
        signalBus.Fire(new EnvironmentSwitchedSignal(current));
    }
}
