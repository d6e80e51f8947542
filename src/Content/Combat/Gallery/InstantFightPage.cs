/*
 * Loads one fixed fight against a monster with much health and puts buttons above it to reload it,
 * play the death animation or replay the entrance. The buttons and Load share one InstantFight,
 * which Open creates first because the button actions are bound to that object.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

/// <summary>Change <see cref="Settings"/> to test other monsters, equipment or locations.</summary>
public sealed class InstantFightPage : GalleryEntry
{
    /// <summary>
    /// Both functions start from the values that the level and the catalogue give and replace only
    /// the ones named here.
    /// </summary>
    private static readonly InstantFightSettings Settings = new(
        new FightSetup("gravegnaw", Level: 20)
        {
            Bomb = 1001,
            Adjust = player => player with { MaxHP = 2000, StartHP = 2000 },
            AdjustEnemy = enemy => enemy with { MaxHP = 5000, StartHP = 5000, Damage = 10 },
        },
        "churchyard",
        TimeOfDay.Day);

    private InstantFight? fight;
    private Routine? loading;

    public override string Name => "instant-fight";

    public override string About => "A long, harmless fight with developer buttons";

    public override bool IsReady => fight?.Arena.Fight is not null;

    public override void Open()
    {
        fight = new InstantFight();
        Canvas("Developer buttons", CanvasOrder.EnviroHud,
            Row(20, Tool("Load", Load), Tool("Kill", fight.KillEnemy), Tool("Rebind", fight.Rebind)).Fit().Pin(Anchor.Top, 0, -30));
        Load();
    }

    private static Button Tool(string text, Action action)
    {
        var button = Button(text).Width(280);
        button.OnClick(action);
        return button;
    }

    private void Load()
    {
        // Ends a load that is still waiting for its fight, so that two routines do not work on the
        // same arena and background.
        loading?.Stop();
        loading = RoutineRunner.PlayRoutine(fight!.LoadFight(Settings));
    }
}
