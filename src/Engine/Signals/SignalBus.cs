namespace MorvaneWorld.Engine;

/// <summary>
/// Carries signals between features that do not know each other. A signal is any type; it reaches those who subscribed
/// to exactly this type (and id), at once, on the firing thread, in the order of subscription. Handlers may come, go
/// and fire meanwhile. Nobody listening is fine.
/// <para>A subscription ends with its owner: the component whose method it is, or the scope whose bus it went through.</para>
/// </summary>
public sealed class SignalBus
{
    private readonly Channels channels;
    private readonly List<Subscription> scoped = [];
    private readonly Container? scope;

    public SignalBus()
        : this(null, null)
    {
    }

    internal SignalBus(SignalBus? parent, Container? scope)
    {
        channels = parent?.channels ?? new Channels();
        this.scope = scope;
    }

    public IDisposable Subscribe<T>(Action<T> handler, object? id = null) => Add<T>(handler, handler, id);

    public IDisposable Subscribe<T>(Action handler, object? id = null) => Add<T>(handler, _ => handler(), id);

    public void Unsubscribe<T>(Action<T> handler, object? id = null) => channels.Find<T>(id)?.Remove(handler);

    public void Unsubscribe<T>(Action handler, object? id = null) => channels.Find<T>(id)?.Remove(handler);

    /// <summary>A handler that throws stops the delivery, and the firer gets the exception.</summary>
    public void Fire<T>(T signal, object? id = null)
    {
        // A signal held under a base type is delivered under what it is.
        if (!typeof(T).IsSealed && !typeof(T).IsValueType && signal!.GetType() is var actual && actual != typeof(T))
            channels.Find(actual, id)?.FireObject(signal);
        else
            channels.Find<T>(id)?.Fire(signal);
    }

    public void Fire<T>()
        where T : new() => Fire(new T());

    /// <summary>A handler that throws stops the delivery and is logged; the firer goes on.</summary>
    public void SafeFire<T>(T signal, object? id = null)
    {
        try
        {
            Fire(signal, id);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"a handler of {signal?.GetType().Name}");
        }
    }

    public void SafeFire<T>()
        where T : new() => SafeFire(new T());

    internal void EndScope()
    {
        Subscription[] ending;
        lock (scoped)
        {
            ending = [.. scoped];
            scoped.Clear();
        }

        foreach (var subscription in ending)
            subscription.Dispose();
    }

    private IDisposable Add<T>(Delegate original, Action<T> handler, object? id)
    {
        var channel = channels.FindOrAdd<T>(id);
        var subscription = channel.Add(original, handler);
        if (subscription is null)
            return Nothing;
        if (original.Target is Component component)
        {
            component.Own(subscription);
        }
        else if (scope is not null)
        {
            lock (scoped)
            {
                // Those that were withdrawn by hand need not be remembered.
                if (scoped.Count > 16 && scoped.Count % 16 == 0)
                    scoped.RemoveAll(known => !known.IsLive);
                scoped.Add(subscription);
            }
        }

        return subscription;
    }

    private static readonly IDisposable Nothing = new Ending(() => { });
}
