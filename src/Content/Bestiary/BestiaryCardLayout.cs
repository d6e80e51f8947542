using MorvaneWorld.Bestiary;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Bestiary;

/// <summary>
/// Makes the picture of a bestiary card as large as its height allows. It stands above the texts. If that would leave too little of it, it
/// stands beside them, above the progress bar.
/// </summary>
internal sealed class BestiaryCardLayout : Component
{
    private const float Low = 600;
    private const float TooLowForPictureAboveTexts = 380;
    private const float Margins = 48;
    private const float TitleHeight = 56;
    private const float BarHeight = 82;
    private const float Side = 162;

    public required Column Unlocked { get; init; }

    /// <summary>The light, the sign of the rarity and the trophy.</summary>
    public required CardPicture Picture { get; init; }

    public required TrophySpriteRefresher Badge { get; init; }

    /// <summary>The name of the knowledge level. If there is no room for it, only the level's badge is visible.</summary>
    public required SceneObject Level { get; init; }

    /// <summary>The progress bar, and the text in its place.</summary>
    public required RectTransform[] Progress { get; init; }

    public required RectTransform Claim { get; init; }

    public required RectTransform Unread { get; init; }

    public required Column Locked { get; init; }

    /// <summary>The light and the tracks of a monster that the player has not met.</summary>
    public required CardPicture Tracks { get; init; }

    protected override void OnRectChanged()
    {
        var height = this.Rect.Height;
        var isLow = height < Low;
        var isBeside = height < TooLowForPictureAboveTexts;
        Unlocked.Padding = new Edges(isBeside ? Side : 0, isLow && !isBeside ? -10 : 0, 0, 0);
        Locked.Padding = new Edges(isBeside ? Side : 0, 0, 0, 0);
        Locked.Along = isLow ? Align.Center : Align.Start;
        Level.ActiveSelf = isBeside || !isLow;
        foreach (var picture in (ReadOnlySpan<CardPicture>)[Picture, Tracks])
        {
            if (isBeside)
                picture.PlaceBesideTexts(height - Margins - BarHeight, Side, BarHeight);
            else if (isLow)
                picture.PlaceAboveTexts(height - Margins - BarHeight - TitleHeight);
            else
                picture.PlaceAboveTexts();
        }

        // Smaller beside the texts, where it would cover the monster.
        Badge.TrophyImage.Rect.Size = Badge.Rect.Size = new Vector2(isBeside ? 52 : 84);
        Badge.Rect.Pin(Anchor.TopLeft, isBeside ? new Vector2(-16, 16) : new Vector2(-10, 6));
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

        Claim.Size = isLow ? new Vector2(220, 56) : new Vector2(294, 74);
        Claim.Pin(
            isBeside ? Anchor.BottomRight : Anchor.Bottom,
            new Vector2(0, isBeside ? BarHeight + 8 : isLow ? BarHeight + TitleHeight + 14 : 222));
        // The name reaches the upper corner if it stands beside the picture.
        Unread.Pin(isBeside ? Anchor.BottomRight : Anchor.TopRight, isBeside ? new Vector2(-22, BarHeight + 40) : new Vector2(-18, -18));
    }
}
