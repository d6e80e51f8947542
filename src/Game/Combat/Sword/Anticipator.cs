/*
 * Blends the sword between its rest pose and the parry pose with a timer that stays between 0 and
 * AnticipationTime. Anticipate raises the timer, DecreaseAnticipation lowers it, and both finish
 * in Move, which applies the pose for the last pointer position.
 */
namespace MorvaneWorld.Combat;

/// <summary>Moves the sword into the parry pose, which follows the pointer, and back.</summary>
/// <param name="onEnd">Called each time the parry pose is complete.</param>
public sealed class Anticipator(Transform positionTarget, Transform rotationTarget, AnticipateSettings settings, Action onEnd)
{
    /// <summary>
    /// Keeps onEnd from firing on each frame of a held parry. Any decrease arms it again.
    /// </summary>
    private bool called;
    private float currentTime;
    private Vector2 viewportTarget;

    public void Anticipate(Vector2 viewport, float seconds)
    {
        currentTime = MathF.Min(settings.AnticipationTime, currentTime + seconds);
        // While a mouse button is held, positions outside the window are reported too.
        viewportTarget = Vector2.Clamp(viewport, Vector2.Zero, Vector2.One);
        if (currentTime >= settings.AnticipationTime && !called)
        {
            called = true;
            onEnd();
        }

        Move();
    }

    public void DecreaseAnticipation(float seconds)
    {
        currentTime = MathF.Max(0, currentTime - seconds);
        called = false;
        Move();
    }

    /// <summary>
    /// Subtracts all the accumulated time, so the sword is back at rest at once.
    /// </summary>
    public void RemoveAnticipation() => DecreaseAnticipation(currentTime);

    private void Move()
    {
        var (leftBottom, rightBottom, leftUp, rightUp) = settings;
        // With an AnticipationTime of 0.2, a timer at 0.1 reads the curve at 0.5.
        var share = settings.TimeProgress.Evaluate(currentTime / settings.AnticipationTime);
        var angles = Blend(leftBottom.EulerRotation, rightBottom.EulerRotation, leftUp.EulerRotation, rightUp.EulerRotation);
        positionTarget.LocalPosition = Blend(leftBottom.Position, rightBottom.Position, leftUp.Position, rightUp.Position) * share;
        rotationTarget.LocalRotation = Quaternion.Lerp(Quaternion.Identity, Rotation.Euler(angles), share);
    }

    /// <summary>
    /// Bilinear: X 0.5 with Y 0 gives the midpoint of the two bottom corners.
    /// </summary>
    private Vector3 Blend(Vector3 leftBottom, Vector3 rightBottom, Vector3 leftUp, Vector3 rightUp) => Vector3.Lerp(
        Vector3.Lerp(leftBottom, rightBottom, viewportTarget.X), Vector3.Lerp(leftUp, rightUp, viewportTarget.X), viewportTarget.Y);
}
