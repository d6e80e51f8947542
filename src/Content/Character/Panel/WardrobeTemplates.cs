/*
 * Builds the wardrobe drawer, with its slots and filters, and the window of a single item. Drawer
 * assembles one element tree and gives CharacterItemsPanel its references. The panel's OnPlaced
 * callback, Place, rearranges that same tree for one of two layouts: three columns of tall slots
 * in a drawer one screen wide, or two columns of cards over the notebook. Slot and WideSlot make
 * the two looks of a slot, and both end in a CharacterSlot. The column count of the grid is shared
 * state, since the row fitting set up in Shelves reads it to tell which layout is in force.
 */
using MorvaneWorld.Character;

namespace MorvaneWorld.Content.Character;

/// <summary>The drawer with its shelves, and the window of one item.</summary>
internal static class WardrobeTemplates
{
    private const float TopOffset = 960;

    /// <summary>The cabinet continues below the open drawer. In a wide window its lower border is visible.</summary>
    private const float Below = 60, WideBottomOffset = 90;
    private static readonly Vector2 Cell = new(328, 420);
    /// <summary>
    /// Because 60 is taken off before halving, two cards and the gap of 16 need 44 less than the
    /// book offers between its side margins. The height is the least one, as WholeRows stretches it
    /// to fill the view.
    /// </summary>
    private static readonly Vector2 WideCell = new((CharacterSpread.BookWidth - 2 * ScreenSide - 60) / 2, 236);
    private const float WideSpacing = 16;

    /// <summary>
    /// Has to stay above SwordFilters. Static fields are initialized in the order of the text, so
    /// further down it would still be null when that array is filled.
    /// </summary>
    private static readonly WardrobeFilter Owned = new(IconBook.Get("check"), "COMMON/OWNED", (_, isOwned) => isOwned);

    private static readonly WardrobeFilter[] SwordFilters =
    [
        new(IconBook.Get("damage_Steel"), "UI/PANELS/SHOP/GROUPS/STEEL_SWORDS", (item, _) => item is Sword { SwordType: SwordType.Steel }),
        new(IconBook.Get("damage_Silver"), "UI/PANELS/SHOP/GROUPS/SILVER_SWORDS", (item, _) => item is Sword { SwordType: SwordType.Silver }),
        Owned,
    ];

