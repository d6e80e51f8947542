/*
 * Builds the scene objects of the windows for single items and brewing stations. All pairs the
 * data type a window is opened with and the method that builds it. A builder lays out its parts in
 * a frame from WindowFrames, catches the ones that change through out variables, and hands them to
 * a window component attached to the canvas. Texts that depend on the item start empty and are
 * left to that component or its view, while fixed texts are translated during the build.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Items;
using MorvaneWorld.Friends;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>Windows of single items (details, sale, disposal) and of brewing stations.</summary>
public static class ItemWindows
{
    /// <summary>
    /// Shared by the four plain windows with an icon beside a column; the sheets take no width from
    /// here.
    /// </summary>
    private const float Width = 945f;

    /// <summary>
    /// The type argument must be the data class that the builder's window component works with, as
    /// this entry is what links the two.
    /// </summary>
    public static IReadOnlyList<WindowKind> All { get; } =
    [
        WindowKind.Of<InventoryItemData>(Details),
        WindowKind.Of<ItemManagementData>(Management),
        WindowKind.Of<ItemSalesData>(Sales),
        WindowKind.Of<ItemSalesInfoData>(SalesInfo),
        WindowKind.Of<FullInventoryData>(FullInventory),
        WindowKind.Of<OverloadedWindowData>(Overloaded),
        WindowKind.Of<AlchemyStationWindowData>(Station),
        WindowKind.Of<CraftingProgressWindowData>(Brewing),
        WindowKind.Of<RetrofittingWindowData>(Retrofitting),
    ];

    /// <summary>
    /// Builds one layout for all kinds of items. Kind, effect, hints, ingredients and action are
    /// all created here, whatever the item, and passed to the window by reference.
    /// </summary>
    public static SceneObject Details()
    {
        // Kept in a variable of its own because the window needs the bare row as the parent for
        // ingredient slots, apart from the section around it.
        var slots = Row(20).Place(Align.Center);
        // Includes the heading, so switching this panel off hides the heading along with the
        // slots.
        var ingredients = Column(Gap, Section(Translate("INGREDIENTS")), slots);
        var hints = SlotTemplates.Hints(Translate("FOUND"));
        var canvas = WindowFrames.Sheet(
            "Item",
            out var scaler,
            out var back,
            LitPicture(null, Palette.EdgeLit, out var icon).Grow(),
            Column(
                Gap,
                Name("").Out(out var name),
                Text("").Centered().In(Palette.Ash).Out(out var kind),
                Divider(),
                Text("").Centered().Out(out var description)),
            ingredients,
            Column(
                Gap,
                hints,
                Space(8),
                Note("").Centered().In(Palette.Gold).Out(out var effect),
                PrimaryButton(" ").OnPurpose().Compact().Out(out var action)));
        // The frame creates the close button itself, so it has to be looked up in the card's
        // corners after Sheet has returned. It is found as the first button there; another one
        // placed before it would get the main key instead.
        var close = scaler.Card!.Corners.Object.GetComponentInChildren<Button>()!.With(new PressedByMainKey());
        return canvas.With(new InventoryItemWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            Icon = icon,
            NameText = name,
            KindText = kind,
            DescriptionText = description,
            IngredientsPanel = ingredients.Object,
            IngredientsRoot = slots.Transform,
            EffectText = effect,
            CloseButton = close,
            ActionButton = action,
            ActionText = action.TextLabel(),
            Hints = hints,
            IngredientSlot = SlotTemplates.Ingredient,
        }).Object;
    }

    /// <summary>
    /// Asks how many items to throw away. The view gets the controls for the amount and the
    /// removal, while the window gets the canvas, the cancel button and the view.
    /// </summary>
    private static SceneObject Management()
    {
        var canvas = WindowFrames.Plain("ItemManagement", Panel().WithIcon(Width, Head(out var icon, out var count), Column(
            Gap,
            Title("").Centered().Out(out var title),
            Counter(out var minus, out var counter, out var plus),
            Space(0),
            Row(Gap, Button(Texts.Translate("COMMON/CANCEL")).With(new PressedByMainKey()).Grow().Out(out var back),
                DangerButton(Texts.Translate("UI/PANELS/ALCHEMY/MANAGEMENT_REMOVE")).Grow().Out(out var remove))))
            .With(new CanvasGroup()).Out(out var panel));
        canvas.Columns = 2;
        var view = new ItemManagementView
        {
            MinusButton = minus,
            PlusButton = plus,
            RemoveButton = remove,
            Group = panel.Object.Require<CanvasGroup>(),
            Icon = icon,
            Quantity = count,
            TitleText = title,
            CounterText = counter,
        };
        // One view instance is both attached to the canvas and given to the window, so the two
        // work on the same controls.
        return canvas.With(view).With(new ItemManagementWindow { Canvas = canvas, BackButton = back, View = view }).Object;
    }

    /// <summary>
    /// Follows the same split into view and window as Management, with a wallet, profit, limit and
    /// a sell button added. Selling and removing stay separate buttons that share one counter.
    /// </summary>
    private static SceneObject Sales()
    {
        var wallet = CornerWallet(inset: 60).Across(Align.Start);
        var canvas = WindowFrames.Plain("ItemSales", Panel(wallet).WithIcon(Width, Head(out var icon, out var count), Column(
            Gap,
            Title("").Centered().Out(out var title),
            Counter(out var minus, out var counter, out var plus),
            Title("").Centered().In(Palette.Gold).Out(out var profit),
            Note("").Centered().Out(out var limit),
            Space(0),
            Row(
                Gap,
                Button(Texts.Translate("COMMON/CANCEL")).Grow().Out(out var back),
                PrimaryButton(Texts.Translate("UI/PANELS/ALCHEMY/SALES_SELL")).OnPurpose().Grow().Out(out var sell),
                DangerButton(Texts.Translate("UI/PANELS/ALCHEMY/MANAGEMENT_REMOVE")).Grow().Out(out var remove))))
            .With(new CanvasGroup()).Out(out var panel));
        canvas.Columns = 2;
        var view = new ItemSalesView
        {
            MinusButton = minus,
            PlusButton = plus,
            RemoveButton = remove,
            SellButton = sell,
            Group = panel.Object.Require<CanvasGroup>(),
            Icon = icon,
            Quantity = count,
            TitleText = title,
            CounterText = counter,
            ProfitText = profit,
            LimitText = limit,
            LimitExceeded = new BracketFormatter(0, Palette.Blood.Lighter(0.3f)),
            LimitWithin = new BracketFormatter(0, Palette.Bone),
        };
        return canvas.With(view).With(new ItemSalesWindow { Canvas = canvas, BackButton = back, View = view }).Object;
    }

    /// <summary>
    /// Everything here is fixed text and one picture, so the window component gets no labels to
    /// fill.
    /// </summary>
    private static SceneObject SalesInfo()
    {
        var canvas = WindowFrames.Sheet(
            "SalesInfo", out var scaler, out var back, Name(Texts.Translate("UI/PANELS/ALCHEMY/SALES_HEADER")), Divider(),
            Image(IconBook.Get("coins"), 260).Across(Align.Center).Out(out var picture),
            Text(Translate("SALES_INFO")).Centered());
        // The layout needs to know which part forms its first half. The scaler comes out of Sheet,
        // so this can only be set afterwards, here and in the other sheets that do it.
        scaler.ContentLayout.FirstHalf = picture.Rect;
        return canvas.With(new ItemSalesInfoWindow { Canvas = canvas, ScrollableWindowScaler = scaler, BackButton = back }).Object;
    }

    /// <summary>
    /// Only the number of items changes; title, message and both buttons are fixed. The OK button
    /// doubles as the back button.
    /// </summary>
    private static SceneObject FullInventory()
    {
        var canvas = WindowFrames.Plain("FullInventory", Panel().WithIcon(Width, Image(IconBook.Get("weight_red"), 260), Column(
            Gap,
            Title(Translate("FULL_TITLE")).Centered(),
            Number("").Centered().In(Palette.Blood.Lighter(0.3f)).Out(out var items),
            Text(Translate("FULL_MESSAGE")).Centered(),
            Space(0),
            Row(Gap, Button(Texts.Translate("COMMON/OK")).Grow().Out(out var back),
                PrimaryButton(Texts.Translate("UI/MENU/SHOP"), IconBook.Get("shop")).Grow().OnPurpose(VisibleTime.Reading).Out(out var shop)))));
        // Tells the canvas that the panel is two columns wide, icon and text, as in the other
        // plain windows.
        canvas.Columns = 2;
        return canvas.With(new FullInventoryWindow { Canvas = canvas, BackButton = back, ItemsText = items, ShopButton = shop }).Object;
    }

    /// <summary>
    /// Uses the same title and message as FullInventory, but shows the item concerned and offers
    /// the workshop as well as the shop.
    /// </summary>
    private static SceneObject Overloaded()
    {
        // The weight mark comes after the item's icon in the stack, so it lies over its lower
        // right corner. The icon starts without a sprite and is passed to the window.
        var picture = Stack(Image(null, 300).Out(out var icon), Image(IconBook.Get("weight_red"), 130).Pin(Anchor.BottomRight)).Size(360, 320);
        var canvas = WindowFrames.Plain("Overloaded", Panel().WithIcon(Width, picture, Column(
            Gap,
            Title(Translate("FULL_TITLE")).Centered(),
            Text(Translate("FULL_MESSAGE")).Centered(),
            Space(0),
            Row(Gap, Button(Texts.Translate("UI/MENU/ALCHEMY"), IconBook.Get("alchemy")).Grow().Out(out var alchemy),
                PrimaryButton(Texts.Translate("UI/MENU/SHOP"), IconBook.Get("shop")).Grow().Out(out var shop)),
            QuietButton(Texts.Translate("COMMON/CANCEL")).Out(out var back))));
        canvas.Columns = 2;
        return canvas.With(
            new OverloadedWindow { Canvas = canvas, BackButton = back, Icon = icon, AlchemyButton = alchemy, ShopButton = shop }).Object;
    }

    /// <summary>
    /// Shows a running brew with its timer and bar, and a button to finish it.
    /// </summary>
    private static SceneObject Brewing()
    {
        var canvas = WindowFrames.WalletSheet(
            "Brewing",
            out var scaler,
            out var back,
            LitPicture(null, Palette.Ember, out var icon).Out(out var picture),
            Name("").Out(out var name),
            Note("").Centered().Out(out var durability),
            Divider(),
            Number("").Centered().Out(out var timer),
            Bar(Palette.Ember, height: 34).Out(out var bar),
            Text("").Centered().Out(out var description),
            Space(0),
            Note(Texts.Translate("UI/TOOLTIPS/FINISH_BREWING")).Centered().Out(out var caption),
            PrimaryButton(" ").OnPurpose().ByPointerOnly().Compact().Explained("UI/TOOLTIPS/FINISH_BREWING")
                .Out(out var finish));
        scaler.ContentLayout.FirstHalf = picture.Rect;
        // The caption is shown only on wide layouts. The button carries the same text as its
        // explanation, so narrow layouts save the line without losing the words.
        canvas.With(new WidthListener(isWide => caption.Object.ActiveSelf = isWide));
        // Owns the timer label and the bar, which is why the window gets this controller and not
        // those two parts. It must be attached to the canvas as well as referenced by the window.
        var progress = new CraftingItemProgressBarController { Bar = bar, CraftingTimerText = timer };
        return canvas.With(progress).With(new CraftingProgressWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            Icon = icon,
            ItemName = name,
            ItemDescription = description,
            DurabilityText = durability,
            CraftingItemProgressBarController = progress,
            FinishButton = finish,
            FinishButtonText = finish.TextLabel(),
        }).Object;
    }

    /// <summary>
    /// One layout serves the different types of station window, so title, question and button
    /// caption stay blank here. RepairPage shows the kind of data that fills them.
    /// </summary>
    private static SceneObject Station()
    {
        // Created ahead of the frame and kept, so that the window can switch the mark on or off
        // without touching the icon under it.
        var broken = Image(IconBook.Get("broken"), 150).Pin(Anchor.BottomRight);
        var canvas = WindowFrames.WalletSheet(
            "Station",
            out var scaler,
            out var back,
            Title("").Centered().In(Palette.Blood.Lighter(0.3f)).Out(out var actionTitle),
            Stack(Image(null, 420).Out(out var icon), broken).Size(460, 440).Across(Align.Center).Out(out var picture),
            Name("").Out(out var title),
            Title("").Centered().Out(out var durability),
            Divider(),
            Text("").Centered().In(Palette.Ash).Out(out var description),
            Text("").Centered().Out(out var question),
            Space(0),
            PrimaryButton(" ").OnPurpose().Compact().Out(out var button));
        scaler.ContentLayout.FirstHalf = picture.Rect;
        return canvas.With(new AlchemyStationWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            Icon = icon,
            BrokenMark = broken.Object,
            DurabilityText = durability,
            ActionTitle = actionTitle,
            TitleText = title,
            DescriptionText = description,
            QuestionText = question,
            Button = button,
            ButtonText = button.TextLabel(),
            DurabilityTextColor = Palette.Bone,
            BrokenDurabilityTextColor = Palette.Blood.Lighter(0.3f),
        }).Object;
    }

    /// <summary>
    /// Lists what the player receives for old stations: the items, then the two currencies on lines
    /// of their own.
    /// </summary>
    private static SceneObject Retrofitting()
    {
        var canvas = WindowFrames.Sheet(
            "Retrofitting",
            out var scaler,
            out var back,
            LitPicture(IconBook.Get("station_camp_pot"), Palette.Gold, out _).Out(out var picture),
            Name(WorkshopTemplate.Translate("LEGACY_TITLE")),
            Divider(),
            Text(WorkshopTemplate.Translate("LEGACY_MESSAGE")).Centered(),
            Title("").Centered().Out(out var items),
            Number("").Centered().Out(out var soft),
            Number("").Centered().In(Palette.Frost).Out(out var hard),
            Space(0),
            PrimaryButton(Texts.Translate("COMMON/OK")).Compact().Out(out var ok));
        scaler.ContentLayout.FirstHalf = picture.Rect;
        return canvas.With(new RetrofittingWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            ItemsText = items,
            SoftCurrencyText = soft,
            HardCurrencyText = hard,
            OkButton = ok,
        }).Object;
    }

    /// <summary>
    /// Builds the picture with a count plate at its lower right, shared by Management and Sales.
    /// The plate is made first, because the badge needs its rect and label before the badge can be
    /// attached to the stack.
    /// </summary>
    private static Stack Head(out Image icon, out CountBadge count)
    {
        var plate = Box(Plates.Pill).Named("Count").Size(110, 64).Pin(Anchor.BottomRight, 10, 0)
            .Holds(Label("", Lettering.Count).Centered().OneLine().Stretch().Out(out var text));
        text.Place = TextPlace.Midline;
        // The caller receives the very badge that is attached below, so setting the count through
        // it changes the plate on screen.
        count = new CountBadge { Root = plate.Rect, Text = text };
        return Stack(Image(null, 280).Out(out icon), plate).Size(320, 300).Across(Align.Center).With(count);
    }

    /// <summary>
    /// The label has a fixed width of 260, so the buttons do not move under the player's finger
    /// when the number gains or loses a digit.
    /// </summary>
    private static Row Counter(out HoldButton minus, out Label counter, out HoldButton plus) =>
        Row(Gap, Holding("minus").Out(out minus), Label("", Lettering.Number).Centered().Width(260).Out(out counter),
            Holding("plus").Out(out plus))
            .Place(Align.Center, Align.Center);

    /// <summary>
    /// Adds the prefix of item texts, so "FOUND" is looked up as "UI/ITEM/FOUND". Terms from other
    /// groups must go to Texts.Translate with their full path.
    /// </summary>
    private static string Translate(string term) => Texts.Translate("UI/ITEM/" + term);
}
