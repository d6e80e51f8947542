namespace MorvaneWorld.Ui;

/// <summary>Moves an element down on short screens, or only its upper edge if it fills its parent.</summary>
public sealed class RectTransformPositionHelper : Component
{
    public required float NormalPosition { get; init; }

    public required float LowerPosition { get; init; }

    public bool IsStretched { get; init; } = true;

    public void AdjustPosition()
    {
        var position = ScreenMetrics.IsLowRes ? LowerPosition : NormalPosition;
        var rect = this.Rect;
        if (IsStretched)
        {
            rect.OffsetMin = new(0, 0);
            rect.OffsetMax = new(0, -position);
        }
        else
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = position };
    }
}
