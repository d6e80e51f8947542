using MorvaneWorld.Combat;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Inputs of graphs that run before and after an encounter: none.</summary>
public sealed record NoInputs;

/// <param name="LookAt">The monster's view on the map.</param>
/// <param name="Background">A location that fits the monster's biomes.</param>
public sealed record FightInputs(MonsterInstance Monster, Transform? LookAt, string Background);

/// <param name="Monsters">In the order of the fights.</param>
public sealed record NestInputs(IReadOnlyList<MonsterInstance> Monsters, Out<IFightEquipment> Equipment);

public sealed record PresentationInputs(Out<IPresentationData> Subject, string Background);

/// <summary>Inputs of all graphs that are started by address.</summary>
/// <param name="QuestNodeLocalization">Start location as "(latitude, longitude)" in radians. Empty without a quest point.</param>
public sealed record QuestInputs(Transform? LookAt, string QuestNodeLocalization);

/// <summary>Placeholder inputs for building a graph without running it.</summary>
internal static class SampleInputs
{
    public static T Of<T>()
    {
        object[] samples =
        [
            new NoInputs(),
            new FightInputs(new MonsterInstance(), null, ""),
            new NestInputs([new(), new(), new()], new FightEquipment()),
            new PresentationInputs(new NonPoiInstanceData(), ""),
            new QuestInputs(null, ""),
        ];
        return samples.OfType<T>().Single();
    }
}