    /// <param name="pages">All pages of the panel, with their tabs.</param>
    /// <param name="beside">The page beside the figure.</param>
    public static CharacterItemsPanel Drawer(
        CanvasGroup pages, CanvasGroup beside, SceneObject newSwords, SceneObject newArmors, SceneObject newTrinkets)
    {
        // The order of the terms fixes the index of each toggle, which the views below use as 0, 1
        // and 2.
        var tabs = Tabs(out var toggles, Translate("SWORDS"), Translate("ARMORS"), Translate("TRINKETS"));
        var scroll = Shelves(out var grid);
        var empty = EmptyShelves(out var moreMedals).Stretch();
        // Pinned with its top edge 960 above the top of the drawer, so it covers the space over
        // the drawer and ends where the cabinet begins. A press there dismisses the drawer.
        var above = InvisibleButton("Above").Size(Screen.DefaultWidth, TopOffset).Pin(Anchor.Top, 0, TopOffset).Heard();
        // The space at the left is as wide as the close button at the right, which keeps the title
        // in the middle.
        var header = Row(
            Gap,
            Space(96).Out(out var room),
            Name("").Grow().Out(out var title),
            IconButton(IconBook.Get("down"), 96).Explained(CloseTerm).Out(out var close));
        // An arrow on the drawer, and a cross where it is a card.
        close.With(new WidthListener(isWide => close.Picture().Sprite = IconBook.Get(isWide ? "close" : "down")));
        var filters = Row(Gap).Named("Filters").Place(Align.Center);
        var cabinet = Column(Gap, header, tabs, filters, scroll.Holds(empty)).Pad(new Edges(ScreenSide, 48, ScreenSide, 84))
            .With(new Box { Style = DressingRoomWoodwork.Cabinet }).Stretch(new Edges(0, 0, 0, -Below));

        // One screen wide, also where the panel is wider.
        const float half = Screen.DefaultWidth / 2f;
        var sheet = Element<CanvasGroup>("Drawer", above, cabinet);
        sheet.Rect.FillHeight(-half, half);
        var drawer = new CharacterItemsPanel
        {
            Group = sheet,
            Panel = sheet.Rect,
            Over = pages,
            TopListOffset = TopOffset,
            Beside = beside,
            Above = above,
            IdleOffsetMin = new(-half, 0),
            IdleOffsetMax = new(half, 0),
            TransitionDuration = 0.25f,
            WideBottomOffset = WideBottomOffset,
            Swords = View(0, "SWORDS", isTrophy: false, newSwords, SwordFilters),
            Armors = View(1, "ARMORS", isTrophy: false, newArmors, [Owned]),
            Trinkets = View(2, "TRINKETS", isTrophy: true, newTrinkets, []),
            Filters = filters.Object.Add(new WardrobeFilters
            {
                FilterTemplate = FilterButton,
                DefaultTemplate = AllButton,
                FiltersParent = filters.Transform,
            }),
            Scroll = scroll,
            SlotsRoot = grid.Transform,
            NoTrinketsText = empty.Object,
            CategoryName = title,
        };
        // Place uses the drawer itself, so it can be assigned only after the initializer.
        drawer.OnPlaced = Place;
        above.OnClick(drawer.Dismiss);
        close.OnClick(drawer.Dismiss);
        return sheet.Object.Add(drawer);

        // Beside the figure it covers the notebook, and the tabs take the place of the title.
        void Place(bool isBeside)
        {
            cabinet.Stretch(new Edges(0, 0, 0, isBeside ? 0 : -Below));
            // Of the 84 at the bottom, 60 lie in the part that continues below the drawer, which
            // leaves 24 above its edge. Beside the figure nothing continues below, so the padding
            // is equal at top and bottom.
            cabinet.Padding = new Edges(ScreenSide, isBeside ? 36 : 48, ScreenSide, isBeside ? 36 : 84);
            // Two columns are also the sign by which WholeRows in Shelves knows that it has to fit
            // the rows. The card height set here is only the start, and the fitting replaces it.
            grid.Columns = isBeside ? 2 : 3;
            grid.CellSize = isBeside ? WideCell : Cell;
            grid.Spacing = isBeside ? WideSpacing : 0;
            title.Object.ActiveSelf = room.Object.ActiveSelf = !isBeside;
            // Parent first, then index, since the index counts among the children of the new
            // parent. Tabs go before filters: back in the cabinet, which then holds only header
            // and scroll, they take 1 and the filters 2, so the scroll ends up last.
            tabs.Transform.SetParent(isBeside ? header.Transform : cabinet.Transform, keepWorldPose: false);
            tabs.Transform.SiblingIndex = isBeside ? 0 : 1;
            tabs.Rect.Grow = isBeside ? 1 : 0;
            filters.Transform.SetParent(isBeside ? header.Transform : cabinet.Transform, keepWorldPose: false);
            // Filters that come from the cabinet enter the header last, behind tabs, space, title
            // and close at 0 to 3. Taking index 3 puts them before close, which moves to 4.
            filters.Transform.SiblingIndex = isBeside ? close.Transform.SiblingIndex : 2;
            foreach (var medal in moreMedals)
                medal.Object.ActiveSelf = isBeside;
            // The same edges as the notebook has in CharacterSpread.Arrange: 1728 and 28 from the
            // right.
            if (isBeside)
                PlaceSides(drawer, Anchor.BottomRight, Anchor.TopRight, -CharacterSpread.BookWidth - CharacterSpread.Beam, -CharacterSpread.Beam);
            else
                PlaceSides(drawer, Anchor.Bottom, Anchor.Top, -half, half);
        }

        ItemsView View(int tab, string term, bool isTrophy, SceneObject unread, WardrobeFilter[] conditions) => new(
            $"UI/PANELS/CHARACTER/{term}", new(() => Slot(isTrophy)), new(() => WideSlot(isTrophy)), toggles[tab], unread, conditions);
    }

