using MorvaneWorld.Analytics;

namespace MorvaneWorld.Poi;

/// <summary>Reports to analytics when a type of monster comes into range for the first time in this run of the program.</summary>
public sealed class MonsterSightings(GameSession session, SignalBus signalBus)
{
    public void Report(MonsterInstance instance, Monster kind)
    {
        if (session.SeenMonsters.Add(kind.Slug))
        {
            var source = instance is SummonedMonsterInstance summoned ? summoned.SummonSource.ToString() : "map";
            signalBus.SafeFire(new MonsterInInteractionRangeAnalyticsEvent(kind.Slug, source));
        }
    }
}
