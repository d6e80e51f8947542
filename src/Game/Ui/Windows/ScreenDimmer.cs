namespace MorvaneWorld.Ui;

/// <summary>A dark sheet behind windows. It comes and goes softly, but stops the pointer exactly while it is on.</summary>
public sealed class ScreenDimmer : Component
{
    private Tween? tween;

    public required UiCanvas Canvas { get; init; }

    public required CanvasGroup Group { get; init; }

    public bool IsOn { get; private set; }

    public bool IsDark { get; private set; }

    public void Toggle(bool isOn, bool isDark = true)
    {
        if (isOn == IsOn && (isOn && isDark) == IsDark)
            return;
        (IsOn, IsDark) = (isOn, isOn && isDark);
        tween?.Kill();
        Group.BlocksPointer = isOn;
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
