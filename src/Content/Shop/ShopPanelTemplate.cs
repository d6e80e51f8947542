/*
 * Builds the shop panel as a tree of elements and hands the references to ShopPanelView, which
 * works with them afterwards. Build puts three scrolling tabs into a pager and lays a header over
 * them that moves as one piece: the shopkeeper's stall, a smaller counter without him, and the tab
 * buttons. Keeper, Decor and Wing share the list wideParts and add the hidden objects that belong
 * to a wide shop. Keeper also returns a function that sets the sizes, since they depend on the
 * width of the window. Awning and counter are drawn with Skia.
 */
using MorvaneWorld.Shop;
using SkiaSharp;

namespace MorvaneWorld.Content.Shop;

public static class ShopPanelTemplate
{
    /// <summary>
    /// The menu itself is lower by Gap. StickyTop is derived from this as 170 - Gap - 16, so a
    /// change here moves the sticking headings too.
    /// </summary>
    private const float MenuHeight = 170;
    /// <summary>
    /// The view receives the full heights, while Keeper and Decor make their elements shorter by
    /// Overlap, for example 640 - 8 = 632. Change both uses together, or the lists no longer fit
    /// the header.
    /// </summary>
    private const float KeeperHeight = 640, WideKeeperHeight = 430, DecorHeight = 250, AwningHeight = 96, CounterHeight = 44;

    /// <summary>The tab buttons end above the lists, so that nothing is visible between them and the header.</summary>
    private const float Overlap = 8;

    /// <summary>The wings of the stall cover the edges of its middle by at least a pixel, which would otherwise be partly transparent.</summary>
    private const float Seam = 8;
    private const float Width = Screen.DefaultWidth;

    /// <summary>Size of the shopkeeper's picture in a wide shop. Its shape stays, because it is rendered only once.</summary>
    private const float WideKeeperScale = 0.74f;
    /// <summary>
    /// Keeps the street's picture at a shape of 3 to 2 for the width of the middle.
    /// </summary>
    private const float StreetHeight = Width * 2 / 3;

    /// <summary>
    /// Names of icons, from left to right. Wares spreads them over a fixed width, so a list needs
    /// at least two names, and a longer one moves them closer together.
    /// </summary>
    private static readonly string[] LeftWares = ["pack_herb_sack", "bomb_tar_pot", "potion_ox_gruel", "scroll_dinner_bell"];
    private static readonly string[] MiddleWares = ["pack_herb_sack", "potion_second_wind", "bomb_tar_pot", "coins", "oil_undertakers_grease",
        "scroll_dinner_bell", "pack_hunters_crate"];
    private static readonly string[] RightWares = ["oil_undertakers_grease", "potion_second_wind", "coins", "pack_hunters_crate"];

