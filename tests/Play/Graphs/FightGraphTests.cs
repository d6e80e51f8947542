/*
 * Plays whole fights in the running game and checks what they leave behind: graph exits, windows,
 * banners, kills and the state after a restart. Many tests call Begin, which runs the console
 * command and confirms the preparation, then end the fight by Kill, Surrender or an interrupt and
 * wait for the map. Ends and Windows are recorded by the base class, while finished collects the
 * reported results. xUnit creates a new instance for each test case, so these lists start empty
 * and tests can rely on their counts and order.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Rewards;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>All ways in which a fight on the map can end. The fights are started by console commands.</summary>
public sealed class FightGraphTests : GraphGame
{
    /// <summary>
    /// Filled by the subscription in the constructor, in the order in which fights end, so
    /// finished[1] belongs to the second fight of a test.
    /// </summary>
    private readonly List<MapFightFinished> finished = [];

    public FightGraphTests()
        : base(isDeveloper: true) => Game.Signals.Subscribe<MapFightFinished>(finished.Add);

    [Fact]
    public void A_loss_and_a_surrender_are_reported_and_pay_nothing()
    {
        Kill(Begin().Player);
        AssertBackWithin(seconds: 5);

        Begin();
        Game.Frames(240);
        // This single swipe is the one strong attack expected in the details of the second fight,
        // which must be reported although the player surrenders.
        Game.Swipe(new(300, 1200), new(800, 1200));
        Game.Surrender();
        AssertBackWithin(seconds: 5);

        // A surrender interrupts the graph, so the second standard_fight ends with an empty exit
        // name and no second post_fight follows.
        Assert.Equal(["pre_fight:Continue", "standard_fight:Lose", "post_fight:Continue", "pre_fight:Continue", "standard_fight:"], Ends);
        Assert.Equal([false, false], finished.Select(fight => fight.IsWin));
        Assert.Equal(1, finished[1].CombatDetails[CombatDetails.Index.StrongAttacks]);
        Assert.Equal(MainEventEndReason.Interuppted, Graphs.MainEventTracker!.MainEventEndReason);
        Assert.Empty(Windows.OfType<CombatWinData>());
        Assert.Empty(Game.Problems);
        Assert.All(KnownMonsters(), known => Assert.EndsWith(": 0", known));
        // Has to come last, because the restart clears Ends and Windows.
        AssertSameAfterRestart();
    }

    [Fact]
    public void Escape_on_the_black_screen_before_a_fight_does_not_stop_it()
    {
        Run("Fight(\"ditch_hound\")");
        Game.ClickWhenShown(Game.UntilWindow<CombatPreparationWindow>().Controller.FightButton);
        // By now the mechanic of the fight exists but the screen is still black, which is the
        // moment at which Escape must have no effect.
        Game.Until(() => Game.Get<EnviroMechanicModule>().HasMechanic);
        Game.Press(Key.Escape);
        // Both conditions are needed: the fight must be running and the black screen gone. If
        // Escape had cancelled the start, they would not come true together.
        Game.Until(() => Game.RunningFight is not null && !Game.Get<FadeController>().Canvas.Enabled);
    }

    /// <summary>The next preparation selects the sword for the last guardian, whichever of them has won.</summary>
    [Theory]
    [InlineData("ditch_hound", "gravegnaw", true)]
    [InlineData("gravegnaw", "ditch_hound", false)]
    public void Explanation_of_a_defeat_in_a_nest_agrees_with_the_next_preparation(string winner, string last, bool suggestsSilver)
    {
        var banners = new List<string>();
        Game.Signals.Subscribe<ShowNotification>(banner => banners.Add(banner.Data.Message));
        Start(g =>
        {
            // Only guardians[0] is entered and fought, but the explanation gets the whole array
            // and must base its advice on the last entry. With gravegnaw last the banner has to
            // name Second Opinion; with ditch_hound last it must not.
            Out<MonsterInstance>[] guardians = [g.Monster(winner), g.Monster(last)];
            g.Enter(guardians[0], "forest");
            var fight = g.Fight(guardians[0]);
            fight.Won(() => g.BackToMap().End("Win"));
            fight.Lost(() => g.Defeat().ExplainDefeat(fight, guardians).BackToMap().End("Lose"));
        });
        Kill(Game.UntilFight().Player);
        Game.UntilBackOnMap();

        // Requires exactly one such banner and returns it, so that the advice is checked in the
        // same text.
        var explanation = Assert.Single(banners, text => text.Contains("but not robbed", StringComparison.Ordinal));
        Assert.Equal(suggestsSilver, explanation.Contains("take Second Opinion", StringComparison.Ordinal));
    }

    [Fact]
    public void Explanation_of_a_defeat_stays_until_the_player_has_read_it()
    {
        Kill(Begin().Player);
        Game.UntilBackOnMap();
        // The banner must outlast 900 frames without input, yet be gone 720 frames after a key
        // press. Since the second wait is the shorter one, it is the input and not the elapsed
        // time that lets the banner go.
        Game.Frames(15 * 60);
        Assert.True(IsExplained());
        Game.Press(Key.A);
        Game.Frames(12 * 60);
        Assert.False(IsExplained());

        bool IsExplained() => Game.Banners.Any(banner => banner.Data.Message.Contains("but not robbed", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(null, "Dangerous")]
    [InlineData("master", "Write a will")]
    public void Introduction_of_a_monster_names_the_same_danger_as_the_preparation(string? scripted, string danger)
    {
        Start(g =>
        {
            var tenant = g.Monster("pale_tenant");
            g.Enter(tenant, "forest");
            // With null the script sets no danger and the monster's own one counts, shown as
            // "Dangerous". With "master" the scripted value must replace it in the introduction
            // too, shown as "Write a will".
            var fight = g.Fight(tenant, options: new() { Danger = scripted });
            fight.Won(() => g.BackToMap().End("Win"));
            fight.Lost(() => g.BackToMap().End("Lose"));
        });
        Game.UntilFight();

        Assert.Equal(danger, Game.Host.Scenes.Find<EncounterIntro>()!.MonsterLevelText.Text);
    }

    [Fact]
    public void Help_for_an_idle_player_shows_the_parry_when_an_attack_comes()
    {
        var attacked = false;
        Begin();
        var help = Game.Host.Scenes.Find<Help>()!;
        Game.Until(() => help.Content!.ActiveSelf);
        // Subscribed only once the help is visible, so that an earlier warning does not count. The
        // help must switch to the parry while it is already on the screen.
        Game.Signals.Subscribe<PlayAudioFromTagSignal>(sound => attacked |= sound.AudioEventTag == AudioEventTag.CombatWarning);
        Game.Until(() => attacked);
        // Gives the help a few frames to react to the warning before its label is read.
        Game.Frames(10);

        Assert.Equal("Hold to parry", help.Object.GetComponentInChildren<Label>()!.Text);
    }

    [Fact]
    public void Fight_waits_while_the_player_is_asked_whether_to_leave()
    {
        var attacks = Begin().Enemy.AttackModule;
        Game.Frames(240);
        Game.Press(Key.Escape);
        Game.Until(() => Game.Get<EnviroMechanicModule>().IsPaused);
        // Read only after the pause has begun. From here on the cooldown must not move at all,
        // which is why it is compared exactly after 600 frames.
        var untilAttack = attacks.GetCooldown();
        Game.Frames(600);
        Assert.Equal(untilAttack, attacks.GetCooldown());

        Game.Press(Key.Escape);
        // The second Escape closes the question. The cooldown has to change again, or the fight
        // would have stayed frozen.
        Game.Until(() => attacks.GetCooldown() != untilAttack);
        Assert.Empty(finished);
    }

    [Fact]
    public void Escape_closes_the_preparation_and_a_missing_monster_shows_a_message()
    {
        Run("Fight(\"ditch_hound\")");
        Game.UntilWindow<CombatPreparationWindow>();
        Game.Press(Key.Escape);
        Game.UntilBackOnMap();
        // Closing the preparation is the player's own choice and must not be explained by a
        // message, unlike the refused encounter below.
        Assert.Empty(Windows.OfType<MessageBoxContent>());

        // This instance is made up here and does not come from the map, so the encounter is
        // refused and the graph has to return to the map with a message.
        Graphs.StartFightGraph(new MonsterInstance { Id = 12345, Slug = "ditch_hound" }, null, useBiome: false);
        Game.UntilBackOnMap();
        AssertTold(GraphTexts.EncounterRefused);

        Game.CloseWindows();
        // After both aborted attempts an ordinary fight must still be able to start.
        Begin();
    }

    /// <summary>A fight that was left while it was paused must not stop the entrance of the next one.</summary>
    [Fact]
    public void Pause_during_the_entrance_of_a_monster_gives_the_player_no_time_to_strike()
    {
        var undisturbed = FramesOfEntrance(() => { });
        // The measurement returns as soon as the player is engaged and leaves the fight running,
        // so it has to be ended before the next one begins.
        Kill(Game.RunningFight!.Player);
        Game.UntilBackOnMap();

        var interrupted = FramesOfEntrance(() =>
        {
            Game.Press(Key.Escape);
            Game.Until(() => Game.Get<EnviroMechanicModule>().IsPaused);
            Game.Frames(600);
            Game.Press(Key.Escape);
        });
        // Interrupts the second fight while the lost focus keeps it paused. The focus returns only
        // on the map, so a pause that was carried over would disturb the third measurement.
        Game.Host.SetWindowFocus(false);
        Graphs.InterruptGraph();
        Game.UntilBackOnMap();
        Game.Host.SetWindowFocus(true);

        // The tolerance is three frames: if the undisturbed entrance took 200, then 203 would pass
        // and 204 would fail. The 600 frames of the pause are not counted, so a difference means
        // that the entrance itself became longer or shorter.
        Assert.Equal(undisturbed, interrupted, 3.0);
        Assert.Equal(undisturbed, FramesOfEntrance(() => { }), 3.0);

        // Counts the unpaused frames from the end of the black screen until the player is engaged.
        // The disturbance runs after the fade, so that it falls into the entrance.
        double FramesOfEntrance(Action disturb)
        {
            var frames = 0;
            var isOver = false;
            // Disposed at the end of the measurement, so that handlers of earlier measurements do
            // not pile up.
            using var subscription = Game.Signals.Subscribe<OnPlayerEngaged>(() => isOver = true);
            Begin();
            Game.Until(() => !Game.Get<FadeController>().Canvas.Enabled);
            disturb();
            // The condition is also the counter: it adds one at each check unless the game is
            // paused.
            Game.Until(() =>
            {
                if (!Game.Get<EnviroMechanicModule>().IsPaused)
                    frames++;
                return isOver;
            });
            return frames;
        }
    }

    [Fact]
    public void Warning_of_an_attack_is_still_visible_after_a_pause()
    {
        Begin();
        var warning = Game.Host.Scenes.Find<AttackWarning>()!;
        Game.Until(IsVisible);
        // Losing the focus pauses the fight. A warning that kept running during these 300 frames
        // could be over by the time the focus returns.
        Game.Host.SetWindowFocus(false);
        Game.Frames(300);
        Game.Host.SetWindowFocus(true);
        Game.Frames(5);
        Assert.True(IsVisible());
        // The warning must also run out after the pause instead of staying on the screen.
        Game.Until(() => !IsVisible());

        // A warning that is shown but fully transparent counts as invisible, hence the check of
        // alpha.
        bool IsVisible() => UserInterface.IsShown(warning.Rect, out var alpha) && alpha > 0;
    }

    [Fact]
    public void Scene_and_monster_are_loaded_during_the_preparation()
    {
        Run("Fight(\"ditch_hound\")");
        Game.UntilWindow<CombatPreparationWindow>();
        // Nothing is clicked in the window. Opening it must be enough to start the loading, and
        // this waits until that is done.
        Game.Until(() => !Game.Get<IAddressablesManager>().IsBusy);

        var arrived = 0;
        foreach (var address in (string[])
            [AssetsPaths.GetPathForBackgroundScene("crossroads"), AssetsPaths.GetMonsterPrefabPath_HQ("ditch_hound")])
            Game.Get<UnifiedLinkFactory>().Create<Template>(new object(), address).LoadAsset(_ => arrived++);
        // No frame passes between the requests and this check, so a callback counts only if it was
        // called at once, that is, if its asset was already loaded.
        Assert.Equal(2, arrived);
    }

    [Fact]
    public void Preparation_with_an_unowned_bomb_shows_a_message_and_the_map_gets_its_music_back()
    {
        // The sequence of changes: false when the ambient tracks are stopped, true when a track of
        // the map starts. Tracks of other categories are left out.
        var music = new List<bool>();
        Game.Signals.Subscribe<StopAllAmbientTracksContainingCategories>(_ => music.Add(false));
        Game.Signals.Subscribe<PlayAmbientTrackSignal>(track =>
        {
            if (track.Categories?.Contains(TrackCategory.Map) == true)
                music.Add(true);
        });
        const int bomb = 1002;
        // As if it had been thrown at another computer.
        var inventory = Game.Get<IPlayerInventory>();
        // Adds the bomb to the local inventory only. The server does not know it and therefore
        // refuses the preparation.
        inventory.TryAddItem(ItemTypeIds.Bombs, bomb, 1, out _);
        Run("Fight(\"ditch_hound\")");
        var preparation = Game.UntilWindow<CombatPreparationWindow>().Controller;
        preparation.BombSlots[0].AssignItem(Game.Get<Catalogues>().Bombs.Get(bomb));
        Game.ClickWhenShown(preparation.FightButton);
        Game.UntilBackOnMap();
        AssertTold(GraphTexts.PreparationRefused);
        // The refusal must also correct the local inventory to the server's amount, otherwise the
        // bomb could be selected again.
        Game.Until(() => inventory.GetItemAmount(ItemTypeIds.Bombs, bomb) == 0);
        Assert.Equal([false, true], music);
        Game.CloseWindows();
        Begin();
    }

    [Fact]
    public void Refused_win_adds_no_kill()
    {
        var fight = Begin();
        // Tells the server that the fight was surrendered while it goes on locally. The win
        // reported after the kill then no longer matches the server's state and is refused.
        Game.Get<IClientWorker>().Send(new CombatEndRequest(false, [], playerSurrendered: true));
        Kill(fight.Enemy);
        Game.UntilBackOnMap();

        AssertTold(GraphTexts.WinRefused);
        // The enemy did die on the screen, but the server's answer decides: the fight is reported
        // once, as not won, and no kill is counted.
        Assert.False(Assert.Single(finished).IsWin);
        Assert.Equal(0, Game.Get<BestiaryKnowledge>().GetAllKilledMonstersSum());
    }

    [Fact]
    public void A_reward_that_arrives_after_an_interrupt_is_given_without_its_window()
    {
        var fight = Begin();
        // Without a server the reward cannot arrive before the interrupt. The five frames let the
        // game notice the win before the graph is stopped.
        Game.WithoutServer(() =>
        {
            Kill(fight.Enemy);
            Game.Frames(5);
            Graphs.InterruptGraph();
            Game.Frames(60);
        });
        Game.Until(() => finished.Count > 0);
        Game.UntilBackOnMap();

        Assert.Equal(1, Game.Get<BestiaryKnowledge>().GetAllKilledMonstersSum());
        Assert.Empty(Windows.OfType<CombatWinData>());
        AssertSameAfterRestart();
    }

    [Fact]
    public void A_win_without_a_server_counts_and_its_trophy_is_shown_after_the_window_was_closed()
    {
        var fight = Begin();
        Game.WithoutServer(() =>
        {
            Kill(fight.Enemy);
            Game.Frames(120);
        });

        // The win happened offline and the game is closed before any answer was processed, so the
        // kill and the trophy must survive the restart.
        StartAgain();

        Assert.Equal(1, Game.Get<BestiaryKnowledge>().GetAllKilledMonstersSum());
        Game.UntilWindow<AchievementWindow>();
        Assert.Empty(Game.Problems);
        AssertSameAfterRestart();
    }

    [Fact]
    public void A_switch_between_3D_and_AR_restarts_the_fight_without_a_second_preparation()
    {
        var first = Begin().Enemy;

        // Switched twice, so that no floor detection is needed.
        Game.Signals.Fire(new ToggleARMode(true));
        Game.Signals.Fire(new ToggleARMode(false));
        // The restarted fight is recognised by its new enemy object, since RunningFight may still
        // return the first fight for some frames.
        Game.Until(() => Game.RunningFight is { } again && again.Enemy != first);
        Kill(Game.RunningFight!.Enemy);
        Game.UntilBackOnMap();

        // Windows covers both fights, so a single entry shows that the restart skipped the
        // preparation.
        Assert.Single(Windows.OfType<CombatPreparationStartedSignal>());
        Assert.True(Assert.Single(finished).IsWin);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void The_console_presents_a_monster_and_fights_one_without_a_screen()
    {
        Run("ShowPresentation(kilnback)");
        Game.Until(() => Game.Get<EnviroMechanicModule>().HasMechanic && !Game.Get<FadeController>().Canvas.Enabled);
        // A presentation has no winner. Surrendering leaves it, and its exit name is empty like
        // that of a surrendered fight.
        Game.Surrender();
        Game.UntilBackOnMap();
        Assert.Equal(["standard_presentation:"], Ends);

        var id = Game.Nearest<MonsterOnMapController>().PoiInstance.Id;
        Game.Get<GraphCommands>().ServerFight(id, 1);
        Game.Until(() => finished.Count > 0);
        Assert.True(finished[0].IsWin);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Repeated_encounters_leak_no_objects_or_subscriptions()
    {
        // A first round before counting, so that objects created once on first use belong to the
        // baseline and are not taken for leaks.
        Round();
        var before = Count();
        for (var round = 0; round < 6; round++)
            Round();

        // A banner of the last fight may still be shown. What leaks never goes away.
        Game.Until(() => Count() is var now && now.Objects <= before.Objects && now.Subscriptions <= before.Subscriptions);

        // Goes through a win, a loss and a surrender, because each takes a different way out of
        // the fight and has its own things to clean up.
        void Round()
        {
            var fight = Begin();
            Game.SkipTime(TimeSpan.FromSeconds(4));
            Kill(fight.Enemy);
            AssertBackWithin(seconds: 5);
            Game.CloseWindows();
            Kill(Begin().Player);
            Game.UntilBackOnMap();
            Begin();
            Game.Surrender();
            Game.UntilBackOnMap();
        }

        // Ignores points of interest, whose number changes independently.
        (int Objects, int Subscriptions) Count()
        {
            Game.Get<PoiModule>().Hide();
            // Gives short-lived objects time to disappear before they are counted.
            Game.Frames(300);
            return (Game.Host.Scenes.AllObjects(includeInactive: true).Count(), Game.Signals.SubscriptionCount);
        }
    }

    /// <summary>
    /// Returns the running fight. It needs the developer mode that the constructor turns on for
    /// console commands.
    /// </summary>
    private FightNode Begin()
    {
        Run("Fight(\"ditch_hound\")");
        return Game.StartPreparedFight();
    }

    /// <summary>
    /// The limit applies only to the time until no graph is busy. The return to the map is awaited
    /// afterwards and not measured.
    /// </summary>
    private void AssertBackWithin(float seconds)
    {
        var start = Game.Host.Clock.RealTime;
        Game.Until(() => !Graphs.IsBusy);
        Assert.InRange(Game.Host.Clock.RealTime - start, 0, seconds);
        Game.UntilBackOnMap();
    }
}
