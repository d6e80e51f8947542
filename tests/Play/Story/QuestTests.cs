/*
 * Plays two quests from start to finish through the game's screen, in both orders and with
 * opposite choices, and checks the facts, rewards and journal they leave. PlayTollHouse walks
 * nodes 10 to 14 and PlayHill nodes 20 to 27, mostly through the inherited Visit, which returns
 * the exit of the step's graph. Answers must be set before a quest is played, since it decides the
 * talks, and LosesFights decides who dies in a fight until it is switched back. Further tests
 * cover a server set back to older data, relocation, a run towards a distant person and analytics.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Contracts;
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Items;
using MorvaneWorld.Journal;
using MorvaneWorld.People;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using static MorvaneWorld.Story.FactDatabaseKeys;

namespace MorvaneWorld.Tests.Play;

public sealed class QuestTests() : StoryGame(playsPrologue: false)
{
    /// <summary>
    /// Mail and Coat are compared with armour rewards and MothAndCandle with sword rewards, so the
    /// value 4 can stand for two items without a clash.
    /// </summary>
    private const int Mail = 4, Coat = 2, MothAndCandle = 4;

    /// <summary>
    /// Evaluated at each read, so it follows the latest completed quest, and it throws if none has
    /// been completed yet.
    /// </summary>
    private QuestCompletedData Reward => Windows.OfType<QuestCompletedData>().Last();

    /// <summary>
    /// Resolved anew at each read, so the check after the restart asks the module of the current
    /// game scope.
    /// </summary>
    private QuestProgress SeasonTask =>
        Game.Get<SeasonContractsModule>().SubContractProgresses.Single(task => task.ContractSlug == "daily_season_local_affairs");

    [Fact]
    public void The_letter_is_read_and_served_and_then_the_hill_is_put_to_sleep()
    {
        // Declining must leave the quest unstarted yet still on offer, because PlayTollHouse
        // visits node 10 again with other answers.
        Answers = ["Another time"];
        Assert.Equal("Declined", Visit(10));
        Assert.Empty(Story.StartedQuestIdList);

        // A subscription belongs to the signal bus of the running game. With both flags true
        // neither quest goes through QuitAfterFight, so no restart cuts it off before the sword is
        // checked.
        var marked = new List<string>();
        Game.Signals.Subscribe<RegisterUnreadNotificationEvent<string>>(mark => marked.Add(mark.ID));
        Answers = ["He knew", "I will serve", "Play."];
        PlayTollHouse(readsLetter: true);
        Assert.Equal((1, TollHouse.RoadClosed), (FactOf(TollHouse.ToldHedda), FactOf(TollHouse.Outcome)));
        Assert.Equal([Mail], Reward.ArmorRewards);
        AssertChecksOff(TollHouse.Page, TollHouse.Relieve);

        PlayHill(eatsLoaf: true);
        Assert.Equal([MothAndCandle], Reward.SwordRewards);
        AssertChecksOff(Hill.Page, Hill.FaceHill);
        Assert.True(Game.Get<IPlayerInventory>().TryGetItem(ItemTypeIds.Swords, out var sword, MothAndCandle));
        Assert.Contains(sword.Slug, marked);
        // The keys are sorted because the order of finishing is not what is checked here.
        Assert.Equal([TollHouse.QuestId, Hill.QuestId], Story.FinishedJournalLogs.Keys.Order());
        Assert.True(SeasonTask.IsDone);
        Game.CloseWindows();
        AssertSameAfterRestart();
        Assert.True(SeasonTask.IsDone);
    }

    [Fact]
    public void The_hill_is_killed_and_then_the_letter_is_burnt_unread()
    {
        Answers = ["He knew", "Open the lantern", "Seven stayed"];
        PlayHill(eatsLoaf: false);
        Assert.Equal([Coat], Reward.ArmorRewards);
        // Node 25 is visited only on the path that eats the loaf, so on this path it must have no
        // instance.
        Assert.Null(Story.GetQuestNodeInstanceByQuestNodeId(25));

        PlayTollHouse(readsLetter: false);
        Assert.Equal((0, TollHouse.LetterBurnt), (FactOf(TollHouse.ToldHedda), FactOf(TollHouse.Outcome)));
        Assert.Equal(400, Reward.CurrencyRewards.Values.Sum());
    }

    [Fact]
    public void A_game_that_stays_open_while_its_server_goes_back_to_a_copy_starts_again_where_the_quest_is_then()
    {
        // The database is read and written only inside WithoutServer, while the server that uses
        // it is stopped. The copy dates from before node 20, so after it is put back the game
        // knows of a quest step that the server does not.
        var players = Path.Combine(Game.Folder, "players", "players.db");
        byte[] copy = [];
        Game.WithoutServer(() => copy = File.ReadAllBytes(players));
        Visit(20);
        Game.WithoutServer(() => File.WriteAllBytes(players, copy));
        // An empty exit means that the graph ended without a named one: PlayStep splits "name:" at
        // the colon and returns the empty second part.
        Assert.Equal("", Visit(21));
        AssertTold(GraphTexts.QuestEndRefused);
        Game.UntilWindow<MessageBoxController>();
        Game.PlayAnew(() => Game.Press(Key.Escape));

        Assert.Empty(Story.StartedQuestIdList);
        Assert.True(PointOf(20).IsQuestGiver);
    }

    [Fact]
    public void A_quest_that_was_left_three_kilometres_behind_is_brought_nearer()
    {
        Visit(10);
        var far = PointOf(11).Position + new Vector3(3000, 0, 0);
        Game.JumpTo(far);
        // Monsters left at the old place are about 3000 away, so a match within 300 shows that the
        // new surroundings are populated.
        Game.Nearest<MonsterOnMapController>(monster => Vector3.Distance(monster.PoiInstance.Position, Game.AvatarPosition) < 300);
        Assert.Equal(RelocationStatus.Available, Story.CheckTrackedQuestForRelocation(TollHouse.QuestId));
        Story.RelocateQuest();
        // The status doubles as proof of the move: it was Available before, and becomes TooClose
        // once the quest's point is near the player.
        Game.Until(() => Story.CheckTrackedQuestForRelocation(TollHouse.QuestId) == RelocationStatus.TooClose);
        Assert.Equal("Success", Visit(11));
    }

    [Fact]
    public void Person_who_was_clicked_from_afar_talks_although_another_step_ends_during_the_run()
    {
        Visit(10);
        Game.CloseWindows();
        var barrier = PointOf(11);
        Game.JumpTo(barrier.Position - Vector3.UnitZ * 130);
        Game.Until(() => barrier.Controller is { IsVisible: true, IsInRange: false });
        Game.Frames(60);
        Game.RunTo(barrier);

        // Like a step that starts automatically, it does not hide the map.
        Start(g => g.EndQuestStep("Success").End("Success"));
        // Remove takes the entry out as soon as it appears. If it stayed in Ends, PlayStep would
        // return at once with this exit instead of playing the talk at the barrier.
        Game.Until(() => Ends.Remove("test:Success"));

        Assert.Equal("Success", PlayStep());
        Assert.Null(Story.GetQuestNodeInstanceByQuestNodeId(11));
    }

    [Fact]
    public void Only_an_accepted_step_is_reported_as_completed()
    {
        var reports = new List<ProgressionStatus>();
        Game.Signals.Subscribe<StoryStepAnalyticsEvent>(step => reports.Add(step.Data.Type));
        Answers = ["Another time"];
        Visit(10);
        Assert.Equal([ProgressionStatus.Start], reports);

        // With no preferred answers the first one offered is given, which accepts the quest. The
        // list keeps the Start of the declined visit, hence three entries.
        Answers = [];
        Visit(10);
        Assert.Equal([ProgressionStatus.Start, ProgressionStatus.Start, ProgressionStatus.Complete], reports);
    }

    private void PlayTollHouse(bool readsLetter)
    {
        // The elements are evaluated from left to right, so node 10 is played before node 11.
        Assert.Equal(["Success", "Success"], [Visit(10), Visit(11)]);
        Assert.Equal(1, FactOf(IS_CURSED));
        if (readsLetter)
        {
            // The letter is started as a graph, not by tapping a point, so PlayStep plays it
            // without Visit.
            Graphs.StartGraph(TollHouseLetter.Turn.Address, null, null);
            PlayStep();
        }

        // Node 12 is played three times and must add exactly one penny each time. Its point has to
        // be instantiated again before the next round.
        for (var penny = 1; penny <= 3; penny++)
        {
            Game.Until(() => PointOf(12).State == POIState.Instantiated);
            Game.Frames(30);
            Game.Signals.Fire(new DistanceWalkedSignal(50));
            Visit(12);
            Assert.Equal(penny, FactOf(TollHouse.Pennies));
        }

        GoTo(13);
        var hedda = Game.Nearest<QuestPoiOnMapController>(view => view.Instance.QuestNodeId == 13);
        // Here the view must lack PersonGestures; QuitAfterFight expects that component on the
        // person who replaces a monster.
        Assert.Null(hedda.CurrentView!.GetComponent<PersonGestures>());
        Assert.Equal("Success", Visit(13));
        if (!readsLetter)
        {
            Assert.Equal("Burnt", QuitAfterFight(14, "Speak with Hedda at the barrier", comics: 1));
            Assert.Equal(0, FactOf(IS_CURSED));
            return;
        }

        WinAtSecondTry(14);
        Assert.Equal(0, FactOf(IS_CURSED));
    }

    private void PlayHill(bool eatsLoaf)
    {
        Assert.Equal(["Success", "Success", "Success"], [Visit(20), Visit(21), Visit(22)]);
        // The nest opens by itself, and the map does not appear before it.
        Game.Until(() => !Game.Get<FadeController>().IsCovering);
        Assert.True(Game.Get<GuiModule>().OpenedPopUpCount() > 0);
        // This step starts without a tap, so PlayStep is called directly. The first fight is lost
        // on purpose, and node 23 must be playable afterwards.
        LosesFights = true;
        Assert.Equal("Lose", PlayStep());
        LosesFights = false;
        Assert.Equal("Success", eatsLoaf ? Visit(23) : QuitAfterFight(23, "Talk to the flautist", fights: 3));
        Game.CloseWindows();
        Assert.Equal(Hill.Listen, FactOf(Hill.Objective));
        // Moves the clocks of game and server together. PlayStep then waits for a graph that
        // nobody has tapped.
        Game.SkipTime(TimeSpan.FromSeconds(45));
        Assert.Equal("Success", PlayStep());
        if (eatsLoaf)
        {
            Assert.Equal("Success", Visit(25));
            Game.Until(() => Game.Get<PlayerModifiersModule>().Modifiers.Any(modifier => modifier.Id == Hill.StonebarkLoaf));
        }

        Assert.Equal("Success", Visit(26));
        if (!eatsLoaf)
        {
            Assert.Equal("Dead", QuitAfterFight(27, "Talk to the flautist"));
            return;
        }

        WinAtSecondTry(27);
        Assert.Equal([CombatSlotType.Bomb], Windows.OfType<CombatPreparationStartedSignal>().Last().RequiredSlotTypes!);
    }

    private void AssertChecksOff(QuestPage page, int objective)
    {
        Game.ReturnToMap();
        var line = Game.Host.Scenes.Find<QuestObjectivesHub>()!;
        // The text is compared right after the first wait, with no frame in between, while the
        // line is still fully visible. The second wait sees it fade out.
        Game.Until(() => line is { Group.Alpha: 1, CheckMark.ActiveSelf: true });
        Assert.Equal(Texts.Translate(page.TermOf(objective)), line.ObjectiveLabel.Text);
        Game.Until(() => line.Group.Alpha == 0);
    }

    /// <summary>Quits while the monster dies. Then a person waits in its place, and the step goes on after the fight, which would be lost.</summary>
    private string QuitAfterFight(int node, string objective, int fights = 1, int comics = 0)
    {
        // The condition is asked before every turn, so one fight is seen many times; the set
        // counts it once. With fights at 3, it holds when the third fight has been seen and none
        // is running.
        var fought = new HashSet<FightNode>();
        Visit(node, stopsAt: () =>
        {
            if (Game.RunningFight is { } fight)
                fought.Add(fight);
            return fought.Count == fights && Game.RunningFight is null;
        });
        Game.Frames(30);
        StartAgain();
        Assert.Equal(objective, Texts.Translate(Story.TrackedObjective));
        var point = Game.Nearest<QuestPoiOnMapController>(view => view.Instance.QuestNodeId == node);
        Game.Until(() => point.CurrentView is not null);
        Assert.NotNull(point.CurrentView!.GetComponent<PersonGestures>());
        var shown = 0;
        // Subscribed after the restart, because the new game has its own signal bus.
        Game.Signals.Subscribe<CutsceneStarted>(() => shown++);
        // If the step repeated its fight, the player would lose it, so the exit the callers expect
        // shows that the win was kept.
        LosesFights = true;
        var exit = Visit(node);
        LosesFights = false;
        Assert.Equal(comics, shown);
        return exit;
    }

    /// <summary>
    /// A lost fight must leave the node open for another visit. Any exit except "Lose" passes the
    /// second time, so the helper does not depend on a node's own exits.
    /// </summary>
    private void WinAtSecondTry(int node)
    {
        LosesFights = true;
        Assert.Equal("Lose", Visit(node));
        LosesFights = false;
        Assert.NotEqual("Lose", Visit(node));
    }
}