    public static SceneObject Build()
    {
        // Starts hidden and is placed in the second tab below its groups. The view receives it as
        // SoldOut.
        var soldOut = Column(
            Gap, Space(300), Image(IconBook.Get("pack_hunters_crate"), 360).Across(Align.Center).Out(out var crate),
            Title(Translate("NO_OFFERS")).Centered(), Note(Translate("NO_OFFERS_NOTE")).Centered(), Space(60)).Off();
        crate.IsGrey = true;
        crate.Alpha = 0.6f;
        // The titles below come from the names of ShopTab, ordered by value. The number and order
        // of these pages must match that enum, or a title stands above the wrong list.
        ShopSlidingPanel[] pages = [Tab(), Tab(soldOut), Tab()];
        var tabs = Tabs([.. Enum.GetNames<ShopTab>().Select(tab => Translate("TABS/" + tab.ToUpperInvariant()))]);
        var pager = Pager([.. pages.Select(page => (Part)page)]).Follows(tabs);
        // The plate has neither corners nor a rim, so it reads as a strip across the screen, and
        // its shadow falls 8 downwards onto the lists.
        var menu = Column(0, tabs).Named("Menu").Pad(new Edges(ScreenSide, 20, ScreenSide, 0)).Height(MenuHeight - Gap)
            .With(new Box { Style = Plates.Panel with { Corner = 0, RimWidth = 0, ShadowBlur = 24, ShadowOffset = new(0, 8) } });
        var ground = Box(BoxStyle.Empty.Filled(Palette.Coal)).Named("Wide ground").Stretch().Off();
        ground.TakesPointer = false;
        // Collects what a wide shop shows in addition: this ground, two wings each from Keeper and
        // Decor, and at the end the wide awning. They all start hidden, and the view gets this
        // very list, so a new part must be switched off and added here as well.
        List<SceneObject> wideParts = [ground.Object];
        // Three times the width, for the middle and both wings. The extra 20 leave room for the
        // shadow, which ends 10 below the cloth.
        var awning = Sketch("Wide awning", DrawAwning).Size(3 * Width, AwningHeight + 20).Pin(Anchor.Top).Off();
        // Keeper, counter and menu share one column, whose Rect is the view's ContentToMove, so
        // they move together. The Keeper call also fills arrangeStall, which is passed on
        // uncalled.
        var top = Column(0, Keeper(wideParts, out var arrangeStall).Out(out var keeper), Decor(wideParts).Out(out var decor), menu).Named("Top")
            .With(new Box { Style = BoxStyle.Empty.Filled(Palette.Coal), TakesPointer = false })
            .Fit(width: false).Width(Width).Pin(Anchor.Top);

        // The lists and the shopkeeper's stall extend to the edges of the screen.
        var shelves = Element<CanvasGroup>("Shelves", ground, pager, top, awning).Cut()
            .Stretch(new Edges(-ScreenSide, -Gap, -ScreenSide, -ScreenSide));
        var canvas = PanelFrames.Room(Texts.Translate("UI/MENU/SHOP"), "shop", out var close, Element<CanvasGroup>("Body", shelves).Grow());
        wideParts.Add(awning.Object);
        canvas.Holds(Wallet(isVertical: true).Fit().Pin(Anchor.TopRight, -ScreenSide + 20, -58).Out(out var wallet));
        return canvas.With(new ShopPanelView
        {
            Canvas = canvas,
            CloseButton = close,
            Slides = pager,
            SubPanels = [.. pages, keeper],
            Tabs = pages,
            ContentToMove = top.Rect,
            EmptyShopStaticDecor = decor.Object,
            Menu = menu.Object,
            SoldOut = soldOut.Object,
            WideParts = wideParts,
            ShopKeeperView = keeper,
            WalletDisplayer = wallet,
            GroupTemplate = ShopShelves.Group,
            ArrangeStall = arrangeStall,
            Heights = (KeeperHeight, WideKeeperHeight, DecorHeight, MenuHeight, AwningHeight),
            // Slightly below the tab buttons.
            StickyTop = MenuHeight - Gap - 2 * Overlap,
        }).Object;
    }

    /// <param name="note">Below the offers.</param>
    private static ShopSlidingPanel Tab(Part note = default)
    {
        // The groups have a column of their own, so that those added later stay above the note and
        // the terms button.
        var list =
            Scroll(
                GroupGap,
                Column(GroupGap).Named("Groups").Out(out var groups),
                note,
                QuietButton(Translate("TERMS")).Out(out var terms),
                Space(Gap)).FadesBelowWhenWide();
        // The search for the scroll bar includes inactive objects, because it would otherwise miss
        // a bar that is hidden while the list is empty.
        return Element<CanvasGroup>("Tab", list.Stretch(new Edges(ScreenSide, 0))).Object.Add(new ShopSlidingPanel
        {
            ScrollRect = list,
            ListContent = list.Content!.Object.Require<Column>(),
            GroupsRoot = groups.Rect,
            TermsOfServiceButton = terms,
            ScrollBar = list.Object.GetComponentInChildren<ScrollBar>(includeInactive: true)!,
        });
    }

