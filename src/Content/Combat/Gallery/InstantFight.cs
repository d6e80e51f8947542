using System.Collections;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

/// <param name="BackgroundScene">A key of <see cref="Places.All"/>.</param>
public sealed record InstantFightSettings(FightSetup FightSetup, string BackgroundScene = "meadow", TimeOfDay TimeOfDay = TimeOfDay.Day)
{
    public WeatherControl.SelWeather Weather { get; init; } = WeatherControl.SelWeather.Default;
}

/// <summary>A <see cref="FightArena"/> with a background, for testing fights, state machines and effects on their own.</summary>
public sealed class InstantFight
{
    private PlaceLook? background;

    public FightArena Arena { get; } = new();

    /// <summary>Replaces the last fight and its background. The routine ends when the new fight is running.</summary>
    public IEnumerator LoadFight(InstantFightSettings settings)
    {
        background?.Object.DestroyNow();
        background = Places.All[settings.BackgroundScene].Copy().Require<PlaceLook>();
        background.Set(settings.TimeOfDay, settings.Weather);
        Arena.Begin(settings.FightSetup);
        yield return Wait.Until(() => Arena.Fight is not null);
        var enemy = Arena.Fight!.GetEnemy()!;
        background.ShadowTarget = enemy.GetGameObject().Transform;
        background.ShadowSize = enemy.GetSettings().ShadowSize;
    }

    /// <summary>Plays the monster's death animation. Its health does not change, so the fight continues.</summary>
    public void KillEnemy()
    {
        if (Arena.Fight?.GetEnemy() is not { } enemy)
            return;
        enemy.AnimationModule.PlayDeath();
        enemy.Tracking.OnEngage();
    }

    /// <summary>Resets the monster's animator, and plays its entrance again.</summary>
    public void Rebind()
    {
        if (Arena.Fight?.GetEnemy() is not { } enemy)
            return;
        enemy.AnimationModule.RebindAnimator();
        enemy.AnimationModule.JumpToTaunt(0);
        enemy.Tracking.OnAttackEnded();
    }
}
