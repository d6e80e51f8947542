namespace MorvaneWorld.Content.Shop;

/// <summary>Shows a full-screen offer as a card over the dimmed map where the window is wide, with its texts beside the picture.</summary>
internal sealed class OfferCard : WindowLayout
{
    private static readonly Edges Padding = new(70, 64);

    /// <summary>The background of the full screen.</summary>
    public required Box Ground { get; init; }

    /// <summary>Closes the window by a click beside the card.</summary>
    public required OutsideClick Outside { get; init; }

    public required Column Page { get; init; }

    /// <summary>The picture and the texts.</summary>
    public required SplitColumn Halves { get; init; }

    public required float HalfWidth { get; init; }

    protected override void Arrange()
    {
        var isCard = ScreenMetrics.IsWide;
        Ground.Alpha = isCard ? 0 : 1;
        Outside.Enabled = Page.Object.Require<Box>().Enabled = isCard;
        Page.Padding = isCard ? Padding : default;
        Halves.IsSplit = isCard;
        Page.Rect.Width = isCard ? 2 * HalfWidth + Halves.Gutter + Padding.Horizontal : HalfWidth;
    }
}