    /// <param name="wideParts">Receives the parts of the stall beside him.</param>
    /// <param name="arrange">Gives everything its place. The stall is lower where all tabs are visible.</param>
    private static ShopKeeperView Keeper(List<SceneObject> wideParts, out Action<bool> arrange)
    {
        // With four wares in a wing, this size leaves gaps of (952 - 4 * 190) / 3 = 64.
        const float wareSize = 190;
        var line = Text("").In(Palette.Night).ShrinkTo(34);
        var bubble = Column(0, line).Named("Bubble").Pad(new Edges(32, 24)).Fit(width: false)
            .With(new Box { Style = Plates.Card.Filled(Palette.Bone, Palette.Bone.Darker(0.86f)), TakesPointer = false }).Appears();
        // Shares the label with the bubble: the dialog writes into the line, and the bubble fits
        // its height to it.
        var dialog = new ShopDialogUI { TextLabel = line, Highlight = Palette.EmberDeep };
        // It leaves the shop, which a key that has just confirmed a purchase must not do.
        var talk = PrimaryButton(Translate("LISTEN")).ByPointerOnly();
        // Moves the label and not the button, so the area that takes the click keeps its size.
        var pulse = Pulse(talk.TextLabel().Transform);
        var street = Image(null).Size(Width, StreetHeight).Pin(Anchor.Bottom);
        // 640 by 592, as half of the awning's height is taken off. The view gets this unscaled
        // size, while the function below changes only the size at which the picture is displayed.
        var pictureSize = new Vector2(640, KeeperHeight - AwningHeight / 2);
        var orvik = Element<RawImage>("Orvik");
        orvik.TakesPointer = false;

        // Left, then right, matching the sides of the wings below. They are empty here, and the
        // view gets them as WideBackgrounds.
        Image[] streets = [MirroredStreet(), MirroredStreet()];
        // From back to front: the counter has to come after the shopkeeper to hide the lower edge
        // of his picture, and bubble and button come last to stay readable.
        var middle = Element<CanvasGroup>("Middle", street, orvik, Stall(), bubble.With(dialog).Off(), talk.With(pulse).Off())
            .Cut().Stretch();
        // The wings follow the middle, because they have to cover its edges.
        var keeper = Element<CanvasGroup>("Keeper", middle, Wing(-1, wareSize, streets[0], wideParts), Wing(1, wareSize, streets[1], wideParts))
            .Object.Add(new ShopKeeperView
            {
                Background = street,
                WideBackgrounds = streets,
                OrvikImage = orvik,
                PictureSize = pictureSize,
                ShopDialogUI = dialog,
                DetailsDialogButton = talk,
                PulseButtonAnimator = pulse,
            });
        // Nothing before this sets the height of the stall or the places of picture, bubble and
        // button, so it must run once before the stall is shown and again when the width class
        // changes. It sets each value for both cases, and may therefore be repeated in any order.
        arrange = isWide =>
        {
            keeper.Height((isWide ? WideKeeperHeight : KeeperHeight) - Overlap);
            var scale = isWide ? WideKeeperScale : 1;
            // In a wide shop the picture is 592 * 0.74, about 438, high and is sunk by 40, so
            // about 398 of it stand above the lower edge of a stall that is 422 high.
            orvik.Size(pictureSize.X * scale, pictureSize.Y * scale).Pin(Anchor.BottomLeft, 0, isWide ? -40 : 0);
            // Leaves room for the button below it.
            line.MaxLines = isWide ? 2 : 0;
            bubble.Width(isWide ? 640 : 540).Pin(Anchor.TopRight, -40, isWide ? -112 : -130);
            talk.Size(300, isWide ? 84 : 100).Pin(Anchor.BottomRight, -40, CounterHeight + (isWide ? 10 : 20));
        };
        return keeper;
    }

    /// <summary>Beside the one behind the shopkeeper. The houses meet.</summary>
    private static Image MirroredStreet()
    {
        // A wing is wider than the middle by one Seam, the street by two, so it reaches 4 beyond
        // the wing on each side and leaves no gap at the border.
        var street = Image(null).Size(Width + 2 * Seam, StreetHeight).Pin(Anchor.Bottom);
        // A negative scale flips the picture, so the same houses touch at the border instead of
        // starting anew.
        street.Transform.LocalScale = new(-1, 1, 1);
        return street;
    }

    /// <summary>The stall continues at both sides where all tabs are visible.</summary>
    /// <param name="side">-1 for the left, 1 for the right.</param>
    private static CanvasGroup Wing(int side, float wareSize, Image? street, List<SceneObject> wideParts)
    {
        // The counter comes before the wares, which stand in front of it. The street is null for
        // the counter without a shopkeeper.
        var wares = Wares(side < 0 ? LeftWares : RightWares, wareSize);
        var wing = Element<CanvasGroup>("Wing", street, Counter(), wares).Cut().Stretch().Off();
        // Offsets count from the edges of the stretched middle. The left wing goes from -Width to
        // Seam and the right one from Width - Seam to 2 * Width, so each overlaps the middle by 8.
        wing.Rect.OffsetMin = new(side < 0 ? -Width : Width - Seam, 0);
        wing.Rect.OffsetMax = new(side < 0 ? -Width + Seam : Width, 0);
        wideParts.Add(wing.Object);
        return wing;
    }

    /// <summary>
    /// The gaps take up what the icons leave of the width: seven icons of 112 leave (952 - 784) / 6
    /// = 28, four of them leave 168. Seven of 190 would give a negative gap and overlap.
    /// </summary>
    private static Row Wares(string[] wares, float size)
    {
        const float width = 952;
        // The lower edge of the icons is at 44 - 12 = 32, so they stand on the counter's surface
        // and not behind its edge.
        return Row((width - wares.Length * size) / (wares.Length - 1)).Holds(wares.Select(ware => Image(IconBook.Get(ware), size))).Fit()
            .Pin(Anchor.Bottom, 0, CounterHeight - 12);
    }

