/*
 * Fades a canvas group, where IsOn stands for blocking input and IsDark for the visible dimming,
 * so it can also block without darkening.
 */
namespace MorvaneWorld.Ui;

/// <summary>Dims the screen behind windows. It fades in and out, but blocks input immediately.</summary>
public sealed class ScreenDimmer : Component
{
    private Tween? tween;

    public required UiCanvas Canvas { get; init; }

    public required CanvasGroup Group { get; init; }

    public bool IsOn { get; private set; }

    public bool IsDark { get; private set; }

    public void Toggle(bool isOn, bool isDark = true)
    {
        // IsDark is false whenever it is off, so switching off twice starts no second fade,
        // whatever isDark says.
        if (isOn == IsOn && (isOn && isDark) == IsDark)
            return;
        IsOn = isOn;
        IsDark = isOn && isDark;
        tween?.Kill();
        Group.BlocksPointer = isOn;
        // Needed during both fades; only the end of fading out disables it.
        Canvas.Enabled = true;
        tween = Group.FadeTo(IsDark ? 1f : 0f, GUIConstants.FADE_TIME).OnComplete(() => Canvas.Enabled = IsOn);
    }

    protected override void OnCreated()
    {
        Group.Alpha = 0f;
        Group.BlocksPointer = false;
        Canvas.Enabled = false;
    }
}
