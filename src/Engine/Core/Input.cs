using System.Numerics;

namespace MorvaneWorld.Engine;

/// <summary>
/// What the player's hands do, frame by frame, in pixels of the <see cref="Screen"/>. The window reports every event as
/// it comes; a press and its release that fall into one slow frame are spread over two, so no click is ever lost.
/// </summary>
public sealed class Input
{
    private readonly Queue<(bool Down, Vector2 Position)> buttonEvents = new();
    private readonly List<Touch> touches = new(1);
    private readonly HashSet<Key> held = [];
    private readonly HashSet<Key> pressed = [];
    private readonly List<Key> pressedNext = [];
    private readonly List<(Key Key, bool Repeated)> typedKeys = [];
    private readonly List<(Key, bool)> typedKeysNext = [];
    private string typedNext = "";
    private Vector2? secondaryNext;
    private Vector2 pointer;
    private float wheelNext;
    private bool isDown;
    private int touchId;

    /// <summary>The finger on the screen, if there is one. An ended touch stays for exactly one frame.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>Where the mouse is, pressed or not.</summary>
    public Vector2 PointerPosition => pointer;

    /// <summary>0.1 for each notch of this frame, positive away from the hand.</summary>
    public float Wheel { get; private set; }

    /// <summary>Text typed in this frame, accents put together.</summary>
    public string TypedText { get; private set; } = "";

    /// <summary>Keys pressed in this frame in their order, with those that repeat because they are held.</summary>
    public IReadOnlyList<(Key Key, bool Repeated)> TypedKeys => typedKeys;

    /// <summary>The second button went down here in this frame.</summary>
    public Vector2? SecondaryClick { get; private set; }

    /// <summary>Set while a text field listens: keys then write instead of steering the game.</summary>
    public bool TextHasFocus { get; set; }

    /// <summary>Reads and writes the system's clipboard; a plain text in memory when there is none.</summary>
    public IClipboard Clipboard { get; set; } = new MemoryClipboard();

    public bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public bool IsPressed(Key key) => pressed.Contains(key);

    /// <summary>Whoever has answered a key keeps it from those that look later in this frame.</summary>
    public void Take(Key key) => pressed.Remove(key);

    public void MovePointer(Vector2 position) => pointer = position;

    public void PressPointer(Vector2 position) => buttonEvents.Enqueue((true, position));

    public void ReleasePointer(Vector2 position) => buttonEvents.Enqueue((false, position));

    public void ClickSecondary(Vector2 position) => secondaryNext = position;

    public void TurnWheel(float notches) => wheelNext += notches * 0.1f;

    public void Type(string text) => typedNext += text;

    public void PressKey(Key key, bool repeated = false)
    {
        typedKeysNext.Add((key, repeated));
        if (!repeated)
            pressedNext.Add(key);
        held.Add(key);
    }

    public void ReleaseKey(Key key) => held.Remove(key);

    /// <summary>The window lost the keyboard: nothing is held any more.</summary>
    public void ReleaseAll()
    {
        held.Clear();
        if (isDown || buttonEvents.Count > 0)
            ReleasePointer(pointer);
    }

    internal void BeginFrame()
    {
        (Wheel, wheelNext) = (wheelNext, 0f);
        (TypedText, typedNext) = (typedNext, "");
        (SecondaryClick, secondaryNext) = (secondaryNext, null);
        pressed.Clear();
        pressed.UnionWith(pressedNext);
        pressedNext.Clear();
        typedKeys.Clear();
        typedKeys.AddRange(typedKeysNext);
        typedKeysNext.Clear();
        AdvanceTouch();
    }

    private void AdvanceTouch()
    {
        var last = touches.Count > 0 && touches[0].Phase != TouchPhase.Ended ? touches[0] : (Touch?)null;
        touches.Clear();
        // Presses while down and releases while up are left-overs of a lost focus.
        while (buttonEvents.TryPeek(out var odd) && odd.Down == isDown)
            buttonEvents.Dequeue();

        if (buttonEvents.TryDequeue(out var change))
        {
            isDown = change.Down;
            touches.Add(isDown
                ? new Touch(++touchId, change.Position, Vector2.Zero, TouchPhase.Began)
                : new Touch(touchId, change.Position, change.Position - (last?.Position ?? change.Position), TouchPhase.Ended));
        }
        else if (isDown && last is { } touch)
        {
            var delta = pointer - touch.Position;
            touches.Add(new Touch(touchId, pointer, delta, delta == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved));
        }
    }
}
