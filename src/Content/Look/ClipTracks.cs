namespace MorvaneWorld.Content.Look;

/// <summary>Tracks for the clips of UI animators. Keys are (seconds, value), joined by a smooth curve.</summary>
public static class ClipTracks
{
    public static Clip Fades(this Clip clip, CanvasGroup group, params (float, float)[] keys) =>
        clip.Along(() => group.Alpha, alpha => group.Alpha = alpha, Curve.Smooth(keys));

    public static Clip Scales(this Clip clip, Component element, params (float, float)[] keys) =>
        clip.Along(() => element.Transform.LocalScale.X, size => element.Transform.LocalScale = new(size, size, 1), Curve.Smooth(keys));

    /// <summary>Moves the element relative to its position in the layout, by <paramref name="way"/> times the keys' value.</summary>
    public static Clip Shifts(this Clip clip, Component element, Vector2 way, params (float, float)[] keys)
    {
        var curve = Curve.Smooth(keys);
        return clip.Along(() => element.Rect.Shift, shift => element.Rect.Shift = shift, time => way * curve.Evaluate(time), Vector2.Lerp);
    }

    /// <summary>Activates one of several pages, or none, at the start of the clip.</summary>
    public static Clip Opens(this Clip clip, Component? page, IReadOnlyList<Component> pages) => clip.Call(0, () =>
    {
        foreach (var other in pages)
            other.Object.ActiveSelf = other == page;
    });

    public static AnimatorPlan Looping(Clip clip)
    {
        var plan = new AnimatorPlan();
        plan.Layer("Base").State(clip.Name, clip);
        return plan;
    }

    /// <summary>An animator in unscaled time, with a state and a trigger per clip.</summary>
    public static Animator Playing(params Clip[] clips) => new(AnimatorPlan.ByTriggers(clips)) { IsUnscaled = true };
}
