/*
 * Runs short quest graphs, written inline in the tests, through the whole game and checks what
 * they leave behind. Start plays a script under the name "test", and Ends collects one text for
 * each finished graph: the name, a colon and the exit, as in "test:Done", with nothing after the
 * colon when the graph was cut short. A script is built first and then played over many frames, so
 * a test waits with Until or UntilBackOnMap before it asserts. Facts are read from the database
 * module, outside the graph's own view of them.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using static MorvaneWorld.Graphs.TransitionEffects;

namespace MorvaneWorld.Tests.Play;

public sealed class QuestGraphTests : GraphGame
{
    private const int Clue = 5001;
    private const int Oath = 5002;

    private IFactDatabaseModule Facts => Game.Get<IFactDatabaseModule>();

    [Fact]
    public void Facts_of_a_sub_graph_are_stored_at_the_end_of_the_outer_graph()
    {
        // Adds its argument to the clues and leaves by "Enough" from 2 on. With 1 as the argument,
        // the first run makes 1 and leaves by "More", the second makes 2. The query therefore has
        // to see a change that is not stored yet.
        var search = new Script<int>("search", (g, found) =>
        {
            g.ModifyFact(Clue, clues => clues + found);
            g.If(GraphQueries.Fact(Clue) >= 2, () => g.End("Enough"), () => g.End("More"));
        });
        Start(g =>
        {
            var again = g.Mark();
            var step = g.Run(search, 1);
            g.From(step.Exit("More"), () => g.GoTo(again));
            // This assertion runs inside the outer graph, after both runs of the sub-graph. The
            // database must still say 0 there, although the graph itself counts 2.
            g.From(step.Exit("Enough"), () => g.Do(() => Assert.Equal(0, Facts.GetFact(Clue))).EndQuestStep("Success").End("Done"));
        });
        Game.UntilBackOnMap();

        Assert.Equal(["test:Done"], Ends);
        // The fact is read after a new start, so a value held only in the memory of the first run
        // would not pass.
        Game.StartAgain();
        Game.Play();
        Assert.Equal(2, Facts.GetFact(Clue));
    }

    [Fact]
    public void A_refused_quest_end_keeps_only_the_immediate_facts_and_leaves_the_enviro()
    {
        // Both facts are set before the end is refused. The immediate one has been stored by then
        // and stays 1, while the other waits for an accepted end and is lost.
        Start(g => g.SetFactImmediately(Oath, 1).SetFact(Clue, 1)
            .Enter(g.Monster("gravegnaw"), "meadow").EndQuestStep("Success").Stop(), 1, 12345);
        Game.UntilBackOnMap();

        AssertTold(GraphTexts.QuestEndRefused);
        Assert.Equal((1, 0), (Facts.GetFact(Oath), Facts.GetFact(Clue)));
    }

    [Fact]
    public void A_queued_story_graph_starts_at_its_quest_point_when_the_graph_has_ended()
    {
        const int tollHouseGiver = 10;
        // The quest points appear some time after the start, so the graph is not begun before the
        // point it refers to exists.
        Game.Until(() => Game.Get<IPoiModule>().Instances.Values.OfType<QuestPoiInstance>().Any(point => point.QuestNodeId == tollHouseGiver));
        Start(g => g.QueueStoryGraph(tollHouseGiver).Stage(DelayEffect(1)).End("Done"));
        // The first graph enters no enviro, so a mechanic there can come only from the queued
        // story graph.
        Game.Until(() => Game.Get<EnviroMechanicModule>().HasMechanic);
        // Just one end is recorded, as the story graph is still running. That is also why
        // CurrentGraph can be read below.
        Assert.Equal(["test:Done"], Ends);
        Assert.Equal(tollHouseGiver, Graphs.CurrentGraph!.Context.QuestNodeId);
    }

    [Fact]
    public void Transitions_around_a_fight_complete_and_an_interrupt_reverts_them()
    {
        Start(g =>
        {
            var hound = g.Monster("ditch_hound");
            g.PlayAmbientMusicByCategories(TrackCategory.Enviro).SetQuestObjective("test")
                .Enter(hound, "meadow", new() { RotationMax = 90, HideDetails = true });
            g.AddProp(AssetsPaths.GetMonsterPrefabPath_HQ("mossjaw")).SetBackgroundDetailsActive(true).ToggleEnviroLight(false).SetupFootprint(g.Npc("orvik"));
            // The callback changes the enviro before the fight starts, which gives the later
            // clean-up one more thing to restore.
            var fight = g.Fight(hound, beforeStart: step => g.SwapMonsterAnimations(step.GameObject).ToggleEnviroUI(false));
            fight.Won(() => g
                .PlaySimpleTransition(TimescaleChangeEffect(0.3f, 30))
                .Stage(SetPlayerTrackingEffect(false), FadeFightBackgroundEffect(Color.Black, Color.Clear, 0.3f), FadeOutEffect())
                .StopAmbientMusicByCategories(TrackCategory.Enviro).BackToMap()
                .ShowDespawningMonster(hound).DespawnPOI().HideMap().HideGUI()
                .Stage(FadeOutEffect(), EyesClosedEffect(), DelayEffect(60)).End("Never"));
        });
        // Killing the enemy takes the Won branch, which holds the remaining transitions.
        Kill(Game.UntilFight().Enemy);
        Game.Until(() => !Game.Get<IEnviroModule>().IsActive);
        // By now the script has hidden the map and the GUI and is held by its last delay. The
        // interrupt has to come in this state, before "Never" is reached.
        Game.Frames(120);
        Graphs.InterruptGraph();
        Game.UntilBackOnMap();

        Assert.Equal(["test:"], Ends);
        // HideMap and HideGUI have no counterpart in the script, so a running camera and a visible
        // toggler show that the interrupt has reverted them.
        Assert.True(Game.Get<CameraModule>().IsRunning());
        Assert.True(Game.Host.Scenes.Find<BottomMenu>()!.TogglerButton.Object.ActiveInHierarchy);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Missing_graph_is_reported_and_does_not_block_the_module()
    {
        Graphs.StartQuestGraph(AssetsPaths.GetBehaviourGraphPath("unwritten"), Vector3.Zero, -1, -1);
        Game.UntilBackOnMap();

        AssertTold(GraphTexts.Failed);
        // A graph that could not be loaded is still reported as ended, under its own name and
        // without an exit.
        Assert.Equal(["unwritten:"], Ends);
    }

    /// <summary>
    /// Each case breaks one half of the same script: a known monster at an unknown place, then an
    /// unknown monster at a known place. The messages differ, but the way back is the same.
    /// </summary>
    [Theory]
    [InlineData("gravegnaw", "nowhere", GraphTexts.PlaceMissing)]
    [InlineData("lamp_eater", "meadow", GraphTexts.Failed)]
    public void Missing_background_or_monster_returns_to_the_map_with_a_message(string monster, string place, string message)
    {
        Start(g => g.Enter(g.Monster(monster), place).Fight(g.Monster(monster)));
        Game.UntilBackOnMap();

        AssertTold(message);
        Assert.Equal(MainEventEndReason.Interuppted, Graphs.MainEventTracker!.MainEventEndReason);
    }

    [Fact]
    public void A_script_that_ends_on_black_inside_the_enviro_still_returns_to_the_map()
    {
        // The script neither fades in again nor calls BackToMap, so both are left to the module.
        Start(g => g.Enter(g.Monster("gravegnaw"), "meadow").Stage(FadeOutEffect()).End("Careless"));
        // The first graph is still running, so the call must return false and its script must not
        // be played at all.
        Assert.False(Graphs.StartFalconGraph((_, _) => Assert.Fail("A second graph has run.")));
        Game.UntilBackOnMap();

        Assert.Equal(["test:Careless"], Ends);
    }

    [Fact]
    public void Scripted_fight_uses_its_own_values_and_goals_and_has_no_reward()
    {
        Start(g =>
        {
            var hound = g.Monster("ditch_hound");
            var gear = g.Equipment(new() { Bomb = g.Item<Bomb>(Game.Get<Catalogues>().Bombs.Records.First().Id), BombQuantity = 2 });
            // The fight is won by two parries, without killing the enemy, and starts with 77 and
            // 50 health in place of the usual values.
            var fight = g.Enter(hound, "meadow").Fight(
                hound, gear, win: FightGoals.Parry(2, "COMMON/OK"), options: new() { EnemyMaxHp = 77, PlayerStartHp = 50f });
            fight.Won(() => g.Stage(FadeOutEffect()).BackToMap().End("Win"));
        });
        var fight = Game.UntilFight();
        Assert.Equal((77, 50, 2),
            (fight.Enemy.HealthModule.CurrentHP, fight.Player.HealthModule.CurrentHP, fight.Player.FightEquipment.BombQuantity));

        // The first parry is one of two, so the fight must still run two frames later. The second
        // one ends it.
        Game.Signals.Fire(new Parried());
        Game.Frames(2);
        Assert.NotNull(Game.RunningFight);
        Game.Signals.Fire(new Parried());
        Game.UntilBackOnMap();

        Assert.Equal(["test:Win"], Ends);
        Assert.Empty(Windows.OfType<CombatWinData>());
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void A_script_can_offer_bombs_and_take_the_monsters_weakness_from_a_sub_graph()
    {
        const int tarPot = 1001;
        var curse = new Script<int>("curse", (g, power) =>
        {
            g.Output("weakness", g.Vulnerabilities(new SerializableVulnerability(Vulnerability.Type.Fast, power)));
            g.End("Cursed");
        });
        Start(g =>
        {
            var hound = g.Monster("ditch_hound");
            var step = g.Run(curse, 40);
            // Without a branch as second argument, the script simply goes on from this exit.
            g.From(step.Exit("Cursed"));
            // The bombs are offered as single items, so three times the same id becomes a quantity
            // of 3 in the fight.
            var gear = g.Prepare(hound, null, options: new() { AvailableBombs = g.Items<Bomb>(tarPot, tarPot, tarPot) });
            // The name and type must match what the sub-graph gave to Output.
            var options = new FightOptions { EnemyVulnerabilities = step.Output<IReadOnlyList<Vulnerability>>("weakness") };
            var fight = g.Enter(hound, "meadow").Fight(hound, gear, options: options);
            fight.Won(() => g.BackToMap().End("Win"));
        });

        var fight = Game.StartPreparedFight();
        Assert.Equal((tarPot, 3), (fight.Player.FightEquipment.Bomb!.Id, fight.Player.FightEquipment.BombQuantity));
        // Goes through all types, so a weakness of the monster's own beside Fast would fail the
        // test.
        Assert.Equal([Vulnerability.Type.Fast], Enum.GetValues<Vulnerability.Type>().Where(fight.Enemy.HealthModule.IsVulnerable));
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void The_training_button_starts_a_fight_and_works_again_afterwards()
    {
        var menu = Game.Host.Scenes.Find<BottomMenu>()!;
        Game.Frames(60);
        Game.Click(menu.TogglerButton);
        // Gives the menu time to open before the button inside it is clicked.
        Game.Frames(30);
        Game.Click(menu.TrainingButton);
        Kill(Game.UntilFight().Enemy);
        Game.UntilBackOnMap();

        Assert.Equal(["training:Win"], Ends);
        Assert.True(menu.TrainingButton.Interactable);
        Assert.Empty(Game.Problems);
    }
}
