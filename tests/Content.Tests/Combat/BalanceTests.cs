/*
 * Plays whole fights with a scripted player and checks who wins, how long it takes and how much
 * health is left. Play runs a single fight until it has a result; CountBeaten chains several of
 * them and hands the health left after one to the next. The expectations are ranges or plain
 * outcomes, so small changes of the balance pass while a shift in who wins does not.
 */
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Tests.Content.Combat;

/// <summary>Checks some values of the balance table, which <c>bench -- fights</c> prints.</summary>
public sealed class BalanceTests
{
    /// <summary>
    /// Pairs of level and frame rate. Level 1 runs at both 60 and 10 frames a second, so an outcome
    /// that depends on the frame rate shows up.
    /// </summary>
    public static TheoryData<int, int> LevelsAndFrameRates => new() { { 1, 60 }, { 1, 10 }, { 10, 30 }, { 20, 30 } };

    [Theory]
    [MemberData(nameof(LevelsAndFrameRates))]
    public void Parrying_player_beats_a_hound_with_health_left(int level, int framesASecond)
    {
        var (result, seconds, health) = Play(new("ditch_hound", level), PlayStyle.Average with { ParryChance = 1 }, framesASecond);

        Assert.IsType<Win>(result);
        Assert.InRange(seconds, 15, 40);
        // Health is a fraction of the maximum, so the player must keep at least half of it.
        Assert.InRange(health, 0.5f, 1);
    }

    [Theory]
    [MemberData(nameof(LevelsAndFrameRates))]
    public void Idle_player_loses_to_a_hound(int level, int framesASecond)
    {
        var (result, seconds, _) = Play(new("ditch_hound", level), PlayStyle.Idle, framesASecond);

        Assert.IsType<Lose>(result);
        Assert.InRange(seconds, 20, 40);
    }

    [Theory]
    [InlineData("bellwretch", 1)]
    [InlineData("bellwretch", 20)]
    [InlineData("thornback_sow", 1)]
    [InlineData("loomspinner", 10)]
    [InlineData("rain_widow", 20)]
    [InlineData("kilnback", 1)]
    public void Player_without_parries_loses_to_a_rare_monster(string monster, int level) =>
        Assert.IsType<Lose>(Play(new(monster, level), PlayStyle.Flailing, 30).Result);

    [Fact]
    public void Random_swipes_do_not_beat_a_strong_common_monster() =>
        Assert.IsType<Lose>(Play(new("mossjaw"), PlayStyle.Flailing, 30).Result);

    [Fact]
    public void Expert_beats_a_legendary_monster_with_the_first_sword() =>
        Assert.IsType<Win>(Play(new("sexton_maw"), PlayStyle.Skilled, 30).Result);

    /// <summary>The player's health carries over from one monster of a nest to the next.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(25)]
    public void Average_player_beats_guardians_of_nests_and_skilled_player_the_boss_too(int level)
    {
        string[][] nests =
        [
            ["gravegnaw", "ditch_hound", "loomspinner"],
            ["ditch_hound", "bridge_lout", "loomspinner"],
            ["pale_tenant", "gravegnaw", "bellwretch"],
        ];

        // The average player has to win the first fight of a nest and lose by the third, while the
        // skilled one must win all three.
        Assert.All(nests, nest => Assert.InRange(CountBeaten(nest, level, PlayStyle.Average), 1, 2));
        Assert.All(nests, nest => Assert.Equal(3, CountBeaten(nest, level, PlayStyle.Skilled)));
    }

    /// <summary>
    /// Returns how many monsters fall before the player does: 0 if the first fight is lost, the
    /// length of the nest if none is.
    /// </summary>
    private static int CountBeaten(IReadOnlyList<string> nest, int level, PlayStyle style)
    {
        var left = 1f;
        for (var beaten = 0; beaten < nest.Count; beaten++)
        {
            var setup = new FightSetup(nest[beaten], level) { AdjustEnemy = StandardGraphs.NestFight.StrengthOf };
            // A win with 0.6 of the health left makes the next fight start at 0.6 of the maximum,
            // as nothing heals in between.
            var (result, _, health) = Play(setup, style, 30, left);
            if (result is Lose)
                return beaten;
            left = health;
        }

        return nest.Count;
    }

    /// <param name="healthAtStart">A fraction of the player's maximum.</param>
    private static (IResult? Result, double Seconds, float Health) Play(
        FightSetup setup, PlayStyle style, int framesASecond, float healthAtStart = 1)
    {
        // Only the starting health is scaled; the maximum stays, so the fraction returned at the
        // end still refers to full health.
        using var fight = new Sparring(
            setup, framesASecond, player => player with { StartHP = player.MaxHP * healthAtStart }, strikesBack: true);
        // Taken after the fight has been set up, so the seconds cover the fighting only.
        var began = fight.Host.Clock.RealTime;
        _ = new ScriptedPlayer(fight.Arena, style, new Chance(2));
        // The result is read right after this wait, so a fight has 90 seconds to be decided.
        fight.Until(() => fight.Arena.Fight!.Result is not null, seconds: 90);
        return (fight.Arena.Fight!.Result, fight.Host.Clock.RealTime - began, fight.Player.HealthModule.GetHealthPercentage());
    }
}
