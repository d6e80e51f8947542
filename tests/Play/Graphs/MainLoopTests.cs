/*
 * Walks to a common monster, taps it, wins the fight and collects the reward as a player would,
 * then checks the kill and the state after a restart.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Encounter;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Tests.Play;

/// <summary>The main game loop, using only the pointer, with a server that validates all requests.</summary>
public sealed class MainLoopTests : GraphGame
{
    [Fact]
    public void New_player_wins_a_fight_and_keeps_the_reward()
    {
        var view = Game.Nearest<MonsterOnMapController>(monster => monster.MonsterData.IsCommon());
        // The id and the kind are noted before the fight, because a win removes the monster from
        // the map and its view may be gone with it.
        var id = view.PoiInstance.Id;
        var kind = view.MonsterData.Id;
        Game.WalkTo(view);
        Game.Tap(view);
        Game.StartPreparedFight();
        Game.FightToTheEnd();
        Game.UntilBackOnMap();
        var rewards = Game.CollectRewards();

        Assert.Equal(["pre_fight:Continue", "standard_fight:Win", "post_fight:Continue"], Ends);
        Assert.True(rewards is { SlainEnemiesExp: > 0, FirstTimeExp: > 0 });
        Assert.Single(Windows.OfType<CombatWinData>());
        Assert.DoesNotContain(id, Game.Get<IPoiModule>().Instances);
        Assert.Equal(1, Game.Get<BestiaryKnowledge>().GetKnowledge(Game.Get<Catalogues>().Monsters.Get(kind))!.Kills);
        Assert.Empty(Game.Problems);
        AssertSameAfterRestart();
    }
}
