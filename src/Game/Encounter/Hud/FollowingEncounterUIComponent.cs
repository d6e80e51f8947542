using MorvaneWorld.Combat;
using MorvaneWorld.World;

namespace MorvaneWorld.Encounter;

/// <summary>A HUD element that follows a point of the monster within a part of the screen.</summary>
public abstract class FollowingEncounterUIComponent : EncounterUIComponent
{
    /// <summary>
    /// Distance in screen widths by which the look target may be outside of the view while a part of the body is still visible.
    /// </summary>
    private const float SideMargin = 0.3f;

    [Inject] private ICameraSource cameras = null!;
    private Transform? lookAtTarget;

    /// <summary>Allowed area in fractions of the screen, from the lower left corner. With a width of 0 the element stays centred.</summary>
    public required Rect Box { get; set; }

    /// <summary>Offset from the monster's look target, in metres.</summary>
    protected Vector3 Offset { get; set; }

    /// <summary>False while the monster is behind the camera, which is only possible in AR.</summary>
    protected bool IsMonsterAhead => lookAtTarget is not { Object.IsDestroyed: false } target
        || cameras.CurrentCamera.WorldToViewport(target.Position) is { Z: > 0 } seen
            && MathF.Abs(seen.X - 0.5f) < Host.Current.Screen.Widening / 2 + SideMargin;

    public virtual void Init(Enemy enemy, PlayerCharacter player) => lookAtTarget = player.TaggedLookTarget;

    public override void Cleanup() => lookAtTarget = null;

    protected override void OnFollowPicture() => Follow();

    protected void Follow()
    {
        if (lookAtTarget is { Object.IsDestroyed: false } target)
            this.Rect.PlaceOver(target.Position + Offset, cameras.CurrentCamera, Box);
    }
}
