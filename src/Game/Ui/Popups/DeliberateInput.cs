namespace MorvaneWorld.Ui;

/// <summary>
/// Tells clicks and keys that were meant for what has just appeared from those of a player who is still fighting: there must have been time
/// to read, and neither a series of quick ones that began earlier nor a stroke across the screen counts.
/// </summary>
/// <param name="readingTime">In seconds, including opening animations.</param>
public sealed class DeliberateInput(float readingTime)
{
    /// <summary>Longer than the pauses of somebody who clicks as quickly as they can.</summary>
    public const float QuickPause = 0.35f;

    /// <summary>In inches. Longer than the movement of somebody who clicks in passing, shorter than most blows.</summary>
    private const float StrokeLength = 0.5f;

    /// <summary>In seconds. Longer than a click, shorter than a parry.</summary>
    private const float ClickTime = 0.25f;

    /// <summary>Not in real time: slow frames would stretch the pauses, because each press and release takes a frame.</summary>
    private float sincePress = float.PositiveInfinity;
    private readonly VisibleTime visible = new() { Needed = QuickPause };
    private bool isNewSeries;

    /// <summary>Whether the first press since the new thing appeared was aimed (<see cref="PointerInput.IsAimed"/>). Null before it.</summary>
    private bool? isAimed;

    private bool isDeliberate;
    private Vector2 pressedAt;

    /// <summary>Presses with shorter pauses, in seconds, belong to one series.</summary>
    public float Pause { get; set; } = QuickPause;

    /// <summary>Time in seconds after which even a player who presses without a pause has noticed the new thing.</summary>
    public float NoticedTime { get; init; } = float.PositiveInfinity;

    /// <summary>Time in seconds after which presses count if the first one was aimed at something that has appeared.</summary>
    public float AimingTime { get; init; } = float.PositiveInfinity;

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

    /// <summary>Whether the latest press with the pointer was a stroke or was held, as in a fight.</summary>
    public bool IsFighting { get; private set; }

    private static bool IsPressBeginning =>
        MainKey.IsPressed || Shortcut.PressedNumber is not null || Host.Current.Input.Touches is [{ Phase: TouchPhase.Began }, ..];

    /// <summary>Buttons that cover the screen are released where they were pressed, wherever the pointer has moved.</summary>
    private bool IsStroke => Host.Current is { Input.Touches: [{ Phase: TouchPhase.Ended } touch, ..], Screen.DotsPerInch: var dotsPerInch }
        && Vector2.Distance(touch.Position, pressedAt) >= StrokeLength * dotsPerInch;

    /// <summary>Something new appears.</summary>
    public void Reset()
    {
        visible.Restart();
        isNewSeries = isDeliberate = false;
        isAimed = null;
    }

    /// <summary>To be called in every frame.</summary>
    /// <param name="isVisible">Whether the player can see what the input would be for.</param>
    public void Update(bool isVisible)
    {
        visible.Update(isVisible);
        if (!isVisible)
            isAimed = null;
        sincePress += Host.Current.Clock.UnscaledFrameTime;
        if (Host.Current.Input.Touches is [{ Phase: TouchPhase.Ended }, ..])
            IsFighting = IsStroke || sincePress > ClickTime;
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

        // Without a press since it appeared, there was a pause only if it has been visible for long enough.
        if (sincePress >= Pause)
            isNewSeries = visible.Seconds >= Math.Min(Pause, readingTime);
        isDeliberate = visible.Seconds >= NoticedTime
            || isNewSeries && visible.Seconds >= readingTime
            || isAimed == true && visible.Seconds >= AimingTime;
        sincePress = 0;
    }
}
