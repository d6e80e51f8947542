/*
 * Plays the three fights of a nest in a row and checks rewards, shared health, the state of the
 * nest and its refilling on a new day. The constructor raises the player's level, picks a nest and
 * starts its first fight, so the tests begin by waiting for a running fight. They go from guardian
 * to guardian with Win and reopen the nest with OpenNest. The nest object is kept from the start,
 * and its state is expected to change in place.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Tests.Play;

public sealed class NestGraphTests : GraphGame
{
    private readonly List<NestFightFinished> finished = [];
    private readonly NestInstance nest;

    public NestGraphTests()
        : base(isDeveloper: true)
    {
        Run("AddXp(60000)");
        // The level must be reached before a nest is looked for. The windows that the new levels
        // open are closed next, so that they do not cover the nest's window.
        Game.Until(() => Game.Get<ICharacterProgression>().GetLevel() >= 10);
        Game.Frames(120);
        Game.Signals.Fire(new CloseAllWindows());
        Game.CloseWindows();
        Game.Signals.Subscribe<NestFightFinished>(finished.Add);

        Game.Until(() => Game.Get<IPoiModule>().Instances.Values.OfType<NestInstance>().Any());
        nest = Game.Get<IPoiModule>().Instances.Values.OfType<NestInstance>().First();
        // Uses the nest field, which therefore has to be assigned first.
        var window = OpenNest();
        Game.ClickWhenShown(window.PrepareButton);
        Game.ClickWhenShown(window.Controller.FightButton);
    }

    [Fact]
    public void Nest_fights_share_health_and_are_paid_once_despite_a_disconnect()
    {
        var banners = new List<HeadsUpNotificationData>();
        Game.Signals.Subscribe<ShowNotification>(banner => banners.Add(banner.Data));
        var first = Game.UntilFight();
        // The assignment also yields the reduced health, which the second fight has to start with.
        var healthLeft = first.Player.HealthModule.CurrentHP -= 100;
        Win(first);

        var second = Game.UntilFight();
        Assert.Equal(healthLeft, second.Player.HealthModule.CurrentHP);
        // The connection is lost just while the second win is reported. The third fight must
        // follow nevertheless, and the nest must be paid only once.
        Game.WithoutServer(() => Win(second));
        Win(Game.UntilFight());
        Game.UntilBackOnMap();

        Assert.Equal(["pre_nest:Continue", "standard_nest:Win", "post_nest:Continue"], Ends);
        Assert.True(Assert.Single(finished) is { Win: true, CombatDetailsStack.Count: 3 });
        Assert.True(Assert.Single(Windows.OfType<NestWinData>()).Rewards.Gold > 0);
        Assert.Equal(NestState.DefaultClear, nest.NestState);
        Assert.Equal(3, Game.Get<BestiaryKnowledge>().GetAllKilledMonstersSum());
        // The windows have shown the trophies.
        Assert.All(banners.Where(banner => banner.Type == NotificationType.Bestiary), banner => Assert.False(banner.IsStillTrue!()));
        Game.CloseWindows();
        AssertSameAfterRestart();
    }

    [Fact]
    public void Lure_adds_new_guardians_to_a_cleared_nest_and_is_used_up()
    {
        for (var fight = 0; fight < 3; fight++)
            Win(Game.UntilFight());
        Game.UntilBackOnMap();
        Game.CloseWindows();

        // The trophy for the first nest grants a lure.
        var lures = Game.Get<IPlayerInventory>().OwnedLures;
        // Counted before the window is used, because the expected result is one less than this and
        // not a fixed number.
        var owned = lures.ItemsCount();
        var window = OpenNest();
        Game.ClickWhenShown(window.LureController.LureButton);
        Game.ClickWhenShown(window.LureController.Entries.Shown[0].SlotButton!);
        var sounds = Game.RecordSounds();
        Game.ClickWhenShown(window.LureController.ConfirmButton);
        Game.ClickWhenShown(window.PrepareButton);
        Game.ClickWhenShown(window.Controller.FightButton);
        Game.UntilFight();
        Assert.Equal(owned - 1, lures.ItemsCount());
        Assert.Single(sounds, AudioEventTag.NestLure);
    }

    [Fact]
    public void Nest_cleared_after_midnight_has_guardians_again()
    {
        Win(Game.UntilFight());
        Win(Game.UntilFight());
        var last = Game.UntilFight();
        // Midnight passes while the last guardian is still alive, so the nest is cleared on a
        // later day than it was begun.
        Game.SkipTime(TimeSpan.FromDays(1));
        Win(last);
        Game.UntilBackOnMap();

        Assert.True(Assert.Single(Windows.OfType<NestWinData>()).Rewards.Gold > 0);
        Game.CloseWindows();
        // The reward is still paid, but the nest must not stay cleared: its guardians return for
        // the new day.
        Game.Until(() => nest.NestState == NestState.Default);
    }

    [Fact]
    public void New_day_closes_the_window_and_fills_the_nest_even_if_the_servers_day_starts_later()
    {
        for (var fight = 0; fight < 3; fight++)
            Win(Game.UntilFight());
        Game.UntilBackOnMap();
        Game.CloseWindows();
        // Moves to four minutes before the server's midnight: at 15:00 it skips 8 hours 56
        // minutes, to 23:56. The signal below then announces the new day too early for the server.
        Game.SkipTime(Game.ServerTime.Date.AddDays(1) - Game.ServerTime.DateTime - TimeSpan.FromMinutes(4));
        var window = OpenNest();
        var banners = new List<string>();
        Game.Signals.Subscribe<ShowNotification>(banner => banners.Add(banner.Data.Message));
        var responses = 0;
        Game.Signals.Subscribe<MethodMessage<GetLocationsByCellResponse>>(() => responses++);
        Game.Signals.Fire(new NewDaySignal());
        Game.Until(() => !window.IsShown() && responses == 1);
        Assert.Contains("A new day: the nest has new tenants", banners);
        // The window is closed and the locations were requested once, but for the server it is
        // still the old day, so the nest remains cleared.
        Assert.Equal(NestState.DefaultClear, nest.NestState);
        var others = Game.Get<IPoiModule>().Instances.Values.ToHashSet();

        // Five minutes more bring the server from about 23:56 to 00:01. The game has to notice the
        // refilled nest without another signal.
        Game.Server.ClockOffset = TimeSpan.FromMinutes(5);
        Game.Until(() => nest.NestState == NestState.Default);
        // The points of interest seen before the refresh must still be there; new ones may have
        // been added.
        Assert.Subset(Game.Get<IPoiModule>().Instances.Values.ToHashSet(), others);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nest_is_unchanged_after_a_surrender_or_loss_but_its_monsters_are_unlocked(bool surrenders)
    {
        Win(Game.UntilFight());
        var second = Game.UntilFight();
        if (surrenders)
            Game.Surrender();
        else
            Kill(second.Player);
        Game.UntilBackOnMap();

        // Two entries, because the won first fight and the lost or surrendered second one are
        // reported together as one result.
        Assert.True(Assert.Single(finished) is { Win: false, CombatDetailsStack.Count: 2 });
        Assert.Equal(NestState.Default, nest.NestState);
        Assert.NotEmpty(KnownMonsters());
        Assert.All(KnownMonsters(), known => Assert.EndsWith(": 0", known));
        Assert.Empty(Game.Problems);
        Game.CloseWindows();
        AssertSameAfterRestart();
    }

    [Fact]
    public void Explanation_of_a_defeat_counts_the_attacks_of_all_fights_of_the_nest()
    {
        var banners = new List<string>();
        Game.Signals.Subscribe<ShowNotification>(banner => banners.Add(banner.Data.Message));
        var first = Game.UntilFight();
        // Two hits of 1 damage in the first fight and the lethal one in the second make the 3 that
        // the banner must name.
        for (var hit = 0; hit < 2; hit++)
            first.Player.HealthModule.DecreaseHealth(new Damage(1, Vulnerability.Type.None), HitType.Default, SwipeDirection.None);
        Win(first);
        Kill(Game.UntilFight().Player);
        Game.UntilBackOnMap();

        Game.Until(() => banners.Exists(text => text.StartsWith("Felled by 3 ", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Waits until the beaten fight is no longer the running one. Without this, the next UntilFight
    /// could return the same fight again.
    /// </summary>
    private void Win(FightNode fight)
    {
        Kill(fight.Enemy);
        Game.Until(() => Game.RunningFight != fight);
    }

    /// <summary>
    /// Asks the server for the nest and shows its window directly, so the player does not have to
    /// walk there.
    /// </summary>
    private NestWindow OpenNest()
    {
        Game.Get<IClientWorker>().Send<EncounterNestResponse>(
            new EncounterNestRequest(nest.Id), Game.Signals,
            response => Game.Signals.Fire(new ShowWindow(new NestData(nest, response, true))));
        return Game.UntilWindow<NestWindow>();
    }
}
