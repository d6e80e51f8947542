/*
 * Drives the story module with prepared server answers, points and ticks, and checks its quest
 * lists, tracking, objectives and the relocation of far quests. The constructor turns rows into a
 * graph, gives the game two answers before starting it, and only then builds the relocation and
 * the module on top. Tests change the player's position, the dictionary of points and the server's
 * replies. They read the outcome from the module itself, from the signals collected by Hear and
 * from the requests in game.Asked.
 */
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Game.Player;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Tests.Game.Story;

/// <summary>Quest 1 is finished. Its children: 2 is started and tracked, 3 can begin, 4 has a malformed criterion, 5 has no page.</summary>
public sealed class StoryModuleTests : IDisposable
{
    private readonly PlayerGame game = new();
    private readonly TestFolder folder = new();
    private readonly EmptyPoiModule poiModule = new();
    private readonly DevicePrefsDataController preferences;
    private readonly StoryModule story;
    /// <summary>
    /// The relocation reads this through a lambda, so a test moves the player just by assigning the
    /// field. It starts at the origin, where a point without a Position also lies.
    /// </summary>
    private Vector3 player;

    public StoryModuleTests()
    {
        preferences = new(new Preferences(folder.File("preferences.json")));
        var rows = new Rows();
        // Quest n owns node and output n * 10, so 20 in an assertion belongs to quest 2 and 50 to
        // quest 5.
        for (var id = 1; id <= 5; id++)
        {
            rows.Quests.Add(new() { Id = id, SeasonId = 1, JournalLog = id == 5 ? "" : $"page{id}", ActivationCriteria = id == 4 ? "x > 1" : "" });
            rows.QuestNodes.Add(new() { Id = id * 10, QuestId = id });
            rows.QuestNodeOutputs.Add(new() { Id = id * 10, QuestNodeId = id * 10, Endpoint = 1 });
            if (id > 1)
                rows.QuestEdges.Add(new() { FromQuestId = 1, ToQuestId = id });
        }

        // Nothing follows it, so the player can leave it out.
        rows.QuestNodes.Add(new() { Id = 21, QuestId = 2 });
        rows.QuestNodeOutputs.Add(new() { Id = 21, QuestNodeId = 21 });
        rows.QuestNodeEdges.Add(new() { FromQuestNodeOutputId = 20, ToQuestNodeId = 21 });
        var graph = new StoryGraph();
        graph.BuildSeasonGraphs(rows);
        // Both answers are in place before Start and before InitializeModule, so the module begins
        // with quest 1 finished and instance 7 of node 20 running.
        game.Say(new GetFinishedSeasonQuestsResponse
        {
            CurrentSeason = 1,
            FinishedQuests = new HashSet<int> { 1 },
            ActiveQuestIdList = [2],
            TrackedQuestId = 2,
        });
        game.Say(new GetActiveQuestNodeInstancesResponse
        {
            QuestNodeInstances = [new() { InstanceId = 7, QuestNodeId = 20 }],
            ExpiringQuestNodeInstances = new Dictionary<long, int> { [7] = 1234 },
        });
        game.Start();
        var relocation = new QuestRelocation(game, poiModule, new PoiSettings(), graph, () => player, preferences, game.Signals);
        var settings = new StoryModuleSettings(new([new(2, [new(0, new("FIRST")), new(1, new("SECOND"))])]));
        story = new StoryModule(game, game.Get<IFactDatabaseModule>(), poiModule, relocation, graph, settings, game, game.Signals);
        story.InitializeModule();
    }

    /// <summary>
    /// The module and the relocation share this poiModule, so a point stored here reaches them
    /// without a signal. The cast requires that the stub keeps its instances in a Dictionary.
    /// </summary>
    private Dictionary<long, IPoiInstance> Points => (Dictionary<long, IPoiInstance>)poiModule.Instances;

