/*
 * Checks what the HUD shows during a fight: damage numbers, health bars, flashes, the finisher
 * mark, layout and the lessons of the tutorial. Each test drives a Sparring fight by blows, swipes
 * or signals, lets game time pass and then reads the state of the HUD's parts. Effects need time
 * to fade or move, so the waits belong to what is tested, and shortening one can change the
 * result. Tests of lessons call BeginLesson before they fire the signals that the lesson has to
 * answer.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Tests.Content.Combat;

namespace MorvaneWorld.Tests.Content.Encounter;

public sealed class HudTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so no fight carries health, adrenaline or
    /// lessons over to the next one.
    /// </summary>
    private readonly Sparring fight = new(new FightSetup("ditch_hound", Level: 20));

    private EncounterUI Hud => (EncounterUI)fight.Arena.Services.Resolve<IEncounterUI>();

    /// <summary>
    /// Searches the canvas at each use, so a number that has gone back to its pool is no longer in
    /// the list.
    /// </summary>
    private List<DamageIndicator> Numbers => Hud.DamageCanvas.Object.GetComponentsInChildren<DamageIndicator>();

    public void Dispose() => fight.Dispose();

    [Theory]
    [InlineData(HitType.Default, "Fire")]
    [InlineData(HitType.Strong, "Strong")]
    [InlineData(HitType.ProperFinisher, "Critical")]
    [InlineData(HitType.ImproperFinisher, "")]
    public void Damage_number_appears_after_the_hit_and_returns_to_its_pool(HitType type, string caption)
    {
        fight.Player.DealDamage(new Damage(100, Vulnerability.Type.Fire), type, SwipeDirection.Left);
        // The two waits enclose the delay: there is no number 0.03 seconds before it ends and
        // exactly one 0.04 seconds after.
        var delay = CombatFeature.Settings.HitInfoDelay;
        fight.Wait(delay - 0.03);
        Assert.Empty(Numbers);
        fight.Wait(0.07);
        var number = Assert.Single(Numbers);
        // Compares with the damage that the fight recorded, which need not be the 100 that went
        // in.
        Assert.Equal(($"{fight.Dealt[0].Damage.Value}", caption), (number.Text.Text, number.AdditionalText.Text));

        var bar = Hud.EnemyHealthBar.HealthBar;
        // The white bar trails behind the real health after a hit and has caught up by the end of
        // the test.
        Assert.True(bar.WhiteBar.FillAmount > bar.Fill.FillAmount);
        // The glow uses only the range between the two limits: with 0.1 and 0.9, a half-full bar
        // would give 0.5.
        Assert.Equal(float.Lerp(bar.MinValue, bar.MaxValue, bar.Fill.FillAmount), bar.Glow!.FillAmount);
        fight.Wait(1.5);
        Assert.Empty(Numbers);
        Assert.Equal(fight.Enemy.HealthModule.GetHealthPercentage(), bar.WhiteBar.FillAmount, 0.001);
    }

    [Fact]
    public void New_number_takes_the_caption_from_the_last_one_and_hurries_it()
    {
        fight.Player.DealDamage(new Damage(100), HitType.Strong, SwipeDirection.Left);
        fight.Wait(0.3);
        var first = Assert.Single(Numbers);
        fight.Player.DealDamage(new Damage(60), HitType.Fast, SwipeDirection.Right);
        fight.Wait(0.15);

        Assert.Equal(("", "Fast"), (first.AdditionalText.Text, Numbers.Single(number => number != first).AdditionalText.Text));
        // By now 0.9 seconds have passed since the first blow, and its number must be gone while
        // the second may still be there.
        fight.Wait(0.45);
        Assert.DoesNotContain(first, Numbers);
    }

    [Fact]
    public void Killing_hit_shows_its_damage_and_late_signals_do_not_show_the_bars()
    {
        fight.Player.DealDamage(new Damage(100_000), HitType.Strong, SwipeDirection.Left);
        fight.Wait(0.2);
        // The fight is already decided when this signal arrives. It must not bring the player's
        // bar back, though the canvas with the damage number stays on.
        fight.Signals.Fire(new SignsModuleToggledSignal(IsEnabled: false));
        Assert.NotNull(fight.Arena.Fight!.Result);
        Assert.True(Hud.Canvas.Enabled && Hud.DamageCanvas.Canvas!.Enabled && Numbers.Count == 1);
        Assert.False(Hud.PlayerHealthBar.Canvas!.Enabled);
    }

    [Fact]
    public void Hit_flashes_red_and_blinks_only_at_low_health()
    {
        var dark = Hud.KnockoutPlane.Object.Require<CanvasGroup>();
        fight.Suffer();
        fight.Wait(0.15);
        // At good health a hit gives only the red flash, and the dark plane stays clear.
        Assert.True(Hud.FadeImage.Color is { R: 1, A: > 0.5f } && dark.Alpha == 0);
        fight.Wait(1.4);
        Assert.Equal(0, Hud.FadeImage.Color.A);

        // Sets the health so that a second hit of the same size ends 1 point below a tenth of the
        // maximum. With a maximum of 1000 and a hit of 50, 149 falls to 99, which is under 100.
        fight.Player.HealthModule.CurrentHP = fight.Player.HealthModule.MaxHp * 0.1f + fight.Taken[0].Damage.Value - 1;
        fight.Suffer();
        fight.Wait(0.15);
        Assert.True(dark.Alpha > 0.5f);
    }

    [Fact]
    public void Warning_appears_once_half_a_second_before_the_attack()
    {
        var attacks = fight.Enemy.AttackModule;
        fight.Wait(8);
        var left = new List<float>();
        // Subscribes only after the first 8 seconds, so earlier warnings are not in the list. Each
        // entry is the cooldown that was left when the warning came.
        fight.Signals.Subscribe<ShowParryTutorial>(() => left.Add(attacks.GetCooldown()));
        attacks.CanChangeCooldown = true;
        attacks.AddCooldown(2);
        // Waits longer than the added 2 seconds, so that a second warning for the same attack
        // would be noticed.
        fight.Wait(4);
        // The warning falls on a frame, so the time left may be slightly under half a second but
        // not over it.
        Assert.InRange(Assert.Single(left), 0.48f, 0.5f);
    }

    /// <summary>
    /// The number is a progress of the finisher, not a time in seconds. The tap is held back until
    /// the progress has reached it.
    /// </summary>
    [Theory]
    [InlineData(0.7, "Fail")]
    [InlineData(0.9, "Normal")]
    [InlineData(1.2, "Perfect")]
    public void Finisher_mark_ignores_early_taps_and_always_disappears(double tapAfter, string result)
    {
        // The large multiplier provides the adrenaline that the next swipe needs to start a
        // finisher.
        fight.Player.GetModule<AdrenalineModule>()!.GainAdrenaline(multiplier: 1000);
        fight.Swipe(SwipeDirection.Left);
        fight.Until(() => Hud.Finisher.IsAiming);
        fight.Until(() => fight.Player.SwordModule.GetFinisherProgress() >= tapAfter);
        Assert.False(Hud.PlayerHealthBar.Canvas!.Enabled);
        // A drag with a single point serves as a tap in the middle.
        fight.Drag([fight.Middle]);
        fight.Until(() => !Hud.Finisher.IsAiming);
        Assert.Equal(result, Hud.Finisher.Animator.GetState().Name);

        fight.Wait(3);
        Assert.False(Hud.Finisher.Canvas!.Enabled);
        Assert.Equal(0, Hud.FadeImage.Color.A);
    }

    /// <param name="framesBefore">The press can arrive during the pause, or in the same frame as the focus.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(10)]
    public void Press_that_returns_to_the_fight_does_not_land_the_finisher(int framesBefore)
    {
        fight.Player.GetModule<AdrenalineModule>()!.GainAdrenaline(multiplier: 1000);
        fight.Swipe(SwipeDirection.Left);
        // Goes on to a progress at which a tap already counts as "Normal", so a press that was
        // wrongly taken for a tap would end the aiming.
        fight.Until(() => Hud.Finisher.IsAiming && fight.Player.SwordModule.GetFinisherProgress() >= 0.9);
        fight.Signals.Fire(new WindowFocus(false));
        fight.Wait(3);

        fight.Host.Input.PressPointer(fight.Middle);
        // With 0 frames the press and the returning focus reach the game together. With 1 or 10
        // the pointer is already down while the fight still pauses.
        for (var frame = 0; frame < framesBefore; frame++)
            fight.Frame();
        fight.Signals.Fire(new WindowFocus(true));
        fight.Wait(0.1);
        fight.Host.Input.ReleasePointer(fight.Middle);
        fight.Until(() => fight.Player.SwordModule.GetFinisherProgress() >= 1.2);
        // The mark has gone on to 1.2 and is still aiming, which shows that the press only resumed
        // the fight. The new tap below has to land as usual.
        Assert.True(Hud.Finisher.IsAiming);

        fight.Drag([fight.Middle]);
        fight.Until(() => !Hud.Finisher.IsAiming);
        Assert.Equal("Perfect", Hud.Finisher.Animator.GetState().Name);
    }

    [Fact]
    public void First_finishers_in_a_wide_window_say_when_to_click()
    {
        var hint = Hud.Object.GetComponentInChildren<FinisherHint>(includeInactive: true)!;
        // At the initial width the hint stays away, so the widening further down is what allows
        // it.
        Assert.Equal(0, AlphaAfter(new FinisherStarted()));
        fight.Host.Screen.Resize(1125, 2436, widening: 3.85f);
        fight.Wait(0.1);
        // Three finishers are timed, two of them perfectly, and each still starts with the hint.
        // The fourth start, after the loop, must come without it.
        foreach (var isPerfect in (bool[])[false, true, true])
        {
            Assert.Equal(1, AlphaAfter(new FinisherStarted()));
            fight.Signals.Fire(new FinisherTimed(Succeeded: true, isPerfect));
            Assert.Equal(0, AlphaAfter(new FinisherEnded()));
        }

        Assert.Equal(0, AlphaAfter(new FinisherStarted()));

        float AlphaAfter<T>(T signal) where T : notnull
        {
            fight.Signals.Fire(signal);
            // Leaves the hint time to fade in or out, so that the callers can expect exactly 0 or
            // 1.
            fight.Wait(0.3);
            return hint.Group.Alpha;
        }
    }

    [Fact]
    public void Hint_about_finishers_disappears_if_the_monster_dies_before_the_click()
    {
        fight.Host.Screen.Resize(1125, 2436, widening: 3.85f);
        fight.Wait(0.1);
        fight.Signals.Fire(new FinisherStarted());
        fight.Wait(0.3);
        // Kills the monster without any FinisherEnded from the test, so the hint has to go because
        // of the death.
        fight.Player.DealDamage(new Damage(100_000, Vulnerability.Type.Fire), HitType.Default, SwipeDirection.Left);
        fight.Wait(0.3);
        Assert.Equal(0, Hud.Object.GetComponentInChildren<FinisherHint>(includeInactive: true)!.Group.Alpha);
    }

    [Fact]
    public void Resizing_in_a_fight_keeps_all_parts_in_the_window_and_apart()
    {
        RectTransform[] parts =
        [
            Hud.EnemyHealthBar.Rect, Hud.PlayerHealthBar.Rect, Hud.ComboCounter.Rect, Hud.SignsController.Button.Rect, Hud.BombButton.Button.Rect,
        ];
        var screen = fight.Host.Screen;
        var before = Places();
        foreach (var (height, widening) in ((int, float)[])[(2000, 1.6f), (2000, 2.4f), (2436, 2.9f), (2000, 3.16f), (2436, 3.85f), (2436, 5.2f)])
        {
            screen.Resize(1125, height, widening);
            fight.Wait(0.1);
            var places = Places();
            // The picture is 1125 wide, and a widened window adds the same room on both sides.
            // With 200 beside it, parts may lie between -200 and 1325.
            Assert.All(places, place => Assert.True(place.X >= -screen.Beside && place.Right <= 1125 + screen.Beside && place.Top <= height));
            Assert.DoesNotContain(places, place => places.Any(other => other != place && Overlap(other, place)));
        }

        screen.Resize(1125, 2436, 1);
        fight.Wait(0.1);
        // Back at the first size each part must be exactly where it was, so repeated resizing may
        // not let the layout drift.
        Assert.Equal(before, Places());

        Rect[] Places() => [.. parts.Select(part => part.ScreenRect)];

        // The comparisons are strict, so parts that only touch do not overlap: one that ends at
        // 100 and one that begins at 100 are apart.
        static bool Overlap(Rect a, Rect b) => a.X < b.Right && b.X < a.Right && a.Y < b.Top && b.Y < a.Top;
    }

    [Fact]
    public void Hud_is_hidden_during_the_surrender_question()
    {
        // Hides first and then shows again, so the second round also proves that the HUD comes
        // back and takes the pointer again.
        foreach (var isVisible in (bool[])[false, true])
        {
            fight.Signals.Fire(new DirectFadeEnviroUi(isVisible));
            fight.Wait(0.25);
            Assert.Equal((isVisible ? 1 : 0, isVisible), (Hud.Group.Alpha, Hud.Group.BlocksPointer));
        }
    }

    [Fact]
    public void Tutorial_repeats_hints_shows_the_timing_and_counts_objectives()
    {
        fight.Enemy.AttackModule.CanChangeCooldown = true;
        // Puts the enemy's next attack far beyond the length of the test, so that no blow disturbs
        // the timing of the hints.
        fight.Enemy.AttackModule.AddCooldown(1000);
        BeginLesson(TutorialMode.Strong);
        var hints = Hud.TutorialUi.Hints;
        var tempo = Hud.TutorialUi.TempoMeter;
        var goals = Hud.TutorialUi.Objectives.Rows;
        fight.Wait(1.2);
        Assert.Equal(("Strong", false), (hints.Animator.GetState().Name, hints.TryAgain.ActiveSelf));
        fight.Until(() => hints.Animator.GetState().Is(TutorialHints.IdleState));
        // Counted from the moment the hint is idle, the repetition must not have come after 7.8
        // seconds but must be running after 8.2.
        fight.Wait(7.8);
        Assert.False(hints.TryAgain.ActiveSelf);
        fight.Wait(0.4);
        Assert.Equal(("Strong", true), (hints.Animator.GetState().Name, hints.TryAgain.ActiveSelf));

        fight.Signals.Fire(new OnSwordHit(SwipeDirection.None, default));
        // The waits add up: the pointer is read 0.25, 0.3 and 0.55 seconds after the hit.
        foreach (var (seconds, pointer) in ((double, Sprite)[])[(0.25, tempo.PointerBad), (0.05, tempo.PointerFull), (0.25, tempo.PointerGood)])
        {
            fight.Wait(seconds);
            Assert.Same(pointer, tempo.PointerImage.Sprite);
        }

        fight.Signals.Fire(new FightObjectiveCreated("parry", 2));
        // A goal that is announced twice under the same name must not get a second row, which is
        // why the next row is expected to be inactive.
        fight.Signals.Fire(new FightObjectiveCreated("parry", 9));
        fight.Signals.Fire(new FightObjectiveUpdated("parry", 2, 2));
        Assert.Equal(("Parries: 2 of 2", true, false), (goals[0].Text.PlainText, goals[0].Finished, goals[1].Object.ActiveSelf));
    }

    [Fact]
    public void Goal_that_ends_a_lesson_is_visible_until_the_scene_is()
    {
        BeginLesson(TutorialMode.Fast);
        fight.Signals.Fire(new FightObjectiveCreated("fast_attack", 5));
        fight.Wait(1.5);
        Assert.Equal(1, Hud.TutorialUi.Hints.InstructionsGroup.Alpha);

        fight.Player.DealDamage(new Damage(100_000), HitType.Fast, SwipeDirection.Left);
        // The goal is reported as reached only after the deadly blow, and its row must still show
        // that a second later.
        fight.Signals.Fire(new FightObjectiveUpdated("fast_attack", 5, 5));
        fight.Wait(1);
        Assert.NotNull(fight.Arena.Fight!.Result);
        var goal = Hud.TutorialUi.Objectives.Rows[0];
        Assert.True(goal.Finished && UserInterface.IsShown(goal.Rect, out _));
        Assert.Equal(0, Hud.TutorialUi.Hints.InstructionsGroup.Alpha);

        // CleanUp stands for the end of the scene, and only then may the goal vanish.
        Hud.CleanUp();
        Assert.False(UserInterface.IsShown(goal.Rect, out _));
    }

    /// <summary>
    /// With 100 the monster still has health when its defeat is signalled, and its bar goes. With
    /// 100,000 the blow itself kills it, and the empty bar stays.
    /// </summary>
    [Theory]
    [InlineData(100, false)]
    [InlineData(100_000, true)]
    public void Health_stays_visible_after_a_win_unless_the_monster_falls_with_some_left(int damage, bool stays)
    {
        fight.Player.DealDamage(new Damage(damage), HitType.Strong, SwipeDirection.Left);
        fight.Signals.Fire(new EnemyDefeated());
        fight.Wait(1);
        Assert.Equal(stays, Hud.EnemyHealthBar.Canvas!.Enabled);
    }

    /// <summary>
    /// The blows follow each other without a wait, so the type of each hit alone tells the lesson
    /// how it was timed. In the strong lesson, First and then Fast is too early, while First and
    /// then First is too late.
    /// </summary>
    [Theory]
    [InlineData(TutorialMode.Fast, "TOO_SLOW", HitType.First, HitType.First)]
    [InlineData(TutorialMode.Fast, null, HitType.First, HitType.Fast, HitType.First)]
    [InlineData(TutorialMode.Strong, "TOO_EARLY", HitType.First, HitType.Fast)]
    [InlineData(TutorialMode.Strong, "TOO_LATE", HitType.First, HitType.First)]
    [InlineData(TutorialMode.Strong, null, HitType.First, HitType.Strong, HitType.Default, HitType.First)]
    [InlineData(TutorialMode.Parry, null, HitType.First, HitType.First)]
    public void Lesson_says_why_a_blow_does_not_count(TutorialMode lesson, string? explanation, params HitType[] hits)
    {
        BeginLesson(lesson);
        foreach (var hit in hits)
            fight.Player.DealDamage(new Damage(10), hit, SwipeDirection.Left);
        var said = Hud.TutorialUi.Hints.InstructionsText.Text;
        // Null stands for no text at all as well as for a text that is none of the three
        // explanations, such as the lesson's normal instruction.
        Assert.Equal(explanation, said.Length == 0 ? null : ((string[])["TOO_SLOW", "TOO_EARLY", "TOO_LATE"])
            .SingleOrDefault(term => Texts.Translate("UI/TUTORIAL/" + term) == said));
    }

    [Fact]
    public void Hit_that_was_not_parried_is_explained_until_one_is()
    {
        BeginLesson(TutorialMode.Parry);
        var hints = Hud.TutorialUi.Hints;
        fight.Suffer();
        fight.Signals.Fire(new HideDrawingTutorial());
        fight.Wait(0.5);
        Assert.Equal((Texts.Translate("UI/TUTORIAL/NOT_PARRIED"), 1), (hints.InstructionsText.Text, hints.InstructionsGroup.Alpha));

        fight.Signals.Fire(new ShowParryTutorial());
        // After one parry the next hit that gets through brings the ordinary hint, no longer the
        // explanation.
        fight.Signals.Fire(new Parried());
        fight.Suffer();
        Assert.Equal(Texts.Translate("UI/TUTORIAL/HINT_PARRY"), hints.InstructionsText.Text);
    }

    [Fact]
    public void Buttons_are_explained_one_after_the_other_as_soon_as_they_appear()
    {
        // These terms are at the same time the names of the objectives, and the HUD picks the
        // matching hint by them.
        const string signs = "UI/TUTORIAL/SIGN_CAST", bombs = "UI/TUTORIAL/BOMB_THROW";
        BeginLesson(TutorialMode.None);
        var hints = Hud.TutorialUi.Hints;
        fight.Signals.Fire(new FightObjectiveCreated(signs, 1));
        fight.Signals.Fire(new FightObjectiveCreated(bombs, 1));
        fight.Signals.Fire(new OnPlayerEngaged());
        fight.Wait(0.3);
        // Both goals exist already, but only the first one is explained. The hint for the bomb
        // waits until the sign has been cast.
        Assert.Equal((Texts.Translate("UI/TUTORIAL/HINT_SIGNS_BUTTON"), 1), (hints.InstructionsText.Text, hints.InstructionsGroup.Alpha));

        fight.Signals.Fire(new FightObjectiveUpdated(signs, 1, 1));
        Assert.Equal(Texts.Translate("UI/TUTORIAL/HINT_BOMB"), hints.InstructionsText.Text);
        fight.Signals.Fire(new FightObjectiveUpdated(bombs, 1, 1));
        fight.Wait(0.3);
        Assert.Equal(0, hints.InstructionsGroup.Alpha);
    }

    /// <summary>
    /// Without a tap the finisher runs out by itself, and its verdict has to push the instructions
    /// aside just the same.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Instructions_of_a_lesson_give_way_to_the_verdict_on_a_finisher(bool isTapped)
    {
        BeginLesson(TutorialMode.Strong);
        var instructions = Hud.TutorialUi.Hints.InstructionsGroup;
        fight.Player.GetModule<AdrenalineModule>()!.GainAdrenaline(multiplier: 1000);
        fight.Swipe(SwipeDirection.Left);
        fight.Until(() => Hud.Finisher.IsAiming && instructions.Alpha == 1);
        // Remembers the text shown while aiming, because the instructions that return after the
        // verdict must be different ones.
        var aim = Hud.TutorialUi.Hints.InstructionsText.PlainText;
        if (isTapped)
        {
            fight.Until(() => fight.Player.SwordModule.GetFinisherProgress() >= 1);
            fight.Drag([fight.Middle]);
        }

        fight.Until(() => Hud.Finisher.TappedAnimationRunning);
        Assert.Equal(0, instructions.Alpha);
        fight.Wait(1.5);
        Assert.Equal(1, instructions.Alpha);
        Assert.NotEqual(aim, Hud.TutorialUi.Hints.InstructionsText.PlainText);
    }

    /// <summary>The fight runs already. In the game, a lesson is prepared before the HUD appears.</summary>
    private void BeginLesson(TutorialMode lesson)
    {
        // Chooses the lesson first and shows the tutorial afterwards. TutorialMode.None gives a
        // tutorial in which only the objectives lead to hints.
        Hud.ShowTutorial(false, enableTutorial: true, lesson);
        Hud.TutorialUi.Show();
    }
}
