using MorvaneWorld.Combat;
using MorvaneWorld.World;

namespace MorvaneWorld.Encounter;

/// <summary>A HUD element that stays over a point of the monster, within a box of the screen.</summary>
public abstract class FollowingEncounterUIComponent : EncounterUIComponent
{
    /// <summary>Screen widths by which the look point may leave the view while some of the body still shows.</summary>
    private const float SideMargin = 0.3f;

    private ICameraSource cameras = null!;
    private Transform? lookAtTarget;

    /// <summary>In parts of the screen, from its lower left corner. Without width, the element stays centred.</summary>
    public required Rect Box { get; init; }

    /// <summary>From the monster's look point, in metres.</summary>
    protected Vector3 Offset { get; set; }

    /// <summary>False while the player looks past the monster, which only AR allows.</summary>
    protected bool IsMonsterAhead => lookAtTarget is not { Object.IsDestroyed: false } target
        || cameras.CurrentCamera.WorldToViewport(target.Position) is { X: > -SideMargin and < 1 + SideMargin, Z: > 0 };

    public virtual void Init(Enemy enemy, PlayerCharacter player) => lookAtTarget = player.TaggedLookTarget;

    public override void Cleanup() => lookAtTarget = null;

    protected override void OnFollowPicture() => Follow();

    protected void Follow()
    {
        if (lookAtTarget is { Object.IsDestroyed: false } target)
            this.Rect.PlaceOver(target.Position + Offset, cameras.CurrentCamera, Box);
    }

    private void Construct(ICameraSource cameraSource) => cameras = cameraSource;
}
