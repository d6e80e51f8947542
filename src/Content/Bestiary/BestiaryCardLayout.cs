using MorvaneWorld.Bestiary;

namespace MorvaneWorld.Content.Bestiary;

/// <summary>
/// Makes the picture of a bestiary card as large as its height allows. It stands above the texts. If that would leave too little of it, it
/// stands beside them, above the progress bar.
/// </summary>
internal sealed class BestiaryCardLayout : Component
{
    private const float MinHighHeight = 600;
    private const float MinLowHeight = 380;
    private const float Margins = 48;
    private const float TitleHeight = 56;
    private const float BarHeight = 82;

    private static readonly Form High = new()
    {
        Badge = (Size: 84, new Place(Anchor.TopLeft, new(-10, 6))),
        Claim = (Size: new(294, 74), new Place(Anchor.Bottom, new(0, 222))),
        Unread = new Place(Anchor.TopRight, new(-18, -18)),
        ShowsLevel = true,
    };

    private static readonly Form Low = new()
    {
        BelowPicture = BarHeight + TitleHeight,
        TopPadding = -10,
        Badge = High.Badge,
        Claim = (Size: new(220, 56), new Place(Anchor.Bottom, new(0, BarHeight + TitleHeight + 14))),
        Unread = High.Unread,
    };

    private static readonly Form Beside = new()
    {
        BelowPicture = BarHeight,
        Side = 162,
        // Smaller, because it would cover the monster.
        Badge = (Size: 52, new Place(Anchor.TopLeft, new(-16, 16))),
        Claim = (Low.Claim.Size, new Place(Anchor.BottomRight, new(0, BarHeight + 8))),
        // The name reaches the upper corner.
        Unread = new Place(Anchor.BottomRight, new(-22, BarHeight + 40)),
        ShowsLevel = true,
    };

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
        var form = height < MinLowHeight ? Beside : height < MinHighHeight ? Low : High;
        Unlocked.Padding = new Edges(form.Side, form.TopPadding, 0, 0);
        Locked.Padding = new Edges(form.Side, 0, 0, 0);
        Locked.Along = form == High ? Align.Start : Align.Center;
        Level.ActiveSelf = form.ShowsLevel;
        foreach (var picture in (ReadOnlySpan<CardPicture>)[Picture, Tracks])
        {
            if (form.BelowPicture is not { } below)
                picture.PlaceAboveTexts();
            else if (form.Side > 0)
                picture.PlaceBesideTexts(height - Margins - below, form.Side, below);
            else
                picture.PlaceAboveTexts(height - Margins - below);
        }

        foreach (var progress in Progress)
        {
            progress.IgnoresLayout = form != High;
            if (form != High)
                progress.Dock(Anchor.Bottom, BarHeight);
        }

        Badge.TrophyImage.Rect.Size = Badge.Rect.Size = new Vector2(form.Badge.Size);
        form.Badge.Place.Pin(Badge.Rect);
        Claim.Size = form.Claim.Size;
        form.Claim.Place.Pin(Claim);
        form.Unread.Pin(Unread);
    }

    private sealed record Place(Vector2 Anchor, Vector2 Offset)
    {
        public void Pin(RectTransform part) => part.Pin(Anchor, Offset);
    }

    private sealed record Form
    {
        /// <summary>Height of what is below the picture. Null for a picture in its full size.</summary>
        public float? BelowPicture { get; init; }

        /// <summary>Width of the space for the picture to the left of the texts.</summary>
        public float Side { get; init; }

        public float TopPadding { get; init; }

        public required (float Size, Place Place) Badge { get; init; }

        public required (Vector2 Size, Place Place) Claim { get; init; }

        public required Place Unread { get; init; }

        public bool ShowsLevel { get; init; }
    }
}
