/*
 * Builds the senses screen: a landscape canvas with an area for arrows to targets, a close button,
 * a tooltip, a rarity filter, a potion button and a medallion. Each private builder lays out one
 * part, connects it to its component and returns it. The out parameters are filled while the
 * canvas arguments are evaluated, so Build can pass the same objects on to MorvaneSensesGUI
 * afterwards. TargetArrow is handed over as a method and not run here. Filter and potion rearrange
 * themselves through a WidthListener.
 */
using MorvaneWorld.Content.Data;
using MorvaneWorld.Content.Hud;
using MorvaneWorld.Poi;
using SkiaSharp;

namespace MorvaneWorld.Content.Poi;

/// <summary>The UI of senses mode: tooltip and exit at the top; filter, potion and medallion at the bottom.</summary>
public static class SensesScreen
{
    public const string Address = "ui/senses";

    private const float PotionSize = 168;
    private const float FilterWidth = 1037;

    /// <summary>Has room for the names of all rarities.</summary>
    private const float WideFilterWidth = 1240;

    public static SceneObject Build()
    {
        var arrows = Element<CanvasGroup>("Target indicators").Stretch(new Edges(24, 200, 24, 440));
        var canvas = Canvas(
            "Senses screen",
            CanvasOrder.SensesScreen,
            arrows,
            IconButton(IconBook.Get("close")).SquareWhenWide(112).Explained(CloseTerm).Holds(EscapeKey()).Pin(Anchor.TopRight, -44, -56)
                .Out(out var close),
            Tooltip().Pin(Anchor.Top, 0, -56),
            Filter(out var filter),
            Potion(out var potion),
            MedallionTemplate.InSenses().Out(out var medallion));
        canvas.Area = CanvasArea.Landscape;
        return canvas.With(new CanvasGroup()).With(new ScreenEntrance()).With(new MorvaneSensesGUI
        {
            CloseButton = close,
            MedallionButton = medallion,
            ItemButton = potion,
            FilterListBank = filter,
            TargetIndicatorTemplate = TargetArrow,
            TargetIndicatorArea = arrows.Rect,
        }).Object;
    }

    private static Column Tooltip()
    {
        // Starts invisible and lets clicks through. The card and the component must get this same
        // group, or the component would fade something that is not on screen.
        var group = new CanvasGroup { Alpha = 0, BlocksPointer = false };
        var card = Card(
            Title("").Centered().OneLine().ShrinkTo(36).Out(out var name),
            Row(
                28,
                Text("").In(Palette.Ash).OneLine().ShrinkTo(34).Out(out var rarity),
                Row(10, Image(IconBook.Get("timer"), 46), Text("").OneLine().Out(out var timer)).Out(out var clock)).Place(Align.Center));
        card.Spacing = 4;
        return card.Width(760).Fit(width: false).With(group)
            .With(new MorvaneSensesTooltip
            {
                Group = group,
                NameText = name,
                RarityText = rarity,
                TimerGroup = clock.Object,
                TimerText = timer
            });
    }

    private static CircularSelector Filter(out MorvaneSensesFilterListBank bank)
    {
        var selector = Selector(FilterWidth);
        string[] slugs = [SensesPlates.EVERYTHING_SLUG, "common", "rare", "legendary"];
        // Keeps the order of the slugs, so the entry for everything comes first.
        bank = new MorvaneSensesFilterListBank { Selector = selector, Rarities = [.. slugs.Select(CatalogueAssets.Rarity)] };
        // Between potion and medallion, where the window has room for it.
        return selector.With(bank).With(new WidthListener(isWide =>
        {
            selector.Rect.Width = isWide ? WideFilterWidth : FilterWidth;
            // The height above the edge depends on FitsOneRow and not on isWide: 36 in one row
            // with potion and medallion, otherwise 300.
            selector.Pin(Anchor.Bottom, 0, ScreenMetrics.FitsOneRow ? 36 : 300);
        }));
    }

