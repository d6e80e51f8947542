/*
 * Turns each kind of event into a line of the events file. Plain events are written at once, while
 * chained ones wait in chains, by encounter id, until their end signal arrives. The dictionary has
 * no lock, so UniversalEvent must come in on one thread; only log lines may come from others, and
 * they touch nothing but the file.
 */
namespace MorvaneWorld.Analytics;

/// <summary>Writes gameplay events, quality events, user properties and the field log.</summary>
public sealed class EventAnalyticsSystem(AnalyticsFile file) : IAnalyticsSystem,
    IHandleEvent<UniversalEvent>, IHandleEvent<QualityEvent>, IHandleEvent<UserPropertyEvent>, IHandleEvent<LogSignal>,
    IHandleEvent<PlayerIdAssigned>
{
    private readonly Dictionary<Guid, List<UniversalChainedEvent>> chains = [];

    public void HandleEvent(UniversalEvent eventInstance)
    {
        if (eventInstance is UniversalChainedEvent chained)
            Chain(chained);
        else
            Write(eventInstance);
    }

    public void HandleEvent(QualityEvent eventInstance) =>
        file.Add("quality_event", ("Severity", eventInstance.Severity.ToString()), ("Message", eventInstance.Message));

    public void HandleEvent(UserPropertyEvent eventInstance) => file.Add("user_property", (eventInstance.Name, eventInstance.Value));

    public void HandleEvent(PlayerIdAssigned eventInstance) => file.Add("user_id", ("id", eventInstance.CurrentValue));

    public void HandleEvent(LogSignal eventInstance)
    {
        if (!string.IsNullOrEmpty(eventInstance.Value))
            file.Add("log", ("message", eventInstance.Value));
    }

    public void Flush() => file.Flush();

    public void ResetData()
    {
        chains.Clear();
        file.Delete();
    }

    /// <summary>Buffers the events of a chain until its end signal, which is not written itself.</summary>
    private void Chain(UniversalChainedEvent element)
    {
        if (element.ElementProperty == ChainElementProperty.EndSignal)
        {
            // Removing the chain frees its memory. An end signal for an unknown id writes nothing.
            if (chains.Remove(element.Guid, out var ended))
                ended.ForEach(Write);
            return;
        }

        if (!chains.TryGetValue(element.Guid, out var chain))
            chains[element.Guid] = chain = [];
        // Only the first Unique element of a chain is kept, while each Default one is. Unique A,
        // Default B, Unique C and an end signal write A, then B.
        var isFirstUnique = element.ElementProperty == ChainElementProperty.Unique
            && !chain.Exists(held => held.ElementProperty == ChainElementProperty.Unique);
        if (isFirstUnique || element.ElementProperty == ChainElementProperty.Default)
            chain.Add(element);
    }

    /// <summary>
    /// Flags become the text "True" or "False", whereas numbers stay JSON numbers. If maps share a
    /// key, the later map wins, in the order text, flag, long, double.
    /// </summary>
    private void Write(UniversalEvent sent) => file.Add(sent.Name, Entries(sent.StringMap, text => text)
        .Concat(Entries(sent.BoolMap, flag => flag.ToString()))
        .Concat(Entries(sent.LongMap, number => number))
        .Concat(Entries(sent.DoubleMap, number => number)));

    /// <summary>
    /// A missing map yields no entries.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, object?>> Entries<T>(IReadOnlyDictionary<string, T>? map, Func<T, object?> value) =>
        map?.Select(entry => KeyValuePair.Create(entry.Key, value(entry.Value))) ?? [];
}
