/*
 * Builds the parts that fill the shop's lists: a group with a sticky heading, and the cells for
 * its offers. Group hands Layout to the ShopPanelGroupView, which can ask it for a grid and a cell
 * that fit the layout and the width. Cell and WideCell arrange the same kinds of labels
 * differently and both end in Offer, which adds ribbons and badge and connects everything to a
 * ShopPanelCellView. Texts and pictures are left empty for the views. Icon is also used by the
 * shop's windows.
 */
using MorvaneWorld.Content.Items;
using MorvaneWorld.Items;
using MorvaneWorld.Shop;
using SkiaSharp;

namespace MorvaneWorld.Content.Shop;

/// <summary>The groups and cells of the shop panel.</summary>
public static class ShopShelves
{
    /// <summary>
    /// The widths of the cells are derived from this. It must agree with the margins of the tabs,
    /// or the columns no longer fill the list.
    /// </summary>
    private const float ListWidth = Screen.DefaultWidth - 2 * ScreenSide;

    /// <summary>How far the ground of a heading below the awning extends, and how high its shadow is.</summary>
    private const float ShadeAbove = 110, ShadeBelow = 22;

    /// <summary>Groups with a highlighted header.</summary>
    private static readonly Dictionary<GroupType, Color> Accents = new()
    {
        [GroupType.Starter_Pack] = Palette.Gold,
        [GroupType.Daily] = Palette.EmberLit,
        [GroupType.Weekly] = Palette.EmberLit,
        [GroupType.Hollowtide] = Palette.Violet,
        [GroupType.Frostwend] = Palette.Frost,
        [GroupType.Valentines] = Palette.Blood.Lighter(0.3f),
    };

    public static SceneObject Group(GroupType type)
    {
        // The title is empty here and is handed to the view as HeaderLabel. A type without an
        // accent gets the bone colour.
        var header = Section("");
        var title = header.Object.GetComponentInChildren<Label>()!.In(Accents.GetValueOrDefault(type, Palette.Bone));
        // The whole row starts hidden. The timer is attached to the row's object and gets only the
        // label for the remaining time.
        var clock = Row(12, Image(IconBook.Get("timer"), 40), Small("").OneLine().Out(out var left)).Place(Align.Center, Align.Center).Off();
        var timer = clock.Object.Add(new OfferTimer { RemainingTimeLabel = left });
        var group = StickyGroup(header, Gap).Holds(clock).Named(type.ToString());
        var heading = header.Object.Require<HeaderCard>();
        // Negative edges enlarge it beyond the heading: 20 at the sides, 110 above and 22 below,
        // which are the heights that DrawShade counts with.
        var shade = Sketch("Shade", DrawShade).Stretch(new Edges(-20, -ShadeAbove, -20, -ShadeBelow));
        // Relies on the heading having a backdrop whose first child is the usual ground. The shade
        // becomes its sibling, and the view gets both as a pair.
        var usual = heading.Backdrop!.Transform.Children[0].Object;
        heading.Backdrop.Holds(shade);
        return group.With(new ShopPanelGroupView
        {
            HeaderLabel = title,
            Heading = heading,
            Backdrops = (usual, shade.Object),
            Timer = timer,
            LayoutOptions = Layout,
        }).Object;
    }

