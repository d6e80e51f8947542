/*
 * Moves a separate scene object between places on a character, as a point for the camera to look
 * at. Initialize creates it and must run first; until then, and after Cleanup, GetTrackingTarget
 * returns the idle transform and move requests do nothing. The point's constraint has a list of
 * sources, and Blend shifts the weight from the previous index to the new one. Simple mode uses
 * only idle and attack; otherwise the additional targets follow the idle one.
 */
using System.Collections;

namespace MorvaneWorld.World;

/// <summary>A request to look at another target.</summary>
/// <param name="TargetBoneIndex">0 is the idle point; the others follow the helper's order.</param>
public sealed record BattleCameraTransitionSettings(int TargetBoneIndex, float Weight, float TransitionDuration);

/// <summary>Positions that override those of a character's settings.</summary>
public sealed record PositionOffset(Vector3? AROffset, Vector3? NonAROffset);

/// <summary>
/// Provides the camera's look target on a character. It moves smoothly between the idle position, the attack position and limbs.
/// </summary>
public sealed class CameraTrackingHelper : Component, ITrackingTarget
{
    private SceneObject? followPoint;
    private PositionConstraint? constraint;
    private Routine? blend;
    private int previousIndex;

    public required Transform CameraIdleTarget { get; init; }

    /// <summary>Required in simple mode only.</summary>
    public Transform? CameraAttackTarget { get; init; }

    public IReadOnlyList<Transform> CameraAdditionalTargets { get; init; } = [];

    /// <summary>Whether to use the simple idle point even without <see cref="SimpleAttack"/>.</summary>
    public bool SimpleIdle { get; init; }

    /// <summary>Uses only two points: idle and attack.</summary>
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
        // The order of adding gives the index that the move methods use: 0 is idle, and 1 is the
        // attack point in simple mode or the first additional target otherwise.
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
        // An attack moves the point only in simple mode, because index 1 is an additional target
        // otherwise. There, AdvancedMoveTrackingTarget lets the caller choose the index.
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
        followPoint = null;
        constraint = null;
    }

    /// <summary>Returns a character's position: in front of the camera in AR, otherwise its position in the scene.</summary>
    public static Vector3 GetCharacterPositionWithOffset(
        bool inAr, Camera camera, Vector3 startPosition, SceneObject actor, CharacterSettings actorSettings, PositionOffset? overridePosition)
    {
        if (!inAr)
            return startPosition + (overridePosition?.NonAROffset ?? actorSettings.PositionOffset);
        var offset = overridePosition?.AROffset ?? actorSettings.PositionOffsetAR;
        // The tiny Z keeps the vector from being zero when the camera looks straight down, where
        // it could not be normalised. The result is then (0, 0, 1).
        var ahead = Vector3.Normalize(camera.Transform.Forward with { Y = 0 } + new Vector3(0, 0, 1e-6f));
        // Depth is measured from the camera along its level direction and height from the start
        // position, but the sideways offset follows the character's own right.
        return camera.Transform.Position with { Y = startPosition.Y }
            + ahead * offset.Z + Vector3.UnitY * offset.Y + actor.Transform.Right * offset.X;
    }

    private IEnumerator Blend(PositionConstraint between, int from, int to, float weight, float duration)
    {
        yield return null;
        var oldSource = between.GetSourceWeight(from);
        var oldWeight = between.Weight;
        var start = Host.Current.Clock.GameTime;
        for (var elapsed = 0.0; elapsed <= duration;)
        {
            elapsed = Host.Current.Clock.GameTime - start;
            // The time is read inside the loop, so the last pass lies beyond the duration and its
            // share is clamped to exactly 1. With 0.3 seconds, a pass at 0.27 gives 0.9 and one at
            // 0.32 gives 1. A duration of 0 gives 1 without a division.
            var share = duration <= 0 ? 1 : Math.Clamp((float)elapsed / duration, 0, 1);
            between.Weight = float.Lerp(oldWeight, weight, share);
            // For the same index the second call would overwrite the first and restart that source
            // from 0, so only the overall weight changes then.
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
