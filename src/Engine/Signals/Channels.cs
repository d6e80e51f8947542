/*
 * Finds the subscribers of a signal by its type and optional id, and calls them in order of
 * subscription. A channel is created on demand by FindOrAdd and stays when its last subscriber has
 * gone. Unsubscribing by delegate and disposing a subscription both end in the private Remove,
 * which marks the entry dead and drops it.
 */
using System.Collections.Concurrent;

namespace MorvaneWorld.Engine;

/// <summary>All channels of a bus, one for each signal type and id.</summary>
internal sealed class Channels
{
    private readonly ConcurrentDictionary<Type, Channel> plain = new();
    /// <summary>
    /// Ids are compared by Equals, so two equal strings lead to the same channel.
    /// </summary>
    private readonly ConcurrentDictionary<(Type, object), Channel> withId = new();

    public int SubscriptionCount => plain.Values.Concat(withId.Values).Sum(channel => channel.Count);

    public Channel? Find(Type type, object? id) =>
        id is null
            ? plain.GetValueOrDefault(type)
            : withId.GetValueOrDefault((type, id));

    public Channel<T>? Find<T>(object? id) => (Channel<T>?)Find(typeof(T), id);

    public Channel<T> FindOrAdd<T>(object? id) =>
        (Channel<T>)(id is null
            ? plain.GetOrAdd(typeof(T), static _ => new Channel<T>())
            : withId.GetOrAdd((typeof(T), id), static _ => new Channel<T>()));
}

internal abstract class Channel
{
    public abstract int Count { get; }

    public abstract void FireObject(object signal);
}

/// <summary>The subscribers of one signal. The array is copied on write, so that iterating needs no snapshot.</summary>
internal sealed class Channel<T> : Channel
{
    private readonly Lock gate = new();
    private volatile Entry[] entries = [];

    public override int Count => entries.Length;

    public void Fire(T signal)
    {
        // The field is read once, so handlers added during delivery wait for the next signal.
        foreach (var entry in entries)
        {
            // An earlier handler may have unsubscribed this one, which is still in the array being
            // iterated.
            if (entry.IsLive)
                entry.Handler(signal);
        }
    }

    /// <summary>
    /// The cast requires a T, which SignalBus ensures by looking up the channel by the signal's
    /// runtime type.
    /// </summary>
    public override void FireObject(object signal) => Fire((T)signal);

    /// <summary>Returns null if the same method of the same object is already subscribed.</summary>
    public Subscription? Add(Delegate original, Action<T> handler)
    {
        lock (gate)
        {
            if (entries.Any(known => known.Original.Equals(original)))
                return null;
            var entry = new Entry(this, original, handler);
            entries = [.. entries, entry];
            return entry;
        }
    }

    public void Remove(Delegate original)
    {
        lock (gate)
        {
            if (Array.Find(entries, known => known.Original.Equals(original)) is { } entry)
                Remove(entry);
        }
    }

    private void Remove(Entry entry)
    {
        // The lock is re-entrant, so the other Remove can call this while holding it.
        lock (gate)
        {
            entry.IsLive = false;
            entries = [.. entries.Where(known => known != entry)];
        }
    }

    private sealed class Entry(Channel<T> channel, Delegate original, Action<T> handler) : Subscription(original)
    {
        public Action<T> Handler { get; } = handler;

        public override void Dispose()
        {
            // Disposing again, or after Unsubscribe, does nothing.
            if (IsLive)
                channel.Remove(this);
        }
    }
}
