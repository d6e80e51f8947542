/*
 * Checks how monsters attack, warn, stagger, enter and die, and that slow motion, camera and
 * screen effects are undone afterwards. Tests drive a Sparring fight by waiting for a state, then
 * acting through swipes, Strike or signals, and read hits on the monster from Dealt and hits on
 * the player from Taken. Tests that need the monster's attacks use Against, whose player survives
 * long waits. Taken keeps growing, so it has to be cleared before a wait for the next hit.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.World;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Content.Combat;

public sealed class MonsterTests
{
    /// <summary>
    /// Taken from the settings, so a monster added there is tested without a change here.
    /// </summary>
    public static TheoryData<string> Monsters => [.. MonsterBook.Settings.Keys];

    [Theory]
    [MemberData(nameof(Monsters))]
    public void Sixth_strong_hit_starts_the_finisher(string monster)
    {
        using var fight = new Sparring(new(monster), 30);
        var blowsUntilFinisher = 0;
        // Counts the blows at the moment of the signal. It stays 0 if the finisher never starts,
        // and a finisher after the fourth blow would give 4.
        fight.Signals.Subscribe<FinisherStarted>(() => blowsUntilFinisher = fight.Dealt.Count);

        for (var blow = 0; blow < 6; blow++)
        {
            // A swipe is made only once the sword is idle, so that each of the six counts as a
            // blow of its own.
            fight.Until(() => fight.SwordState == "Idle");
            fight.Swipe(SwipeDirection.Left);
            fight.Wait(0.5);
        }

        Assert.Equal(6, blowsUntilFinisher);
    }

    [Theory]
    [MemberData(nameof(Monsters))]
    public void Both_attacks_have_a_wind_up_and_deal_the_full_damage(string monster)
    {
        using var fight = Against(monster);
        var attacks = fight.Enemy.AttackModule;
        var windUps = new Dictionary<AttackType, double>();
        // The monster chooses its attacks, so rounds go on until both types have been seen. A
        // repeated type overwrites its earlier time.
        while (windUps.Count < 2)
        {
            fight.Taken.Clear();
            fight.Until(() => attacks.CurrentAttack != AttackType.None);
            var type = attacks.CurrentAttack;
            var began = fight.Host.Clock.RealTime;
            fight.Until(() => fight.Taken.Count > 0);
            windUps[type] = fight.Host.Clock.RealTime - began;
            fight.Until(() => attacks.CurrentAttack == AttackType.None);

            // Summed, because one attack may consist of several hits. Taken was cleared before the
            // attack, so no earlier damage is included.
            Assert.Equal(attacks.GetDamage, fight.Taken.Sum(hit => hit.Damage.Value), tolerance: 1.5);
            Assert.Equal(1, fight.Host.Clock.TimeScale);
            fight.Frame();
        }

        // The fast attack needs at least 0.3 seconds and must be at least 0.25 quicker than the
        // heavy one: with a heavy wind-up of 1 second it may take up to 0.75.
        Assert.InRange(windUps[AttackType.Fast], 0.3, windUps[AttackType.Heavy] - 0.25);
    }

    [Theory]
    [InlineData("ditch_hound")]
    [InlineData("cellar_clicker")]
    [InlineData("toll_keeper")]
    [InlineData("thornback_sow")]
    [InlineData("gutterdrake")]
    [InlineData("sexton_maw")]
    [InlineData("grandfather_hill")]
    public void Warning_leaves_time_to_parry_even_after_an_interrupted_attack(string monster)
    {
        using var fight = Against(monster);
        var attacks = fight.Enemy.AttackModule;
        var clock = fight.Host.Clock;
        // Until the first warning any difference with this value is NaN, which lies outside the
        // range checked below, so a missing warning fails.
        var warned = double.NaN;
        fight.Signals.Subscribe<ShowParryTutorial>(() => warned = clock.RealTime);

        for (var round = 0; round < 12; round++)
        {
            fight.Until(() => attacks.CurrentAttack != AttackType.None);
            // Rounds 1, 4, 7 and 10 are interrupted 0.2 seconds in and not measured. The round
            // after each shows whether the warning still fits the next attack.
            if (round % 3 == 1)
            {
                fight.Wait(0.2);
                fight.Player.InterruptEnemy();
                continue;
            }

            fight.Taken.Clear();
            fight.Until(() => fight.Taken.Count > 0);
            // Uses the latest warning before the hit. One left over from a much earlier attack
            // exceeds 2.5 seconds and fails.
            Assert.InRange(clock.RealTime - warned, 0.8, 2.5);
            fight.Until(() => attacks.CurrentAttack == AttackType.None);
        }
    }

    [Theory]
    [InlineData("ditch_hound", AttackType.Fast, 0.1)]
    [InlineData("ditch_hound", AttackType.Fast, 0.5)]
    [InlineData("grandfather_hill", AttackType.Heavy, 1)]
    [InlineData("gutterdrake", AttackType.None, 0)]
    public void Staggered_monster_does_not_hit_until_the_finisher_has_landed(string monster, AttackType attack, double secondsLater)
    {
        using var fight = Against(monster);
        var attacks = fight.Enemy.AttackModule;
        // None stands for the moment just before an attack, when less than 0.1 seconds of the
        // cooldown remain.
        fight.Until(() => attack == AttackType.None ? attacks.GetCooldown() is > 0 and < 0.1f : attacks.CurrentAttack == attack, seconds: 60);
        fight.Wait(secondsLater);

        // Fired directly, without the blows that normally lead to it, so the stagger can begin at
        // a chosen point of the attack.
        fight.Signals.Fire<FinisherStarted>();
        fight.Taken.Clear();
        fight.Wait(2);

        Assert.Empty(fight.Taken);
        // The monster must recover too; one that stayed staggered for good would pass the check
        // above.
        fight.Until(() => fight.Taken.Count > 0);
    }

    [Theory]
    [InlineData("sexton_maw")]
    [InlineData("toll_keeper")]
    [InlineData("grandfather_hill")]
    public void Last_blow_of_a_legendary_monster_moves_the_camera_and_the_edges_of_the_screen_each_time(string monster)
    {
        using var fight = Against(monster);
        var camera = fight.Enemy.GetGameObject().Require<CameraTrackingHelper>();
        // The second round shows that camera and screen were reset and can be moved again.
        for (var round = 0; round < 2; round++)
        {
            fight.Until(() => fight.Enemy.AttackModule.CurrentAttack == AttackType.Heavy, seconds: 90);
            fight.Until(() => fight.Host.Clock.TimeScale < 0.9f);
            fight.Until(IsDarkened, seconds: 0.3);
            fight.Until(FollowsHead, seconds: 1);
            fight.Until(() => !IsDarkened(), seconds: 2);
            fight.Until(() => fight.Enemy.AttackModule.CurrentAttack == AttackType.None);
        }

        bool FollowsHead()
        {
            // True once the tracked point is more than half as far from the idle target as the
            // attack target is: with 4 units between those two, beyond 2.
            var level = camera.CameraIdleTarget.Position;
            return Vector3.Distance(level, camera.GetTrackingTarget().Position)
                > 0.5f * Vector3.Distance(level, camera.CameraAttackTarget!.Position);
        }

        bool IsDarkened() => fight.Host.Scenes.AllObjects().Any(found => found.GetComponent<ScreenSpaceFXInstance>() is not null);
    }

    [Fact]
    public void Buried_monster_comes_out_of_the_ground_when_it_enters()
    {
        using var game = new TestGame();
        var arena = new FightArena();
        arena.Begin(new("gravegnaw"));
        // The arena is driven by hand, so that the very first frames after loading can be looked
        // at.
        TestWait.Until(() =>
        {
            game.Frame();
            return arena.Fight is not null;
        });
        var head = arena.Fight!.GetEnemy()!.GetGameObject().Find("head")!.Transform;

        game.Frames(3);
        // The head starts at or below ground level, and a second later it must be at its height
        // above it.
        Assert.InRange(head.Position.Y, -1, 0.1f);
        game.Frames(60);
        Assert.InRange(head.Position.Y, 1.5f, 3);
    }

    [Theory]
    [InlineData("interrupt")]
    [InlineData("kill")]
    [InlineData("surrender")]
    public void Attack_interrupted_in_slow_motion_deals_no_damage_and_restores_the_time_scale(string how)
    {
        using var fight = Against("sexton_maw");
        // Slow motion marks the critical moment: the attack that should end it is about to be cut
        // off, so something else has to restore the time scale.
        fight.Until(() => fight.Host.Clock.TimeScale < 0.9f);
        fight.Taken.Clear();

        if (how == "interrupt")
            fight.Player.InterruptEnemy();
        else if (how == "kill")
            Strike(fight, 1e6f);
        else
            fight.Signals.Fire(new EnviroMechanicInterruptFade());
        fight.Wait(0.7);

        Assert.Equal(1, fight.Host.Clock.TimeScale);
        Assert.Empty(fight.Taken);
    }

    [Theory]
    [InlineData(HitType.Fast, 0.05)]
    [InlineData(HitType.Strong, 0.1)]
    public void Hit_pauses_the_monsters_animation(HitType type, double seconds)
    {
        using var fight = new Sparring();
        var animator = fight.Enemy.MonoExtension.GetAnimator();
        var began = fight.Host.Clock.RealTime;

        Strike(fight, 10, type);
        // Waits for the animator to move again. If the hit did not stop it, almost no time would
        // pass and the check would fail.
        fight.Until(() => animator.Speed > 0);

        Assert.Equal(seconds, fight.Host.Clock.RealTime - began, tolerance: 0.02);
    }

    [Fact]
    public void Killing_hit_wins_and_its_slow_motion_ends_with_the_fight()
    {
        using var fight = new Sparring();
        Strike(fight, 1e6f);
        fight.Frame();
        Assert.IsType<Win>(fight.Arena.Fight!.Result);
        // Confirms that slow motion is running, without which the check after Clear would prove
        // nothing.
        Assert.True(fight.Host.Clock.TimeScale < 1);

        fight.Arena.Clear();

        Assert.Equal(1, fight.Host.Clock.TimeScale);
    }

    [Fact]
    public void Killing_hit_that_starts_the_finisher_leaves_no_slow_motion_or_zoom()
    {
        using var fight = new Sparring();
        var camera = fight.Arena.Services.Resolve<ICameraSource>().GetEnviroCamera()!;
        var fieldOfView = camera.FieldOfView;
        // Full adrenaline and one point of health make a single swipe both kill the monster and
        // start the finisher, so two effects compete for time scale and zoom.
        fight.Player.GetModule<AdrenalineModule>()!.GainAdrenaline(100);
        fight.Enemy.HealthModule.CurrentHP = 1;

        fight.Swipe(SwipeDirection.Left);
        fight.Wait(1.5);

        Assert.IsType<Win>(fight.Arena.Fight!.Result);
        Assert.Equal((1, fieldOfView), (fight.Host.Clock.TimeScale, camera.FieldOfView));
    }

    [Fact]
    public void Repeated_pause_during_a_hit_stop_stops_the_attack()
    {
        using var fight = Against("ditch_hound");
        fight.Until(() => fight.Enemy.AttackModule.CurrentAttack != AttackType.None);
        // The hit stop lasts a fraction of a second and so runs out during the pause. Its end must
        // not set the attack going again.
        Strike(fight, 10);

        fight.Arena.Fight!.Pause();
        fight.Arena.Fight.Pause();
        fight.Wait(3);
        Assert.Empty(fight.Taken);

        // One Resume has to undo both pauses, and the attack must land soon after.
        fight.Arena.Fight.Resume();
        fight.Until(() => fight.Taken.Count > 0, seconds: 1.5);
    }

    [Fact]
    public void Fight_interrupted_while_loading_leaves_no_monster()
    {
        using var fight = new Sparring();
        var loading = fight.Arena.Services.Create<Fight>(new MonsterInstance { Slug = "kilnback" }, false, false);

        loading.Load();
        // Interrupted before any frame has run, while the model is still being loaded.
        loading.Interrupt();
        // Waits until loading has finished, since a model that arrives late is the case to catch.
        TestWait.Until(() =>
        {
            fight.Frame();
            return !fight.Arena.Services.Resolve<IAddressablesManager>().IsBusy;
        });

        Assert.DoesNotContain(fight.Host.Scenes.AllObjects(), model => model.Name == "kilnback");
    }

    [Fact]
    public void Frame_without_a_hit_allocates_nothing()
    {
        using var fight = Against("ditch_hound");
        fight.Until(() => fight.Taken.Count > 0);
        fight.Until(fight.Enemy.IsIdling);
        // Keeps the monster from attacking while frames are measured. The attack before it and the
        // ten seconds after it let one-time allocations happen first.
        fight.Enemy.AttackModule.AddCooldown(100);
        fight.Wait(10);

        // Counts frames rather than bytes, and only what this thread allocates.
        var framesWithGarbage = Enumerable.Range(0, 120).Count(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            fight.Frame();
            return GC.GetAllocatedBytesForCurrentThread() > before;
        });

        // Sounds that end and hints that appear may allocate.
        Assert.InRange(framesWithGarbage, 0, 2);
    }

    [Fact]
    public void Sounds_of_a_monster_are_not_muted_with_the_map()
    {
        using var fight = Against("ditch_hound");
        var effects = fight.Enemy.GetGameObject().Require<EncounterSpecialFxController>().Effects;
        // The mixer group decides what is muted together, so a sound in another group could fall
        // silent with the map.
        Assert.All(effects.SelectMany(effect => effect.AudioEvents), sound => Assert.Equal("Interactions", sound.AudioMixerGroupName));
    }

    /// <summary>
    /// A fight in which the monster's hits reach a player with 10,000 health, enough to outlast the
    /// many attacks these tests wait for.
    /// </summary>
    private static Sparring Against(string monster) =>
        new(new(monster), adjust: player => player with { MaxHP = 1e4f, StartHP = 1e4f }, strikesBack: true);

    /// <summary>
    /// Deals damage without a swipe, so the hit lands at once whatever the sword is doing. A damage
    /// of 1e6 serves as a killing blow.
    /// </summary>
    private static void Strike(Sparring fight, float damage, HitType type = HitType.Strong) =>
        fight.Player.DealDamage(new Damage(damage), type, SwipeDirection.Left);
}
