namespace MorvaneWorld.Dialogues;

/// <summary>
/// Places and widths of the line and its responses, relative to the middle of the lower edge. In a narrow window the responses stand below
/// the line, and in a wide one beside it.
/// </summary>
/// <param name="WindowWidth">In units.</param>
/// <param name="LongestResponse">The width that the longest response needs to stand on one line.</param>
public readonly record struct DialogPlaces(float WindowWidth, float LongestResponse)
{
    public const float NarrowWidth = ScreenMetrics.WIDTH - 2 * 56;
    public const int ResponseHeight = 247;

    private const int Separator = 22, BottomMargin = 105;

    /// <summary>A single response below the line leaves the lower place empty.</summary>
    private const int MinResponsesBelow = 2;

    /// <summary>Distance of the line from the lower edge of a wide window.</summary>
    private const float WideBottom = 176;

    /// <summary>The line's width as a part of half a wide window, and limits that keep the texts at 45 to 60 characters a line.</summary>
    private const float PartOfLine = 0.74f, MaxLineWidth = 1340, MaxResponseWidth = 1240;

    /// <summary>The least widths in a wide window, of short responses and of long ones.</summary>
    private const float MinResponseWidth = 720, MinFullResponseWidth = 920;

    /// <summary>Space to the right of the responses and, at least and at most, to their left in a wide window.</summary>
    private const float SideMargin = 56, MinGap = 44, MaxGap = MinGap + 200;

    /// <summary>The button to continue stands below the line, where the first response would be.</summary>
    public static Vector2 Continue => new(0, BottomOf(MinResponsesBelow - 1));

    /// <summary>Whether the responses stand beside the line.</summary>
    public bool IsWide => WindowWidth >= ScreenMetrics.WideWidth;

    public float LineWidth => IsWide ? Math.Clamp(HalfWidth * PartOfLine, NarrowWidth, MaxLineWidth) : NarrowWidth;

    public float ResponseWidth => IsWide ? Math.Clamp(LongestResponse, MinResponseWidth, FullResponseWidth) : NarrowWidth;

    /// <summary>The place of the element that contains both. It moves to the left if the responses do not fit beside the line.</summary>
    public Vector2 Content => IsWide
        ? new(MathF.Min(0, HalfWidth - LineWidth / 2 - FullResponseWidth), WideBottom - LineBottom(0))
        : Vector2.Zero;

    /// <summary>The width beside the middle of a wide window for half of the line and the responses.</summary>
    private float HalfWidth => WindowWidth / 2 - MinGap - SideMargin;

    /// <summary>The width of long responses.</summary>
    private float FullResponseWidth => Math.Clamp(HalfWidth - LineWidth / 2, MinFullResponseWidth, MaxResponseWidth);

    public Vector2 Line(int responses) => new(0, LineBottom(IsWide ? 0 : responses));

    /// <summary>Responses are arranged from the top, and in a wide window from the lower edge of the line upwards.</summary>
    public Vector2 Response(int index, int count)
    {
        if (!IsWide)
            return new(0, BottomOf(Math.Max(count, MinResponsesBelow) - 1 - index));
        // A larger gap keeps what the speaker holds in view.
        var gap = Math.Clamp(MinGap + (HalfWidth - LineWidth / 2 - ResponseWidth) / 3, MinGap, MaxGap);
        return new((LineWidth + ResponseWidth) / 2 + gap, LineBottom(0) + BottomOf(count - 1 - index) - BottomMargin);
    }

    private static float LineBottom(int responsesBelow) => BottomOf(Math.Max(responsesBelow, MinResponsesBelow));

    /// <summary>The lower edge of what stands on this many responses.</summary>
    private static float BottomOf(int responsesBelow) => BottomMargin + responsesBelow * (ResponseHeight + Separator);
}
