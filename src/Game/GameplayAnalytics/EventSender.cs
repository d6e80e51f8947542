/*
 * Merges the player's core parameters with an event's own, sorts them into a text map and a number
 * map, and fires the result as a UniversalEvent on the signal bus. Duplicate keys within a map and
 * too many parameters raise an exception before anything is fired. With the benchmark enabled, a
 * second signal carries the same maps to whoever measures the traffic.
 */
using System.Globalization;
using MorvaneWorld.Analytics;
using Parameter = (string Key, object? Value);

namespace MorvaneWorld.GameplayAnalytics;

/// <summary>A gameplay event was sent while the traffic benchmark is enabled.</summary>
public sealed record BenchmarkAnalyticsEvent(IReadOnlyDictionary<string, string>? StringMap, IReadOnlyDictionary<string, long>? LongMap);

/// <summary>Sends a gameplay event: its own parameters (texts and whole numbers) after the player's core parameters.</summary>
public sealed class EventSender(ICoreParameters core, AnalyticsModule analytics, IGameConfigData config, SignalBus signalBus)
{
    public const int ParametersLimit = 25;

    public bool IsCollecting => analytics.IsCollecting;

    public void SendEvent(string name, params IEnumerable<Parameter> own) => SendEvent(name, CoreParameters.All, own);

    public void SendEvent(string name, CoreParameters which, params IEnumerable<Parameter> own)
    {
        // Nothing is read or checked while collection is off, so a wrong parameter list throws
        // only when it is on.
        if (!IsCollecting)
            return;
        var texts = new Dictionary<string, string>();
        var numbers = new Dictionary<string, long>();
        foreach (var (key, value) in core.Read(which).Concat(own))
        {
            // Null counts as a text and becomes "". Anything else must convert to a whole number:
            // true becomes 1, and 2.5 is rounded to 2.
            var isNew = value is string or null
                ? texts.TryAdd(key, (string?)value ?? "")
                : numbers.TryAdd(key, Convert.ToInt64(value, CultureInfo.InvariantCulture));
            if (!isNew)
                throw new ArgumentException($"{key} exist in a base targetMap");
        }

        // Both maps count together: 25 parameters pass, 26 throw.
        if (texts.Count + numbers.Count is > ParametersLimit and var count)
        {
            var maps = which == CoreParameters.None ? "stringMap + longMap" : "targetStringMap + targetLongMap";
            throw new ArgumentException($"{maps} contains too much parameters: {count} (limit is {ParametersLimit}).");
        }

        var sent = new UniversalEvent(name, texts.Count > 0 ? texts : null, LongMap: numbers.Count > 0 ? numbers : null, FireBaseOnly: true);
        signalBus.SafeFire(sent);
        if (config.BenchmarkAnalyticsEventsActive)
            signalBus.SafeFire(new BenchmarkAnalyticsEvent(sent.StringMap, sent.LongMap));
    }
}
