using MorvaneWorld.Content.Items;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Content.Rewards;

/// <summary>
/// Arranges an opened pack. In a wide window it lies on a card, with the current item beside it and a shelf that keeps what has come out. In a
/// narrow one the item is above the pack.
/// </summary>
internal sealed class OpeningPackCard : WindowLayout
{
    private const float PackWidth = 600;
    private const float ItemWidth = 820;
    private const float Gutter = 64;
    private const float NextWidth = 620;

    /// <summary>From the lower edge of the list to that of the card, with the button between them.</summary>
    private const float BelowList = 238;

    /// <summary>From the upper edge of the card to that of the list.</summary>
    private const float AboveList = 170;
    private const float MinListHeight = 620;

    /// <summary>Five whole plates. More would make the card higher than pack and item can fill.</summary>
    private const float MaxListHeight = 5 * SlotTemplates.PlateDistance - SlotTemplates.PlateSpacing;
    private const float RaysSize = 1100;
    private const float RaysAboveItem = 80;

    /// <summary>The least space above and below the card.</summary>
    private const float Margin = 90;

    public required Column Card { get; init; }

    public required ClaimShelf Shelf { get; init; }

    public required Image Rays { get; init; }

    public required IReadOnlyList<Image> Packs { get; init; }

    public required CanvasGroup Item { get; init; }

    public required Button Next { get; init; }

    public required OpeningPackClips Clips { get; init; }

    protected override void OnCreated() => Shelf.Changed = Arrange;

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        Card.Object.ActiveSelf = isWide;
        if (isWide)
        {
            ArrangeCard();
            return;
        }

        Place(pack: new(0, -260), item: new(0, 330), rays: new(0, 260), itemWidth: 1000, RaysSize);
        Next.Width(600).Pin(Anchor.Bottom, 0, 260);
        Clips.Turn(fromPack: new(0, -420), leaving: new(0, 160), arriving: new(0, -200));
    }

    private void ArrangeCard()
    {
        var hasShelf = Shelf.Count > 1;
        Shelf.Object.ActiveSelf = hasShelf;
        var room = Math.Clamp(this.Rect.Size.Y - 2 * Margin - AboveList - BelowList, MinListHeight, MaxListHeight);
        var height = Math.Clamp(Shelf.Count * SlotTemplates.PlateDistance, MinListHeight, room) + AboveList + BelowList;
        var content = PackWidth + Gutter + ItemWidth + (hasShelf ? Gutter + ItemWidth : 0);
        Card.Size(content + Card.Padding.Horizontal, height);
        var pack = new Vector2((PackWidth - content) / 2, (BelowList - Card.Padding.Top) / 2);
        var item = pack + new Vector2((PackWidth + ItemWidth) / 2 + Gutter, 0);
        var rays = item + new Vector2(0, RaysAboveItem);
        // They are hardly visible at their ends, which may reach the edge of a low card.
        Place(pack, item, rays, ItemWidth, MathF.Min(RaysSize, height - 2 * rays.Y));
        Next.Width(NextWidth).Pin(Anchor.Center, (content - NextWidth) / 2, Card.Padding.Bottom + (ButtonHeight - height) / 2);
        Clips.Turn(fromPack: pack - item, leaving: new(260, 0), arriving: new(-260, 0));
    }

    private void Place(Vector2 pack, Vector2 item, Vector2 rays, float itemWidth, float raysSize)
    {
        foreach (var picture in Packs)
            picture.Pin(Anchor.Center, pack.X, pack.Y);
        Item.Width(itemWidth).Pin(Anchor.Center, item.X, item.Y);
        Rays.Size(raysSize, raysSize).Pin(Anchor.Center, rays.X, rays.Y);
    }
}
