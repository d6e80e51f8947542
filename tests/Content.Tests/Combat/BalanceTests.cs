using MorvaneWorld.Content.Combat;
using MorvaneWorld.Engine;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Tests.Content.Combat;

/// <summary>The corners of the balance; <c>bench -- fights</c> prints the whole table.</summary>
public sealed class BalanceTests
{
    public static TheoryData<int, int> LevelsAndFrameRates => new() { { 1, 60 }, { 1, 10 }, { 10, 30 }, { 20, 30 } };

    [Theory]
    [MemberData(nameof(LevelsAndFrameRates))]
    public void Who_parries_beats_the_hound_with_health_to_spare(int level, int framesASecond)
    {
        var (result, seconds, health) = Play(new("ditch_hound", level), PlayStyle.Careful with { ParryChance = 1 }, framesASecond);

        Assert.IsType<Win>(result);
        Assert.InRange(seconds, 15, 40);
        Assert.InRange(health, 0.5f, 1);
    }

    [Theory]
    [MemberData(nameof(LevelsAndFrameRates))]
    public void Who_does_nothing_loses_to_the_hound(int level, int framesASecond)
    {
        var (result, seconds, _) = Play(new("ditch_hound", level), PlayStyle.Idle, framesASecond);

        Assert.IsType<Lose>(result);
        Assert.InRange(seconds, 20, 30);
    }

    [Theory]
    [InlineData("bellwretch", 1)]
    [InlineData("bellwretch", 20)]
    [InlineData("thornback_sow", 1)]
    [InlineData("loomspinner", 10)]
    [InlineData("rain_widow", 20)]
    [InlineData("kilnback", 1)]
    public void Who_never_parries_loses_to_a_rare_monster(string monster, int level) =>
        Assert.IsType<Lose>(Play(new(monster, level), PlayStyle.Flailing, 30).Result);

    [Fact]
    public void Flailing_is_no_way_past_a_tough_common_monster() =>
        Assert.IsType<Lose>(Play(new("mossjaw"), PlayStyle.Flailing, 30).Result);

    [Fact]
    public void An_expert_beats_a_legend_with_the_starting_sword() =>
        Assert.IsType<Win>(Play(new("sexton_maw"), PlayStyle.Expert, 30).Result);

    private static (IResult? Result, double Seconds, float Health) Play(FightSetup setup, PlayStyle style, int framesASecond)
    {
        using var fight = new Sparring(setup, framesASecond, strikesBack: true);
        var began = fight.Host.Clock.RealTime;
        _ = new ScriptedPlayer(fight.Arena, style, new Chance(2));
        fight.Until(() => fight.Arena.Fight!.Result is not null, seconds: 90);
        return (fight.Arena.Fight!.Result, fight.Host.Clock.RealTime - began, fight.Player.HealthModule.GetHealthPercentage());
    }
}
