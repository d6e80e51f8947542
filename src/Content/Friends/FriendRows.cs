/*
 * Builds the row templates for gifts, invitations, removing friends and choosing a pack. Gift,
 * Invite and Manage share Fill, which lays out head, name, level and description and returns them
 * as FriendSlotParts. In a gift row the whole row is the button; in the other two only the action
 * at its end is. Width listeners rearrange the same objects for narrow and wide windows, so each
 * row needs just one template.
 */
using MorvaneWorld.Content.Items;
using MorvaneWorld.Friends;

namespace MorvaneWorld.Content.Friends;

/// <summary>The rows of the friend lists and of the pack chooser.</summary>
internal static class FriendRows
{
    public const float Height = 210;

    /// <summary>In a wide window, where everything stands in one line.</summary>
    public const float WideHeight = 164;

    private static readonly Edges RowPadding = new(24, 20);

    /// <summary>
    /// For wide windows: the least width of the level, the edge length of the head's frame, and the
    /// description's share of the free space.
    /// </summary>
    private const float WideLevel = 190, WideHead = 124, WideDescription = 1.4f;

    public static SceneObject Gift()
    {
        var gold = BoxStyle.Empty.Rimmed(Palette.Gold, 4).Filled(Palette.Gold.WithAlpha(0.07f)) with { Corner = Plates.Card.Corner };
        var highlight = Box(gold).Free().Stretch();
        // Rays, pack, send icon and lock are all centred on the same spot. The slot gets a
        // reference to each, because they stand for different states of the row.
        var end = Element<CanvasGroup>(
            "Pack",
            RewardRays(230, Palette.Gold).Pin(Anchor.Center).Out(out var rays),
            Image(null, 160).Pin(Anchor.Center).Out(out var pack),
            Image(IconBook.Get("tmp_pack_icon"), 104).Pin(Anchor.Center)
                .Holds(Image(IconBook.Get("plus"), 52).Pin(Anchor.TopRight, 16, 16)).Out(out var send),
            Image(IconBook.Get("lock"), 76).Fade(0.5f).Pin(Anchor.Center).Out(out var locked)).Size(150, 150);
        // Drawn only in wide windows. It takes no pointer, so that it does not catch clicks meant
        // for the row.
        var plate = new Box { Style = Plates.Button, TakesPointer = false };
        end.With(plate).With(new WidthListener(isWide =>
        {
            plate.Enabled = isWide;
            end.Height(isWide ? WideHead : 150);
            pack.Size(isWide ? 132 : 160, isWide ? 132 : 160);
            send.Size(isWide ? 92 : 104, isWide ? 92 : 104);
        }));
        var row = Plate();
        // The row is passed twice, as the container to fill and as the button of the slot.
        var parts = Fill(row, row, end);
        // Held after Fill, so these come behind the regular parts in order. They are free of the
        // row's layout and therefore take no space from the text.
        row.Holds(
            highlight,
            Image(IconBook.Get("check"), 48).Free().Pin(Anchor.TopRight, -14, -14).Out(out var sent),
            UnreadMark().Fit().Free().Pin(Anchor.TopLeft, 14, -14).Out(out var unread));
        return row.With(new FriendGiftSlot
        {
            Parts = parts,
            SendIcon = send.Object,
            LockedIcon = locked.Object,
            ClaimOverlay = [highlight.Object, rays.Object],
            PackIcon = pack,
            SentMarker = sent.Object,
            UnreadIcon = unread.Object,
            DefaultColors = new(Title: Palette.Bone, Description: Palette.Ash),
            ClaimColors = new(Title: Palette.Gold, Description: Palette.Bone),
        }).Object;
    }

    public static SceneObject Invite() => WithAction(
        Action("check", "ACCEPT", Palette.Moss), parts => new FriendInviteSlot { Parts = parts });

    public static SceneObject Manage() => WithAction(
        Action("delete", "REMOVE", Palette.Ash), parts => new FriendManageSlot { Parts = parts });

    public static SceneObject Pack()
    {
        // Covers the whole row as a frame and is handed to the slot as its selection image, so
        // choosing a pack does not change the row's own plate.
        var mark = Box(Plates.Card.Chosen()).Free().Stretch();
        var row = Plate(
            Stack(Image(null, 150).Out(out var icon), SlotTemplates.Count(out var count)).Size(160, 160),
            Elements.Column(4, Title("").OneLine().ShrinkTo(34).Out(out var name), Note("").Out(out var description)).Grow(),
            mark);
        return row.With(new FriendPackSlot
        {
            Icon = icon,
            SlotButton = row,
            Badge = count,
            ShowQuantityOne = true,
            NameLabel = name,
            Description = description,
            SelectionImage = mark,
        }).Object;
    }

