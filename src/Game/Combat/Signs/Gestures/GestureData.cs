namespace MorvaneWorld.Combat;

/// <summary>One stroke, with at least one point.</summary>
/// <param name="ClosedLine">The stroke ends where it starts, so drawing may start at any of its points.</param>
public sealed record GestureLine(IReadOnlyList<Vector2> Points, bool ClosedLine = false);

/// <summary>A drawing, with at least one stroke.</summary>
public sealed record GestureData(params IReadOnlyList<GestureLine> Lines)
{
    /// <summary>Creates a drawing of one open stroke, or null for fewer than two points.</summary>
    public static GestureData? FromPoints(IReadOnlyList<Vector2> points) => points.Count < 2 ? null : new(new GestureLine([.. points]));
}

/// <summary>A shape that drawings are compared with.</summary>
/// <param name="Id">The slug, for signs.</param>
/// <param name="UseLinesOrder">Whether the strokes must be drawn in this order.</param>
/// <param name="UseLinesDirections">Whether each stroke must be drawn in this direction.</param>
public sealed record GesturePattern(string Id, GestureData Gesture, bool UseLinesOrder = false, bool UseLinesDirections = false);

/// <param name="Gesture">Null when no pattern matches.</param>
public sealed record RecognitionResult(GesturePattern? Gesture, Score Score);
