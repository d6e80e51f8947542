/*
 * Builds the slot templates of the alchemy panel, which WorkshopTemplate hands to its lists and to
 * the brewing page as functions. Each public method assembles elements, catches the inner ones
 * through out variables, and gives them to a component attached to the slot's root, so a part
 * needs both a place in the tree and a reference in the component. Item and Ingredient share the
 * layout of ShelfParts and differ in the button for managing a stack. Texts and item pictures
 * start empty here. Several sizes are also used by the layout classes of the panel, so they must
 * change together.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Items;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>The repeated elements of the workshop: stations, item stacks and recipe rows.</summary>
internal static class WorkshopSlots
{
    /// <summary>
    /// StationScale counts two rows of this height plus three gaps as the height it wants, so a
    /// taller station also makes the page shrink earlier.
    /// </summary>
    public const float StationHeight = 740;

    private const string ThrowAwayTerm = "UI/PANELS/ALCHEMY/MANAGEMENT_REMOVE";

    /// <summary>
    /// Three cells side by side are 984 wide. The height is also what ShelfSpacing takes as the
    /// usual distance between two boards, and it adds spacing to the list when the boards are
    /// further apart.
    /// </summary>
    public static readonly Vector2 ShelfCell = new(328, 410);
    public static readonly Color Lacking = Palette.Blood.Lighter(0.3f);
    private static readonly Color Enough = Palette.Moss.Lighter(0.25f);
    /// <summary>
    /// The corner of 100 exceeds half of either size it is used with, 60 for a badge and 88 for a
    /// mark, which makes the plate a disc.
    /// </summary>
    private static readonly BoxStyle Disc = BoxStyle.Empty.Filled(Palette.Night.WithAlpha(0.85f)).Rimmed(Palette.Edge, 3) with { Corner = 100 };

    public static SceneObject Station()
    {
        // The crafting row and the caption below both stretch over the same 104 units of the
        // status area, so they are alternatives. The slot gets them as separate references.
        var crafting = Row(
            14,
            Image(null, 84).Out(out var product),
            Column(4, Label("", Lettering.Count).OneLine().Out(out var timer), Bar(Palette.Ember, height: 24).Out(out var bar)).Grow(),
            Button(" ").OnPurpose().Size(190, 92).Explained("UI/TOOLTIPS/FINISH_BREWING").Out(out var finish))
            .Place(Align.Start, Align.Center).Stretch();
        finish.Object.Require<Row>().Pad(new Edges(8, 0));
        // Kept in a variable because the plate wears it, while the focus it shows is that of the
        // slot, which is created later.
        var card = new Box { Style = Plates.Card };
        var plate = Column(
            4,
            Row(12, Label("", Lettering.Title with { Font = Lettering.Narrow, Size = 44 }).OneLine().ShrinkTo(34).Grow().Out(out var name),
                Small("").OneLine().Explained("UI/PANELS/ALCHEMY/DURABILITY").Out(out var durability)),
            Element<CanvasGroup>("Status", Note("").Centered().ShrinkTo(34).Stretch().Out(out var caption), crafting).Height(104))
            .Pad(new Edges(22, 14)).With(card).Size(470, 192).Pin(Anchor.Bottom, 0, 6);
        caption.Place = TextPlace.Middle;
        // The three marks made by Mark are pinned to the same corner and would cover each other,
        // so at most one can be readable at a time. The unread mark has the opposite corner.
        var slot = Element<Button>(
            "BrewerSlot",
            plate,
            StationPicture.Create(out var picture).Pin(Anchor.Top),
            Mark("plus", Palette.Moss).Explained("UI/TOOLTIPS/CAN_BREW").Out(out var possible),
            Mark("timer", Color.Clear).Out(out var info),
            Mark("broken", Palette.Blood).Out(out var broken),
            UnreadMark().Width(52).Pin(Anchor.TopLeft, 30, -30).Out(out var unread)).With(new Image()).Size(490, StationHeight);
        ShrinkWhenPressed(slot);
        card.ShowsFocus(slot);
        // One instance is both attached to the slot and given to BrewerSlot, so the bar and the
        // timer text have a single owner.
        var progress = new CraftingItemProgressBarController { Bar = bar, CraftingTimerText = timer };
        return slot.With(progress).With(new BrewerSlot
        {
            SlotButton = slot,
            Picture = picture,
            NameText = name,
            DurabilityText = durability,
            Caption = caption,
            CraftingPart = crafting.Object,
            CraftingItemProgressBarController = progress,
            FinishButton = finish,
            FinishButtonText = finish.TextLabel(),
            ProductIcons = [product, picture.Product],
            UnreadIcon = unread.Object,
            CraftPossibleMark = possible.Object,
            InfoMark = info.Object,
            BrokenMark = broken.Object,
            DurabilityColor = Palette.Bone,
            BrokenDurabilityColor = Lacking,
        }).Object;
    }

    /// <summary>
    /// The button for managing has one meaning here, so its explanation is a fixed term, unlike in
    /// Ingredient.
    /// </summary>
    public static SceneObject Item()
    {
        var cell = new ShelfParts();
        cell.Manage.Explained(ThrowAwayTerm);
        return cell.Root.With(new AlchemyItemSlot
        {
            Icon = cell.Icon,
            SlotButton = cell.Root,
            Badge = cell.Count,
            ShowQuantityOne = true,
            NameText = cell.NameText,
            TypeImage = cell.Kind,
            TypeParent = cell.Kind.Object.Parent!,
            ManagementButton = cell.Manage,
            UnreadIcon = cell.UnreadIcon,
        }).Object;
    }

    public static SceneObject Ingredient()
    {
        var cell = new ShelfParts();
        // Taken while the button still has just its own picture, before the coins are added as a
        // second one.
        var manageIcon = cell.Manage.Picture();
        // The function picks the term from the coins' state when it runs: the sales term while
        // they are switched on, otherwise the one for throwing away. A term chosen here once would
        // not follow that state.
        cell.Manage.Holds(Image(IconBook.Get("coins"), 56).Out(out var sell))
            .Explained(() => Texts.Translate(sell.Object.ActiveSelf ? "UI/PANELS/ALCHEMY/SALES_SELL" : ThrowAwayTerm));
        return cell.Root.With(new AlchemySellableSlot
        {
            Icon = cell.Icon,
            SlotButton = cell.Root,
            Badge = cell.Count,
            ShowQuantityOne = true,
            NameText = cell.NameText,
            TypeImage = cell.Kind,
            TypeParent = cell.Kind.Object.Parent!,
            ManagementButton = cell.Manage,
            UnreadIcon = cell.UnreadIcon,
            SellIcon = sell.Object,
            ManageIcon = manageIcon.Object,
        }).Object;
    }

    public static SceneObject Recipe()
    {
        // The same array becomes the children of the details row and the slots of the component,
        // so both keep the same order. There are four cells, and a recipe with more ingredients
        // would need more of them here.
        AlchemyIngredientSlot[] cells = [Cell(), Cell(), Cell(), Cell()];
        var picture = Stack(Image(null, 150).Out(out var icon), KindBadge(out var kind).Free().Pin(Anchor.TopLeft, -8, 8),
            SlotTemplates.Count(out var count))
            .With(new Box { Style = Plates.Slot }).With(new CanvasGroup()).Size(184, 184);
        var words = Column(
            0,
            Row(12, Title("").OneLine().ShrinkTo(36).Grow().Out(out var name), Title("").In(Palette.Gold).OneLine().Out(out var level)),
            Note("").In(Palette.Bone.Darker(0.85f)).ShrinkTo(32).Out(out var description)).Grow();
        description.MaxLines = 2;
        // The spring takes the free width, which moves time and wear to the right edge however
        // many cells are shown. This row can be switched off as a whole through DetailsBar.
        var details = Row(14).Holds(cells)
            .Holds(Spring(),
                Column(0, Small("").In(Palette.Bone).RightAligned().OneLine().Out(out var time),
                    Small("").RightAligned().OneLine().Out(out var wear)))
            .Place(Align.Start, Align.Center).Height(104);
        var content = Column(16, Row(Gap, picture, words).Place(Align.Start, Align.Center), details).Pad(new Edges(26)).Stretch();
        // Both borders stretch over the whole row and are separate objects, so each can be
        // switched without touching the card.
        var red = Border(Palette.Blood.Darker(0.55f), 3);
        var green = Border(Palette.Moss, 5).Holds(Image(IconBook.Get("plus"), 56).Pin(Anchor.TopRight, -24, -24));
        var row = Element<Button>("RecipeSlot", content, red, green).With(new Box { Style = Plates.Card });
        SetPlate(row, Plates.Card, Plates.EmptySlot);
        return row.Heard().With(new AlchemyRecipeSlot
        {
            Icon = icon,
            SlotButton = row,
            Badge = count,
            NameText = name,
            TypeImage = kind,
            TypeParent = kind.Object.Parent!,
            Picture = picture.Object.Require<CanvasGroup>(),
            NameColor = TwoColors(name, Palette.Bone, Palette.Bone.Darker(0.85f)),
            Description = description,
            RequiredLevel = level,
            RedBorder = red.Object,
            GreenBorder = green.Object,
            DetailsBar = details.Object,
            IngredientSlots = cells,
            TimerText = time,
            Durability = TwoColors(wear, Palette.Bone, Lacking),
        }).Object;
    }

    /// <summary>
    /// Builds one ingredient of a recipe: picture and amount, the amount in green or red. The
    /// component exists before the row is finished because the row has to carry it, and it is
    /// returned instead of the row.
    /// </summary>
    private static AlchemyIngredientSlot Cell()
    {
        var row = Row(4, Image(null, 80).Out(out var icon),
            Label("", Lettering.Count).Centered().OneLine().ShrinkTo(26).Grow().Out(out var amount));
        var cell = new AlchemyIngredientSlot { Icon = icon, Amount = TwoColors(amount, Enough, Lacking) };
        row.Pad(new Edges(8, 0)).Place(Align.Start, Align.Center).With(new Box { Style = Plates.Well }).Size(184, 100).With(cell);
        return cell.ExplainsItem();
    }

    /// <summary>
    /// Attaches the helper to the label it colours and returns it, so that a slot can switch
    /// between the two colours without knowing them.
    /// </summary>
    private static TextColorHelper TwoColors(Label label, Color active, Color inactive)
    {
        var helper = new TextColorHelper { Text = label, ActiveColor = active, InactiveColor = inactive };
        label.With(helper);
        return helper;
    }

    /// <summary>
    /// The fill is empty, so what lies below stays visible, and the corner is the card's, so the
    /// rim follows its edge.
    /// </summary>
    private static Box Border(Color color, float width) =>
        Box(BoxStyle.Empty.Rimmed(color, width) with { Corner = Plates.Card.Corner }).Stretch();

    /// <summary>
    /// The badge stores no type. Its explanation looks up the type whose small icon equals the
    /// sprite shown at that moment, takes the first match, and gives null if there is none, as
    /// before a sprite is set.
    /// </summary>
    private static Stack KindBadge(out Image kind)
    {
        // A lambda cannot capture an out parameter, so the local variable holds the same image for
        // it.
        var icon = kind = Image(null, 42);
        return Stack(icon).With(new Box { Style = Disc }).Size(60, 60).Explained(() =>
        {
            var type = SlotTemplates.Kinds.AlchemySlotTypes.FirstOrDefault(type => type.SmallIcon == icon.Sprite);
            return type is null ? null : Texts.Translate(type.Translation);
        });
    }

    /// <summary>A round icon with a glow, at the upper right of a hearth.</summary>
    private static Stack Mark(string icon, Color glow) => Stack(Image(IconBook.Get(icon), 54))
        .With(new Box { Style = Disc with { Shadow = glow, ShadowBlur = 40 } }).Size(88, 88).Pin(Anchor.TopRight, -14, -14);

    /// <summary>An item on a shelf, with its name below the board.</summary>
    private sealed class ShelfParts
    {
        /// <summary>
        /// The property initialisers have already run, so Icon, NameText and Manage exist here.
        /// Vertical places are counted from ShelfTop, where ShelfSpacing also puts the first board:
        /// the name starts 56 below that line, the badge 52 above it.
        /// </summary>
        public ShelfParts()
        {
            var stand = Element<CanvasGroup>("Stand", Icon.Stretch(), SlotTemplates.Count(out var count)).Size(220, 220);
            Count = count;
            Root = Element<Button>(
                "ShelfSlot",
                Image(HaloSprite, 330).Pin(Anchor.Top, 0, 10).Out(out var light),
                stand.Pin(Anchor.Top, 0, 200 - WorkshopArt.ShelfTop + 4),
                NameText.Size(304, 100).Pin(Anchor.Top, 0, -WorkshopArt.ShelfTop - 56),
                KindBadge(out var kind).Pin(Anchor.TopLeft, 14, -WorkshopArt.ShelfTop + 52),
                Manage.Pin(Anchor.TopRight, -8, -20),
                UnreadMark().Width(52).Pin(Anchor.TopLeft, 30, -36).Out(out var unread)).With(new Image()).Heard();
            // The halo is 330 wide in a cell of 328, so it would otherwise take the pointer even
            // beyond the item.
            light.TakesPointer = false;
            Kind = kind;
            UnreadIcon = unread.Object;
            Manage.SquareWhenWide(76).Fade(1);
            Root.StateChanged += state =>
            {
                light.Color = state == ControlState.Selected ? Palette.Gold.WithAlpha(0.7f) : Palette.EdgeLit.WithAlpha(0.22f);
                ShowManage();
            };
            // The button lies on the item and has a state of its own. Without this, moving the
            // pointer from one to the other could leave a visibility that no longer fits.
            Manage.StateChanged += _ => ShowManage();
            // Crossing between narrow and wide changes the result of ShowManage without any change
            // of state.
            Root.With(new WidthListener(_ => ShowManage()));
        }

        public Button Root { get; }

        public Image Icon { get; } = Image(null);

        public Label NameText { get; } = Small("").In(Palette.Bone).Centered();

        public Button Manage { get; } = IconButton(IconBook.Get("delete"), 80);

        public CountBadge Count { get; }

        public Image Kind { get; }

        public SceneObject UnreadIcon { get; }

        /// <summary>In a wide window, only for the item under the pointer or with the focus.</summary>
        private void ShowManage() => Manage.Fade(ScreenMetrics.IsWide && IsAtRest(Root) && IsAtRest(Manage) ? 0 : 1);

        /// <summary>
        /// A disabled button counts as at rest, so it does not keep the button for managing visible
        /// in a wide window.
        /// </summary>
        private static bool IsAtRest(Button button) => button.State is ControlState.Normal or ControlState.Disabled;
    }
}
