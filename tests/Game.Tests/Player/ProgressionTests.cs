/*
 * Follows experience, gained through AddXp or reported by the server, to levels, ranks, skills,
 * rewards and the windows that announce them. AddXp changes levels and grants passive rewards at
 * once, but the windows appear in later frames, so tests call Frames before they look at them.
 * Which level was announced is kept in the preferences; tests hand these to a new PlayerGame to
 * imitate a restart. Sections that differ from the defaults are set with Say before Start.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Character;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Tests.Game.Player;

public sealed class ProgressionTests : IDisposable
{
    /// <summary>
    /// Replaced by tests that restart the game, so Dispose releases the current one.
    /// </summary>
    private PlayerGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// From level 1, 520 pays 200 for level 2 and 300 for level 3 and leaves 20, while 199 is one
    /// short. At level 5, the last, the 9000 is added to the 10 and kept as progress.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 199, 1, 199)]
    [InlineData(1, 50, 150, 2, 0)]
    [InlineData(1, 0, 520, 3, 20)]
    [InlineData(5, 10, 9000, 5, 9010)]
    [InlineData(0, 0, 100, 1, 0)]
    public void Experience_is_converted_to_levels(int level, int progress, int gained, int newLevel, int newProgress)
    {
        game.Say(PlayerGame.Path(level, progress));
        game.Start();
        game.Get<PlayerData>().AddXp(gained);
        var progression = game.Get<ICharacterProgression>();
        Assert.Equal((newLevel, newProgress), (progression.GetLevel(), progression.GetCurrentLeveLExperience()));
    }

    [Fact]
    public void Two_levels_at_once_give_the_rewards_of_both()
    {
        game.Start();
        var reached = new List<int>();
        game.Get<IPlayerData>().PlayerLevelUp += reached.Add;
        var properties = game.Hear<UserPropertyEvent>();
        var claims = game.Hear<RegisterClaimNotificationEvent<string>>();

        game.Get<PlayerData>().AddXp(500);

        // The 500 covers two levels. The event fires once with the final level, though the rewards
        // of both are given.
        Assert.Equal([3], reached);
        Assert.Equal(["3", "3"], properties.Select(property => property.Value));
        // Only level 3 has a reward that must be claimed.
        Assert.Equal("3", Assert.Single(claims).ID);
        Assert.Equal([11, 12], game.Get<IPlayerSkills>().GetOwnedSkills().Select(skill => skill.Id));
        Assert.Equal(2, game.Get<IPlayerStats>().GetStat(PlayerStatType.Power)!.BaseValue);
        Assert.True(game.Get<IFeaturesProvider>().IsUnlocked(FeatureType.Nests));
        // Skill 12 unlocks a brewer, so the list of brewers is requested again, once.
        Assert.Single(game.Asked, request => request is GetBrewersRequest);
    }

    [Fact]
    public void Rank_depends_on_the_level()
    {
        game.Say(PlayerGame.Path(3, 0));
        // Subscribed before Start, because the first rank is set while the game starts at level 3.
        // Level 4 brings the second rank, and level 5 none.
        var ranks = game.Hear<MorvaneRankChangedSignal>();
        game.Start();
        game.Get<PlayerData>().AddXp(400);
        game.Get<PlayerData>().AddXp(500);
        Assert.Equal([MorvaneRankType.Novice, MorvaneRankType.Seasoned], ranks.Select(rank => rank.CurrentRankType));
    }

    [Fact]
    public void Level_from_the_server_is_limited()
    {
        // The limit of 1000 is far above the five levels of the path, so it does not come from the
        // catalogue.
        game.Say(PlayerGame.Path(2_000_000_000, 0));
        game.Start();
        Assert.Equal(1000, game.Get<IPlayerData>().GetLevel());
    }

    [Fact]
    public void Level_rewards_are_claimed_once_and_shown()
    {
        game.Say(PlayerGame.Path(3, 0, unclaimed: 3));
        game.Start();
        var windows = game.Hear<ShowWindow>();
        var passes = game.Get<IPassesManager>();
        passes.ClaimMorvanePathConditionRewards(3);
        game.Answer(new ClaimPassSlotRewardsResponse());
        // The same reference is checked again after the successful answer, so the collection has
        // to reflect the claim without being fetched anew. The failed answer before this leaves it
        // unchanged.
        var unclaimed = passes.GetPassData(1, PassConditionType.Experience)!.UnclaimedConditionsOrderNumbers;
        Assert.Equal([3], unclaimed);

        game.Answer(new ClaimPassSlotRewardsResponse
        {
            Result = true,
            PassId = 1,
            PassConditionTypeId = 2,
            PassOrder = 3,
            Rewards = [new DailyQuestReward(ItemTypeIds.Potions, PlayerGame.Tea, 2), new DailyQuestReward(ItemTypeIds.Currencies, 2, 50)],
        });
        Assert.Empty(unclaimed);
        Assert.Equal([2, 50], ((ItemClaimWindowData)windows.Single().Content!).Items.Select(item => item.Amount));
        Assert.Equal(3, game.Get<IPlayerInventory>().OwnedPotions.ItemsCount());
    }

    [Fact]
    public void Level_up_shows_its_windows_and_then_the_path()
    {
        game.Start();
        var windows = game.Hear<ShowWindow>();
        var panels = game.Hear<OpenPanelSignal>();
        game.Get<PlayerData>().AddXp(200);
        game.Frames(2);
        // Level 2 also unlocks the nests, so a single request carries two windows in this order.
        Assert.Equal([typeof(LevelUpWindowData), typeof(NestAvailableData)], windows.Single().MultiContent.Select(content => content.GetType()));
        Assert.Equal(2, ((LevelUpWindowData)windows[0].Content!).Items.Single().Amount);

        // Level 3 may show an offer, so the next level waits for the server's response.
        game.Get<PlayerData>().AddXp(300);
        game.Get<PlayerData>().AddXp(400);
        game.Frames(2);
        Assert.Single(windows);
        // No response is played, so these six seconds let the wait run out. Levels 3 and 4 then
        // follow in order.
        game.Frames(60, 0.1);
        Assert.Equal([2, 3, 4], windows.Select(shown => ((LevelUpWindowData)shown.Content!).Level));

        // A question in a fight was closed, and the new windows still wait.
        game.Signals.Fire(new AllWindowsClosedSignal());
        Assert.Empty(panels);
        // The path opens only after the last announced window was loaded and all windows are
        // closed. The repeated signal below must not open it twice.
        game.Signals.Fire(new WindowLoadedSignal(windows[^1].Content!));
        game.Signals.Fire(new AllWindowsClosedSignal());
        game.Signals.Fire(new AllWindowsClosedSignal());
        Assert.Equal(CharacterTab.MorvanePath, ((CharacterPanelData)panels.Single().AdditionalData!).ShowTab);
    }

    /// <summary>The server counts requests that a start of the game has sent again, and the game learns only their result.</summary>
    [Fact]
    public void Levels_are_announced_at_the_next_starts_until_all_their_windows_were_shown()
    {
        game.Start();
        var announced = new List<int>();
        // Nests are unlocked too, which the second window says.
        foreach (var (level, shown) in ((int, int)[])[(3, 0), (3, 1), (3, 2), (3, 2), (1, 2), (2, 2)])
        {
            var preferences = game.Get<IPersistentDataController>();
            game.Dispose();
            game = new PlayerGame(preferences: preferences);
            game.Say(PlayerGame.Path(level, 0));
            game.Signals.Subscribe<ShowWindow>(request =>
            {
                announced.Add(((LevelUpWindowData)request.Content!).Level);
                // Loading is what marks a window as shown; the request alone does not.
                foreach (var window in request.MultiContent.Take(shown))
                    game.Signals.Fire(new WindowLoadedSignal(window));
            });
            game.Start();
            game.Frames(60, 0.1);
        }

        Assert.Equal([3, 3, 3, 2], announced);
    }

    /// <summary>
    /// The first game ends at level 1 and the second starts at level 3. The same player hears of
    /// the level, while for another one the remembered level does not count.
    /// </summary>
    [Theory]
    [InlineData("1111 2222 3333", 1)]
    [InlineData("4444 5555 6666", 0)]
    public void Level_is_announced_after_signing_in_but_not_to_another_player(string nextPlayer, int announcements)
    {
        Connect("1111 2222 3333");
        game.Start();
        var preferences = game.Get<IPersistentDataController>();
        game.Dispose();
        game = new PlayerGame(preferences: preferences);
        Connect(nextPlayer);
        game.Say(PlayerGame.Path(3, 0));
        var windows = game.Hear<ShowWindow>();
        game.Start();
        game.Frames(60, 0.1);
        Assert.Equal(announcements, windows.Count);

        void Connect(string player)
        {
            // Resolved first so that it exists and can hear the signal on the next line.
            game.Get<AnnouncedLevel>();
            game.Signals.Fire(new ConnectionInfoChanged("server", 1, player));
        }
    }

    [Fact]
    public void Level_reached_while_the_game_starts_is_announced_once()
    {
        // Subscribed before Start, so the level is gained in the middle of the start. It must not
        // be announced a second time as a level found at the start.
        game.Signals.Subscribe<OnGameStarted>(() => game.Get<PlayerData>().AddXp(200));
        var windows = game.Hear<ShowWindow>();
        game.Start();
        game.Frames(2);
        game.Get<PlayerData>().AddXp(300);
        game.Frames(60, 0.1);
        Assert.Equal([(2, 1), (3, 0)], windows.Select(shown => (LevelUpWindowData)shown.Content!).Select(shown => (shown.Level, shown.Items.Count)));
    }

    [Fact]
    public void Skills_are_added_once_if_their_requirements_are_met()
    {
        game.Say(new GetSkillsResponse { Skills = [13, 999] });
        game.Start();
        var skills = game.Get<IPlayerSkills>();
        // Skill 12 needs level 3 and the player is at 1; skill 13 is already owned. The unknown
        // 999 was dropped at the start.
        Assert.Equal((false, false), (skills.TryAddSkill(12), skills.TryAddSkill(13)));
        game.Answer(new AcquireSkillResponse { Success = true, Skill = 13 });
        // The server's answer adds skill 11 although level 2 is not reached, while the one above
        // adds no second 13.
        game.Answer(new AcquireSkillResponse { Success = true, Skill = 11 });
        Assert.Equal([13, 11], skills.GetOwnedSkills().Select(skill => skill.Id));
        // The recipe of skill 13 is known from the start, so applying the skill again must leave
        // one.
        game.Signals.Fire(new PlayerSkillsSynchronizedSignal());
        Assert.Equal(1, game.Get<IPlayerInventory>().OwnedRecipes.ItemsCount());
    }

    [Theory]
    [InlineData(Method.GetKilledMonsters)]
    [InlineData(Method.GetPassProgress)]
    [InlineData(Method.GetSkills)]
    public void Incomplete_player_data_is_reported_and_stops_the_start(Method section)
    {
        // Synchronize now answers this section with null. The start has to stop uninitialized and
        // name the method in the log.
        game.StartUp.Remove(section);
        game.Start();
        Assert.False(game.Get<PlayerData>().Initialized);
        Assert.Contains(game.Log, entry => entry.ToString().Contains(section.ToString(), StringComparison.Ordinal));
    }

    [Fact]
    public void Complete_player_data_synchronizes_the_player()
    {
        game.Start();
        Assert.True(game.Get<SynchronizationStatus>().PlayerSynced);
        Assert.Equal("Anna", game.Get<IPlayerData>().PlayerName);
        // A complete start logs nothing but information, so a new warning here points to a section
        // or catalogue entry that is missing.
        Assert.DoesNotContain(game.Log, entry => entry.Level != MorvaneWorld.Engine.LogLevel.Info);
    }
}
