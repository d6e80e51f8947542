using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Graphs;

/// <summary>The graphs of encounters that are not part of a quest.</summary>
public static class StandardGraphs
{
    private const string NestBackground = "forest";

    /// <summary>Turns and shifts the scenery a little, so that no two fights look the same.</summary>
    private static readonly BackgroundLoadParams Varied = new()
    {
        PositionOffsetMin = -0.5f,
        PositionOffsetMax = 0.5f,
        RotationMin = -4,
        RotationMax = 4,
    };

    /// <summary>Monsters hit less hard in a nest, because the player's health carries over from one fight to the next.</summary>
    public static FightOptions NestFight { get; } = new() { IsNestFight = true, EnemyDamageFactor = 0.95f };

    public static Script<FightInputs> MapFight { get; } = new("standard_fight", FightOnMap);

    /// <summary>The same steps as for other fights. The nodes choose their requests by the type of monster.</summary>
    public static Script<FightInputs> SummonedFight { get; } = new("standard_summoned_fight", FightOnMap);

    /// <summary>Runs one fight per guardian without a break. The nest window has already done the preparation.</summary>
    public static Script<NestInputs> Nest { get; } = new("standard_nest", (g, given) =>
    {
        g.Enter(given.Monsters[0], NestBackground, Varied);
        FightStep? previous = null;
        foreach (var (index, guardian) in given.Monsters.Index())
        {
            var isLast = index == given.Monsters.Count - 1;
            var options = NestFight with { Previous = previous, IsEndingFight = isLast };
            var fight = g.Fight(guardian, given.Equipment, options: options);
            fight.Lost(() =>
                g.EndLostNestFight(fight).Defeat().ExplainDefeat(fight, given.Monsters.Select(Out.Of)).BackToMap().End("Lose", fight.Result));
            if (isLast)
                fight.Won(() => g.GetNestRewards(fight, given.Monsters).Victory(fight).BackToMap().End("Win", fight.Result));
            else
                fight.Won().Victory(fight).CleanUpEnviroMechanic();
            previous = fight;
        }
    });

    public static Script<PresentationInputs> Presentation { get; } =
        new("standard_presentation", (g, given) => g.Enter(given.Subject, given.Background).Present(given.Subject));

    /// <summary>A fight against a weak monster that begins with a help page. It uses no items and grants no rewards.</summary>
    public static Script<QuestInputs> Training { get; } = new("training", (g, _) =>
    {
        var partner = g.Monster("gravegnaw");
        g.Enter(partner, "crossroads");
        var fight = g.Fight(partner, options: new() { ShowFightTutorialOnStart = true, EnemyDamage = 8 });
        fight.Won(() => g.Victory(fight).BackToMap().End("Win", fight.Result));
        fight.Lost(() => g.Defeat().BackToMap().End("Lose", fight.Result));
    });

    private static void FightOnMap(GraphBuilder g, FightInputs given)
    {
        var gear = g.Prepare(given.Monster, given.LookAt, sendStandardServerRequest: true);
        g.Enter(given.Monster, given.Background, Varied);
        var fight = g.Fight(given.Monster, gear, useServerCommunication: true);
        fight.Won(() => g.Victory(fight).Await(fight).BackToMap().End("Win", fight.Result));
        fight.Lost(() => g.Defeat().Await(fight).ExplainDefeat(fight).BackToMap().End("Lose", fight.Result));
    }
}
