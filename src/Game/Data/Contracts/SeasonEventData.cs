/*
 * Keeps season events by id in the order they were added. Lookup by id ignores time, while the
 * search for the current event takes the first one of a type whose period contains the given
 * moment.
 */
using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Data;

/// <summary>The events of the seasons, past and future.</summary>
public sealed class SeasonEventData
{
    private readonly OrderedDictionary<int, Event> events = [];

    public enum EventType
    {
        NotDefined = 0,
        Regular = 1,
        Monster = 2,
    }

    /// <summary>
    /// An event with a known id replaces the stored one but keeps its place in the order.
    /// </summary>
    public void Add(Event seasonEvent) => events[seasonEvent.EventId] = seasonEvent;

    public void Clear() => events.Clear();

    public bool TryGetEvent(int eventId, [NotNullWhen(true)] out Event? seasonEvent) => events.TryGetValue(eventId, out seasonEvent);

    /// <summary>
    /// If periods of one type overlap, the event added first wins.
    /// </summary>
    public bool TryGetCurrentActiveEvent(EventType type, DateTime now, [NotNullWhen(true)] out Event? seasonEvent) =>
        (seasonEvent = events.Values.FirstOrDefault(each => each.Type == type && each.IsActive(now))) is not null;

    /// <param name="RewardMapByRank">Rewards by the number of the player's rank.</param>
    public sealed record Event(
        int EventId, EventType Type, string Name, DateTime StartTime, DateTime EndTime, IReadOnlyList<DailyQuestReward>[] RewardMapByRank)
    {
        /// <summary>
        /// Both limits are included. DateTime comparison ignores the kind, so the argument must be
        /// in the same time zone as the limits.
        /// </summary>
        public bool IsActive(DateTime now) => now >= StartTime && now <= EndTime;
    }
}
