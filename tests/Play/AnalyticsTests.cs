/*
 * Checks which analytics events reach the files in the game folder and with which parameters.
 * Except for the test without consent, each test consents first; most then fire signals or walk,
 * restart the game and read the JSON lines back through Written and Values. The benchmark tests
 * instead use StartBenchmark, which builds a sender on a signal bus and clock of its own; they
 * move that clock by hand and look at the collected reports.
 */
using System.Text.Json;
using MorvaneWorld.Analytics;
using MorvaneWorld.Contracts;
using MorvaneWorld.GameplayAnalytics;
using MorvaneWorld.Geo;
using static MorvaneWorld.Analytics.CombatConcludedAnalyticsEventModel;
using static MorvaneWorld.Analytics.SpendVirtualCurrencyAnalyticsEventModel;

namespace MorvaneWorld.Tests.Play;

public sealed class AnalyticsTests : IDisposable
{
    private readonly WholeGame game = new();

    public AnalyticsTests() => game.Play();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Nothing_is_written_or_counted_without_consent()
    {
        game.Signals.Fire(new PlayerLevelUpAnalyticsEvent(2));
        Walk(100);
        game.StartAgain();
        game.Play();

        Assert.False(Directory.Exists(Path.Combine(game.Folder, "analytics")));
        Assert.False(game.Get<IPersistentDataController>().HasKey(SettingsProperty.DistanceTraveled));
    }

    [Fact]
    public void Consent_takes_effect_at_once_and_its_withdrawal_restarts_the_game()
    {
        Consent(true);
        game.Signals.Fire(new PlayerLevelUpAnalyticsEvent(2));
        // Withdrawing consent restarts the game, hence PlayAnew. Level 3 is fired after it and
        // must not be written, so level 2 stays the single entry.
        game.PlayAnew(() => Consent(false));
        game.Signals.Fire(new PlayerLevelUpAnalyticsEvent(3));
        game.StartAgain();

        Assert.Single(Written("user_id"));
        var levelUp = Assert.Single(Written("level_up"));
        // 14 is the number of all parameters of the event, so adding one to it changes this
        // number.
        Assert.Equal((2, 14), (levelUp.GetProperty("new_level").GetInt32(), levelUp.EnumerateObject().Count()));
        Assert.NotEqual(0, levelUp.GetProperty("health").GetInt32());
        Assert.Equal(["2"], Values("af_level_achieved", "af_level", AnalyticsModuleInstaller.AttributionFile));
    }

    /// <summary>
    /// The first StartAgain ends the run that walked, and the next run reports its distance. The
    /// last StartAgain ends that run before the files are read. Up to 15 of the 60 metres may go
    /// uncounted, but none may be added.
    /// </summary>
    [Fact]
    public void A_start_reports_its_loading_and_the_distance_of_the_last_run()
    {
        Consent(true);
        Walk(60);
        game.StartAgain();
        game.Play();
        game.StartAgain();

        Assert.InRange(Assert.Single(Written("distance_traveled")).GetProperty("distance").GetInt32(), 45, 60);
        Assert.Equal(["2"], Values("loading_time", "state"));
        Assert.All(["game_initializing_loadingbar", "fidelity", "gameplay_session_start", "gameplay_session_time", "character_info"],
            name => Assert.NotEmpty(Written(name)));
        Assert.DoesNotContain("CRASH", Values("quality_event", "Message"));
    }

    /// <summary>
    /// Repeat counts the fights since the last win: lose 0, abort 1, win 2, and after the win it
    /// starts again at 0. FightPrep is begun before the three purchases; the shop offer sent before
    /// it concludes does not appear under its own name, so fight_prep and the last shop_offer
    /// remain.
    /// </summary>
    [Fact]
    public void Events_with_stored_state_are_reported_correctly()
    {
        Consent(true);
        foreach (var result in new[] { ResultType.Lose, ResultType.Abort, ResultType.Win, ResultType.Win })
            game.Signals.Fire(new CombatConcludedAnalyticsEvent(new("g", "gravegnaw", 0, 1, 1, "MapFight", 0, 0, 0, 0, 9, result, 7)));
        game.Signals.Fire(new SpendVirtualCurrencyAnalyticsBeginEvent(ActionType.FightPrep));
        foreach (var action in new[] { ActionType.ShopOffer, ActionType.FightPrep, ActionType.ShopOffer })
            game.Signals.Fire(new SpendVirtualCurrencyAnalyticsEvent(new("g", "SoftCurrency", "x", 5, action)));
        game.Signals.Fire(new MonsterSummonedAnalyticsEvent("Skill", [.. Enumerable.Range(1, 13)]));
        game.Signals.Fire(new ItemUsedAnalyticsEvent(new("x", ItemTypeIds.Pack, ItemUsedAnalyticsEventModel.SourceType.FriendsList)));
        game.StartAgain();

        Assert.Equal(["0", "1", "2", "0"], Values("combat_concluded", "repeat"));
        Assert.Equal(["lose", "abort", "win", "win"], Values("combat_concluded", "result"));
        Assert.Equal(["fight_prep", "shop_offer"], Values("spend_virtual_currency", "action"));
        Assert.Equal(25, Assert.Single(Written("monster_summoned")).EnumerateObject().Count());
        Assert.Equal(["friend_pack"], Values("item_used", "category"));
    }

