/*
 * Checks separate rules of a fight: when it ends and with which result, how objectives count, how
 * attacks vary, which time scale wins and which fights are reported. The tests share no state, as
 * xUnit gives each its own signal bus. Signals go in through that bus, and results are read from
 * the object under test or from a subscription.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Tests.Game.Combat;

public sealed class FightRulesTests
{
    private readonly SignalBus signalBus = new();

    /// <summary>One character per condition: y = met, n = not met, ! and - the same for interrupts, o = optional and not met.</summary>
    [Theory]
    [InlineData("y", "y", "Lose")]
    [InlineData("!", "!", "Lose")]
    [InlineData("n!", "y", "Win")]
    [InlineData("yn", "n", null)]
    [InlineData("y-o", "n", "Win")]
    [InlineData("o", "", "Win")]
    [InlineData("-", "", null)]
    public void Conditions_decide_the_result(string win, string lose, string? result)
    {
        var conditions = new FinishConditions();
        conditions.WinConditions.AddRange(win.Select(Read));
        conditions.LoseConditions.AddRange(lose.Select(Read));

        // Lose is decided before Win, so "!" on both sides loses. A met interrupt wins despite an
        // unmet condition ("n!"), while unmet interrupts and optional conditions do not block a
        // win ("y-o"). An unmet interrupt alone decides nothing, but an optional condition alone
        // wins. An undecided fight has no result, hence null.
        Assert.Equal((result is not null, result), (conditions.ConditionsMet(), conditions.Result?.GetType().Name));

        // The letters n, o and - all read as not met; they differ only in the flags.
        static Condition Read(char letter) => new(() => letter is 'y' or '!', Optional: letter == 'o', Interrupt: letter is '!' or '-');
    }

    [Fact]
    public void Objective_counts_to_its_target_until_cleanup()
    {
        var progress = new List<int>();
        signalBus.Subscribe<FightObjectiveUpdated>(update => progress.Add(update.Value));
        var parries = CountedCondition.Parry(2, "key", signalBus);

        for (var i = 0; i < 3; i++)
            signalBus.Fire(new Parried());
        parries.Cleanup();
        signalBus.Fire(new Parried());

        // The third parry is reported as 2 again, because the count stops at the target. The
        // fourth comes after Cleanup and is not reported, yet the condition stays met.
        Assert.Equal([1, 2, 2], progress);
        Assert.True(parries.Decide());
    }

    [Fact]
    public void Attack_type_is_repeated_at_most_three_times()
    {
        var provider = new AttackProvider(new Chance(3));

        // Writes each attack as a digit, so a repeated attack shows up as a run of equal digits.
        var attacks = string.Concat(Enumerable.Range(0, 300).Select(_ => (int)provider.GetNextAttack()));

        // Proves that runs of three do occur; otherwise the next check could pass simply because
        // runs are short.
        Assert.Matches("111", attacks);
        Assert.DoesNotMatch("1111|2222", attacks);
    }

    [Fact]
    public void Time_scale_with_the_highest_priority_applies()
    {
        using var game = new TestGame();
        using var controller = new TimeScaleController(signalBus);
        controller.InitializeModule();
        var signs = new object();
        var enemy = new object();

        signalBus.Fire(new ChangeTimeScale(TimeScaleController.SIGNS_PRIORITY, new(signs, 0.1f, 0.5f)));
        signalBus.Fire(new ChangeTimeScale(TimeScaleController.ENEMY_PRIORITY, new(enemy, 0.4f, 0.2f)));
        game.Frames(15);
        // 0.55 lies halfway between 1 and the 0.1 of the signs: the change is gradual, and the
        // enemy's 0.4 is ignored while the signs are active.
        Assert.Equal(0.55f, game.Host.Clock.TimeScale, tolerance: 0.04f);

        signalBus.Fire(new RemoveTimeScaleEffect(signs));
        game.Frames(15);
        Assert.Equal(0.4f, game.Host.Clock.TimeScale, tolerance: 0.001f);

        signalBus.Fire(new RemoveTimeScaleEffect(enemy));
        // No frame runs after the last removal, so the normal speed must return at once.
        Assert.Equal(1, game.Host.Clock.TimeScale);
    }

    [Theory]
    [InlineData(1, "9", 10, 1)]
    [InlineData(1, "nine", 1, 0)]
    [InlineData(25, "9", 0, 0)]
    public void Every_tenth_fight_of_the_first_day_is_reported(int hoursSinceFirstStart, string stored, int count, int reports)
    {
        using var game = new TestGame();
        using var folder = new TestFolder();
        using var preferences = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));
        // The start is stored relative to the game's clock, so the age in hours does not depend on
        // the real date.
        preferences.SaveKey(SettingsProperty.FIRST_TIME_APP_STARTUP_DATE, game.UtcNow.AddHours(-hoursSinceFirstStart).ToString("O"));
        preferences.SaveKey(SettingsProperty.FIRST_DAY_FIGHT_COUNT, stored);
        var reported = 0;
        signalBus.Subscribe<AFDedicatedEvent>(() => reported++);
        var counter = new FirstDayFightCounter(preferences, signalBus);
        counter.Initialize();

        signalBus.Fire(new MapFightFinished(null, false, new(), []));

        // A stored 9 becomes 10 and is reported. The unreadable "nine" counts as 0 and becomes 1.
        // After 25 hours the first day is over, so nothing is counted and the count stays 0.
        Assert.Equal((count, reports), (counter.FightCount, reported));
    }
}
