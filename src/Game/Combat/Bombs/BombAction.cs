using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>The player's bomb state. It lasts one step; leaving it throws a bomb at the monster.</summary>
public sealed class BombAction(PlayerCharacter player, BombSettings settings) : StateAction
{
    public override void OnExit()
    {
        // After cleanup the brain has no current state. The fight is over then, and no bomb may be used up.
        if (player is not { Brain.CurrentState: not null, BombModule: { } bombs, Enemy: { } enemy })
            return;
        var target = enemy.GetGameObject().Transform.ToWorld(settings.BombOffset);
        var elevation = 90 - bombs.GetBombAngle();
        var speedMultiplier = bombs.GetBombSpeed();
        var speed = Ballistics.LaunchSpeed(bombs.BombController.StartPosition, target, elevation, Ballistics.Gravity * speedMultiplier);
        if (speed is null)
            Log.Warning("Cannot proceed lob throw");
        bombs.Throw(elevation, speed ?? 0, target, speed is null ? ThrowMode.Instant : ThrowMode.Velocity, rotation: 0, speedMultiplier);
    }
}
