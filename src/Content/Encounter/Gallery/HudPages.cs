/*
 * Shows the fight HUD in a real fight against a monster that has been made passive. Open starts
 * Run, which loads the fight, disables the enemy's own behaviour and waits until the player is
 * engaged. Then it plays one of two endless scripts: ShowEverything without a lesson, or
 * PlayLesson with one. The scripts drive the HUD through signals and through direct calls on the
 * fighters.
 */
using System.Collections;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The fight HUD with a stationary monster. A script shows all states of the HUD, and the player can swipe.</summary>
public sealed class HudPages(string name, string about, TutorialMode? lesson) : GalleryEntry
{
    /// <summary>
    /// Each blow has another hit type, so one pass shows the different looks of the damage numbers.
    /// </summary>
    private static readonly (float Damage, Vulnerability.Type Type, HitType Hit, SwipeDirection Direction)[] Blows =
    [
        (75, Vulnerability.Type.Steel, HitType.Fast, SwipeDirection.Right),
        (140, Vulnerability.Type.Steel, HitType.Strong, SwipeDirection.Left),
        (20, Vulnerability.Type.Steel, HitType.TooFast, SwipeDirection.Down),
        (180, Vulnerability.Type.Fire, HitType.Default, SwipeDirection.None),
        (420, Vulnerability.Type.Steel, HitType.ProperFinisher, SwipeDirection.Up),
    ];

    /// <summary>
    /// Set by the signal that the player is engaged; Run waits for it, and it also marks the page
    /// as ready.
    /// </summary>
    private bool isEngaged;

    /// <summary>
    /// Makes the entry without a lesson, which lists itself and the two lessons in Entries.
    /// </summary>
    public HudPages()
        : this("fight-hud", "Numbers, bars, warning, hit flash, finisher mark and help, one after the other", null)
    {
    }

    public override string Name => name;

    public override string About => about;
    public override bool IsReady => isEngaged;

    protected override IEnumerable<GalleryEntry> Entries =>
    [
        this,
        new HudPages("fight-lessons", "The lesson of strong attacks: hint, tempo bar and goals", TutorialMode.Strong),
        new HudPages("fight-lessons-parry", "The lesson of parrying", TutorialMode.Parry),
    ];

    /// <summary>Repeatedly shows all parts of the HUD.</summary>
    public static IEnumerator ShowEverything(FightArena arena)
    {
        // The fight must be loaded before this is called; Run makes sure of that for its own
        // arena.
        var player = arena.Fight!.GetPlayer()!;
        var enemy = arena.Fight.GetEnemy()!;
        var signalBus = arena.Services.Signals;
        while (true)
        {
            foreach (var (damage, type, hit, direction) in Blows)
            {
                signalBus.Fire(new OnSwordHit(direction, player.TaggedLookTarget.Position));
                player.DealDamage(new Damage(damage, type), hit, direction);
                player.GetModule<AdrenalineModule>()?.GainAdrenaline(multiplier: 3);
                yield return Wait.RealSeconds(0.3f);
            }

            arena.Services.Resolve<IEncounterUI>().ShowHelp();
            // Adding the negated remainder sets the cooldown to zero, which cancels the huge value
            // from Run and makes an attack due.
            enemy.AttackModule.AddCooldown(-enemy.AttackModule.GetCooldown());
            yield return Wait.RealSeconds(1);

            signalBus.Fire(new HideFightHelp());
            // The script deals the enemy's damage itself instead of relying on the attack to land.
            player.HealthModule.DecreaseHealth(new Damage(enemy.AttackModule.GetDamage), HitType.Default, SwipeDirection.None);
            yield return Wait.RealSeconds(1);

            player.GetModule<AdrenalineModule>()?.GainAdrenaline(multiplier: 100);
            player.OnSwordAttack(Vulnerability.Type.Strong);
            yield return Wait.RealSeconds(3);

            // Without healing, the damage would add up from round to round, as the loop has no
            // end.
            player.HealthModule.HealPercentage(1);
            enemy.HealthModule.HealPercentage(1);
        }
    }

    public override void Open() => RoutineRunner.PlayRoutine(Run(new InstantFight()));

    private static IEnumerator PlayLesson(FightArena arena, TutorialMode mode)
    {
        var signalBus = arena.Services.Signals;
        // Modes other than Parry are treated as the lesson of strong attacks.
        var key = mode == TutorialMode.Parry ? "parry" : "strong_attack";
        signalBus.Fire(new FightObjectiveCreated(key, 5));
        // Created and completed straight away, so that a finished goal stands beside the one in
        // progress.
        signalBus.Fire(new FightObjectiveCreated("bomb_throw", 1));
        signalBus.Fire(new FightObjectiveUpdated("bomb_throw", 1, 1));
        // Counts 1, 2, 3, 4, 5 and starts again, since 5 % 5 + 1 = 1. The 5 must match the total
        // given to the objective.
        for (var count = 1; ; count = count % 5 + 1)
        {
            signalBus.Fire(new FightObjectiveUpdated(key, count, 5));
            if (mode == TutorialMode.Parry)
                signalBus.Fire(new ShowParryTutorial());
            else
                signalBus.Fire(new OnSwordHit(SwipeDirection.None, Vector3.Zero));
            yield return Wait.RealSeconds(2.5f);
        }
    }

    private IEnumerator Run(InstantFight instant)
    {
        var arena = instant.Arena;
        // Subscribed before loading, so that an engagement during the loading is not missed.
        arena.Services.Signals.Subscribe<OnPlayerEngaged>(() => isEngaged = true);
        yield return instant.LoadFight(new InstantFightSettings(new FightSetup("bellwretch", Level: 20) { Bomb = 1001 }, "forest"));

        var enemy = arena.Fight!.GetEnemy()!;
        // Without its brain and with an endless cooldown, the monster does nothing on its own, and
        // the script decides what happens. CanChangeCooldown is set before the cooldown is
        // changed.
        enemy.Brain!.Cleanup();
        enemy.AttackModule.CanChangeCooldown = true;
        enemy.AttackModule.AddCooldown(float.MaxValue);
        // A null lesson switches the tutorial off and passes None as its mode.
        arena.Fight.ShowTutorial(showFightTutorialOnStart: false, enableTutorial: lesson is not null, lesson ?? TutorialMode.None);
        yield return Wait.Until(() => isEngaged);
        yield return lesson is { } mode ? PlayLesson(arena, mode) : ShowEverything(arena);
    }
}
