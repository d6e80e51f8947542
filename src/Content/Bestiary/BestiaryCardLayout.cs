using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Bestiary;

/// <summary>Shows the picture of a bestiary card above its texts. If the card is low, it stands beside them, above the progress bar.</summary>
internal sealed class BestiaryCardLayout : Component
{
    private const float Low = 500;
    private const float Side = 160;
    private const float BarHeight = 82;

    public required Column Unlocked { get; init; }

    /// <summary>The light, the sign of the rarity and the trophy.</summary>
    public required CardPicture Picture { get; init; }

    /// <summary>The progress bar, and the text in its place.</summary>
    public required RectTransform[] Progress { get; init; }

    public required RectTransform Claim { get; init; }

    public required Column Locked { get; init; }

    /// <summary>The light and the tracks of a monster that the player has not met.</summary>
    public required CardPicture Tracks { get; init; }

    protected override void OnRectChanged()
    {
        var isLow = this.Rect.Height < Low;
        Unlocked.Padding = Locked.Padding = new Edges(isLow ? Side : 0, 0, 0, 0);
        Locked.Along = isLow ? Align.Center : Align.Start;
        foreach (var picture in (ReadOnlySpan<CardPicture>)[Picture, Tracks])
        {
            if (isLow)
                picture.PlaceBesideTexts(Side, BarHeight);
            else
                picture.PlaceAboveTexts();
        }

        foreach (var progress in Progress)
        {
            progress.IgnoresLayout = isLow;
            if (!isLow)
                continue;
            progress.AnchorMin = progress.Pivot = Anchor.BottomLeft;
            progress.AnchorMax = Anchor.BottomRight;
            progress.AnchoredPosition = Vector2.Zero;
            progress.SizeDelta = new Vector2(0, BarHeight);
        }

        Claim.Size = isLow ? new Vector2(230, 62) : new Vector2(294, 74);
        Claim.Pin(isLow ? Anchor.BottomRight : Anchor.Bottom, new Vector2(0, isLow ? BarHeight : 222));
    }
}
