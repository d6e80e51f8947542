using MorvaneWorld.Backend;
using MorvaneWorld.Character;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol;
using MorvaneWorld.Startup;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Play;

public sealed class NestGraphTests : GraphGame
{
    private readonly List<NestFightFinished> finished = [];
    private readonly NestInstance nest;

    public NestGraphTests()
        : base(isDeveloper: true)
    {
        Run("AddXp(60000)");
        Game.Until(() => Game.Get<ICharacterProgression>().GetLevel() >= 10);
        Game.Frames(120);
        Game.Signals.Fire(new CloseAllWindows());
        Game.CloseWindows();
        Game.Signals.Subscribe<NestFightFinished>(finished.Add);

        Game.Until(() => Game.Get<IPoiModule>().Instances.Values.OfType<NestInstance>().Any());
        nest = Game.Get<IPoiModule>().Instances.Values.OfType<NestInstance>().First();
        Game.Get<IClientWorker>().Send<EncounterNestResponse>(
            new EncounterNestRequest(nest.Id), Game.Signals,
            response => Game.Signals.Fire(new ShowWindow(new NestData(nest, response, true))));
        var window = Game.UntilWindow<NestWindow>();
        Game.ClickWhenShown(window.PrepareButton);
        Game.ClickWhenShown(window.Controller.FightButton);
    }

    [Fact]
    public void Three_fights_carry_the_health_on_and_pay_once_also_when_the_connection_is_cut()
    {
        var first = Game.UntilFight();
        var healthLeft = first.Player.HealthModule.CurrentHP -= 100;
        Win(first);

        var second = Game.UntilFight();
        Assert.Equal(healthLeft, second.Player.HealthModule.CurrentHP);
        Game.WithoutServer(() => Win(second));
        Win(Game.UntilFight());
        Game.UntilBackOnMap();

        Assert.Equal(["pre_nest:Continue", "standard_nest:Win", "post_nest:Continue"], Ends);
        Assert.True(Assert.Single(finished) is { Win: true, CombatDetailsStack.Count: 3 });
        Assert.True(Assert.Single(Windows.OfType<NestWinData>()).Rewards.Gold > 0);
        Assert.Equal(NestState.DefaultClear, nest.NestState);
        Assert.Equal(3, Game.Get<BestiaryKnowledge>().GetAllKilledMonstersSum());
        Game.CloseWindows();
        AssertSameAfterRestart();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_nest_given_up_or_lost_in_the_second_fight_stays_as_it_was(bool surrenders)
    {
        Win(Game.UntilFight());
        var second = Game.UntilFight();
        if (surrenders)
            Game.Surrender();
        else
            Kill(second.Player);
        Game.UntilBackOnMap();

        Assert.True(Assert.Single(finished) is { Win: false, CombatDetailsStack.Count: 2 });
        Assert.Equal(NestState.Default, nest.NestState);
        Assert.Empty(Game.Problems);
    }

    private void Win(FightNode fight)
    {
        Kill(fight.Enemy);
        Game.Until(() => Game.RunningFight != fight);
    }
}
