/*
 * Builds the whole alchemy panel and connects it with AlchemyController. Panel creates the three
 * pages, puts them into a pager under tabs, adds the recipes drawer, and wraps everything in a
 * canvas. The pages are built for a narrow window; when the pager is arranged, handlers adapt them
 * to whether it shows all pages, by moving the recipe button and exchanging the beams. ShelfPage
 * is the common base of the two inventory pages, and On attaches a page's component to its
 * element.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>The workshop panel: hearths under a beam of herbs, two walls of shelves, and the recipes drawer.</summary>
public static class WorkshopTemplate
{
    private const float TabsHeight = 104f;
    /// <summary>
    /// Used three times in ShelfPage: as the height of the header, as the space left free above the
    /// list, and in the position of the note.
    /// </summary>
    private const float ShelfHeader = 130f;

    /// <summary>The button of the recipe book, with the space below it.</summary>
    private const float BookHeight = 130f, BookBelow = 44f;

    /// <summary>In a low window, stations that continue below are visible behind the button.</summary>
    private const float BelowStations = BookHeight + BookBelow + 16, FadeBelow = BelowStations + 150;

    /// <summary>Enough rows for a stack of every item in the catalogue.</summary>
    private const int Shelves = 20;

    public static SceneObject Panel()
    {
        var tabs = Tabs(out var toggles, Translate("TAB_BREWING"), Translate("TAB_ITEMS"), Translate("TAB_INGREDIENTS")).Stretch();
        var fade = ListFade(FadeBelow);
        var brewing = Brewing(fade, out var beam);
        AlchemyTabPanel[] pages = [brewing, Items(), Ingredients()];
        // Tabs and pages are paired by position, so both must be listed in the same order. Zip
        // stops at the shorter one, and a page without a tab would get no marks without any error.
        foreach (var (tab, page) in toggles.Zip(pages))
            tab.Holds(Marks(page.IDs).Free().Pin(Anchor.TopRight, 0, 16));
        var pager = Pager(pages[0], pages[1], pages[2]).Follows(tabs);
        var menu = Element<CanvasGroup>("Menu", tabs).Stretch();
        // A null menu tells PlaceBook to keep the button on the brewing page.
        pager.OnArranged += () => PlaceBook(brewing, fade, pager.ShowsAll ? menu : null);
        brewing.Object.Add(new StationScale { Pager = pager, List = brewing.ScrollRect! });
        const float belowTabs = 12;
        // The ground and the garland start switched off, as in a narrow window. The handler below
        // switches them on when all pages are visible.
        var ground = Box(BoxStyle.Empty.Filled(WorkshopArt.Shade)).Stretch().Off();
        // A row of beams, one for each page, that stays in place while the stations scroll. In a
        // narrow window the beam inside the brewing list has that role.
        var garland = Element<CanvasGroup>("Garland").Holds(pages.Select((_, i) => OverPage(WorkshopArt.Beams[i], i)))
            .Dock(Anchor.Top, WorkshopArt.BeamHeight).Off();
        // The inset leaves 116 units for the tabs and the space below them, since the tabs are not
        // inside this element. It is also what the drawer gets as the part it covers.
        var room = Element<CanvasGroup>("Pages", ground).Holds(pages.Select((_, i) => OverPage(WorkshopArt.Wall, i)))
            .Holds(garland, pager, PageFrame.Around(pager)).Cut().Stretch(new Edges(0, TabsHeight + belowTabs, 0, 0));
        PageFrame.AddLintel(tabs, pager, belowTabs);
        // Exactly one kind of beam is visible: the garland above all pages, or the one that
        // scrolls with the stations. The garland is outside the pager, so the pager's top edge
        // moves down by its height, and back to 0 when it is off. Only Y is replaced, which keeps
        // the horizontal offset.
        pager.OnArranged += () =>
        {
            ground.Object.ActiveSelf = garland.Object.ActiveSelf = pager.ShowsAll;
            beam.Object.ActiveSelf = !pager.ShowsAll;
            pager.Rect.OffsetMax = pager.Rect.OffsetMax with { Y = pager.ShowsAll ? -WorkshopArt.BeamHeight : 0 };
        };
        var recipes = Recipes(room);
        // The negative edges of "Wide" cancel the side and bottom margins of the body, so pages
        // and drawer reach the edges of the screen. The tabs are a separate child and keep those
        // margins, which PlaceBook has to take into account.
        var canvas = PanelFrames.Room(
            Texts.Translate("UI/MENU/ALCHEMY"),
            "alchemy",
            out var close,
            Element<CanvasGroup>("Status", Wallet().Fit().Pin(Anchor.Center).Out(out var wallet), Bag().Pin(Anchor.Center).Out(out var bag))
                .Height(100),
            Element<CanvasGroup>(
                "Body",
                Element<CanvasGroup>("Wide", room, recipes).Stretch(new Edges(-ScreenSide, 0, -ScreenSide, -ScreenSide)),
                Element<CanvasGroup>("Tabs", menu).Dock(Anchor.Top, TabsHeight)).Grow());
        // Room hands out the close button but not the title, so the title is found as the first
        // label under the button's parent. Another label placed before it there would be taken
        // instead.
        var title = close.Object.Parent!.GetComponentInChildren<Label>()!;
        // The drawer's title lies inside the panel's title and fills the same area, so the
        // controller gets both texts.
        title.Holds(Name(Translate("RECIPES")).Stretch().Out(out var recipesTitle));
        // SubPanels includes the drawer, while Tabs has just the three pages, in the order of the
        // pager.
        return canvas.With(new AlchemyController
        {
            Canvas = canvas,
            CloseButton = close,
            Slides = pager,
            SubPanels = [.. pages, recipes],
            Tabs = pages,
            Recipes = recipes,
            WalletDisplayer = wallet,
            SpaceDisplayer = bag,
            MainText = title,
            RecipesText = recipesTitle,
            Menu = menu,
            Pages = room,
        }).Object;
    }

    /// <summary>
    /// Completes a short term, so "TAB_ITEMS" is looked up as "UI/PANELS/ALCHEMY/TAB_ITEMS".
    /// </summary>
    internal static string Translate(string term) => Texts.Translate("UI/PANELS/ALCHEMY/" + term);

    /// <summary>A piece of the room for each page, so that its pictures keep their shape where all pages are visible.</summary>
    private static Image OverPage(Sprite picture, int page)
    {
        // Each piece is one default screen wide and starts where its page does: page 2 begins at
        // twice that width.
        var piece = Image(picture).Dock(Anchor.Left, Screen.DefaultWidth, page * Screen.DefaultWidth);
        piece.KeepsAspect = false;
        return piece;
    }

    /// <summary>These lists are as wide as the screen, so the scroll bar must be inside.</summary>
    internal static void MoveScrollBarInside(ScrollView list, float fromSide = 8) =>
        list.Object.GetComponentInChildren<ScrollBar>(includeInactive: true)!.Rect.AnchoredPosition = new Vector2(-fromSide, 0);

    private static InventorySpaceDisplayer Bag()
    {
        var pill = Pill(Column(2, Title("").Centered().OneLine().Out(out var text), SpaceBar().Out(out var bar)).AtLeast(300, 0)).Pad(new Edges(36, 8))
            .Fit().With(new CanvasGroup());
        var group = pill.Object.Require<CanvasGroup>();
        // The display starts transparent, which is also where "Show" begins and "Hide" ends. Each
        // pair in the clips is a time and the opacity at that time.
        group.Alpha = 0f;
        var animator = ClipTracks.Playing(
            new Clip("Show", Motion.Appearing).Fades(group, (0, 0), (Motion.Appearing, 1)),
            new Clip("Hide", Motion.Leaving).Fades(group, (0, 1), (Motion.Leaving, 0)));
        var bag = new InventorySpaceDisplayer
        {
            Text = text,
            Bar = bar,
            Colors = new(Palette.Bone, Palette.Gold, WorkshopSlots.Lacking),
            Animator = animator,
        };
        pill.With(animator).With(bag).Explained("UI/PANELS/SHOP/GROUPS/INVENTORY");
        return bag;
    }

    /// <summary>Where all pages are visible, the button stands above the stations, so that it covers none of them.</summary>
    private static void PlaceBook(AlchemyBrewingPanel page, Sketch fade, CanvasGroup? menu)
    {
        const float width = 460, height = 96, aboveTabs = 122;
        var book = page.RecipesButton;
        var parent = menu?.Transform ?? page.Transform;
        // This runs after each arrangement, but there is work just when the parent changes. At
        // first the button is already on the page, so this returns at once, and the sizes set in
        // Brewing must therefore equal those of the narrow case below.
        if (book.Transform.Parent == parent)
            return;
        book.Transform.SetParent(parent, keepWorldPose: false);
        // On the menu, the button is centred over the first page. The menu starts ScreenSide
        // inside the screen, so that much is subtracted from the position.
        if (menu is null)
            book.Size(620, BookHeight).Pin(Anchor.Bottom, 0, BookBelow);
        else
            book.Size(width, height).Pin(Anchor.TopLeft, (Screen.DefaultWidth - width) / 2 - ScreenSide, aboveTabs);
        var stations = page.BrewersRoot.Object.Require<Grid>();
        // The narrow case needs 130 + 44 + 16 = 190 units below the last station, so that it can
        // be scrolled clear of the button. With the button gone, a normal gap is enough, and the
        // fade shrinks by the same 190, from 340 to 150.
        stations.Padding = stations.Padding with { Bottom = menu is null ? BelowStations : Gap };
        fade.Rect.SizeDelta = fade.Rect.SizeDelta with { Y = menu is null ? FadeBelow : FadeBelow - BelowStations };
    }

    private static AlchemyBrewingPanel Brewing(Sketch fade, out Image beam)
    {
        var stations = Grid(2, Gap).Pad(new Edges(40, 0, 40, BelowStations));
        beam = Image(WorkshopArt.Beams[0]).Height(WorkshopArt.BeamHeight);
        var scroll = Scroll(0, beam, stations).FadesBelow(fade);
        // Removes the column's padding, so that the beam spans the full width. The grid has its
        // own padding for the stations.
        scroll.Content!.Object.Require<Column>().Pad(default);
        MoveScrollBarInside(scroll);
        var book = Button(Translate("RECIPE_BOOK"), IconBook.Get("journal")).Size(620, BookHeight).Pin(Anchor.Bottom, 0, BookBelow);
        return On(Element<CanvasGroup>("Brewing", scroll, book), new AlchemyBrewingPanel
        {
            IDs = Keys.Preset.AlchemyBrewerNotifiContainerIds,
            ScrollRect = scroll,
            SlotTemplate = WorkshopSlots.Station,
            BrewersRoot = stations.Transform,
            RecipesButton = book,
        });
    }

    private static AlchemyInventoryPanel Items()
    {
        var page = ShelfPage("NO_ITEMS", Row(Gap, Text("").Centered().OneLine().Grow().Out(out var amount)), out var list, out var empty);
        return On(page, new AlchemyInventoryPanel
        {
            IDs = Keys.Preset.AlchemyItemNotifiContainerIds,
            ScrollRect = list,
            List = list,
            SlotTemplate = WorkshopSlots.Item,
            AmountText = amount,
            EmptyNote = empty,
        });
    }

    private static AlchemyIngredientsPanel Ingredients()
    {
        var header = Row(
            Gap,
            Text("").OneLine().ShrinkTo(34).Grow().Out(out var amount),
            Column(0, Text("").In(Palette.Gold).RightAligned().OneLine().Out(out var limit),
                Small(Translate("SALES_REFILL")).RightAligned().OneLine().Out(out var refill)),
            IconButton(IconBook.Get("question"), 88).Explained("UI/MENU/HINTS").Out(out var info));
        // The timer sits on the header but writes into the small label under the sales limit,
        // which shows a fixed text until then.
        var timer = new TimerDisplayer { Text = refill };
        return On(ShelfPage("NO_INGREDIENTS", header.With(timer), out var list, out var empty), new AlchemyIngredientsPanel
        {
            IDs = Keys.Preset.AlchemyIngredientNotifiContainerIds,
            ScrollRect = list,
            List = list,
            SlotTemplate = WorkshopSlots.Ingredient,
            AmountText = amount,
            EmptyNote = empty,
            ItemSalesLimitText = limit,
            GoldRefillTimer = timer,
            ItemSalesInfoButton = info,
        });
    }

    /// <summary>
    /// Builds a page with a header, a list in three columns on boards, and a note for the empty
    /// state. The caller gets the list and the note through out parameters and gives them to its
    /// own component.
    /// </summary>
    private static CanvasGroup ShelfPage(string emptyTerm, Row header, out CountableItemScroll list, out SceneObject empty)
    {
        list = LongList<CountableItemScroll, CountableItemProxy>(WorkshopSlots.ShelfCell, 0).Stretch(new Edges(0, ShelfHeader, 0, 0));
        list.IsGrid = true;
        list.GridFixedSize = 3;
        list.Padding = new Edges(ScreenSide, 0, ScreenSide, ShelfSpacing.BelowAll);
        var content = list.Content!.Object.Require<CanvasGroup>();
        // The boards belong to the list's content, so they scroll with the items. They all start
        // at the same place, and ShelfSpacing distributes them. With three items on each, 20
        // boards carry 60 items; rows beyond that would have none.
        Image[] boards = [.. Enumerable.Range(0, Shelves).Select(_ => Image(WorkshopArt.Shelf).Size(1125, 170).Pin(Anchor.Top))];
        content.Holds(boards);
        list.With(new ShelfSpacing(list, boards));
        var note = Text(Translate(emptyTerm)).In(Palette.Ash).Centered().Size(820, 180).Pin(Anchor.Top, 0, -ShelfHeader - 470);
        empty = note.Object;
        return Element<CanvasGroup>("Shelves", list, header.Place(Align.Start, Align.Center).Size(985, ShelfHeader).Pin(Anchor.Top), note);
    }

    /// <summary>
    /// Builds the drawer over the given element. The text about unlocked recipes and the list get
    /// no position here, because RecipeHeader places both for the current width.
    /// </summary>
    private static RecipesWindowController Recipes(CanvasGroup covered)
    {
        var list = LongList<RecipeScroll, RecipeProxy>(Vector2.Zero, 20).FadesBelowWhenWide();
        list.Padding = new Edges(50, 12, 50, 60);
        MoveScrollBarInside(list);
        var drawer = Element<CanvasGroup>(
            "Recipes",
            DrawerSheet(),
            Selector().Pin(Anchor.Top, 0, -34).Out(out var selector),
            Note("").Centered().OneLine().Out(out var unlocked),
            Element<CanvasGroup>("Hint", Note(Translate("BREW_AT_STATION")).RightAligned().Stretch().Out(out var hint)).Out(out var beside),
            list).Stretch();
        hint.Place = TextPlace.Middle;
        drawer.With(new RecipeHeader(unlocked, beside, list));
        // The heights follow from WorkshopSlots.Recipe: padding 26 + picture 184 + padding 26 is
        // 236, and the details add a gap of 16 and their own 104, which makes 356. A change of
        // those sizes must be repeated here.
        return On(drawer, new RecipesWindowController
        {
            Group = drawer,
            Panel = drawer.Rect,
            Covered = covered,
            List = list,
            RowTemplate = WorkshopSlots.Recipe,
            Selector = selector,
            UnlockedItemsText = unlocked,
            BrewingHint = hint,
            DetailedHeight = 356,
            SimpleHeight = 236,
        });
    }

    /// <summary>
    /// Returns the component instead of the element, so a page can be built and kept as its panel
    /// in one expression.
    /// </summary>
    private static T On<T>(CanvasGroup element, T part)
        where T : Component
    {
        element.With(part);
        return part;
    }
}
