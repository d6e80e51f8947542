using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Bench.Balance;

/// <summary>Plays fights with the real fight logic and a scripted player, as fast as the machine can.</summary>
internal sealed class FightSimulation
{
    /// <summary>The states of the sword in which the player cannot parry, until the finisher has landed.</summary>
    private static readonly string[] UnguardedStates = ["Finisher", "Finisher proper attack", "Finisher improper attack"];

    private readonly ManualTime time = new();
    private readonly Host host;
    private readonly FightArena arena;
    private readonly double frameTime;

    public FightSimulation(int framesASecond = 60)
    {
        frameTime = 1.0 / framesASecond;
        host = new Host(time);
        arena = new FightArena();
        Until(() => arena.IsLoaded);
        arena.Services.Signals.Subscribe<FinisherStarted>(() => Finishers++);
        arena.Services.Signals.Subscribe<OnHit>(hit =>
        {
            if (hit.Character is PlayerCharacter { SwordModule.CurrentState: { } state } && UnguardedStates.Contains(state.ToString()))
                HitsInFinishers++;
        });
    }

    public Catalogues Catalogues => arena.Catalogues;

    public int Finishers { get; private set; }

    public int HitsInFinishers { get; private set; }

    /// <param name="chance">The player's random numbers. The monster has its own.</param>
    public FightOutcome Play(FightSetup setup, PlayStyle style, int seed, Chance? chance = null)
    {
        host.Chance = new Chance(seed);
        arena.Begin(setup);
        Until(() => arena.Fight is not null);
        var fight = arena.Fight!;
        var start = host.Clock.RealTime;
        _ = new ScriptedPlayer(arena, style, chance ?? new Chance(seed + 1000));
        Until(() => fight.Result is not null);
        var player = fight.GetPlayer()!;
        return new(
            fight.Result is Win,
            host.Clock.RealTime - start,
            player.HealthModule.GetHealthPercentage(),
            CombatDetailsReader.Read(player, fight.GetEnemy()!.GetID(), fight.Duration).Details);
    }

    private void Until(Func<bool> condition)
    {
        while (!condition())
        {
            time.Advance(frameTime);
            host.Frame();
        }
    }
}

/// <param name="Health">The part of the player's health that is left.</param>
/// <param name="Details">The counters that the game reports to the server.</param>
internal sealed record FightOutcome(bool Won, double Seconds, float Health, int[] Details);
