/*
 * Fades a panel out only while two conditions hold together: the window is wide, and the window
 * shown last hides panels. Signals set the second, and Arrange applies both.
 */
namespace MorvaneWorld.Ui;

/// <summary>Hides a panel in a wide window while a window takes its place. Belongs on the panel's canvas.</summary>
public sealed class PanelBehindWindows : WindowLayout
{
    private bool isReplaced;
    private bool isHidden;

    public required CanvasGroup Group { get; init; }

    public required ScreenEntrance Entrance { get; init; }

    protected override void Arrange()
    {
        // Acts only on a change, so repeated calls do not replay the entrance.
        if (isHidden == (isReplaced && ScreenMetrics.IsWide))
            return;
        isHidden = !isHidden;
        if (!isHidden)
        {
            Entrance.Play();
            return;
        }

        // An entrance still running could otherwise raise the alpha again.
        Host.Current.Tweens.Kill(Entrance);
        Group.Alpha = 0;
    }

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<WindowShownSignal>(shown => SetReplaced(shown.Window.HidesPanel));
        signalBus.Subscribe<AllWindowsClosedSignal>(() => SetReplaced(false));
    }

    private void SetReplaced(bool value)
    {
        isReplaced = value;
        Arrange();
    }
}