    /// <summary>
    /// Builds an animator with a resting state and a looping one, which is entered from any state
    /// through the parameter "Pulse".
    /// </summary>
    private static Animator Pulse(Transform icon)
    {
        var plan = new AnimatorPlan().Bool("Pulse");
        var layer = plan.Layer("Base");
        layer.State("Still", new Clip("Still", 0.01f));
        // The scale swings between 0.92 and 1.08. It is 1 at 0 seconds, 1.08 at 0.3 and 1 again at
        // 1.2, so the loop has no visible jump. The divisor must equal the length of the clip.
        // Only X is read back, since X and Y are always set alike.
        layer.State("Pulse", new Clip("Pulse", 1.2f, loops: true).Along(
            () => icon.LocalScale.X, size => icon.LocalScale = new(size, size, 1), time => 1
                + 0.08f * MathF.Sin(time / 1.2f * MathF.Tau), float.Lerp));
        layer.Any("Pulse", 0f, "Pulse");
        return new Animator(plan) { IsUnscaled = true };
    }

    /// <summary>Items on the counter, shown before the shopkeeper is available.</summary>
    private static CanvasGroup Decor(List<SceneObject> wideParts)
    {
        // Small enough for the seven wares of the middle. The wings use it too, so that the
        // counter looks the same throughout.
        const float wareSize = 112;
        return Element<CanvasGroup>(
            "Decor", Stall().Cut(), Wares(MiddleWares, wareSize), Wing(-1, wareSize, null, wideParts), Wing(1, wareSize, null, wideParts))
            .Height(DecorHeight - Overlap);
    }

    /// <summary>
    /// The awning is stretched over the whole stall, although it paints only the upper strip,
    /// because its drawing takes the number of stripes from the width it gets.
    /// </summary>
    private static CanvasGroup Stall() =>
        Element<CanvasGroup>("Stall", Sketch("Awning", DrawAwning).Stretch(), Counter()).Stretch();

    /// <summary>
    /// Covers the whole parent and paints only the lowest 44, so it needs no place of its own.
    /// </summary>
    private static Sketch Counter() => Sketch("Counter", (canvas, size) =>
    {
        using var wood = Vertical(size.Y - CounterHeight, size.Y, Color.FromHex("8A6238"), Color.FromHex("3E2A18"));
        using var paint = new SKPaint { IsAntialias = true, Shader = wood };
        // A little longer, because a partly covered last row of pixels would show what is behind it.
        canvas.DrawRect(0, size.Y - CounterHeight, size.X, CounterHeight + 4, paint);
        // A shader takes precedence over the colour, so it must go before the lit edge is drawn in
        // a plain colour.
        paint.Shader = null;
        paint.Color = Palette.EdgeLit.ToSkia();
        canvas.DrawRect(0, size.Y - CounterHeight, size.X, 3, paint);
    }).Stretch();

    private static void DrawAwning(SKCanvas canvas, Vector2 size)
    {
        const float stripe = Width / 11;
        // Gives 11 stripes for the middle and 33 for the wide awning. Rounding keeps a tiny error
        // of the division from dropping the last one.
        var stripes = (int)MathF.Round(size.X / stripe);
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < stripes; i++)
        {
            var cloth = i % 2 == 0 ? Palette.Blood.Darker(0.85f) : Palette.Bone.Darker(0.82f);
            // Starts one stripe above the canvas, which hides the upper round corners and leaves
            // only the lower ones visible.
            using var flap = new SKRoundRect(new SKRect(i * stripe, -stripe, (i + 1) * stripe, AwningHeight), stripe / 2, stripe / 3);
            using var folds = Vertical(0, AwningHeight, cloth.Darker(0.4f), cloth);
            // From the second stripe on, the paint still holds the last gradient, which would
            // colour the shadow.
            paint.Shader = null;
            paint.Color = SKColors.Black.WithAlpha(70);
            canvas.Save();
            canvas.ClipRect(SKRect.Create(size.X, size.Y));
            // The same shape as the flap but longer by 10, so only this part shows below the
            // cloth.
            canvas.DrawRoundRect(i * stripe, -stripe, stripe, AwningHeight + stripe + 10, stripe / 2, stripe / 3, paint);
            paint.Shader = folds;
            // The paint's alpha also applies to a shader. Without full white the cloth would be as
            // transparent as the shadow.
            paint.Color = SKColors.White;
            canvas.DrawRoundRect(flap, paint);
            canvas.Restore();
        }
    }

    /// <summary>
    /// The caller owns the shader and has to dispose of it. Above and below the given range, the
    /// end colours continue.
    /// </summary>
    private static SKShader Vertical(float from, float to, Color top, Color bottom) =>
        SKShader.CreateLinearGradient(new(0, from), new(0, to), [top.ToSkia(), bottom.ToSkia()], SKShaderTileMode.Clamp);

    private static string Translate(string term) => Texts.Translate("UI/PANELS/SHOP/" + term);
}
