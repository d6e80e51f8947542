using System.Collections;
using MorvaneWorld.Core;
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>Another thing for the camera to look at.</summary>
/// <param name="TargetBoneIndex">0 = the idle point, the others in the order of the helper.</param>
public sealed record BattleCameraTransitionSettings(int TargetBoneIndex, float Weight, float TransitionDuration);

/// <summary>Positions for one character that override its own.</summary>
public sealed record PositionOffset(Vector3? AROffset, Vector3? NonAROffset);

/// <summary>
/// Gives the camera a point on a character to look at. It glides between the rest position, the attack position and the limbs.
/// </summary>
public sealed class CameraTrackingHelper : Component, ITrackingTarget
{
    private SceneObject? followPoint;
    private PositionConstraint? constraint;
    private Routine? blend;
    private int previousIndex;

    public required Transform CameraIdleTarget { get; init; }

    /// <summary>Needed in simple mode only.</summary>
    public Transform? CameraAttackTarget { get; init; }

    public IReadOnlyList<Transform> CameraAdditionalTargets { get; init; } = [];

    /// <summary>The character looks calm even without the simple attack.</summary>
    public bool SimpleIdle { get; init; }

    /// <summary>Two points are enough: rest and attack.</summary>
    public bool SimpleAttack { get; init; }

    public float IdleWeight { get; init; } = 0.2f;

    public float IdleTransitionDuration { get; init; } = 0.3f;

    public float AttackWeight { get; init; } = 1;

    public float AttackTransitionDuration { get; init; } = 0.3f;

    public void Initialize()
    {
        followPoint = new SceneObject("EnviroCameraTarget");
        followPoint.Transform.Position = CameraIdleTarget.Position;
        constraint = new PositionConstraint { Rest = CameraIdleTarget.Position };
        constraint.AddSource(CameraIdleTarget, 1);
        if (SimpleAttack && CameraAttackTarget is { } attack)
            constraint.AddSource(attack, 0);
        foreach (var target in SimpleAttack ? [] : CameraAdditionalTargets)
            constraint.AddSource(target, 0);
        followPoint.Add(constraint);
    }

    public Transform GetTrackingTarget() => followPoint?.Transform ?? CameraIdleTarget;

    public bool IsSimpleMode() => SimpleAttack;

    public void SimpleMoveTrackingTarget(bool isIdle)
    {
        if (isIdle && (SimpleAttack || SimpleIdle))
            MoveTrackingTarget(0, IdleWeight, IdleTransitionDuration);
        else if (!isIdle && SimpleAttack)
            MoveTrackingTarget(1, AttackWeight, AttackTransitionDuration);
    }

    public void AdvancedMoveTrackingTarget(BattleCameraTransitionSettings settings) =>
        MoveTrackingTarget(settings.TargetBoneIndex, settings.Weight, settings.TransitionDuration);

    public void MoveTrackingTarget(int index, float weight, float duration)
    {
        if (constraint is null)
            return;
        blend?.Stop();
        blend = StartRoutine(Blend(constraint, previousIndex, index, weight, duration));
        previousIndex = index;
    }

    public void ChangeConstraintWeight(int index, float weight) => constraint?.SetSourceWeight(index, weight);

    public void Cleanup()
    {
        blend?.Stop();
        followPoint?.Destroy();
        (followPoint, constraint) = (null, null);
    }

    /// <summary>Where a character stands: before the player's eyes in AR, or at its place in the scene.</summary>
    public static Vector3 GetCharacterPositionWithOffset(
        bool inAr, Camera camera, Vector3 startPosition, SceneObject actor, CharacterSettings actorSettings, PositionOffset? overridePosition)
    {
        if (!inAr)
            return startPosition + (overridePosition?.NonAROffset ?? actorSettings.PositionOffset);
        var offset = overridePosition?.AROffset ?? actorSettings.PositionOffsetAR;
        var ahead = Vector3.Normalize(camera.Transform.Forward with { Y = 0 } + new Vector3(0, 0, 1e-6f));
        return camera.Transform.Position with { Y = startPosition.Y }
            + ahead * offset.Z + Vector3.UnitY * offset.Y + actor.Transform.Right * offset.X;
    }

    private IEnumerator Blend(PositionConstraint between, int from, int to, float weight, float duration)
    {
        yield return null;
        var (oldSource, oldWeight) = (between.GetSourceWeight(from), between.Weight);
        var start = Host.Current.Clock.GameTime;
        for (var elapsed = 0.0; elapsed <= duration;)
        {
            elapsed = Host.Current.Clock.GameTime - start;
            var share = duration <= 0 ? 1 : Math.Clamp((float)elapsed / duration, 0, 1);
            between.Weight = float.Lerp(oldWeight, weight, share);
            if (from != to)
            {
                between.SetSourceWeight(from, float.Lerp(oldSource, 0, share));
                between.SetSourceWeight(to, share);
            }

            yield return null;
        }

        blend = null;
    }
}
