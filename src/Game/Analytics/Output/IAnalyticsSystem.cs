namespace MorvaneWorld.Analytics;

/// <summary>A destination of events. It implements <see cref="IHandleEvent{T}"/> for each kind that it takes.</summary>
public interface IAnalyticsSystem
{
    /// <summary>Returns when everything handled so far has been stored.</summary>
    void Flush();

    /// <summary>Deletes everything that was stored or is buffered.</summary>
    void ResetData();
}

/// <summary>Called on the main thread, except for <see cref="LogSignal"/>, which arrives on the thread that fired it.</summary>
public interface IHandleEvent<in T>
{
    void HandleEvent(T eventInstance);
}