    /// <summary>
    /// The marker is set by hand, as if the last run had crashed. Two restarts follow, and still
    /// only one CRASH may be found.
    /// </summary>
    [Fact]
    public void A_crash_is_reported_once_and_events_of_other_threads_arrive()
    {
        Consent(true);
        var marker = CrashMarker.Of(game.Host, game.Get<DataFolder>());
        marker.IsSet = true;
        game.PlayAnew(() => game.Signals.Fire(new ResetGame()));
        game.PlayAnew(() => game.Signals.Fire(new ResetGame()));
        var worker = new Thread(() => game.Signals.Fire(new QualityEvent("from a worker", ErrorSeverity.Info)));
        worker.Start();
        worker.Join();
        game.StartAgain();

        Assert.Single(Values("quality_event", "Message"), "CRASH");
        Assert.Single(Values("quality_event", "Message"), "from a worker");
        Assert.Equal(["3", "3"], Values("loading_time", "state"));
    }

    /// <summary>Only days of the month are compared, and the first window counts as ended on a 1st.</summary>
    [Fact]
    public void The_benchmark_opens_its_first_window_on_the_second_of_a_month()
    {
        Consent(true);
        var (sender, clock, reports) = StartBenchmark(game.Get<ICoreParameters>(), day: 1);
        // The clock goes from 09:00 on the 1st to 10:00, 11:00 and then 11:00 on the 2nd. Only the
        // event sent there may produce a report.
        foreach (var hours in new[] { 1, 1, 24 })
        {
            Assert.Empty(reports);
            clock.UtcNow += TimeSpan.FromHours(hours);
            sender.SendEvent("event", CoreParameters.None, ("a", "bc"));
        }

        Assert.Single(reports);
    }

    /// <summary>
    /// Events are sent at minutes 0, 29, 31 and 62. The report at 31 counts three; the one at 62
    /// counts that report and the fourth event, so two. Three events with two parameters each make
    /// 6, and their size of 36 is 12 for each.
    /// </summary>
    [Fact]
    public void The_benchmark_reports_after_half_an_hour_and_counts_its_own_report()
    {
        Consent(true);
        var (sender, clock, reports) = StartBenchmark(game.Get<ICoreParameters>());
        foreach (var minutes in new[] { 0, 29, 2, 31 })
        {
            clock.UtcNow += TimeSpan.FromMinutes(minutes);
            sender.SendEvent("event", CoreParameters.None, ("a", "bc"), ("d", 1));
        }

        Assert.Equal([3, 2], reports.Select(report => report.LongMap!["events_count"]));
        Assert.Equal((6, 36), (reports[0].LongMap!["events_parameters_count"], reports[0].LongMap!["events_size"]));
    }

    /// <summary>
    /// Events are sent at minutes 0, 31 and 32. The report due at 31 fails, and the one at 32 must
    /// still count all three events and not the failed report.
    /// </summary>
    [Fact]
    public void The_benchmark_keeps_its_totals_when_a_report_fails()
    {
        Consent(true);
        var (sender, clock, reports) = StartBenchmark(new FailsOnce());
        foreach (var minutes in new[] { 0, 31, 1 })
        {
            clock.UtcNow += TimeSpan.FromMinutes(minutes);
            sender.SendEvent("event", CoreParameters.None, ("a", "bc"));
        }

        Assert.Equal(3, Assert.Single(reports).LongMap!["events_count"]);
    }

