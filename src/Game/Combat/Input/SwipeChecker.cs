namespace MorvaneWorld.Combat;

/// <summary>Detects swipes in four directions from fast pointer movements.</summary>
/// <param name="onSwipeAction">Called for gestures that started outside of UI controls.</param>
/// <param name="onSwipeIgnoreUIAction">Called for gestures that started on a UI control.</param>
public sealed class SwipeChecker(
    IInputController input,
    SwipeSettings settings,
    Action<SwipeDirection>? onSwipeAction,
    Action<SwipeDirection>? onSwipeIgnoreUIAction) : ISwipeChecker
{
    /// <summary>Includes a frame that is exactly as old as the window.</summary>
    private const double Tolerance = 0.001;

    /// <summary>Pointer positions at the end of the last frames, oldest first.</summary>
    private readonly List<(double Time, Vector2 Position)> recent = [];
    private bool allowDetection;
    private bool startedFromUI;

    public IInputController GetInputController() => input;

    public Vector3 GetPointerPosition() => input.PointerPosition;

    public void ResumeDetection() => allowDetection = true;

    public void PauseDetection() => allowDetection = false;

    public bool IsDetecting() => allowDetection;

    public void Update()
    {
        var host = Host.Current;
        host.Input.UseKeysAsTouch();
        if (!input.PointerHeldDownIgnoreUI)
        {
            recent.Clear();
            return;
        }

        // Unscaled time; otherwise small movements would count as swipes in slow motion.
        var now = host.Clock.ScreenTime;
        var path = input.PointerPath;
        if (input.PointerPressedIgnoreUI)
        {
            allowDetection = true;
            startedFromUI = !input.PointerPressed;
            recent.Clear();
        }

        // Without updates, as in a paused fight, a movement was not meant as a swipe.
        var before = now - host.Clock.UnscaledFrameTime;
        if (recent.Count > 0 && recent[^1].Time < before - Tolerance)
            recent.Clear();
        // The press can have happened at any time during the last frame.
        if (recent.Count == 0)
            recent.Add((before, input.RealPointerPosition.AsVector2()));
        while (recent.Count > 1 && now - recent[0].Time > settings.Window + Tolerance)
            recent.RemoveAt(0);

        var position = path.Count > 0 ? path[^1] : recent[^1].Position;
        if (allowDetection && FindMovement(path, settings.MinPointerDistance * host.Screen.DotsPerInch) is { } movement)
        {
            var report = startedFromUI ? onSwipeIgnoreUIAction : onSwipeAction;
            allowDetection = false;
            startedFromUI = false;
            recent.Clear();
            report?.Invoke(DirectionOf(movement));
        }

        recent.Add((now, position));
    }

    /// <summary>Exact diagonals count as horizontal.</summary>
    private static SwipeDirection DirectionOf(Vector2 movement) => MathF.Abs(Vector2.Normalize(movement).Y) < 0.71f
        ? movement.X > 0 ? SwipeDirection.Right : SwipeDirection.Left
        : movement.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down;

    private Vector2? FindMovement(IReadOnlyList<Vector2> path, float distance)
    {
        for (var i = 0; i < path.Count; i++)
        {
            foreach (var (_, from) in recent)
            {
                if (Vector2.Distance(path[i], from) >= distance)
                    return path[i] - from;
            }
        }

        return null;
    }
}
