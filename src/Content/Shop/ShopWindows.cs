/*
 * Builds the shop's windows and lists them in All, where each type of window data is paired with
 * the method that builds its window. Such a method lays out the elements in a frame from
 * WindowFrames, collects the ones that change through out variables, and passes them to a window
 * component, which fills them in. Texts that depend on the offer are therefore empty here. Windows
 * with a variable number of entries receive a container and a template method instead of finished
 * entries. Showcase, Legal and QuickBuySlot are shared between several windows.
 */
using MorvaneWorld.Content.Items;
using MorvaneWorld.Items;
using MorvaneWorld.Shop;
using static MorvaneWorld.Content.Shop.ShopShelves;

namespace MorvaneWorld.Content.Shop;

public static class ShopWindows
{
    /// <summary>
    /// The width of a narrow sheet. OfferCard takes it as the width of one half.
    /// </summary>
    private const float Width = 945f;

    /// <summary>
    /// The methods are passed on, not called, so listing the windows builds none of them. A new
    /// window needs an entry here for ShopFeature to register it.
    /// </summary>
    public static IReadOnlyList<WindowKind> All { get; } =
    [
        WindowKind.Of<ShopPurchaseWindowData>(Purchase),
        WindowKind.Of<TransactionInfoWindowData>(TransactionInfo),
        WindowKind.Of<CurrencyOfferWindowData>(CurrencyOffer),
        WindowKind.Of<RewardItemWindowData>(RewardItem),
        WindowKind.Of<RecommendBundleData>(RecommendBundle),
        WindowKind.Of<QuickBuyWindowData>(QuickBuy),
        WindowKind.Of<RecommendedPreparationWindowData>(RecommendedPreparation),
    ];

