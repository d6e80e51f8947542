/*
 * Plays contracts whose conditions depend on time, sword, potion, oil, parries or nests, and
 * compares the counts with the expected ones. Events come either from a fight that is played on
 * screen or from Win, which only sends a fight's requests. Most tests end with
 * AssertSameAfterRestart, which compares the client's own counts with those it has after a
 * restart. SkipTo sets the light that the day and night contracts need.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Contracts with conditions that game and server evaluate from their own state: time, sword, senses potion, nest.</summary>
public sealed class ConditionTests : ContractGame
{
    /// <summary>
    /// These contract ids must match the catalogue, because Start offers contracts by id and Count
    /// looks them up by it. FirstSword is the id of a sword instead.
    /// </summary>
    private const int SlayMany = 1;
    private const int ClearNest = 6;
    private const int PrepareWithOil = 11;
    private const int ParryInOneFight = 12;
    private const int CastSigns = 13;
    private const int SlayInTenMinutes = 17;
    private const int WinQuickly = 18;
    private const int SlayAndParry = 21;
    private const int StrikeWithFirstSword = 24;
    private const int TakeFromMonsters = 25;
    private const int SlayAfterSensesPotion = 26;
    private const int SlayAtNight = 54;
    private const int ParryOften = 56;
    private const int FirstSword = 1;

    [Fact]
    public void Game_and_server_evaluate_contract_conditions_alike()
    {
        Start([], SlayInTenMinutes, StrikeWithFirstSword, SlayAfterSensesPotion, SlayAtNight);
        Assert.True(Ask<EquipSwordResponse>(new EquipSwordRequest(FirstSword)).Result);
        SkipTo(Daylight.Day);
        Run("Fight(ditch_hound)");
        Game.StartPreparedFight();
        Game.FightToTheEnd();
        Game.UntilBackOnMap();
        Game.CollectRewards();
        Game.CloseWindows();
        // This win came by day and without a potion, so only the ten-minute contract advances.
        Assert.Equal((1, 0, 0), (Count(SlayInTenMinutes), Count(SlayAfterSensesPotion), Count(SlayAtNight)));
        Assert.True(Count(StrikeWithFirstSword) > 0);

        SkipTo(Daylight.Night);
        // The potion signal is fired only once detection is ready to reveal.
        Game.Until(() => Game.Get<SensesDetection>().CanReveal);
        Game.Signals.Fire(new TryDetectMonstersSignal(Game.Get<IPlayerInventory>().OwnedSensesPotions.GetAllItems().First()));
        UntilAnswered();
        Win();
        // The second win adds the potion and night contracts, while the ten-minute contract stays
        // at 1.
        Assert.Equal((1, 1, 1), (Count(SlayInTenMinutes), Count(SlayAfterSensesPotion), Count(SlayAtNight)));
        AssertSameAfterRestart();
    }

    [Fact]
    public void Senses_potion_counts_until_a_start_on_another_day()
    {
        // Traces the potion through four steps. It survives a restart on the same day (count 1)
        // and a change of day while the game runs (count 2). The restart inside the next check is
        // the first on the new day and ends the effect, so the last win leaves the count at 2.
        Start([SlayAfterSensesPotion]);
        Game.Until(() => Game.Get<SensesDetection>().CanReveal);
        Game.Signals.Fire(new TryDetectMonstersSignal(Game.Get<IPlayerInventory>().OwnedSensesPotions.GetAllItems().First()));
        UntilAnswered();
        AssertSameAfterRestart();
        Win();
        Assert.Equal(1, Count(SlayAfterSensesPotion));
        SkipDay();
        Win();
        Assert.Equal(2, Count(SlayAfterSensesPotion));
        AssertSameAfterRestart();
        Win();
        Assert.Equal(2, Count(SlayAfterSensesPotion));
        AssertSameAfterRestart();
    }

    [Fact]
    public void Game_and_server_count_preparations_actions_and_loot_alike()
    {
        Start([PrepareWithOil, SlayAndParry, TakeFromMonsters], ParryInOneFight, CastSigns, WinQuickly, ParryOften);
        // The outcome of a played fight varies, so the expected counts are worked out from the
        // details and loot that the game itself reports at the end.
        Enviro.MapFightFinished fight = null!;
        Game.Signals.Subscribe<Enviro.MapFightFinished>(finished => fight = finished);
        Run("UseItem(4,3001)");
        Run("Fight(ditch_hound)");
        Game.StartPreparedFight();
        Game.FightToTheEnd();
        Game.UntilBackOnMap();
        Game.CollectRewards();
        Game.CloseWindows();

        var details = fight.CombatDetails;
        // Perfect parries are recorded apart from ordinary ones, but the contracts count both.
        var parries = details[CombatDetails.Index.Parries] + details[CombatDetails.Index.PerfectParries];
        // Ten parries would give 10 for ParryOften, 8 for ParryInOneFight and 1 for SlayAndParry,
        // as the last two stop at their targets.
        Assert.Equal(
            (1, parries, Math.Min(parries, 8), Math.Min(parries, 1)),
            (Count(PrepareWithOil), Count(ParryOften), Count(ParryInOneFight), Count(SlayAndParry)));
        Assert.Equal(details[CombatDetails.Index.Duration] < 15 ? 1 : 0, Count(WinQuickly));
        // Only loot with ids from 9 to 19 counts, and no more than 20 pieces.
        Assert.Equal(Math.Min(fight.Loot.Count(item => item is >= 9 and <= 19), 20), Count(TakeFromMonsters));
        AssertSameAfterRestart();
    }

    [Fact]
    public void Perfect_parries_count_and_heal_although_a_skill_returns_the_blow()
    {
        Start([SlayAndParry, ParryInOneFight], ParryOften);
        // The experience brings the skill that the test is about; the windows that open on the way
        // would cover the fight.
        Run("AddXp(9999999)");
        Game.CloseWindows();
        Run("Fight(ditch_hound)");
        var fight = Game.StartPreparedFight();
        var health = fight.Player.HealthModule;
        // A finite TimeToHit means that the enemy has an attack under way, which the parry needs.
        Game.Until(() => fight.Enemy.AttackModule.TimeToHit < float.PositiveInfinity);
        // The blow is dealt by hand nine frames after the press, so the timing of the parry does
        // not depend on the enemy's animation.
        Game.Host.Input.PressPointer(Game.Host.Screen.Size / 2);
        Game.Frames(9);
        health.DecreaseHealth(new Damage(100), HitType.Default, SwipeDirection.None);
        Game.Host.Input.ReleasePointer(Game.Host.Screen.Size / 2);
        // Read after the blow, so any rise within the next 60 frames is healing.
        var hurt = health.CurrentHP;
        Game.Frames(60);
        Assert.Equal(1, fight.Player.SwordModule.Statistics.GetDeflectsCount());
        Assert.True(health.CurrentHP > hurt);
        GraphGame.Kill(fight.Enemy);
        Game.UntilBackOnMap();

        Assert.True(Game.UntilWindow<RegularWinWindow>().Data!.Rewards.PerfectParryExp > 0);
        Assert.Equal((1, 1, 1), (Count(SlayAndParry), Count(ParryInOneFight), Count(ParryOften)));
    }

    [Fact]
    public void Nest_counts_as_one_nest_and_three_kills()
    {
        Start([SlayMany], ClearNest);
        Run("AddXp(60000)");
        Game.Until(() => Game.Get<IPoiModule>().Instances.Values.OfType<NestInstance>().Any());
        Game.Frames(120);
        // Reaching new levels may leave windows open, and they must be gone before the nest's
        // window is shown.
        Game.Signals.Fire(new CloseAllWindows());
        Game.CloseWindows();
        var nest = Game.Get<IPoiModule>().Instances.Values.OfType<NestInstance>().First();
        // The window is opened with the server's own answer for this nest, as the encounter has to
        // be known there before the fights start.
        Game.Signals.Fire(new ShowWindow(new NestData(nest, Ask<EncounterNestResponse>(new EncounterNestRequest(nest.Id)), true)));
        var window = Game.UntilWindow<NestWindow>();
        Game.ClickWhenShown(window.PrepareButton);
        Game.ClickWhenShown(window.Controller.FightButton);
        for (var guardian = 0; guardian < 3; guardian++)
        {
            var fight = Game.UntilFight();
            GraphGame.Kill(fight.Enemy);
            // Without this wait, UntilFight could return the guardian that was just killed and the
            // loop would count it twice.
            Game.Until(() => Game.RunningFight != fight);
        }

        Game.UntilBackOnMap();

        // Three guardians count as three kills, but as one nest and one stamp.
        Assert.Equal((3, 1, 1), (Count(SlayMany), Count(ClearNest), Card.StampsCollected));
        AssertSameAfterRestart();
    }

    /// <summary>Moves the clock to the next noon or midnight, and waits until the game shows it.</summary>
    private void SkipTo(Daylight light)
    {
        var wanted = light == Daylight.Day ? TimeOfDay.Day : TimeOfDay.Night;
        var seen = TimeOfDay.None;
        // Subscribed before the clock moves, so the change of light cannot be missed.
        using var subscription = Game.Signals.Subscribe<UpdateMapWeatherSignal>(weather => seen = weather.TimeOfDay);
        var place = Game.Get<LocationModule>().PlayerLocation;
        // The sun moves 15 degrees an hour, so at longitude 30 noon falls at 10:00 UTC, which is
        // 34 hours after the start of the current UTC day. For longitudes from -180 to 180 the
        // result lies 24 to 48 hours after that start, so the clock only moves forward.
        var noon = new DateTimeOffset(Game.ServerTime.UtcDateTime.Date).AddHours(36 - place.LngDegrees / 15);
        Game.SkipTime((light == Daylight.Day ? noon : noon.AddHours(12)) - Game.ServerTime);
        Game.Until(() => seen == wanted);
    }
}
