namespace MorvaneWorld.Combat;

/// <summary>One stroke, with at least one point.</summary>
/// <param name="ClosedLine">It ends where it began, and may be begun anywhere.</param>
public sealed record GestureLine(IReadOnlyList<Vector2> Points, bool ClosedLine = false);

/// <summary>A drawing, with at least one stroke.</summary>
public sealed record GestureData(params IReadOnlyList<GestureLine> Lines)
{
    /// <summary>One open stroke through the points; null for fewer than two.</summary>
    public static GestureData? FromPoints(IReadOnlyList<Vector2> points) => points.Count < 2 ? null : new(new GestureLine([.. points]));
}

/// <summary>A shape to look for.</summary>
/// <param name="Id">For a sign, its slug.</param>
/// <param name="UseLinesOrder">The strokes must be drawn in this order.</param>
/// <param name="UseLinesDirections">Each stroke must be drawn in this direction.</param>
public sealed record GesturePattern(string Id, GestureData Gesture, bool UseLinesOrder = false, bool UseLinesDirections = false);

/// <param name="Gesture">Null when no pattern comes into question.</param>
public sealed record RecognitionResult(GesturePattern? Gesture, Score Score);
