/*
 * Tests the sword through a Sparring: attack timing, queued swipes, parries, the finisher and its
 * tutorial, and recovery after random input. A test swipes or holds the pointer, advances the
 * frames until the sword reaches a named state or a hit lands, and then compares the recorded
 * hits, the sword state and the clock's time scale. Finisher tests usually start with
 * OpenFinisher, which leaves exactly six hits in Dealt. Several cases run at 10 frames a second as
 * well, because results must not depend on the frame rate.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.People;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using static MorvaneWorld.Combat.SwipeDirection;

namespace MorvaneWorld.Tests.Content.Combat;

public sealed class SwordTests
{
    [Theory]
    [InlineData("Good window", HitType.Fast, 0.3f, 60)]
    [InlineData("Good window", HitType.Fast, 0.3f, 10)]
    [InlineData("Perfect window", HitType.Strong, 1, 60)]
    [InlineData("Late Window", HitType.Strong, 1, 60)]
    [InlineData("Idle", HitType.First, 1, 10)]
    public void Timing_window_determines_the_next_attack_type(string window, HitType expected, float share, int framesASecond)
    {
        using var fight = new Sparring(framesASecond: framesASecond);
        fight.Swipe(Left);
        // The hit count is needed beside the state: the sword is also in "Idle" before the first
        // swing, and that row would otherwise swipe too early.
        fight.Until(() => fight.Dealt.Count == 1 && fight.SwordState == window);
        fight.Swipe(Right);
        fight.Until(() => fight.Dealt.Count == 2);

        Assert.Equal([(HitType.First, Left), (expected, Right)], fight.Dealt.Select(hit => (hit.HitType, hit.SwipeDirection)));
        // The share is relative to the first hit: with 0.3, a first hit of 50 calls for a second
        // of 15, give or take 1.
        Assert.Equal(fight.Dealt[0].Damage.Value * share, fight.Dealt[1].Damage.Value, 1f);
    }

    [Fact]
    public void Fast_attack_heals_with_the_right_sword_and_a_blow_brings_adrenaline_with_the_right_apron()
    {
        using var fight = new Sparring(new("ditch_hound") { Sword = 6, Armor = 3 });
        fight.Suffer();
        Assert.Equal(15, fight.Player.GetModule<AdrenalineModule>()!.GetAdrenaline());

        fight.Swipe(Left);
        fight.Until(() => fight is { Dealt.Count: 1, SwordState: "Good window" });
        var health = fight.Player.HealthModule;
        // Read after the first hit and before the fast one, so the difference covers the second
        // attack alone.
        var before = health.CurrentHP;
        fight.Swipe(Right);
        fight.Until(() => fight.Dealt.Count == 2);
        // The heal is half a percent of the maximum: 5 points for a maximum of 1000.
        Assert.Equal(before + health.MaxHp * 0.005f, health.CurrentHP, 0.01f);
    }

    /// <summary>A pointer needs some frames for a swipe. Until then it is a press, which raises the sword for a parry.</summary>
    [Theory]
    [InlineData("Good window", 0.45f, 0)]
    [InlineData("Perfect window", 1, 1)]
    [InlineData("Late Window", 0, 0)]
    public void Swing_counts_as_timed_if_its_swipe_began_while_the_blade_glowed(string window, float glow, int timed)
    {
        using var fight = new Sparring();
        var counted = 0;
        fight.Signals.Subscribe<TimedHitLanded>(() => counted++);
        fight.Swipe(Left);
        fight.Until(() => fight.Dealt.Count == 1 && fight.SwordState == window);
        // The glow is measured a moment into the window, and the press below begins at that same
        // point.
        fight.Wait(0.15);
        Assert.Equal(glow, fight.Player.SwordModule.Light!.Strength, 0.01f);

        fight.Host.Input.PressPointer(fight.Middle);
        // The pointer speeds up, reaching 25, 100, 225 and 400 pixels. A frame runs before each
        // move, so the sword sees a resting press first and the swipe several frames later,
        // perhaps after the window has changed. The count must still follow the window of the
        // press.
        for (var frame = 1; frame <= 4; frame++)
        {
            fight.Frame();
            fight.Host.Input.MovePointer(fight.Middle + new Vector2(25 * frame * frame, 0));
        }

        fight.Host.Input.ReleasePointer(fight.Middle + new Vector2(400, 0));
        fight.Until(() => fight.Dealt.Count == 2);

        Assert.Equal(timed, counted);
        fight.Wait(0.1);
        Assert.Equal(0, fight.Player.SwordModule.Light.Strength, 0.5f);
    }

    [Theory]
    [InlineData(3, "armor_bell_founders_apron")]
    [InlineData(5, "armor_mourners_velvet")]
    public void Hand_wears_the_armour_of_the_fight(int armor, string slug)
    {
        using var fight = new Sparring(new("ditch_hound") { Armor = armor });
        // The arm is found by its "grip" bone, and Single fails if no skin or more than one has
        // it.
        var arm = fight.Host.Scenes.Active.Roots.SelectMany(root => root.GetComponentsInChildren<SkinnedMeshRenderer>())
            .Single(skin => skin.Mesh!.Bones.Any(bone => bone.Name == "grip"));
        // The sleeve colour is stored in the vertices, so one vertex with the main colour is
        // enough to identify the armour.
        Assert.Contains(Armors.SleeveOf(slug).Main.ToBytes(), arm.Mesh!.Vertices.Select(vertex => vertex.Color));
    }

    [Fact]
    public void Last_swipe_in_another_direction_during_a_swing_is_the_next_attack()
    {
        using var fight = new Sparring();
        // Each swipe takes just two frames, so the last three fall into the first swing. Down
        // replaces Up as the queued attack, and the final Left is ignored because it repeats the
        // direction of the running swing. That leaves two hits: Left, Down.
        foreach (var direction in (SwipeDirection[])[Left, Up, Down, Left])
            fight.Swipe(direction);
        fight.Wait(3);
        Assert.Equal([Left, Down], fight.Dealt.Select(hit => hit.SwipeDirection));
        Assert.Equal("Idle", fight.SwordState);
    }

    /// <summary>
    /// A hit after 0.15 seconds of holding meets the raised blade, one after 0.5 seconds an
    /// ordinary guard that lets 50 through. At level 4 the early case counts as a deflect instead
    /// of a perfect parry and lets 10 through rather than 20.
    /// </summary>
    [Theory]
    [InlineData(1, 0.15, 20, 0, 1, 0)]
    [InlineData(1, 0.5, 50, 1, 0, 0)]
    [InlineData(4, 0.15, 10, 0, 0, 1)]
    [InlineData(4, 0.5, 50, 1, 0, 0)]
    public void Holding_parries_and_is_perfect_while_the_blade_is_raised(int level, double held, float taken, int plain, int perfect, int deflects)
    {
        // Reversing the patches checks that the outcome does not depend on their order.
        using var fight =
            new Sparring(new("ditch_hound", level), adjust: player => player with { SwordPatches = [.. player.SwordPatches.Reverse()] });
        fight.Host.Input.MovePointer(fight.Middle);
        fight.Host.Input.PressPointer(fight.Middle);
        fight.Wait(held);

        var counted = fight.Player.SwordModule.Statistics;
        Assert.Equal(taken, fight.Suffer());
        Assert.Equal((plain, perfect, deflects), (counted.GetParriesCount(), counted.GetPerfectParriesCount(), counted.GetDeflectsCount()));
        // A deflect also has to hurt the monster, so it must appear among the dealt hits with
        // damage above zero.
        Assert.Equal(deflects, fight.Dealt.Count(hit => hit is { HitType: HitType.Deflect, Damage.Value: > 0 }));

        fight.Host.Input.ReleasePointer(fight.Middle);
        fight.Wait(0.1);
        // The full 100 proves that the guard has dropped after the release.
        Assert.Equal(100, fight.Suffer());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Guard_ends_with_a_press_that_ended_during_a_pause(bool lostFocus)
    {
        using var fight = new Sparring();
        fight.Host.Input.MovePointer(fight.Middle);
        fight.Host.Input.PressPointer(fight.Middle);
        fight.Wait(0.5);
        var mechanics = fight.Arena.Services.Resolve<EnviroMechanicModule>();
        // The press ends while the mechanics are held, so the sword has to notice on resuming that
        // the pointer is no longer down.
        mechanics.Hold(true);
        if (lostFocus)
            fight.Host.Input.CancelAll();
        else
            fight.Host.Input.ReleasePointer(fight.Middle);
        fight.Wait(0.1);

        mechanics.Hold(false);
        fight.Wait(0.1);
        Assert.Equal(100, fight.Suffer());
    }

    /// <summary>
    /// Progress of 0.7 and 1.45 earns three times the first hit's damage, 1.05 and 1.29 six times.
    /// A first hit of 20 would thus call for 60 or 120.
    /// </summary>
    [Theory]
    [InlineData(0.7f, 3, 60)]
    [InlineData(1.05f, 6, 60)]
    [InlineData(1.29f, 6, 10)]
    [InlineData(1.45f, 3, 60)]
    public void Finisher_is_evaluated_at_the_time_of_the_tap(float moment, int factor, int framesASecond)
    {
        using var fight = new Sparring(framesASecond: framesASecond);
        OpenFinisher(fight);
        // Progress moves in steps of a frame, so the tap comes at the first frame at or past the
        // moment, not exactly on it.
        fight.Until(() => fight.Player.SwordModule.GetFinisherProgress() >= moment);
        Assert.InRange(fight.Host.Clock.TimeScale, 0.25f, 0.35f);
        fight.Signals.Fire<FinisherTapped>();
        fight.Wait(3);

        // The first six entries are the blows of OpenFinisher. Single also ensures that the
        // finisher lands only once.
        Assert.Equal(fight.Dealt[0].Damage.Value * factor, Assert.Single(fight.Dealt[6..]).Damage.Value, 2f);
        Assert.Equal(("Idle", 1), (fight.SwordState, fight.Host.Clock.TimeScale));
    }

    [Fact]
    public void Finisher_without_a_tap_ends_and_the_fight_continues()
    {
        using var fight = new Sparring();
        OpenFinisher(fight);
        fight.Wait(2);
        // No seventh hit may appear, and time must run normally again; the swipe below then proves
        // that the sword still obeys.
        Assert.Equal((6, 1), (fight.Dealt.Count, fight.Host.Clock.TimeScale));
        fight.Swipe(Up);
        fight.Until(() => fight.Dealt.Count == 7);
    }

    [Fact]
    public void Tutorial_finisher_ignores_early_taps_and_waits_for_a_tap()
    {
        using var fight = new Sparring(adjust: player => player with { SwordPatches = [new TutorialPatch(), .. player.SwordPatches] });
        OpenFinisher(fight);
        fight.Signals.Fire<FinisherTapped>();
        // The plain finisher is over within 2 seconds without a tap, so still waiting after 10
        // shows that the lesson holds it open.
        fight.Wait(10);
        Assert.Equal(6, fight.Dealt.Count);

        fight.Signals.Fire<FinisherTapped>();
        fight.Wait(2);
        Assert.Equal((HitType.ProperFinisher, 1), (fight.Dealt[^1].HitType, fight.Host.Clock.TimeScale));
    }

    [Fact]
    public void Tutorial_finisher_leaves_time_to_read_its_hint()
    {
        using var fight = new Sparring(adjust: player => player with { SwordPatches = [new TutorialPatch(), .. player.SwordPatches] });
        var finisher = ((EncounterUI)fight.Arena.Services.Resolve<IEncounterUI>()).Finisher;
        var hints = 0;
        fight.Signals.Subscribe<ShowFinisherTutorial>(() => hints++);
        // Filling the adrenaline lets a single swipe lead to the finisher, without the six blows
        // of OpenFinisher.
        fight.Player.GetModule<AdrenalineModule>()!.GainAdrenaline(multiplier: 1000);
        fight.Swipe(Left);
        fight.Until(() => hints > 0);
        // A drag of one point is a tap. This one comes right after the hint and must not end the
        // aiming; the next, a second later, must.
        fight.Drag([fight.Middle]);
        fight.Wait(1);
        Assert.True(finisher.IsAiming);

        fight.Drag([fight.Middle]);
        fight.Until(() => !finisher.IsAiming);
        Assert.Equal("Perfect", finisher.Animator.GetState().Name);
    }

    [Fact]
    public void Fight_interrupted_in_the_finisher_leaves_no_slow_motion()
    {
        using var fight = new Sparring();
        OpenFinisher(fight);
        fight.Wait(0.6);
        // Clearing the arena mid-finisher takes away the fight that slowed the clock, so the time
        // scale has to be restored on the way out.
        fight.Arena.Clear();
        fight.Frame();
        Assert.Equal(1, fight.Host.Clock.TimeScale);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(10)]
    public void Random_input_never_blocks_the_sword(int framesASecond)
    {
        using var fight = new Sparring(new("ditch_hound", 4) { Bomb = 1001, Bombs = 50 }, framesASecond);
        // Using the frame rate as seed makes each run repeatable while giving the two rows
        // different moves.
        var random = new Random(framesASecond);
        var input = fight.Host.Input;
        Action[] moves =
        [
            () => fight.Swipe((SwipeDirection)random.Next(1, 5)),
            () => fight.Swipe((SwipeDirection)random.Next(1, 5)),
            () => fight.Swipe((SwipeDirection)random.Next(1, 5)),
            () => input.PressPointer(fight.Middle),
            () => input.ReleasePointer(fight.Middle),
            () => fight.Suffer(),
            () => fight.Player.GetModule<AdrenalineModule>()!.GainAdrenaline(50),
            () => fight.Signals.Fire<FinisherTapped>(),
            () => fight.Player.BombModule!.RequestThrow(),
        ];
        for (var round = 0; round < 25; round++)
        {
            for (var i = 0; i < 25; i++)
            {
                // Health is refilled before each move, because a death on either side would end
                // the fight and with it the test.
                fight.Player.HealthModule.CurrentHP = 1e6f;
                fight.Enemy.HealthModule.CurrentHP = 1e6f;
                moves[random.Next(moves.Length)]();
                fight.Wait(random.NextDouble() * 0.25);
            }

            // A random press may still be down and would keep the sword in its guard, so it is
            // released before the 4 seconds of settling.
            input.ReleasePointer(fight.Middle);
            fight.Wait(4);
            Assert.Equal(("Idle", "idle", 1), (fight.SwordState, fight.Player.Brain!.CurrentState!.ToString(), fight.Host.Clock.TimeScale));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Idling_and_parrying_allocate_nothing(bool holds)
    {
        using var fight = new Sparring(new("ditch_hound") { Bomb = 1001 });
        fight.Swipe(Left);
        if (holds)
            fight.Host.Input.PressPointer(fight.Middle);
        // The swing and these frames come first so that work done once at the start is not
        // measured.
        fight.Wait(1.5);

        var before = GC.GetAllocatedBytesForCurrentThread();
        // Only the fight's own tick is measured, not a whole frame of the game, and only
        // allocations of this thread count.
        fight.Arena.Fight!.Tick();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Lands six blows, each begun from "Idle" so that it does not count as a timed follow-up. The
    /// fight must have no dealt hits yet, since the wait compares the total count with the number
    /// of the blow.
    /// </summary>
    private static void OpenFinisher(Sparring fight)
    {
        for (var blow = 1; blow <= 6; blow++)
        {
            fight.Until(() => fight.SwordState == "Idle");
            fight.Swipe(Left);
            fight.Until(() => fight.Dealt.Count == blow);
        }

        Assert.Equal("Finisher", fight.SwordState);
    }
}
