using MorvaneWorld.Analytics;
using MorvaneWorld.Data;

namespace MorvaneWorld.Poi;

/// <summary>Reports to analytics when a type of monster comes into range for the first time.</summary>
public sealed class MonsterSightings(SignalBus signalBus)
{
    private readonly HashSet<string> seenInInteractionRange = [];

    public void Report(MonsterInstance instance, Monster kind)
    {
        if (seenInInteractionRange.Add(kind.Slug))
        {
            var source = instance is SummonedMonsterInstance summoned ? summoned.SummonSource.ToString() : "map";
            signalBus.SafeFire(new MonsterInInteractionRangeAnalyticsEvent(kind.Slug, source));
        }
    }
}
