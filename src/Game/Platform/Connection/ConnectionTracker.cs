/*
 * Pings one host on request and raises an event when the answer differs from the last one. Ping
 * starts a probe, and Tick must then run in each frame to collect its result or give up after the
 * timeout. Status and event change only in Tick, not on the thread of the ping.
 */
using System.Net.NetworkInformation;

namespace MorvaneWorld.Platform;

/// <summary>Whether a fixed host responded to the last ping.</summary>
public interface IConnectionTracker
{
    event Action<bool>? ConnectionStatusChange;

    bool IsConnected { get; }

    /// <summary>Sends a ping unless one is in progress.</summary>
    void Ping();
}

/// <param name="echo">Pings the host, see <see cref="EchoOf"/>.</param>
public sealed class ConnectionTracker(Func<Task<bool>> echo) : IConnectionTracker, ITickable
{
    private const float PING_TIMEOUT = 3;

    private Task<bool>? probe;
    private float timeLeft;

    public event Action<bool>? ConnectionStatusChange;

    /// <summary>
    /// Starts as true, so a first failed ping raises the event and a first successful one does not.
    /// </summary>
    public bool IsConnected { get; private set; } = true;

    /// <summary>Pings a host on a background thread.</summary>
    public static Func<Task<bool>> EchoOf(string host) => () => Task.Run(async () =>
    {
        try
        {
            using var ping = new Ping();
            return (await ping.SendPingAsync(host, TimeSpan.FromSeconds(PING_TIMEOUT))).Status == IPStatus.Success;
        }
        catch (Exception exception) when (exception is PingException or PlatformNotSupportedException)
        {
            Log.Info($"Cannot ping {host}: {exception.GetBaseException().Message}");
            return false;
        }
    });

    public void Ping()
    {
        if (probe is null)
        {
            probe = echo();
            timeLeft = PING_TIMEOUT;
        }
    }

    public void Tick()
    {
        // The time runs down only while the probe is unfinished. With frames of 0.5 seconds, the
        // sixth brings 3 to 0 and the ping counts as failed.
        if (probe is null || !probe.IsCompleted && (timeLeft -= Host.Current.Clock.UnscaledFrameTime) > 0)
            return;
        // Result is used only from a probe that succeeded, so it neither blocks nor throws.
        var isAnswered = probe is { IsCompletedSuccessfully: true, Result: true };
        // Allows the next Ping, and drops an answer that comes after the timeout.
        probe = null;
        if (isAnswered == IsConnected)
            return;
        IsConnected = isAnswered;
        ConnectionStatusChange?.Invoke(isAnswered);
    }
}
