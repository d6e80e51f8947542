namespace MorvaneWorld.Ui;

/// <summary>
/// Tells clicks and keys that were meant for what has just appeared from those of a player who is still fighting: there must have been time
/// to read, and neither a series of quick ones that began earlier nor a stroke across the screen counts.
/// </summary>
public sealed class DeliberateInput
{
    /// <summary>In inches. Longer than the movement of somebody who clicks in passing, shorter than most blows.</summary>
    private const float StrokeLength = 0.5f;

    private readonly VisibleTime visible = new() { Needed = PressTimes.QuickPause };

    /// <summary>Counts slow frames in full, as long as they are, so that nobody waits for longer with them.</summary>
    private readonly VisibleTime noticed = new();

    /// <summary>Not in real time: slow frames would stretch the pauses, because each press and release takes a frame.</summary>
    private double pressTime = double.NegativeInfinity;

    /// <summary>Before the latest press.</summary>
    private double pause;
    private bool isNewSeries;

    /// <summary>Whether the first press since the new thing appeared was aimed (<see cref="PointerInput.IsAimed"/>). Null before it.</summary>
    private bool? isAimed;

    private bool isDeliberate;
    private Vector2 pressedAt;

    public required PressTimes Times
    {
        get;
        set
        {
            field = value;
            noticed.Needed = value.Noticed;
        }
    }

    /// <summary>Whether the current or latest press is accepted.</summary>
    public bool IsDeliberate
    {
        get
        {
            // A press is reported in the frame in which it happens, maybe before this frame's update.
            NotePress();
            return isDeliberate && !IsStroke;
        }
    }

    /// <summary>Whether the latest press was a stroke. Not a held one: a slow hand holds the button for as long as a short parry.</summary>
    public bool IsFighting { get; private set; }

    private static double Now => Host.Current.Clock.ScreenTime;

    private static bool IsPressBeginning =>
        MainKey.IsPressed || Shortcut.PressedNumber is not null || Host.Current.Input.Touches is [{ Phase: TouchPhase.Began }, ..];

    /// <summary>Buttons that cover the screen are released where they were pressed, wherever the pointer has moved.</summary>
    private bool IsStroke => Host.Current is { Input.Touches: [{ Phase: TouchPhase.Ended } touch, ..], Screen.DotsPerInch: var dotsPerInch }
        && Vector2.Distance(touch.Position, pressedAt) >= StrokeLength * dotsPerInch;

    /// <summary>Something new appears.</summary>
    public void Reset()
    {
        visible.Restart();
        noticed.Restart();
        isNewSeries = isDeliberate = false;
        isAimed = null;
    }

    /// <summary>To be called in every frame.</summary>
    /// <param name="isVisible">Whether the player can see what the input would be for.</param>
    public void Update(bool isVisible)
    {
        visible.Update(isVisible);
        noticed.Update(isVisible);
        if (!isVisible)
            (isNewSeries, isAimed) = (false, null);
        if (Host.Current.Input.Touches is [{ Phase: TouchPhase.Ended }, ..])
            IsFighting = IsStroke;
        NotePress();
    }

    private void NotePress()
    {
        if (!IsPressBeginning)
            return;
        if (Host.Current.Input.Touches is [{ Phase: TouchPhase.Began } touch, ..])
        {
            pressedAt = touch.Position;
            if (visible.IsRunning)
                isAimed ??= Host.Current.Ui.Pointer.IsAimed;
        }
        else
            IsFighting = false;

        if (pressTime != Now)
            pause = Now - pressTime;
        pressTime = Now;
        // Without a press since it appeared, there was a pause only if it has been visible for long enough.
        if (pause >= Times.Pause)
            isNewSeries = visible.Seconds >= Math.Min(Times.Pause, Times.Reading);
        isDeliberate = noticed.IsEnough
            || isNewSeries && visible.Seconds >= Times.Reading
            || isAimed == true && visible.Seconds >= Times.Aimed;
    }
}
