namespace MorvaneWorld.Ui;

/// <summary>
/// Keeps a reward from being closed unread by a player who is still fighting: the button ignores all input until there was time to read, and
/// a series of quick clicks that began earlier.
/// </summary>
public sealed class PressedOnPurpose : ButtonInput
{
    /// <summary>In seconds, including the window's opening animation.</summary>
    private const float ReadingTime = 0.55f;

    /// <summary>Clicks with shorter breaks, in seconds, belong to one series.</summary>
    private const float Break = 0.35f;

    /// <summary>Not in real time: slow frames would stretch the breaks, because each press and release takes a frame.</summary>
    private float sincePress = float.PositiveInfinity;
    private bool isNewSeries;
    private bool isOnPurpose;

    private static bool IsPressBeginning => MainKey.IsPressed || Host.Current.Input.Touches is [{ Phase: TouchPhase.Began }, ..];

    protected override void OnStarted()
    {
        base.OnStarted();
        Button.AcceptsInput = () =>
        {
            // A key is reported in the frame in which it goes down, maybe before this component's update.
            NotePress();
            return isOnPurpose;
        };
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        isNewSeries = isOnPurpose = false;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        sincePress += Host.Current.Clock.UnscaledFrameTime;
        NotePress();
    }

    private void NotePress()
    {
        if (!IsPressBeginning)
            return;
        // Without a press since the button appeared, there was a break only if it has been visible for as long.
        if (sincePress >= Break)
            isNewSeries = VisibleSeconds >= Break;
        isOnPurpose = isNewSeries && VisibleSeconds >= ReadingTime;
        sincePress = 0;
    }
}