    public static SceneObject Preview()
    {
        var stage = Element<CanvasGroup>(
            "Stage",
            Halo(Palette.EdgeLit.WithAlpha(0.4f)).Stretch(),
            ModelPreview().Stretch().Out(out var preview),
            Image(null, 620).Pin(Anchor.Center).Out(out var icon));
        var canvas = WindowFrames.Sheet(
            "ItemPreview",
            out var scaler,
            out var back,
            Name("").Out(out var name),
            Divider(),
            stage,
            Text("").Centered().Out(out var description),
            Note("").Centered().Out(out var earned),
            Space(0),
            PrimaryButton(Translate("EQUIP")).Compact().Out(out var equip),
            Tag(IconBook.Get("check"), Translate("EQUIPPED")).Place(Align.Center).Height(ButtonHeight).Out(out var equipped));
        scaler.ContentLayout.FirstHalf = stage.Rect;
        stage.With(new WidthListener(isWide => stage.Height(isWide ? 680 : 940)));
        return canvas.With(new ItemPreviewWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            Preview = preview,
            IconImage = icon,
            NameText = name,
            DescriptionText = description,
            EarnedText = earned,
            EquipButton = equip,
            EquippedText = equipped.Object,
        }).Object;
    }

    private static string Translate(string key) => CharacterPanelTemplate.Translate(key);

    private static ScrollView Shelves(out Grid slots)
    {
        // A lambda cannot capture an out parameter, so a local variable holds the grid for the
        // functions below.
        var grid = slots = Grid(3, 0);
        grid.CellSize = Cell;
        var scroll = Scroll(0, grid).Grow();
        // While the grid has two columns, a view 1100 high has room for four rows: floor(1116 / 4)
        // = 279 with the gap, so a card becomes 263 high. With three columns the height returns to
        // 420.
        return scroll.With(new WholeRows
        {
            View = scroll,
            MinHeight = WideCell.Y,
            UsualHeight = Cell.Y,
            Spacing = WideSpacing,
            IsFitted = () => grid.Columns == 2,
            SetHeight = height => grid.CellSize = grid.CellSize with { Y = height },
        });
    }

    /// <summary>Moves the drawer sideways, whether it is open or closed.</summary>
    private static void PlaceSides(CharacterItemsPanel drawer, Vector2 anchorMin, Vector2 anchorMax, float left, float right)
    {
        // Both the idle offsets and the present ones get the new sides, so the drawer does not
        // jump back sideways when it returns to its idle place. Y of the present offsets is kept,
        // which leaves the drawer as high or low as it stands.
        drawer.Panel.AnchorMin = anchorMin;
        drawer.Panel.AnchorMax = anchorMax;
        drawer.IdleOffsetMin = new(left, 0);
        drawer.IdleOffsetMax = new(right, 0);
        drawer.Panel.OffsetMin = drawer.Panel.OffsetMin with { X = left };
        drawer.Panel.OffsetMax = drawer.Panel.OffsetMax with { X = right };
    }

    /// <summary>Where medals will hang.</summary>
    /// <param name="more">Only for the wide drawer.</param>
    private static Column EmptyShelves(out List<Image> more)
    {
        // Each shelf gets five medals, and those from the fourth on are switched off and listed in
        // more. With two shelves that makes four medals for Place to show.
        const int usual = 3, wide = 5;
        more = [];
        var shelves = new List<Part>();
        for (var shelf = 0; shelf < 2; shelf++)
        {
            var places = Row(84).Place(Align.Center, Align.Center).Stretch(new Edges(0, 0, 0, 20));
            for (var i = 0; i < wide; i++)
            {
                var medal = Image(IconBook.Get("trophy_first_blood"), 220);
                medal.IsGrey = true;
                medal.Alpha = 0.22f;
                places.Holds(medal);
                if (i < usual)
                    continue;
                medal.Off();
                more.Add(medal);
            }

            shelves.Add(Element<CanvasGroup>("Shelf", places, Box(DressingRoomWoodwork.Shelf).Dock(Anchor.Bottom, 26)).Height(270));
        }

        var plate = Box(DressingRoomWoodwork.Drawer).Height(120)
            .Holds(Text(Translate("NO_TRINKETS")).Centered().OneLine().ShrinkTo(30).Stretch(new Edges(30, 0)).Out(out var note));
        note.Place = TextPlace.Midline;
        return Column(50, shelves[0], plate, shelves[1]).Named("Empty").Place(Align.Center);
    }

    /// <summary>
    /// The filter gets no value here, so the explanation reads the term only when it is asked for.
    /// </summary>
    private static SceneObject FilterButton()
    {
        var picture = Image(null, 72);
        var filter = new WardrobeFilterButton { CanToggleSelf = true, Picture = picture };
        return SearchTemplates.Filter<WardrobeFilterButton, WardrobeFilter>(filter, picture, 104)
            .Explained(() => Texts.Translate(filter.Value.Term)).Object;
    }

    private static SceneObject AllButton() => SearchTemplates.Filter<DefaultFilter, int>(
        new DefaultFilter(), Small(Translate("FILTER_ALL")).In(Palette.Bone).Centered(), 104).Object;

    // Neighbouring slots join into one shelf.
    private static SceneObject Slot(bool isTrophy)
    {
        // The lowest 124 belong to the words, and the board lies from there to 150. The picture
        // begins at 138, so it overlaps the board by 12 and seems to stand on it. At 336 the board
        // is 8 wider than the cell and reaches 4 into the neighbour on either side.
        const float shelf = 124;
        var glow = Element<CanvasGroup>(
            "Equipped", Halo(Palette.Ember.WithAlpha(0.75f)).Stretch(new Edges(0, 0, 0, 90)),
            Image(IconBook.Get("check"), 60).Pin(Anchor.TopLeft, 24, -24));
        // Only trophies have a date. Otherwise the null goes both to the column and to
        // CharacterSlot.
        var date = isTrophy ? Small("").Centered().OneLine() : null;
        var words = Column(
            0,
            Label("", Lettering.Small with { Color = Palette.Bone, LineHeight = 0.85f }).Centered().ShrinkTo(28).Out(out var name),
            date).Size(Cell.X - 16, shelf - 8).Pin(Anchor.Bottom);
        var item = Element<CanvasGroup>("Item", Image(null, 250).Pin(Anchor.Bottom, 0, shelf + 14).Out(out var icon), words).Stretch();
        var board = Box(DressingRoomWoodwork.Shelf).Size(Cell.X + 8, 26).Pin(Anchor.Bottom, 0, shelf);
        var button = Element<Button>(
            "Slot",
            Halo(Color.Black.WithAlpha(0.55f)).Stretch(new Edges(0, 0, 0, 90)),
            glow.Stretch(),
            board,
            item,
            Image(IconBook.Get("lock"), 96).Fade(0.35f).Pin(Anchor.Center, 0, 50).Out(out var noItem),
            UnreadMark().Width(52).Free().Off().Pin(Anchor.TopRight, -30, -30).Out(out var unread))
            .With(new Image()).Size(Cell.X, Cell.Y).HeardAsSlot();
        button.Look = (state, _) =>
            icon.Transform.LocalScale = new Vector3(state is ControlState.Highlighted or ControlState.Selected ? 1.06f : 1);
        return button.With(new CharacterSlot
        {
            Icon = icon,
            SlotButton = button,
            NameLabel = name,
            ItemParent = item.Object,
            NoItem = noItem.Object,
            Glow = glow.Object,
            UnreadIcon = unread.Object,
            Date = date,
        }).Object;
    }

    /// <summary>A card with what the item does, so that the items can be compared.</summary>
    private static SceneObject WideSlot(bool isTrophy)
    {
        var plate = DressingRoomWoodwork.Drawer;
        var glow = Element<CanvasGroup>(
            "Equipped",
            Box(plate.Chosen()).Stretch(),
            Image(IconBook.Get("check"), 52).Pin(Anchor.TopRight, -16, -16)).Free().Stretch();
        var date = isTrophy ? Small("").OneLine().ShrinkTo(26) : null;
        var words = Column(
            0,
            Label("", Lettering.Title with { Size = 42 }).OneLine().ShrinkTo(32).Out(out var name),
            Label("", Lettering.Note with { Color = Palette.Bone, Size = 33, LineHeight = 0.88f }).Out(out var description),
            date).Grow();
        // The halo of 210 is larger than the stack of 160 that holds it, so it shines beyond the
        // picture without taking room from the words.
        var item = Row(20, Stack(Halo(Color.Black.WithAlpha(0.6f)).Size(210, 210), Image(null, 160).Out(out var icon)).Size(160, 160), words)
            .Named("Item").Stretch(new Edges(18, 6, 22, 6));
        var button = Element<Button>(
            "Slot",
            item,
            glow,
            Image(IconBook.Get("lock"), 84).Fade(0.35f).Pin(Anchor.Center).Out(out var noItem),
            UnreadMark().Width(52).Free().Off().Pin(Anchor.TopLeft, 8, -8).Out(out var unread))
            .With(new Box { Style = plate }).Size(WideCell.X, WideCell.Y).HeardAsSlot();
        SetPlate(button, plate, plate with { Top = plate.Bottom.Darker(0.7f), Bottom = plate.Bottom.Darker(0.5f) });
        return button.With(new CharacterSlot
        {
            Icon = icon,
            SlotButton = button,
            NameLabel = name,
            Description = description,
            ItemParent = item.Object,
            NoItem = noItem.Object,
            Glow = glow.Object,
            UnreadIcon = unread.Object,
            Date = date,
        }).Object;
    }
}
