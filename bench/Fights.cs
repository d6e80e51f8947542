using MorvaneWorld.Content.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Bench;

/// <summary>Prints the balance table: scripted players fight every monster, with the real fight logic.</summary>
internal static class Fights
{
    private const int Rounds = 8;

    public static void Run(int level, int framesASecond)
    {
        var time = new ManualTime();
        using var host = new Host(time);
        var arena = new FightArena();
        Until(() => arena.IsLoaded);

        Console.WriteLine($"Level {level}, starting swords, no armour, {framesASecond} frames a second, {Rounds} fights each.");
        Console.WriteLine("Each cell: fights won, mean seconds, mean health left.\n");
        Console.WriteLine($"{"",-28}" + string.Concat(PlayStyle.All.Select(style => $"{style.Name,-20}")));
        foreach (var monster in arena.Catalogues.Monsters.Records.OrderBy(monster => monster.Rarity))
            Console.WriteLine(
                $"{monster.RaritySettings.Slug,-10}{monster.Slug,-18}" + string.Concat(PlayStyle.All.Select(style => Cell(monster, style))));

        string Cell(Monster monster, PlayStyle style)
        {
            var results = Enumerable.Range(0, Rounds).Select(seed => Play(monster, style, seed)).ToList();
            var won = results.Count(r => r.Won);
            var seconds = results.Average(r => r.Seconds);
            var health = results.Average(r => r.Health);
            return $"{won}/{Rounds} {seconds,3:0} s {health * 100,3:0} %".PadRight(20);
        }

        (bool Won, double Seconds, float Health) Play(Monster monster, PlayStyle style, int seed)
        {
            host.Chance = new Chance(seed);
            arena.Begin(new FightSetup(monster.Slug, level));
            Until(() => arena.Fight is not null);
            var fight = arena.Fight!;
            var start = host.Clock.RealTime;
            _ = new ScriptedPlayer(arena, style, new Chance(seed + Rounds));
            Until(() => fight.Result is not null);
            return (fight.Result is Win, host.Clock.RealTime - start, fight.GetPlayer()!.HealthModule.GetHealthPercentage());
        }

        void Until(Func<bool> condition)
        {
            while (!condition())
            {
                time.Advance(1.0 / framesASecond);
                host.Frame();
            }
        }
    }
}
