namespace MorvaneWorld.Engine;

/// <summary>
/// Pointer and keyboard state of the current frame, in pixels of the <see cref="Screen"/>. The window reports events as they arrive; a
/// press and release within one frame are spread over two, so that no click is lost.
/// </summary>
public sealed class Input
{
    /// <summary>In seconds. Longer than the pauses of somebody who clicks as quickly as they can.</summary>
    public const float QuickPause = 0.35f;

    /// <summary>Length of the swipe that an arrow key simulates, so that it ends outside any button under the pointer.</summary>
    private const float KeyFlick = 400f;

    /// <summary>
    /// Number of touches that can wait for their frames. Without a limit, quick clicks in slow frames would go on long after the last one.
    /// </summary>
    private const int MaxWaiting = 4;

    /// <summary>A swipe over a touchpad has ended when it has not turned the wheel for this long, in seconds.</summary>
    private const float SwipePause = 0.15f;

    private readonly Queue<(TouchPhase Phase, Vector2 Position)> touchEvents = new();
    private readonly List<Vector2> touchPath = [];
    private readonly List<Touch> touches = new(2);
    private readonly Dictionary<Key, Key> heldByPlace = [];
    private readonly HashSet<Key> pressed = [];
    private readonly List<Key> pressedNext = [];
    private List<KeyPress> typedKeys = [];
    private readonly List<KeyPress> typedKeysNext = [];
    private string typedNext = "";
    private Vector2? secondaryNext;
    private Vector2 pointer;
    private float wheelNext;
    private float wheelRest = SwipePause;
    private bool isSwipe;
    private bool hasFraction;
    private bool isDown;
    private bool isDownAfterEvents;
    private bool wasPress;
    private bool isFinger;
    private Vector2? secondFinger;
    private Vector2? secondFingerBefore;
    private bool keysTouch;
    private bool keysSteer;
    private bool spaceTouches;
    private bool isSpaceLifted;
    private int touchId;

    /// <summary>
    /// The current touch and an optional second one. When the first ends, it is reported for exactly one more frame, alone.
    /// </summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>All positions of the touch during this frame, including press and release.</summary>
    public IReadOnlyList<Vector2> TouchPath => touchPath;

    /// <summary>The position of the mouse, pressed or not.</summary>
    public Vector2 PointerPosition => pointer;

    /// <summary>Whether the mouse has left the window. <see cref="PointerPosition"/> is then the last one inside.</summary>
    public bool IsPointerOutside { get; private set; }

    /// <summary>0.1 per notch in this frame, positive when turned away from the user. A swipe over a touchpad turns it by many fractions.</summary>
    public float Wheel { get; private set; }

    /// <summary>
    /// How many movements of the wheel began in this frame, with the sign of <see cref="Wheel"/>. Each notch of a mouse is one, and so is a
    /// whole swipe with its momentum.
    /// </summary>
    public int WheelSteps { get; private set; }

    /// <summary>
    /// Seconds since the latest press of a key or the pointer before this frame. Slow frames count as <see cref="Clock.MaxFrameTime"/>,
    /// because each press and release takes one.
    /// </summary>
    public float Pause { get; private set; } = float.PositiveInfinity;

    /// <summary>Text typed in this frame, after composing accents.</summary>
    public string TypedText { get; private set; } = "";

    /// <summary>Keys pressed in this frame in order, including automatic repeats.</summary>
    public IReadOnlyList<KeyPress> TypedKeys => typedKeys;

    /// <summary>Position of a click with the secondary button in this frame.</summary>
    public Vector2? SecondaryClick { get; private set; }

    /// <summary>Set while a text field has the focus: keys then enter text instead of controlling the game.</summary>
    public bool TextHasFocus { get; set; }

    /// <summary>The system's clipboard, or an in-memory substitute if there is none.</summary>
    public IClipboard Clipboard { get; set; } = new MemoryClipboard();

    public bool IsHeld(Key key) => heldByPlace.ContainsValue(key);

    /// <summary>Whether the key is down that has this place on an American keyboard, whatever letter the player's layout has there.</summary>
    public bool IsHeldAt(Key place) => heldByPlace.ContainsKey(place);

    /// <summary>Whether the key went down in this frame.</summary>
    public bool IsPressed(Key key) => pressed.Contains(key);