    /// <summary>
    /// Two restarts with the same stored status must give only one user property. The two events of
    /// one contract carry different guids.
    /// </summary>
    [Fact]
    public void Contract_event_contains_the_reward_and_season_progress_is_reported_on_change()
    {
        Consent(true);
        game.Get<IPersistentDataController>().SaveKey(SettingsProperty.TimedTasksStatus, 3);
        game.PlayAnew(() => game.Signals.Fire(new ResetGame()));
        game.PlayAnew(() => game.Signals.Fire(new ResetGame()));
        var contract = game.Boot.GameScope!.Create<QuestProgress>(game.Get<Catalogues>().DailyQuests.Records.First());
        game.Signals.Fire(new DailyContractDoneNotClaimedAnalyticsEvent(contract));
        game.Signals.Fire(new DailyContractDoneAnalyticsEvent(contract));
        game.StartAgain();

        Assert.NotEqual("", Assert.Single(Values("daily_contract_done", "item_name")));
        Assert.NotEqual(Values("daily_contract_done_not_claimed", "guid"), Values("daily_contract_done", "guid"));
        Assert.Single(Written("user_property"), property => property.TryGetProperty("timed_tasks_status", out _));
    }

    /// <summary>
    /// Uses a signal bus apart from the game's own, so that only events sent by the test are
    /// counted. The list is subscribed before the logic starts and takes only reports. The default
    /// day is the 2nd, because no window opens on a 1st.
    /// </summary>
    private (EventSender Sender, HandTime Clock, List<UniversalEvent> Reports) StartBenchmark(ICoreParameters core, int day = 2)
    {
        var config = new GameConfigData();
        config.Load(new Dictionary<string, string> { ["benchmarkAnalyticsEventsActive"] = "1" });
        var signalBus = new SignalBus();
        var clock = new HandTime { UtcNow = new(2026, 3, day, 9, 0, 0, TimeSpan.Zero) };
        var sender = new EventSender(core, game.Get<AnalyticsModule>(), config, signalBus);
        var reports = new List<UniversalEvent>();
        signalBus.Subscribe<UniversalEvent>(sent => reports.AddRange(sent.Name == EventNames.BenchmarkAnalytics ? [sent] : []));
        new BenchmarkAnalyticsEventLogic(new Clock(clock), sender, config, game.Get<IPersistentDataController>(), signalBus).Initialize();
        signalBus.Fire(new OnGameStarted());
        return (sender, clock, reports);
    }

    private void Consent(bool consents) => game.Get<IGameSettingsProvider>().Analytics().Set(consents);

    /// <summary>Walks north in steps of 80 cm, which must not be rounded to metres.</summary>
    private void Walk(int meters)
    {
        // Takes a degree of latitude as 111,195 metres. The starting point is step 0, so Walk(60)
        // gives 76 positions, the last one at 75 * 0.8 = 60 metres.
        for (var step = 0; step * 0.8 <= meters; step++)
            game.Get<IDistanceTraveledAnalyticsEventLogic>().OnLocationUpdated(S2LatLng.FromDegrees(47 + step * 0.8 / 111_195, 9));
    }

    private List<string> Values(string name, string key, string file = AnalyticsModuleInstaller.EventsFile) =>
        [.. Written(name, file).Select(parameters => parameters.GetProperty(key).ToString())];

    /// <summary>
    /// Keeps the order of the file, which the tests of sequences rely on. Throws if the file does
    /// not exist.
    /// </summary>
    private List<JsonElement> Written(string name, string file = AnalyticsModuleInstaller.EventsFile) =>
    [
        .. File.ReadLines(Path.Combine(game.Folder, file)).Select(line => JsonSerializer.Deserialize<JsonElement>(line))
            .Where(line => line.GetProperty("name").GetString() == name).Select(line => line.GetProperty("parameters")),
    ];

    private sealed class FailsOnce : ICoreParameters
    {
        private bool hasFailed;

        public IEnumerable<(string Key, object? Value)> Read(CoreParameters which)
        {
            // Plain events ask for None and must not use up the failure, which is meant for the
            // report.
            if (which == CoreParameters.None || hasFailed)
                return [];
            hasFailed = true;
            throw new InvalidOperationException("No player yet");
        }
    }

    /// <summary>
    /// Seconds stands still, so the benchmark can only follow UtcNow.
    /// </summary>
    private sealed class HandTime : ITimeSource
    {
        public double Seconds => 0;

        public DateTimeOffset UtcNow { get; set; }
    }
}
