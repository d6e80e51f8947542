/*
 * Plays fights one after another without end, each against the next monster of the catalogue. The
 * parameterless page yields itself and two variants that differ only in setup and style. Open sets
 * arena before it starts the Run routine, so that IsReady turns true as soon as the arena has a
 * fight. Run loads a fight, lets a ScriptedPlayer play it if there is a style, waits for the
 * result and moves on.
 */
using System.Collections;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

/// <summary>Shows a real fight, followed by fights against the next monsters of the catalogue.</summary>
/// <param name="style">If set, the fight is played automatically.</param>
public sealed class FightPages(string name, string about, FightSetup first, PlayStyle? style) : GalleryEntry
{
    private const float PauseBetweenFights = 4;

    private static readonly (string Place, TimeOfDay Hour)[] Settings =
    [
        ("meadow", TimeOfDay.Sunset), ("forest", TimeOfDay.Day), ("street", TimeOfDay.Night),
        ("shore", TimeOfDay.Day), ("churchyard", TimeOfDay.Night), ("crossroads", TimeOfDay.Sunrise),
    ];

    private FightArena? arena;

    public FightPages()
        : this("fight", "A real fight: swipe to strike, hold to parry", new("ditch_hound") { Bomb = 1001 }, null)
    {
    }

    public override string Name => name;

    public override string About => about;

    public override bool IsReady => arena?.Fight is not null;

    protected override IEnumerable<GalleryEntry> Entries =>
    [
        this,
        new FightPages("fight-legend", "A legendary monster against level 20", new("sexton_maw", Level: 20) { Bomb = 1001, Armor = 4 }, null),
        new FightPages("fight-demo", "A script fights one monster after the other", new("ditch_hound"), PlayStyle.Average),
    ];

    public override void Open()
    {
        var instant = new InstantFight();
        arena = instant.Arena;
        RoutineRunner.PlayRoutine(Run(instant));
    }

    private IEnumerator Run(InstantFight instant)
    {
        var fights = instant.Arena;
        var setup = first;
        for (var round = 0; ; round++)
        {
            // Six settings take turns, so round 6 is back in the meadow.
            var (place, hour) = Settings[round % Settings.Length];
            yield return instant.LoadFight(new InstantFightSettings(setup, place, hour));

            var fight = fights.Fight!;
            // Must come after the load, because the constructor reads the fight, its player and
            // its enemy. It starts its own routine, so the object need not be kept.
            if (style is not null)
                _ = new ScriptedPlayer(fights, style, new Chance(round));
            yield return Wait.Until(() => fight.Result is not null);

            if (fight.Result is Lose)
                fights.Services.Resolve<ICameraSource>().GetEnviroCamera()?.OnDefeated();
            yield return Wait.RealSeconds(PauseBetweenFights);

            var monsters = fights.Catalogues.Monsters.Records.Select(monster => monster.Slug).ToList();
            // Level and equipment carry over. The last monster is followed by the first, as is a
            // slug that is not in the catalogue: IndexOf gives -1, hence index 0.
            setup = setup with { Monster = monsters[(monsters.IndexOf(setup.Monster) + 1) % monsters.Count] };
        }
    }
}
