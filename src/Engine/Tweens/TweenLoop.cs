/*
 * Holds the running tweens, which add themselves on construction, and advances them by scaled or
 * unscaled frame time. Killing by target only marks tweens as done; the next Advance removes them.
 */
namespace MorvaneWorld.Engine;

/// <summary>Updates every tween once a frame.</summary>
public sealed class TweenLoop
{
    private readonly LiveList<Tween> tweens = new();

    /// <summary>
    /// Includes tweens that have been killed but not yet removed.
    /// </summary>
    public int Count => tweens.Count;

    public void Kill(object target)
    {
        foreach (var tween in tweens)
        {
            if (ReferenceEquals(tween.Target, target))
                tween.Kill();
        }
    }

    public void KillAll()
    {
        foreach (var tween in tweens)
            tween.Kill();
        tweens.Clear();
    }

    internal void Add(Tween tween) => tweens.Add(tween);

    internal void Advance(Clock clock)
    {
        foreach (var tween in tweens)
        {
            try
            {
                tween.Advance(tween.IsUnscaled ? clock.UnscaledFrameTime : clock.FrameTime);
            }
            catch (Exception exception)
            {
                // A tween whose callback throws is logged and ended, so the others still advance.
                Log.Exception(exception, "a tween");
                tween.Kill();
            }

            if (tween.IsDone)
                tweens.Remove(tween);
        }
    }
}