    public void Dispose()
    {
        // The folder goes last because the preferences file lies in it.
        preferences.Dispose();
        game.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void The_servers_state_becomes_givers_points_and_journal_lists()
    {
        // Node 20 comes from the running instance, 30 and 50 from quests that can begin. Node 40
        // is absent because its criterion is malformed, and 10 because quest 1 is finished.
        Assert.Equal([20, 30, 50], story.AvailableQuestNodeIds.Order());
        Assert.Equal([2], story.ActiveJournalLogs.Keys);
        // Quest 5 can begin too, but its empty JournalLog keeps it out of this list.
        Assert.Equal([3], story.LockedJournalLogs.Keys);
        Assert.Equal(1234, story.GetQuestNodeInstanceByQuestNodeId(20)!.Ttl);
    }

    [Fact]
    public void A_finished_quest_changes_lists_and_is_no_longer_tracked()
    {
        var tracking = game.Hear<TrackingUpdate>();
        var logs = game.Hear<SetQuestsLogsSignal>();
        var completed = game.Hear<CompleteQuestObjective>();
        story.FinishQuest(2);
        story.HandleEndBehaviourGraphResponse(new() { Success = true });

        Assert.Single(completed);
        Assert.Equal([new TrackingUpdate("", ManualToggle: true)], tracking);
        var lists = Assert.Single(logs);
        // Without a tracked quest the id is -1, and page2 has moved from the active to the
        // finished logs.
        Assert.Equal((-1, 0, "page2"), (lists.TrackedQuestId, lists.ActiveJournalLogs.Count, lists.FinishedJournalLogs[2]));
        Assert.Null(story.GetQuestNodeInstanceByQuestNodeId(20));
    }

    [Fact]
    public void All_quests_are_finished_only_when_none_is_left_that_could_begin_later()
    {
        // With quest 4 last, the final check for false runs when only the quest with the malformed
        // criterion is left. It cannot begin, yet it still counts as unfinished.
        foreach (var quest in (int[])[2, 3, 5, 4])
        {
            Assert.False(story.HasFinishedAll);
            story.FinishQuest(quest);
        }

        Assert.True(story.HasFinishedAll);
    }

    [Fact]
    public void The_objective_follows_its_fact_and_tracking_announces_only_a_change()
    {
        var updates = game.Hear<UpdateQuestObjective>();
        var tracking = game.Hear<TrackingUpdate>();
        // Value 1 selects the entry numbered 1 in the settings of quest 2, hence SECOND.
        game.Get<IFactDatabaseModule>().ApplyFact(10002, 1);
        // Quest 2 is tracked already, so this sends a request but fires no TrackingUpdate. Quest 3
        // causes both, which makes two requests and one update.
        story.SetTrackedQuest(2, manualToggle: true);
        story.SetTrackedQuest(3, manualToggle: true);

        Assert.Equal([new UpdateQuestObjective("SECOND")], updates);
        Assert.Equal([new TrackingUpdate("", ManualToggle: true)], tracking);
        Assert.Equal([2, 3], game.Asked.OfType<TrackQuestRequest>().Select(request => request.Param));
    }

    [Fact]
    public void A_far_quest_can_be_moved_once_to_each_cell_with_a_giver()
    {
        Points[7] = new QuestPoiInstance { Id = 7, QuestNodeId = 20, Activated = true };
        // Point 7 lies at the origin like the player, so the distance is 0. Quest 3 has not begun
        // and has no step to move.
        Assert.Equal(RelocationStatus.TooClose, story.CheckTrackedQuestForRelocation(2));
        Assert.Equal(RelocationStatus.Unavailable, story.CheckTrackedQuestForRelocation(3));

        player = new(3000, 0, 0);
        // The step is now 3000 away, but no giver exists to move it to, so RelocateQuest must not
        // send anything.
        Assert.Equal(RelocationStatus.NoPoi, story.CheckTrackedQuestForRelocation(2));
        story.RelocateQuest();
        Assert.Empty(game.Asked);

        Points[8] = new QuestPoiInstance { Id = 8, QuestNodeId = 20, IsQuestGiver = true, CellID = 99, Position = player };
        var banners = game.Hear<ShowNotification>();
        // Moves treats 100 ticks as enough for a check, so 300 cover several. The banner must
        // still appear once.
        for (var tick = 0; tick < 300; tick++)
            story.Tick();
        Assert.Single(banners);

        story.RelocateQuest();
        Assert.Equal(8, Assert.IsType<RelocateQuestRequest>(Assert.Single(game.Asked)).Param);
        game.Answer(new RelocateQuestResponse { Success = true });
        // Giver 8 is still there, but the successful move has used up its cell 99, so no target
        // remains.
        Assert.Equal(RelocationStatus.NoPoi, story.CheckTrackedQuestForRelocation(2));
    }

    /// <summary>
    /// Both points belong to node 20. The giver is 3000 away, but the step beside the player
    /// decides the result.
    /// </summary>
    [Fact]
    public void Other_givers_of_a_quest_that_has_just_begun_are_no_far_steps()
    {
        Points[7] = new QuestPoiInstance { Id = 7, QuestNodeId = 20, Activated = true };
        Points[8] = new QuestPoiInstance { Id = 8, QuestNodeId = 20, Activated = true, IsQuestGiver = true, Position = new(3000, 0, 0) };

        Assert.Equal(RelocationStatus.TooClose, story.CheckTrackedQuestForRelocation(2));
    }

    /// <summary>
    /// The player stands at 3000. A needed step at 2800 is only 200 away and stays silent, one at
    /// 100 is 2900 away and is announced, and a CloseFollow step is silent even at 3000. The
    /// optional node 21 is far in all three cases, so it keeps the manual move available without
    /// causing a banner.
    /// </summary>
    [Theory]
    [InlineData(PoiDisplayMode.CloseFollow, 0, false)]
    [InlineData(PoiDisplayMode.Normal, 2800, false)]
    [InlineData(PoiDisplayMode.Normal, 100, true)]
    public void Only_a_step_that_the_quest_needs_is_announced_as_far(PoiDisplayMode mode, float position, bool isAnnounced)
    {
        player = new(3000, 0, 0);
        Points[6] = new QuestPoiInstance { Id = 6, QuestNodeId = 21, Activated = true };
        Points[7] = new QuestPoiInstance { Id = 7, QuestNodeId = 20, Activated = true, DisplayMode = mode, Position = new(position, 0, 0) };
        Points[8] = new QuestPoiInstance { Id = 8, QuestNodeId = 20, IsQuestGiver = true, CellID = 99, Position = player };
        var banners = game.Hear<ShowNotification>();

        for (var tick = 0; tick < 100; tick++)
            story.Tick();

        Assert.Equal(isAnnounced, banners.Count == 1);
        // The player may still want the other one.
        Assert.Equal(RelocationStatus.Available, story.CheckTrackedQuestForRelocation(2));
    }

    [Fact]
    public void A_quest_without_a_page_follows_by_itself_to_a_giver_that_is_nearer_than_the_way_back()
    {
        story.SetTrackedQuest(5, manualToggle: false);
        Points[7] = new QuestPoiInstance { Id = 7, QuestNodeId = 50, Activated = true };
        Points[8] = new QuestPoiInstance { Id = 8, QuestNodeId = 50, IsQuestGiver = true, CellID = 98, Position = new(700, 0, 0) };
        player = new(3000, 0, 0);
        // Giver 8 is 2300 from the player but only 700 from the step, so nothing is requested.
        // Giver 9 is 500 from the player and 2500 from the step, and is taken.
        Assert.Empty(Moves());

        Points[9] = new QuestPoiInstance { Id = 9, QuestNodeId = 50, IsQuestGiver = true, CellID = 99, Position = new(2500, 0, 0) };
        Assert.Equal([9], Moves());
        game.Answer(new RelocateQuestResponse { Success = true });
        Points[7] = new QuestPoiInstance { Id = 7, QuestNodeId = 50, Activated = true, Position = new(2450, 0, 0) };
        Assert.Equal([9], Moves());

        // Back at the origin, the moved step is 2450 away and giver 8 only 700. Its cell 98 has
        // not been used, so a second move follows.
        player = Vector3.Zero;
        Assert.Equal([9, 8], Moves());
    }

    [Fact]
    public void A_refused_automatic_move_is_told_once_and_repeated_less_and_less_often()
    {
        story.SetTrackedQuest(5, manualToggle: false);
        Points[7] = new QuestPoiInstance { Id = 7, QuestNodeId = 50, Activated = true };
        Points[9] = new QuestPoiInstance { Id = 9, QuestNodeId = 50, IsQuestGiver = true, CellID = 99, Position = new(2500, 0, 0) };
        player = new(3000, 0, 0);
        var banners = game.Hear<ShowNotification>();

        var requests = new List<int>();
        for (var minute = 0; minute < 8; minute++)
        {
            // Two rounds of checks run before the answer, so a request that is still open must not
            // be sent again.
            Moves();
            requests.Add(Moves().Count());
            game.Answer(new RelocateQuestResponse());
            game.Frames(1, seconds: 61);
        }

        // The count grows in rounds 0, 1, 3 and 7. The wait after a refusal thus doubles from one
        // round of 61 seconds to two and then four.
        Assert.Equal([1, 2, 2, 3, 3, 3, 3, 4], requests);
        Assert.Single(banners);
    }

    /// <summary>Lets enough ticks pass for the next check.</summary>
    /// <returns>The givers of all requests so far.</returns>
    private IEnumerable<long> Moves()
    {
        for (var tick = 0; tick < 100; tick++)
            story.Tick();
        // The ticks have run by now, but the requests are filtered only when the caller
        // enumerates. Earlier requests stay in game.Asked, so expected lists grow during a test.
        return game.Asked.OfType<RelocateQuestRequest>().Select(request => request.Param);
    }
}
