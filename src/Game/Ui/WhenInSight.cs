namespace MorvaneWorld.Ui;

/// <summary>
/// Delays an animation until the player can see its element: no window, panel, banner, fade or disabled canvas hides it. It has to be fully
/// opaque, so what is always translucent would wait forever.
/// </summary>
public sealed class WhenInSight : Component
{
    private Action? waiting;
    private float delay;
    private float seconds;

    /// <param name="animation">Replaces one of the same element that is still waiting.</param>
    /// <param name="delay">
    /// How long the element has to be in sight before, in seconds. Between two banners, or before a window that was just requested, it is in
    /// sight for a few frames only. 0 for what must not be seen before its animation.
    /// </param>
    public static void Play(Component element, Action animation, float delay = 0.3f)
    {
        var sight = element.GetComponent<WhenInSight>() ?? element.Object.Add<WhenInSight>();
        sight.waiting = animation;
        sight.delay = delay;
        sight.seconds = 0;
    }

    protected override void OnUpdate()
    {
        if (waiting is not { } animation)
            return;
        if (!UserInterface.IsShown(this.Rect, out var alpha) || alpha < 1 || Host.Current.Ui.IsCovered(this.Rect))
        {
            seconds = 0;
            return;
        }

        seconds += Host.Current.Clock.UnscaledFrameTime;
        if (seconds < delay)
            return;
        waiting = null;
        animation();
    }
}