    /// <summary>Marks a key press as handled, so that it is ignored for the rest of the frame.</summary>
    public void MarkHandled(Key key)
    {
        pressed.Remove(key);
        // A new list, because this may be called while somebody goes through the keys.
        typedKeys = typedKeys.FindAll(press => press.Key != key);
    }

    /// <summary>For this frame, arrow keys simulate swipes and Space a held touch at the position of the pointer.</summary>
    public void UseKeysAsTouch() => keysTouch = true;

    /// <summary>
    /// For this frame, the keys at the places of W, A, S and D can only be held: their letters, such as O in some layouts, press nothing.
    /// </summary>
    public void UseKeysToSteer() => keysSteer = true;

    public void MovePointer(Vector2 position)
    {
        pointer = position;
        IsPointerOutside = false;
        if (isDownAfterEvents)
            touchEvents.Enqueue((TouchPhase.Moved, position));
    }

    public void LeaveWindow() => IsPointerOutside = true;

    /// <param name="finger">True for the first touch on a touch screen, false for the mouse.</param>
    public void PressPointer(Vector2 position, bool finger = false)
    {
        isFinger = finger;
        if (isDownAfterEvents)
            return;
        isDownAfterEvents = true;
        if (touchEvents.Count(waiting => waiting.Phase == TouchPhase.Began) == MaxWaiting)
        {
            // Two, so that swipes to and fro still alternate.
            DropOldestWaiting();
            DropOldestWaiting();
        }

        touchEvents.Enqueue((TouchPhase.Began, position));
    }

    public void ReleasePointer(Vector2 position) => EndTouch(TouchPhase.Ended, position);

    /// <summary>Sets the position of the second touch on a touch screen; null when it is lifted.</summary>
    public void PutSecondFinger(Vector2? position) => secondFinger = position;

    public void ClickSecondary(Vector2 position) => secondaryNext = position;

    public void TurnWheel(float notches)
    {
        wheelNext += notches * 0.1f;
        hasFraction |= !float.IsInteger(notches);
    }

    public void Type(string text) => typedNext += text;

    /// <param name="key">For letters, the one that the player's layout has there. None for a key without a use of its own.</param>
    /// <param name="place">The key that an American keyboard has there, if it is another one.</param>
    public void PressKey(Key key, bool repeated = false, Key? place = null)
    {
        var at = place ?? key;
        typedKeysNext.Add(new KeyPress(
            key,
            repeated,
            WithControl: IsHeld(Key.LeftControl) || IsHeld(Key.RightControl),
            WithShift: IsHeld(Key.LeftShift) || IsHeld(Key.RightShift)));
        if (!repeated && key != Key.None && !(keysSteer && at is Key.W or Key.A or Key.S or Key.D))
            pressedNext.Add(key);
        heldByPlace[at] = key;
        if (keysTouch && !repeated && !TextHasFocus)
            TouchByKey(key);
    }

    public void ReleaseKey(Key place)
    {
        heldByPlace.Remove(place);
        if (place != Key.Space || !spaceTouches)
            return;
        spaceTouches = false;
        isSpaceLifted = true;
        ReleasePointer(pointer);
    }

    /// <summary>
    /// Cancels all presses, for example because the window lost the keyboard focus: no key or button is held any more, and what was pressed
    /// does nothing.
    /// </summary>
    public void CancelAll()
    {
        // Some systems release the keys before they report the loss.
        if (isSpaceLifted && !isDownAfterEvents)
            CancelLastRelease();
        heldByPlace.Clear();
        spaceTouches = false;
        secondFinger = null;
        if (isDown)
        {
            EndTouch(TouchPhase.Canceled, pointer);
            return;
        }

        // No frame has seen these touches yet.
        touchEvents.Clear();
        isDownAfterEvents = false;
    }

    internal void BeginFrame(float frameTime)
    {
        AdvanceWheel(frameTime);
        TypedText = typedNext;
        typedNext = "";
        SecondaryClick = secondaryNext;
        secondaryNext = null;
        pressed.Clear();
        pressed.UnionWith(pressedNext);
        pressedNext.Clear();
        typedKeys.Clear();
        typedKeys.AddRange(typedKeysNext);
        typedKeysNext.Clear();
        keysTouch = false;
        keysSteer = false;
        isSpaceLifted = false;
        AdvanceTouch();
        AdvanceSecondFinger();
        Pause = wasPress ? frameTime : Pause + frameTime;
        wasPress = pressed.Count > 0 || touches is [{ Phase: TouchPhase.Began }, ..];
    }

