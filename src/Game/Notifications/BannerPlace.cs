namespace MorvaneWorld.Notifications;

/// <summary>
/// Where banners stand, so that they cover no button of the panel or window in front: beside it if there is room, else at the top, because
/// the main buttons are at the bottom. The header of a wide panel has room between the back button and the title.
/// </summary>
public readonly record struct BannerPlace(bool IsBeside, float Width, Vector2 Offset)
{
    /// <summary>The narrowest space in which the text of a banner is legible. A wide window has it on both sides of the screen.</summary>
    private const float MinWidthBeside = (ScreenMetrics.WideWidth - ScreenMetrics.WIDTH) / 2;

    /// <summary>Below the compass and the settings of the map.</summary>
    private const float TopBeside = 480f;

    /// <summary>From the left side of a panel to the space behind its back button.</summary>
    private const float BackButton = 170;

    /// <summary>Half the width of the longest title of a panel.</summary>
    private const float HalfTitle = 280;

    /// <param name="front">The canvas of the panel or window in front.</param>
    /// <param name="room">Width of the canvas with the banners.</param>
    public static BannerPlace Over(UiCanvas? front, float room)
    {
        var card = front?.Object.GetComponent<WindowCard>();
        var covered = card?.Width ?? (front is { Area: CanvasArea.Window } ? room : ScreenMetrics.WIDTH * (front?.ShownWidth ?? 1));
        var beside = (room - covered) / 2;
        if (beside >= MinWidthBeside)
            return new(true, Math.Min(beside, ScreenMetrics.WIDTH), new(0, -TopBeside));
        var besideTitle = Math.Min(covered / 2 - BackButton - HalfTitle, ScreenMetrics.WIDTH);
        if (card is PanelCard && besideTitle >= MinWidthBeside)
            return new(false, besideTitle, new(BackButton + (besideTitle - covered) / 2, -ScreenMetrics.TopSafeOffset));
        var left = card is PanelCard ? Math.Max(0, BackButton - (covered - ScreenMetrics.WIDTH) / 2) : 0;
        return new(false, ScreenMetrics.WIDTH - left, new(left / 2, -ScreenMetrics.TopSafeOffset));
    }

    public void Apply(RectTransform root)
    {
        root.AnchorMin = root.AnchorMax = root.Pivot = IsBeside ? Anchor.TopRight : Anchor.Top;
        root.SizeDelta = new Vector2(Width, 0);
        root.AnchoredPosition = Offset;
    }
}
