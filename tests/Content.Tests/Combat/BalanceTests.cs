using MorvaneWorld.Content.Combat;
using MorvaneWorld.Engine;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Tests.Content.Combat;

/// <summary>Checks some values of the balance table, which <c>bench -- fights</c> prints.</summary>
public sealed class BalanceTests
{
    public static TheoryData<int, int> LevelsAndFrameRates => new() { { 1, 60 }, { 1, 10 }, { 10, 30 }, { 20, 30 } };

    [Theory]
    [MemberData(nameof(LevelsAndFrameRates))]
    public void Parrying_player_beats_a_hound_with_health_left(int level, int framesASecond)
    {
        var (result, seconds, health) = Play(new("ditch_hound", level), PlayStyle.Average with { ParryChance = 1 }, framesASecond);

        Assert.IsType<Win>(result);
        Assert.InRange(seconds, 15, 40);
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

    private static (IResult? Result, double Seconds, float Health) Play(FightSetup setup, PlayStyle style, int framesASecond)
    {
        using var fight = new Sparring(setup, framesASecond, strikesBack: true);
        var began = fight.Host.Clock.RealTime;
        _ = new ScriptedPlayer(fight.Arena, style, new Chance(2));
        fight.Until(() => fight.Arena.Fight!.Result is not null, seconds: 90);
        return (fight.Arena.Fight!.Result, fight.Host.Clock.RealTime - began, fight.Player.HealthModule.GetHealthPercentage());
    }
}
