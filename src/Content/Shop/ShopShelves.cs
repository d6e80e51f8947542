using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Items;
using MorvaneWorld.Shop;
using MorvaneWorld.Ui;
using SkiaSharp;

namespace MorvaneWorld.Content.Shop;

/// <summary>The groups and cells of the shop panel.</summary>
public static class ShopShelves
{
    private const float ListWidth = Screen.DefaultWidth - 2 * ScreenSide;

    /// <summary>How far the ground of a heading below the awning extends.</summary>
    private const float ShadeAbove = 110, ShadeBelow = 56;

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
        var header = Section("");
        var title = header.Object.GetComponentInChildren<Label>()!.In(Accents.GetValueOrDefault(type, Palette.Bone));
        var clock = Row(12, Image(IconBook.Get("timer"), 40), Small("").OneLine().Out(out var left)).Place(Align.Center, Align.Center).Off();
        var timer = clock.Object.Add(new OfferTimer { RemainingTimeLabel = left });
        var group = StickyGroup(header, Gap).Holds(clock).Named(type.ToString());
        var heading = header.Object.Require<HeaderCard>();
        var shade = Sketch("Shade", DrawShade).Stretch(new Edges(-20, -ShadeAbove, -20, -ShadeBelow));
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

    /// <summary>Offers fade out below the heading, and none is visible between it and the awning.</summary>
    private static void DrawShade(SKCanvas canvas, Vector2 size)
    {
        SKColor[] colors = [Palette.Coal.ToSkia(), Palette.Coal.WithAlpha(0).ToSkia()];
        using var shade = SKShader.CreateLinearGradient(new(0, size.Y - ShadeBelow), new(0, size.Y), colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }

    public static OfferIcon Icon(float size)
    {
        var image = Image(null, size);
        return image.Object.Add(new OfferIcon { Image = image });
    }

    private static (Template Grid, Template Cell) Layout(ShopItemLayout layout)
    {
        var (columns, height, icon) = layout switch
        {
            ShopItemLayout.ThreeByOne => (1, 340f, 280f),
            ShopItemLayout.TwoByOne => (2, 480f, 240f),
            _ => (3, 430f, 180f),
        };
        var size = new Vector2((ListWidth - (columns - 1) * Gap) / columns, height);
        return (Shelf, () => Cell(icon, isWide: columns == 1));

        SceneObject Shelf()
        {
            var grid = Grid(columns, Gap);
            grid.CellSize = size;
            grid.Along = Align.Center;
            return grid.Object;
        }
    }

    private static SceneObject Cell(float iconSize, bool isWide)
    {
        var picture = Stack(
            Halo(Palette.EdgeLit.WithAlpha(0.22f)).Free().Stretch(new Edges(-40)),
            RewardRays(iconSize * 1.5f, Palette.Ember).Free().Pin(Anchor.Center).Fade(0.6f).Still().Out(out var saleRays),
            Icon(iconSize).Out(out var icon),
            SlotTemplates.Count(out var count)).Size(iconSize + 40, iconSize + 10).Across(Align.Center);
        var name = Label("", Lettering.Title with { Size = isWide ? 52 : 38, LineHeight = 0.9f }).Centered().ShrinkTo(28)
            .Height(isWide ? 130 : 96).Grow();
        var price = Label("", Lettering.Count with { LineHeight = 0.85f }).Centered().ShrinkTo(26).Stretch(new Edges(10, 4));
        name.Place = TextPlace.Midline;
        name.MaxLines = 2;
        price.Place = TextPlace.Midline;
        price.MaxLines = 2;
        var tag = Box(Plates.Well).Named("Price").Height(80).Holds(price);
        tag.TakesPointer = false;

        var button = isWide
            ? Element<Button>("Offer", picture, Column(8, name, tag).Grow().Across(Align.Stretch))
                .With(new Row { Spacing = Gap, Padding = new Edges(36, 44, 36, 28) })
            : Element<Button>("Offer", picture, name, tag).With(new Column { Spacing = 4, Padding = new Edges(14, 28, 14, 14) });
        button.With(new Box { Style = Plates.Card });
        SetPlate(button, Plates.Card, Plates.EmptySlot);

        // The two keys are swapped in the text files, so the displayed texts are correct.
        var bestOffer = Ribbon("BESTSELLER", Palette.EmberDeep);
        var bestseller = Ribbon("BEST_OFFER", Palette.Moss.Darker(0.7f));
        var discount = Badge("").Free().Fit().Pin(Anchor.TopRight, 8, 10);
        return button.Holds(bestOffer, bestseller, discount).Heard().With(new ShopPanelCellView
        {
            CellButton = button,
            Icon = icon,
            NameLabel = name,
            Quantity = count,
            PriceLabel = price,
            DiscountBadge = discount.Object,
            DiscountLabel = discount.Object.GetComponentInChildren<Label>()!,
            Underlays = [(UnderlayType.Sale, saleRays.Object), (UnderlayType.BestOffer, bestOffer.Object),
                (UnderlayType.Bestseller, bestseller.Object)],
            BoughtColor = Palette.Moss,
            DefaultColor = Palette.Gold,
        }).Object;
    }

    private static Row Ribbon(string term, Color color) =>
        Badge(Texts.Translate("UI/PANELS/SHOP/" + term), color).Free().Fit().Pin(Anchor.Top, 0, 18);

    /// <summary>Stops the rotation of the rays, which would redraw the list in every frame.</summary>
    private static Image Still(this Image rays)
    {
        foreach (var turn in rays.Object.GetComponentsInChildren<Component>().Where(part => part != rays))
            turn.Enabled = false;
        return rays;
    }
}