    /// <summary>A row that is not a button itself, so that nobody accepts or removes a friend by a click on the name.</summary>
    private static SceneObject WithAction(Button action, Func<FriendSlotParts, FriendSlot> create)
    {
        var row = Elements.Row(24).Named("Row").Pad(RowPadding).With(new Box { Style = Plates.Card });
        // The action is both the button of the slot and the part at the row's end.
        return row.With(create(Fill(row, action, action))).Object;
    }

    /// <summary>
    /// Fills an empty row with the shared parts and puts the given end last. The button is only
    /// passed on to the slot, which is why it may be the row itself or a part of it.
    /// </summary>
    private static FriendSlotParts Fill(Component row, Button button, Part end)
    {
        row.Holds(
            Stack(Image(null, 150).Out(out var head)).With(new Box { Style = Plates.Slot, TakesPointer = false }).Size(164, 164)
                .Out(out var frame),
            Elements.Column(
                2,
                Elements.Row(20, Title("").OneLine().ShrinkTo(34).Grow().Out(out var name), Small("").OneLine().Out(out var level))
                    .Out(out var line),
                Note("").Out(out var description)).Grow().Out(out var words),
            end);
        row.With(new WidthListener(Arrange));
        return new FriendSlotParts(button, name, level, description, head, IconBook.Get("character"));

        void Arrange(bool isWide)
        {
            frame.Size(isWide ? WideHead : 164, isWide ? WideHead : 164);
            // The head stays 14 smaller than its frame: 110 in 124 when wide, 150 in 164 when
            // narrow.
            head.Size(isWide ? WideHead - 14 : 150, isWide ? WideHead - 14 : 150);
            level.AtLeast(isWide ? WideLevel : 0, 0);
            description.AvoidsShortEnd = isWide;
            // When wide, the description moves into the line of name and level and shares its
            // space; when narrow, it returns to the column below them. The world pose is not kept,
            // as the new parent's layout places it.
            description.Grow(isWide ? WideDescription : 0).Transform.SetParent(isWide ? line.Transform : words.Transform, keepWorldPose: false);
        }
    }

    private static Button Plate(params ReadOnlySpan<Part> parts)
    {
        var row = Element<Button>("Row", parts).With(new Row { Spacing = 24, Padding = RowPadding })
            .With(new Box { Style = Plates.Card });
        SetPlate(row, Plates.Card, Plates.Card);
        return row.Heard();
    }

    /// <summary>In a narrow window it has a background only under the pointer or with the focus.</summary>
    private static Button Action(string icon, string term, Color color)
    {
        // Column and row sit on the same object, so only one may be enabled at a time. The narrow
        // arrangement is the initial one.
        var column = new Column { Spacing = 4 };
        var line = new Row { Enabled = false, Spacing = 16, Padding = new Edges(28, 0) };
        var action = Element<Button>(
            "Action",
            Image(IconBook.Get(icon), 76).Across(Align.Center).Out(out var image),
            Small(SocialPanelTemplate.Term(term)).In(color).Centered().OneLine().ShrinkTo(26).Out(out var text))
            .With(new Box()).With(column).With(line);
        // SetPlate writes the button's look, so each look is read back right after its call. The
        // narrow one comes last and thus remains until the listener switches.
        SetPlate(action, Plates.Button, Plates.DisabledButton);
        var wideLook = action.Look;
        SetPlate(action, Plates.Card, BoxStyle.Empty, resting: BoxStyle.Empty);
        var narrowLook = action.Look;
        // Narrow: a 76 icon above the text, 170 wide. Wide: a 56 icon beside text that takes the
        // remaining space, 330 wide and at least 96 high.
        return action.Heard().With(new WidthListener(isWide =>
        {
            action.Look = isWide ? wideLook : narrowLook;
            column.Enabled = !isWide;
            line.Enabled = isWide;
            action.Width(isWide ? 330 : 170).AtLeast(0, isWide ? 96 : 0);
            image.Size(isWide ? 56 : 76, isWide ? 56 : 76);
            text.Grow(isWide ? 1 : 0);
        }));
    }
}
