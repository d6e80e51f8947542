using System.Collections.Concurrent;

namespace MorvaneWorld.Server.Requests;

/// <summary>Logs each fault once. Games send some requests every few seconds, and would fill the disk with a fault in one of them.</summary>
internal sealed class FaultLog(Action<string> log)
{
    private readonly ConcurrentDictionary<string, bool> known = [];

    /// <param name="fault">Identifies a line that contains other values each time.</param>
    public void Write(string line, string? fault = null)
    {
        if (known.TryAdd(fault ?? line, true))
            log(line);
    }

    public void Write(Method method, Exception e) => Write($"{method} failed: {e}", $"{method} {e.StackTrace}");
}
