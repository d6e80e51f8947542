namespace MorvaneWorld.Combat;

/// <summary>
/// Pushes the monster's whole body back when it is hit: displaced immediately, shaking during the hit-stop, then returning. Placed between
/// the model's root and its skeleton, so it is added to any animation.
/// </summary>
public sealed class BodyRecoil : Component
{
    private const float ReturnSeconds = 0.32f;
    private const float DegreesPerMetre = 42;
    private const float Tremble = 0.18f;

    private Vector3 push;
    private float hold;
    private float elapsed = float.PositiveInfinity;
    private float trembleSide = 1;

    /// <param name="metres">Displacement of the body.</param>
    /// <param name="holdSeconds">Real seconds before the body starts to return.</param>
    public void Push(SwipeDirection direction, float metres, float holdSeconds)
    {
        // The model faces the player, so its right is the screen's left and its backward direction points away from the player.
        var way = direction switch
        {
            SwipeDirection.Left => new Vector3(0.8f, 0, -0.6f),
            SwipeDirection.Right => new Vector3(-0.8f, 0, -0.6f),
            SwipeDirection.Up => new Vector3(0, 0.45f, -0.9f),
            SwipeDirection.Down => new Vector3(0, -0.3f, -0.5f),
            _ => -Vector3.UnitZ,
        };
        push = way * metres;
        hold = holdSeconds;
        elapsed = 0;
    }

    protected override void OnLateUpdate()
    {
        if (float.IsInfinity(elapsed))
            return;

        var back = Math.Clamp((elapsed - hold) / ReturnSeconds, 0, 1);
        var offset = push * (1 - back * back * (3 - 2 * back));
        Transform.LocalEulerAngles = new Vector3(offset.Z * 0.5f, 0, -offset.X) * DegreesPerMetre;
        if (elapsed < hold)
            offset.X += push.Length() * Tremble * (trembleSide = -trembleSide);
        Transform.LocalPosition = offset;

        var clock = Host.Current.Clock;
        elapsed = back >= 1 ? float.PositiveInfinity : elapsed + (elapsed < hold ? clock.UnscaledFrameTime : clock.FrameTime);
    }
}