    /// <summary>Offers pass below the heading, which throws a shadow on them, and none is visible between it and the awning.</summary>
    private static void DrawShade(SKCanvas canvas, Vector2 size)
    {
        // The size includes both extensions. The shadow fills the last 22, and the plain colour
        // everything above, so that no offer shows through.
        var edge = size.Y - ShadeBelow;
        using var shadow = SKShader.CreateLinearGradient(
            new(0, edge), new(0, size.Y), [SKColors.Black.WithAlpha(150), SKColors.Black.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shadow };
        canvas.DrawRect(0, edge, size.X, ShadeBelow, paint);
        // The gradient would otherwise replace the plain colour set next.
        paint.Shader = null;
        paint.Color = Palette.Coal.ToSkia();
        canvas.DrawRect(0, 0, size.X, edge, paint);
    }

    /// <summary>
    /// The picture is empty at first, and the OfferIcon sits on the same object as the image it
    /// fills.
    /// </summary>
    public static OfferIcon Icon(float size)
    {
        var image = Image(null, size);
        return image.Object.Add(new OfferIcon { Image = image });
    }

    /// <summary>
    /// Returns functions instead of objects, so that each call creates a new grid or cell.
    /// </summary>
    private static (Template Grid, Template Cell) Layout(ShopItemLayout layout, bool isWide)
    {
        // The wide shop ignores the layout of the group: one column with lines of full width. The
        // height of 0 tells Shelf that each line determines its own.
        if (isWide)
            return (() => Shelf(1, new(ListWidth, 0)), WideCell);
        // Columns, height of a cell and size of its icon. Any layout not named here gets three
        // columns.
        var (columns, height, icon) = layout switch
        {
            ShopItemLayout.ThreeByOne => (1, 340f, 280f),
            ShopItemLayout.TwoByOne => (2, 480f, 240f),
            _ => (3, 430f, 180f),
        };
        // Three columns have two gaps between them, so a cell is (ListWidth - 2 * Gap) / 3 wide. A
        // single column gets the full width.
        var size = new Vector2((ListWidth - (columns - 1) * Gap) / columns, height);
        return (() => Shelf(columns, size), () => Cell(icon, isRow: columns == 1));
    }

    private static SceneObject Shelf(int columns, Vector2 cellSize)
    {
        var grid = Grid(columns, Gap);
        grid.CellSize = cellSize;
        // A height of 0 is a signal, not a measure: the cells then keep the heights of their
        // contents.
        grid.HasOwnHeights = cellSize.Y == 0;
        grid.Along = Align.Center;
        return grid.Object;
    }

    /// <summary>
    /// An upright card, or with isRow a lying one with the picture beside the texts. The name has a
    /// fixed minimum of room and at most two lines, so that prices in neighbouring cells line up.
    /// </summary>
    private static SceneObject Cell(float iconSize, bool isRow)
    {
        var picture = new OfferPicture(iconSize);
        picture.Root.Size(iconSize + 40, iconSize + 10).Across(Align.Center);
        var name = Label("", Lettering.Title with { Size = isRow ? 52 : 38, LineHeight = 0.9f }).Centered().ShrinkTo(28)
            .Height(isRow ? 130 : 96).Grow();
        var price = Label("", Lettering.Count with { LineHeight = 0.85f }).Centered().ShrinkTo(26).Stretch(new Edges(10, 4));
        name.Place = TextPlace.Midline;
        name.MaxLines = 2;
        price.Place = TextPlace.Midline;
        price.MaxLines = 2;
        var tag = Box(Plates.Well).Named("Price").Height(80).Holds(price);
        tag.TakesPointer = false;

        // The same parts go into one of two arrangements. Only the chosen one is built, since an
        // element can have just one parent.
        var button = isRow
            ? Element<Button>("Offer", picture.Root, Column(8, name, tag).Grow().Across(Align.Stretch))
                .With(new Row { Spacing = Gap, Padding = new Edges(36, 44, 36, 28) })
            : Element<Button>("Offer", picture.Root, name, tag).With(new Column { Spacing = 4, Padding = new Edges(14, 28, 14, 14) });
        // Deliberately has no parent yet, which makes Offer attach it to the button.
        var discount = Badge("").Free().Fit().Pin(Anchor.TopRight, 8, 10);
        return Offer(button, picture, name, price, discount, description: null);
    }

    /// <summary>In a wide shop, a line that also says what the goods are for.</summary>
    private static SceneObject WideCell()
    {
        // The picture is barely larger than the icon here, to keep the lines low.
        const float iconSize = 136;
        var picture = new OfferPicture(iconSize);
        picture.Root.Size(iconSize + 20, iconSize);
        var name = Title("").OneLine().ShrinkTo(32).Grow();
        var description = Note("");
        description.AvoidsShortEnd = true;
        var price = Label("", Lettering.Count).OneLine();
        var tag = Row(0, price).Named("Price").Pad(new Edges(22, 6)).Place(Align.Center).AtLeast(170, 64)
            .With(new Box { Style = Plates.Well, TakesPointer = false });
        // Gets its place in the row beside the name, so Offer finds a parent and leaves it there.
        var discount = Badge("");
        var button = Element<Button>("Offer", picture.Root, Column(6, Row(14, name, discount, tag), description).Grow())
            .With(new Row { Spacing = 20, Padding = new Edges(22, 18, 20, 18) });
        var offer = Offer(button, picture, name, price, discount, description);
        // The contents are looked up when the explanation is asked for, because the cell has none
        // yet while it is being built.
        button.Explained(() => offer.Require<ShopPanelCellView>().Contents);
        return offer;
    }

    /// <param name="discount">Attached to the corner of the offer, unless it already has a place.</param>
    private static SceneObject Offer(Button button, OfferPicture picture, Label name, Label price, Row discount, Label? description)
    {
        button.With(new Box { Style = Plates.Card });
        SetPlate(button, Plates.Card, Plates.EmptySlot);

        // The two keys are swapped in the text files, so the displayed texts are correct.
        // Above the picture where the name stands at the upper edge.
        var place = description is null ? Anchor.Top : Anchor.TopLeft;
        // Both ribbons are pinned to the same spot. The view tells them apart by the UnderlayType
        // given below, not by their texts.
        var bestOffer = Ribbon("BESTSELLER", Palette.EmberDeep).Pin(place, 0, 18);
        var bestseller = Ribbon("BEST_OFFER", Palette.Moss.Darker(0.7f)).Pin(place, 0, 18);
        button.Holds(bestOffer, bestseller);
        // Adding it without this check would pull the badge of a wide cell out of its row.
        if (discount.Transform.Parent is null)
            button.Holds(discount);
        return button.Heard().With(new ShopPanelCellView
        {
            CellButton = button,
            Icon = picture.Icon,
            NameLabel = name,
            DescriptionLabel = description,
            Quantity = picture.Count,
            PriceLabel = price,
            DiscountBadge = discount.Object,
            DiscountLabel = discount.Object.GetComponentInChildren<Label>()!,
            Underlays = [(UnderlayType.Sale, picture.SaleRays.Object), (UnderlayType.BestOffer, bestOffer.Object),
                (UnderlayType.Bestseller, bestseller.Object)],
            BoughtColor = Palette.Moss,
            DefaultColor = Palette.Gold,
        }).Object;
    }

    private static Row Ribbon(string term, Color color) =>
        Badge(Texts.Translate("UI/PANELS/SHOP/" + term), color).Free().Fit();

    /// <summary>Stops the rotation of the rays, which would redraw the list in every frame.</summary>
    private static Image Still(this Image rays)
    {
        // Switches off each component on the rays and below them except the image itself, which
        // has to stay enabled to be seen.
        foreach (var turn in rays.Object.GetComponentsInChildren<Component>().Where(part => part != rays))
            turn.Enabled = false;
        return rays;
    }

    /// <summary>The goods, with their number and the rays of a sale.</summary>
    private sealed class OfferPicture
    {
        public OfferPicture(float iconSize)
        {
            // From back to front: halo, rays, icon, number. The rays are half as large again as
            // the icon, 270 for one of 180, and so stand out around it.
            Root = Stack(
                Halo(Palette.EdgeLit.WithAlpha(0.22f)).Free().Stretch(new Edges(-40)),
                RewardRays(iconSize * 1.5f, Palette.Ember).Free().Pin(Anchor.Center).Fade(0.6f).Still().Out(out var saleRays),
                ShopShelves.Icon(iconSize).Out(out var icon),
                SlotTemplates.Count(out var count));
            Icon = icon;
            Count = count;
            SaleRays = saleRays;
        }

        public Stack Root { get; }

        public OfferIcon Icon { get; }

        public CountBadge Count { get; }

        public Image SaleRays { get; }
    }
}
