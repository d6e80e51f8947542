/*
 * Shapes the progress of a tween, which passes its elapsed share of the duration through one of
 * these functions before mixing start and end. Each gives 1 at 1, so that Tween.Finish lands on
 * the end value.
 */
namespace MorvaneWorld.Engine;

/// <summary>Easing functions from 0..1 to 0..1. Some overshoot.</summary>
public static class Ease
{
    public static readonly Func<float, float> Linear = t => t;
    public static readonly Func<float, float> InQuad = t => t * t;
    public static readonly Func<float, float> OutQuad = t => 1f - (1f - t) * (1f - t);
    public static readonly Func<float, float> OutCubic = t => 1f - MathF.Pow(1f - t, 3f);
    public static readonly Func<float, float> InOutCubic =
        t => t < 0.5f ? 4f * t * t * t : 1f - MathF.Pow(2f - 2f * t, 3f) / 2f;
    public static readonly Func<float, float> OutSine = t => MathF.Sin(t * MathF.PI / 2f);
    public static readonly Func<float, float> InOutSine = t => 0.5f - MathF.Cos(t * MathF.PI) / 2f;
    /// <summary>
    /// Peaks near 1.1 at about t = 0.58, then settles back to 1.
    /// </summary>
    public static readonly Func<float, float> OutBack = t => 1f + 2.7f * MathF.Pow(t - 1f, 3f) + 1.7f * MathF.Pow(t - 1f, 2f);
    public static readonly Func<float, float> OutBounce = Bounce;

    /// <summary>
    /// Each arm after the first shifts t before the second factor reads it: 0.5 becomes -0.045,
    /// which gives about 0.766.
    /// </summary>
    private static float Bounce(float t)
    {
        const float strength = 7.5625f;
        const float length = 2.75f;
        return t switch
        {
            < 1f / length => strength * t * t,
            < 2f / length => strength * (t -= 1.5f / length) * t + 0.75f,
            < 2.5f / length => strength * (t -= 2.25f / length) * t + 0.9375f,
            _ => strength * (t -= 2.625f / length) * t + 0.984375f,
        };
    }
}