    private static Button Potion(out SensesPotionButton view)
    {
        // Shared by the drawing below and by ShowCooldown, which has to set it before it asks for
        // a redraw, because the drawing reads it only then.
        var cooldown = 0f;
        var ring = Sketch("Cooldown", (canvas, size) => DrawPotionDisc(canvas, size, cooldown)).Size(PotionSize, PotionSize).Holds(
            Image(null, 128).Pin(Anchor.Center).Out(out var icon),
            Label("", Lettering.Count with { Size = 44 }).RightAligned().OneLine().Size(110, 56).Pin(Anchor.BottomRight, -26, 14)
                .Out(out var count));
        var texts = Column(
            2,
            Label("", Lettering.Button).OneLine().ShrinkTo(34).Out(out var name),
            Note("").OneLine().ShrinkTo(34).Out(out var hint));
        // 168 + 28 = 196 high, which leaves the padding of 14 above and below the disc.
        var button = Element<Button>("Potion", ring, texts.Grow())
            .With(new Row { Spacing = 24, Padding = new Edges(14, 14, 44, 14) }).With(new Box()).Size(800, PotionSize + 28);
        view = new SensesPotionButton
        {
            Button = button,
            Icon = icon,
            ItemName = name,
            CounterText = count,
            Hint = hint,
            ShowCooldown = left =>
            {
                cooldown = left;
                ring.Redraw();
            },
        };
        // Not OnPurpose, although it uses up a potion: where nothing hides, the potion is kept, and no earlier click leads here.
        return button.With(view).Heard().With(new WidthListener(isWide =>
        {
            // The narrow corner is 168 / 2 + 14 = 98, half the height of 196, so the ends are half
            // circles around the disc.
            var plate = isWide ? Plates.Button : Plates.Button with { Corner = PotionSize / 2 + 14 };
            button.Object.Require<Box>().Style = plate;
            // The disabled plate takes over the corner, so that the outline stays the same when
            // the state changes.
            SetPlate(button, plate, Plates.DisabledButton with { Corner = plate.Corner },
                state => name.Color = state == ControlState.Disabled ? Palette.Ash : Palette.Bone);
            // In line with the medallion.
            button.Pin(Anchor.BottomLeft, 44, isWide ? 36 : 68);
        }));
    }

    private static void DrawPotionDisc(SKCanvas canvas, Vector2 size, float cooldown)
    {
        // 168 / 2 - 6 = 78. The rim is 6 wide and reaches 81 from the centre, so it is not cut off
        // at 84.
        var radius = size.X / 2 - 6;
        Plates.DrawDisc(canvas, size, radius);
        using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 6, Color = Palette.Edge.ToSkia() };
        canvas.DrawCircle(size.X / 2, size.Y / 2, radius, rim);
        rim.Color = Palette.Ember.ToSkia();
        // Starts at the top and runs clockwise over the rim. A cooldown of 1 draws nothing, 0.25
        // draws 270 degrees, and 0 closes the ring.
        canvas.DrawArc(SKRect.Create(6, 6, radius * 2, radius * 2), -90, 360 * (1 - cooldown), useCenter: false, rim);
    }

    private static SceneObject TargetArrow()
    {
        var arrow = Sketch("Arrow", DrawArrow).Stretch();
        var distance = Label("", Lettering.Count).Centered().OneLine().Size(170, 50).Pin(Anchor.Center, 0, 92);
        var group = Element<CanvasGroup>("Target indicator", arrow, Image(IconBook.Get("star"), 56).Pin(Anchor.Center), distance)
            .Size(140, 140).Pin(Anchor.Center).Fade(0);
        // The component gets the arrow's own rectangle, so turning it leaves star and distance as
        // they are.
        return group.With(new SensesTargetIndicator { Group = group, Arrow = arrow.Rect, Text = distance }).Object;
    }

    private static void DrawArrow(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.X / IconPen.Field);
        var pen = new IconPen(canvas);
        // The tip is at the left, at x = 3, so an arrow that is not turned points left. The large
        // arc of radius 30 makes a round body centred near (50, 50).
        pen.Solid(IconPen.Path("M3 50 L29 28 A30 30 0 1 1 29 72 Z"), Color.FromHex("FFCB50"), contour: 4, depth: 1.5f);
        // Radius 24 within 30 leaves a ring about 6 wide, with a dark ground for the star.
        pen.Flat(IconPen.Circle(50, 50, 24), Palette.Night);
    }
}