    private static SceneObject Purchase()
    {
        // The last two columns hold only a heading at first. The window gets them as HintsSection
        // and BundleElementsGroup, with the templates for their entries.
        var canvas = WindowFrames.WalletSheet(
            "Purchase",
            out var scaler,
            out var back,
            Showcase(400, Palette.EdgeLit, out var icon, out var count).Grow(),
            Column(
                Gap,
                Name("").Out(out var name),
                Divider(),
                Text("").Centered().Out(out var description),
                Space(8),
                PrimaryButton(" ").OnPurpose().Compact().Out(out var buy),
                Note("").Centered().Out(out var info),
                Legal().Out(out var legal)),
            Column(10, Space(8), Section(Texts.Translate("UI/ITEM/FOUND"))).Out(out var hints),
            Column(16, Space(8), Section(Translate("CONTENT_TITLE"))).Out(out var contents));

        // Legal note, hints and contents are passed as whole objects, so that each can be hidden
        // along with its heading.
        return canvas.With(new ShopPurchaseWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            Icon = icon,
            Quantity = count,
            NameLabel = name,
            DescriptionLabel = description,
            InfoLabel = info,
            LegalInfo = legal.Object,
            PurchaseButton = buy,
            PurchaseButtonLabel = buy.TextLabel(),
            HintsSection = hints.Object,
            BundleElementsGroup = contents.Object,
            HintTemplate = SlotTemplates.Hint,
            BundleContentItemTemplate = BundleContentItem,
        }).Object;
    }

    /// <summary>
    /// One line of a bundle's contents, created by the window as often as needed. The note about
    /// owned parts is a separate object, so it can be switched without touching the name.
    /// </summary>
    private static SceneObject BundleContentItem() => Row(
        Gap,
        Stack(Icon(120).Out(out var icon), SlotTemplates.Count(out var count)).Size(170, 130),
        Column(0, Text("").Out(out var name), Note(Translate("OWNED_PART")).In(Palette.Moss).Out(out var owned)).Grow())
        .Pad(new Edges(Gap, 8)).Place(Align.Start, Align.Center).With(new Box { Style = Plates.Card, TakesPointer = false })
        .With(new ShopWindowBundleContentItem { Icon = icon, NameLabel = name, OwnedNote = owned.Object, Quantity = count }).Object;

    private static SceneObject TransactionInfo()
    {
        // Created beforehand, because it is needed twice below: as the half that stands alone in a
        // wide window, and as an entry in the order of the narrow one.
        var showcase = Showcase(340, Palette.Gold, out var icon, out var count);
        var canvas = WindowFrames.Moving("TransactionInfo", Panel().Halves(Width, showcase, [
            Name("").Out(out var title),
            Divider(),
            showcase,
            Text("").Centered().Out(out var info),
            Space(8),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var next)]));
        // Set by hand in both windows that are built with Moving. The other frames are used
        // without it.
        canvas.Columns = 2;

        // The continue button serves as BackButton, so there is no second way out to connect.
        return canvas.With(new TransactionInfoWindow
        {
            Canvas = canvas,
            BackButton = next,
            TitleLabel = title,
            InfoLabel = info,
            IconContainer = showcase.Object,
            Icon = icon,
            Quantity = count,
        }).Object;
    }

    private static SceneObject CurrencyOffer()
    {
        // Holds two endings: the column with a note and an OK button for a sold out offer, and the
        // purchase button with the legal note. The window gets the column as SoldOut and has to
        // choose between them.
        var canvas = WindowFrames.WalletSheet(
            "CurrencyOffer",
            out var scaler,
            out var back,
            Title("").Centered().Out(out var headline),
            Divider(),
            Showcase(400, Palette.Gold, out var icon).Out(out var showcase),
            Name("").Out(out var name),
            Column(
                Gap,
                Text("").Centered().Out(out var note),
                Space(8),
                PrimaryButton(Texts.Translate("COMMON/OK")).OnPurpose(VisibleTime.Reading).Compact().Out(out var close)).Out(out var soldOut),
            Space(8),
            PrimaryButton(" ").OnPurpose().ByPointerOnly().Compact().Out(out var buy),
            Legal().Out(out var legal));
        // Names the part that stands alone in one half of a wide window.
        scaler.ContentLayout.FirstHalf = showcase.Rect;
        // The window knows only the back button. Passing the click on to it makes OK close the
        // window in the same way.
        close.OnClick(back.Press);

        return canvas.With(new CurrencyOfferWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            Icon = icon,
            HeadlineLabel = headline,
            NameLabel = name,
            SoldOut = soldOut.Object,
            SoldOutLabel = note,
            PurchaseButton = buy,
            PurchaseButtonLabel = buy.TextLabel(),
            LegalInfo = legal.Object,
        }).Object;
    }

    private static SceneObject RewardItem()
    {
        // Picture and texts are separate columns, because the frame takes them as two parts. The
        // continue button is handed over as well, and is also the BackButton.
        var picture = Column(0, Showcase(380, Palette.Gold, out var icon));
        var texts = Column(
            Gap,
            Name("").Out(out var name),
            Divider(),
            Text("").Centered().Out(out var description),
            Space(8),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var next));
        var canvas = WindowFrames.Announcement("RewardItem", onShown: null, picture, texts, next);

        return canvas.With(
            new RewardItemWindow
            {
                Canvas = canvas,
                BackButton = next,
                Icon = icon,
                NameLabel = name,
                DescriptionLabel = description,
                OnOpenAudioTags = [AudioEventTag.SocialReward],
                PlayOnlyOnce = true,
            }).Object;
    }

    private static SceneObject RecommendBundle()
    {
        // The purchase takes only the pointer, while the main key presses Cancel, so a key held or
        // pressed too early cannot buy anything. The order of the entries is that of the narrow
        // window.
        var halves = SplitColumn(
            Heading(Translate("GROUPS/STARTER_PACK")).Centered().In(Palette.Gold),
            Showcase(560, Palette.Gold, out var icon).Out(out var showcase),
            Column(
                Gap,
                Name("").Out(out var name),
                Divider(),
                Text("").Centered().Out(out var description),
                Space(Gap),
                Legal(),
                PrimaryButton(" ").ByPointerOnly().Compact().Out(out var buy),
                QuietButton(Texts.Translate("COMMON/CANCEL")).With(new PressedByMainKey()).OnPurpose(VisibleTime.Reading).Out(out var back)));
        halves.FirstHalf = showcase.Rect;
        // Starts with the narrow width. OfferCard later sets 2 * 945 + Gutter + 140 for the card.
        // It also requires the Box on this object, so the plate must not move to another element.
        var page = Column(0, halves).Fit(width: false).Width(Width).Pin(Anchor.Center).With(new Box { Style = Plates.Panel });
        // Shared by the ground, which carries it, and by OfferCard, which enables it only for the
        // card. In the narrow form, the page has no outside to click on.
        var outside = new OutsideClick(back, isSilent: true);
        var ground = Box(BoxStyle.Empty.Filled(Palette.Iron, Palette.Night)).Stretch().With(outside);
        ground.Beside = BesideScreen.Stretched;
        var canvas = WindowFrames.Moving("RecommendBundle", ground, page);
        canvas.Columns = 2;
        // Receives the same objects that were laid out above and changes them in place, so it has
        // to be given these and not copies.
        canvas.With(new OfferCard { Ground = ground, Outside = outside, Page = page, Halves = halves, HalfWidth = Width });

        return canvas.With(new RecommendBundleWindow
        {
            Canvas = canvas,
            BackButton = back,
            IsFullscreen = true,
            Icon = icon,
            NameLabel = name,
            DescriptionLabel = description,
            BundleButton = buy,
            PriceLabel = buy.TextLabel(),
        }).Object;
    }

    private static SceneObject QuickBuy()
    {
        // Stays empty here. The window gets its Transform as the container and QuickBuySlot as the
        // template for the entries.
        var slots = SplitColumn();
        slots.Spacing = 16;
        var canvas = WindowFrames.WalletSheet("QuickBuy", out var scaler, out var back, Name(Translate("QUICK_BUY")), Divider(), slots);
        // Relies on the frame having created a card. The slots are what it spreads in a wide
        // window.
        scaler.Card!.Spread = slots;
        return canvas.With(new ShopQuickBuyWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            SlotsContainer = slots.Transform,
            SlotTemplate = QuickBuySlot,
        }).Object;
    }

    private static SceneObject RecommendedPreparation()
    {
        // Created outside the layout because its label is looked up again at the end. The row
        // around it is passed as DiscountRow, so old price and badge can disappear together.
        var discount = Badge("");
        var canvas = WindowFrames.WalletSheet(
            "RecommendedPreparation",
            out var scaler,
            out var back,
            Name(Translate("PREPARATION")),
            Divider(),
            Column(16).Out(out var slots),
            Row(Gap, Title("").In(Palette.Ash).OneLine().Out(out var original), discount).Place(Align.Center, Align.Center).Out(out var saving),
            Space(0),
            PrimaryButton(" ").OnPurpose().Compact().Out(out var buy));
        // The slots take one half of a wide window, while saving and button belong to the other.
        scaler.ContentLayout.FirstHalf = slots.Rect;
        // A wide card begins with them, below the wallet.
        slots.With(new WidthListener(isWide => slots.Padding = new Edges(0, isWide ? 28 : 0, 0, 0)));

        return canvas.With(new RecommendedPreparationWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            SlotsContainer = slots.Transform,
            SlotTemplate = QuickBuySlot,
            PurchaseButton = buy,
            PurchaseButtonLabel = buy.TextLabel(),
            DiscountRow = saving.Object,
            OriginalPriceLabel = original,
            DiscountLabel = discount.Object.GetComponentInChildren<Label>()!,
        }).Object;
    }

    /// <summary>
    /// The template for the entries of both the quick purchase and the recommended preparation. A
    /// change here shows in both windows.
    /// </summary>
    private static SceneObject QuickBuySlot()
    {
        var row = Element<Button>(
            "QuickBuySlot", Icon(120).Out(out var icon), Text("").Grow().Out(out var title),
            Label("", Lettering.Count).In(Palette.Gold).OneLine().Out(out var price));
        // The button gets its layout and its plate as separate components. The title grows, which
        // pushes the price to the right edge.
        row.With(new Row { Spacing = 28, Padding = new Edges(28, 16), Across = Align.Center }).With(new Box { Style = Plates.Card });
        SetPlate(row, Plates.Card, Plates.EmptySlot);
        return row.Heard().With(new QuickBuyItemSlot { Button = row, Icon = icon, TitleLabel = title, PriceText = price }).Object;
    }

    /// <summary>
    /// Both measures follow the icon: one of 400 gets rays of 760 in a stack only 480 high, so the
    /// light reaches beyond it without moving the texts apart.
    /// </summary>
    private static Stack Showcase(float size, Color light, out OfferIcon icon) =>
        Stack(RewardRays(size * 1.9f, light).Fade(0.5f), Icon(size).Out(out icon)).Height(size * 1.2f);

    /// <summary>
    /// The number is attached to the icon and not to the stack, which can be much wider, so it
    /// stays at the picture's corner.
    /// </summary>
    private static Stack Showcase(float size, Color light, out OfferIcon icon, out CountBadge count)
    {
        var showcase = Showcase(size, light, out icon);
        icon.Holds(SlotTemplates.Count(out count));
        return showcase;
    }

    /// <summary>
    /// Uses the store's own term, the same as the pretend store's dialog, and hence the full key
    /// instead of Translate.
    /// </summary>
    private static Label Legal() => Small(Texts.Translate("UI/STORE/NOTICE")).Centered().In(Palette.Gold);

    private static string Translate(string term) => Texts.Translate("UI/PANELS/SHOP/" + term);
}
