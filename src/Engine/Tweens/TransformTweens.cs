/*
 * Builds tweens that read and write one property of a transform or camera through a pair of
 * lambdas. The start value is read when the tween begins, after any delay, but the end value is
 * fixed by the call, so TurnToLookAt does not follow a point or object that moves later. Without
 * Unscaled they run in game time. A new tween does not stop an earlier one on the same property.
 */
using MorvaneWorld.Engine.Cameras;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine;

/// <summary>Tweens for objects in the 3D world. Each is stopped when the object that it animates is destroyed.</summary>
public static class TransformTweens
{
    /// <summary>
    /// The target is the scene object, not the transform, so TweenLoop.Kill must be given the
    /// object to stop this tween.
    /// </summary>
    public static Tween MoveTo(this Transform transform, Vector3 position, float seconds) =>
        Tween.To(() => transform.Position, p => transform.Position = p, position, seconds).Of(transform.Object);

    public static Tween MoveLocallyTo(this Transform transform, Vector3 position, float seconds) =>
        Tween.To(() => transform.LocalPosition, p => transform.LocalPosition = p, position, seconds).Of(transform.Object);

    public static Tween TurnTo(this Transform transform, Quaternion rotation, float seconds) =>
        Tween.To(() => transform.Rotation, r => transform.Rotation = r, rotation, seconds).Of(transform.Object);

    public static Tween TurnLocallyTo(this Transform transform, Quaternion rotation, float seconds) =>
        Tween.To(() => transform.LocalRotation, r => transform.LocalRotation = r, rotation, seconds).Of(transform.Object);

    /// <summary>Rotates the object to look at a point.</summary>
    public static Tween TurnToLookAt(this Transform transform, Vector3 point, float seconds) =>
        transform.TurnTo(Rotation.Look(point - transform.Position), seconds);

    public static Tween ScaleTo(this Transform transform, Vector3 scale, float seconds) =>
        Tween.To(() => transform.LocalScale, s => transform.LocalScale = s, scale, seconds).Of(transform.Object);

    /// <summary>
    /// Sets all three axes to the same value; it does not multiply the current scale.
    /// </summary>
    public static Tween ScaleTo(this Transform transform, float scale, float seconds) =>
        transform.ScaleTo(new Vector3(scale), seconds);

    /// <summary>
    /// The target here is the camera itself, so killing the tweens of its object leaves this one
    /// running.
    /// </summary>
    public static Tween FieldOfViewTo(this Camera camera, float degrees, float seconds) =>
        Tween.To(() => camera.FieldOfView, f => camera.FieldOfView = f, degrees, seconds).Of(camera);

    public static Tween FieldOfViewTo(this VirtualCamera camera, float degrees, float seconds) =>
        Tween.To(() => camera.FieldOfView, f => camera.FieldOfView = f, degrees, seconds).Of(camera);
}
