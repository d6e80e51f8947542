namespace MorvaneWorld.Engine;

/// <summary>
/// Critically damped smoothing towards a moving target. The caller keeps the velocity between frames; the time is roughly how long it
/// takes to arrive.
/// </summary>
public static class Smooth
{
    public static float Follow(float current, float goal, ref float speed, float time, float frameTime)
    {
        if (frameTime <= 0f)
            return current;
        if (time <= 0f)
        {
            speed = 0f;
            return goal;
        }

        var pull = 2f / time;
        var fall = MathF.Exp(-pull * frameTime);
        var away = current - goal;
        var push = (speed + pull * away) * frameTime;
        speed = (speed - pull * push) * fall;
        var next = goal + (away + push) * fall;
        if (away > 0f == next > goal || next == goal)
            return next;
        // The initial speed may carry the value past the target. Stop there instead.
        speed = 0f;
        return goal;
    }

    /// <summary>In degrees, along the shorter way.</summary>
    public static float FollowAngle(float current, float goal, ref float speed, float time, float frameTime) =>
        Follow(current, current + Angles.Difference(current, goal), ref speed, time, frameTime);

    public static Vector3 Follow(Vector3 current, Vector3 goal, ref Vector3 speed, float time, float frameTime) => new(
        Follow(current.X, goal.X, ref speed.X, time, frameTime),
        Follow(current.Y, goal.Y, ref speed.Y, time, frameTime),
        Follow(current.Z, goal.Z, ref speed.Z, time, frameTime));

    /// <summary>
    /// The fraction of the remaining distance to cover in this frame so that 99 % are covered after <paramref name="time"/> seconds.
    /// </summary>
    public static float Share(float time, float frameTime) =>
        time <= 0f ? 1f : 1f - MathF.Exp(-4.6052f * frameTime / time);

    /// <summary>The position of a value between two others, clamped to 0 to 1.</summary>
    public static float Part(float from, float to, float value) =>
        from == to ? 0f : Math.Clamp((value - from) / (to - from), 0f, 1f);
}
