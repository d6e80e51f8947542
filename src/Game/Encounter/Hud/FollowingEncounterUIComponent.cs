using MorvaneWorld.Combat;
using MorvaneWorld.World;

namespace MorvaneWorld.Encounter;

/// <summary>A HUD element that stays over a point of the monster, within a box of the screen.</summary>
public abstract class FollowingEncounterUIComponent : EncounterUIComponent
{
    private ICameraSource cameras = null!;
    private Transform? lookAtTarget;

    /// <summary>In parts of the screen, from its lower left corner. Without width, the element stays centred.</summary>
    public required Rect Box { get; init; }

    /// <summary>From the monster's look point, in metres.</summary>
    protected Vector3 Offset { get; set; }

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
