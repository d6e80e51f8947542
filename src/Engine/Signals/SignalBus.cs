namespace MorvaneWorld.Engine;

/// <summary>
/// Delivers signals between features that do not reference each other. A signal can have any type. It is delivered synchronously, on the
/// calling thread, to all subscribers of exactly this type (and id) in the order of subscription. Handlers may subscribe, unsubscribe and
/// fire signals. It is no error if there are no subscribers.
/// <para>Each scope and each injected component has its own view of the bus. A subscription ends with the owner of the view through which
/// it was made, or with the component whose method is the handler.</para>
/// </summary>
public sealed class SignalBus
{
    private readonly Channels channels;
    private readonly List<IDisposable> owned = [];
    private readonly Component? owner;
    private bool hasEnded;

    private static readonly IDisposable Nothing = new ActionDisposable(() => { });

    public SignalBus()
        : this(parent: null)
    {
    }

    internal SignalBus(SignalBus? parent, Component? owner = null)
    {
        channels = parent?.channels ?? new Channels();
        this.owner = owner;
    }

    /// <summary>Number of subscriptions in all views of the bus, for finding leaks.</summary>
    public int SubscriptionCount => channels.SubscriptionCount;

    public IDisposable Subscribe<T>(Action<T> handler, object? id = null) => Add<T>(handler, handler, id);

    public IDisposable Subscribe<T>(Action handler, object? id = null) => Add<T>(handler, _ => handler(), id);

    public void Unsubscribe<T>(Action<T> handler, object? id = null) => channels.Find<T>(id)?.Remove(handler);

    public void Unsubscribe<T>(Action handler, object? id = null) => channels.Find<T>(id)?.Remove(handler);

    /// <summary>Delivers a signal. If a handler throws, the delivery stops and the caller gets the exception.</summary>
    public void Fire<T>(T signal, object? id = null)
    {
        // Deliver by the runtime type if the signal is passed as its base type.
        if (!typeof(T).IsSealed && !typeof(T).IsValueType && signal!.GetType() is var actual && actual != typeof(T))
            channels.Find(actual, id)?.FireObject(signal);
        else
            channels.Find<T>(id)?.Fire(signal);
    }

    public void Fire<T>()
        where T : new() => Fire(new T());

    /// <summary>Delivers a signal. If a handler throws, the delivery stops and the exception is logged.</summary>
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

    /// <summary>Disposes something together with the subscriptions of this view, or at once if its owner has ended.</summary>
    public void Own(IDisposable thing)
    {
        lock (owned)
        {
            if (!hasEnded)
            {
                // Clean up subscriptions that have been disposed individually.
                if (owned.Count > 16 && owned.Count % 16 == 0)
                    owned.RemoveAll(static known => known is Subscription { IsLive: false });
                owned.Add(thing);
                return;
            }
        }

        thing.Dispose();
    }

    public void RemoveOwned(IDisposable thing)
    {
        lock (owned)
            owned.Remove(thing);
    }

    /// <summary>A view of this bus whose subscriptions end when the component is destroyed.</summary>
    internal SignalBus OwnedBy(Component component)
    {
        var view = new SignalBus(this, component);
        component.Own(new ActionDisposable(view.End));
        return view;
    }

    internal void End()
    {
        IDisposable[] ending;
        lock (owned)
        {
            hasEnded = true;
            ending = [.. owned];
            owned.Clear();
        }

        foreach (var thing in ending)
            thing.Dispose();
    }

    private IDisposable Add<T>(Delegate original, Action<T> handler, object? id)
    {
        var subscription = channels.FindOrAdd<T>(id).Add(original, handler);
        if (subscription is null)
            return Nothing;
        // A component may have been given the view of another owner.
        if (original.Target is Component component && component != owner)
            component.Own(subscription);
        else
            Own(subscription);
        return subscription;
    }
}