    private void EndTouch(TouchPhase phase, Vector2 position)
    {
        // Ignore a release after the press was cancelled.
        if (!isDownAfterEvents)
            return;
        isDownAfterEvents = false;
        touchEvents.Enqueue((phase, position));
    }

    private void CancelLastRelease()
    {
        for (var left = touchEvents.Count; left > 0; left--)
        {
            var next = touchEvents.Dequeue();
            touchEvents.Enqueue(left == 1 && next.Phase == TouchPhase.Ended ? next with { Phase = TouchPhase.Canceled } : next);
        }
    }

    /// <summary>Removes the first touch that has not begun yet, from its press to its release.</summary>
    private void DropOldestWaiting()
    {
        var hasBegun = false;
        var hasEnded = false;
        for (var i = touchEvents.Count; i > 0; i--)
        {
            var next = touchEvents.Dequeue();
            hasBegun |= next.Phase == TouchPhase.Began;
            if (!hasBegun || hasEnded)
                touchEvents.Enqueue(next);
            hasEnded |= hasBegun && next.Phase is TouchPhase.Ended or TouchPhase.Canceled;
        }
    }

    private void TouchByKey(Key key)
    {
        if (key == Key.Space && !isDownAfterEvents)
        {
            spaceTouches = true;
            PressPointer(pointer);
        }

        var flick = KeyFlick * key switch
        {
            Key.Up => Vector2.UnitY,
            Key.Down => -Vector2.UnitY,
            Key.Left => -Vector2.UnitX,
            Key.Right => Vector2.UnitX,
            _ => Vector2.Zero,
        };
        if (flick == Vector2.Zero)
            return;

        // A held touch is lifted for the swipe and pressed again afterwards.
        var wasDown = isDownAfterEvents;
        ReleasePointer(pointer);
        PressPointer(pointer);
        touchEvents.Enqueue((TouchPhase.Moved, pointer + flick));
        ReleasePointer(pointer + flick);
        if (wasDown)
            PressPointer(pointer);
    }

    private void AdvanceWheel(float frameTime)
    {
        Wheel = wheelNext;
        wheelNext = 0f;
        WheelSteps = 0;
        if (Wheel == 0f)
        {
            wheelRest += frameTime;
            return;
        }

        var goesOn = wheelRest < SwipePause;
        wheelRest = 0f;
        isSwipe = hasFraction || isSwipe && goesOn;
        hasFraction = false;
        WheelSteps = !isSwipe ? (int)MathF.Round(Wheel * 10f) : goesOn ? 0 : MathF.Sign(Wheel);
    }

    private void AdvanceTouch()
    {
        var last = isDown ? touches[0].Position : default;
        touches.Clear();
        touchPath.Clear();
        if (!isDown)
        {
            if (!touchEvents.TryDequeue(out var press))
                return;
            isDown = true;
            touches.Add(new Touch(++touchId, press.Position, Vector2.Zero, TouchPhase.Began) { IsFinger = isFinger });
            touchPath.Add(press.Position);
            TakeMoves();
            return;
        }

        TakeMoves();
        if (touchEvents.TryDequeue(out var release))
        {
            isDown = false;
            touches.Add(new Touch(touchId, release.Position, release.Position - last, release.Phase) { IsFinger = isFinger });
            touchPath.Add(release.Position);
        }
        else
        {
            touches.Add(
                new Touch(touchId, pointer, pointer - last,
                    pointer == last ? TouchPhase.Stationary : TouchPhase.Moved)
                { IsFinger = isFinger });
        }
    }

    private void AdvanceSecondFinger()
    {
        var before = secondFingerBefore;
        secondFingerBefore = isDown ? secondFinger : null;
        if (secondFingerBefore is not { } now)
            return;
        var phase = before is null ? TouchPhase.Began : before == now ? TouchPhase.Stationary : TouchPhase.Moved;
        touches.Add(new Touch(-touchId, now, now - (before ?? now), phase) { IsFinger = true });
    }

    private void TakeMoves()
    {
        while (touchEvents.TryPeek(out var next) && next.Phase == TouchPhase.Moved)
            touchPath.Add(touchEvents.Dequeue().Position);
    }
}
