/*
 * Builds the social screen: the friend list with its buttons, and four drawers for adding a
 * friend, managing friends, answering requests and choosing a pack. Build calls the friend list's
 * method first, because the CanvasGroup it hands out is what the drawers' panels receive as
 * Covered, and because its buttons open two of them. Layouts are written as nested expressions,
 * and Out picks single parts from them so that the panel components can be given the same
 * instances. Drawer makes the common frame, to which ListDrawer adds a long list. WidthListener
 * callbacks rearrange parts whenever the layout is told that it is wide or narrow.
 */
using MorvaneWorld.Friends;

namespace MorvaneWorld.Content.Friends;

/// <summary>The friend list and its drawers.</summary>
public static class SocialPanelTemplate
{
    /// <summary>For drawers with little in them.</summary>
    private const float LowDrawer = 860;

    /// <summary>
    /// Assembles the parts first and adds the SocialPanel last, since that component needs
    /// references to the canvas, the back button and the finished panels.
    /// </summary>
    public static SceneObject Build()
    {
        var friends = FriendList(out var main);
        var add = AddFriend(main);
        // ListDrawer returns just the frame. The panel component is added afterwards, because the
        // two list drawers differ in its type, offset and opening button.
        var manage = ListDrawer(Term("MANAGE_FRIENDS"), FriendRows.Manage, out var managed, out var closeManage);
        var invites = ListDrawer(Term("FRIEND_REQUESTS"), FriendRows.Invite, out var invited, out var closeInvites);
        // One list serves as both Fitted and List here, whereas in the drawer for adding a friend
        // Fitted is the scrolled content.
        var manageDrawer = manage.Object.Add(new ManageFriendsPanel
        {
            Group = manage,
            Title = Term("MANAGE_FRIENDS"),
            Panel = manage.Rect,
            Covered = main,
            TopListOffset = FriendsDrawer.BelowHeader,
            CloseButton = closeManage,
            Fitted = managed,
            List = managed,
            ShowButton = friends.ManageButton,
        });
        var invitesDrawer = invites.Object.Add(new FriendInvitesPanel
        {
            Group = invites,
            Title = Term("FRIEND_REQUESTS"),
            Panel = invites.Rect,
            Covered = main,
            TopListOffset = LowDrawer,
            CloseButton = closeInvites,
            Fitted = invited,
            List = invited,
            ShowButton = friends.InvitesButton,
        });
        var packs = PackChooser(main);
        // A new drawer has to be passed here, to become part of the canvas, and also listed in
        // SubPanels below, to be known to the SocialPanel.
        var canvas = PanelFrames.Room(
            Term("TITLE"), "social", out var back, main.Grow(), add.Free(), manage.Free(), invites.Free(), packs.Free());
        return canvas.With(new SocialPanel
        {
            Canvas = canvas,
            BackButton = back,
            Friends = friends,
            AddFriend = add,
            Manage = manageDrawer,
            Invites = invitesDrawer,
            Packs = packs,
            SubPanels = [manageDrawer, invitesDrawer, add, packs, friends],
        }).Object;
    }

    /// <summary>
    /// Callers pass the last segment of the key: "TITLE" looks up "UI/PANELS/FRIENDS/TITLE". The
    /// lookup happens while the screen is being built, so the texts must be loaded by then.
    /// </summary>
    internal static string Term(string name) => Texts.Translate("UI/PANELS/FRIENDS/" + name);

    /// <summary>
    /// Hands out the group besides returning the panel, because the drawers need the group as
    /// Covered while Build needs the panel's buttons.
    /// </summary>
    private static FriendsPanel FriendList(out CanvasGroup main)
    {
        // The list holds this column, and the panel gets its object as NoFriends. Its note starts
        // blank and is passed on as NoFriendsNote, for the panel to fill.
        var nobody = Column(
            Gap, Image(IconBook.Get("social"), 300).Across(Align.Center).Out(out var picture), Note("").Centered().Out(out var note))
            .Fit(width: false).Width(800).Pin(Anchor.Center, 0, 80);
        // The marks hang on the button itself, at its top right corner, and so move with it when
        // the row changes its width.
        var invites = Button(Term("FRIEND_REQUESTS"))
            .Holds(Marks(Keys.Preset.FriendInviteNotifContainerIds).Free().Pin(Anchor.TopRight, 10, 14));
        main = Element<CanvasGroup>(
            "Friends",
            Column(
                Gap,
                Row(Gap, invites.Grow(), Button(Term("MANAGE_FRIENDS")).Grow().Out(out var manage)).Out(out var buttons),
                List(FriendRows.Gift).Holds(nobody).Grow().Out(out var list),
                Note("").Centered().OneLine().Out(out var packCount),
                PrimaryButton(Term("ADD_FRIEND")).Out(out var add)).Stretch().Out(out var column));
        // Narrow, the column reads from top to bottom: two buttons, list, pack count, add button.
        // Wide, the count and the add button move into the button row, which then reads: count,
        // requests, manage, add. Both get a grow factor of 1 there to share the width, and go back
        // to 0 in the column, where they would otherwise compete with the list for height.
        main.With(new WidthListener(isWide =>
        {
            // In one line with the other buttons.
            var parent = isWide ? buttons.Transform : column.Transform;
            packCount.Grow(isWide ? 1 : 0).Transform.SetParent(parent, keepWorldPose: false);
            add.Grow(isWide ? 1 : 0).Transform.SetParent(parent, keepWorldPose: false);
            // Needed in the row alone, where the two other buttons are already children and the
            // count would otherwise come after them.
            if (isWide)
                packCount.Transform.SetAsFirst();
            // The narrow values, 300 and 80, repeat those given when the column was created.
            // Change them in both places, or the look will depend on whether the listener has run.
            picture.Size(isWide ? 200 : 300, isWide ? 200 : 300);
            nobody.Pin(Anchor.Center, 0, isWide ? 0 : 80);
        }));
        return main.Object.Add(new FriendsPanel
        {
            AddButton = add,
            ManageButton = manage,
            InvitesButton = invites,
            List = list,
            PackCount = packCount,
            NoFriends = nobody.Object,
            NoFriendsNote = note,
        });
    }

    /// <summary>
    /// Both cards sit in a wrapping row, so the same tree serves narrow and wide screens, and the
    /// listener has to change nothing but the heading.
    /// </summary>
    private static AddFriendPanel AddFriend(CanvasGroup main)
    {
        // The least width of each card. Two of them need 1600 plus the gap to stand side by side;
        // with less room the second wraps below the first, and Grow lets each fill its line.
        const float half = 800;
        // The input takes 14 characters, which is three groups of four digits and the two spaces
        // between them. The player's own code starts blank and is handed to the panel as OwnCode.
        var drawer = Drawer(
            Term("ADD_FRIEND"),
            out var close,
            Scroll(0, WrappingRow(
                GroupGap,
                Card(
                    Text(Term("ADD_FRIEND_MESSAGE")).Centered(),
                    Field("0000 0000 0000", maxLength: 14).Out(out var input),
                    PrimaryButton(Term("SEND")).Out(out var invite)).Place(Align.Center).AtLeast(half, 0).Grow(),
                Column(
                    GroupGap,
                    Section(Term("YOUR_ID")).Out(out var heading),
                    Card(
                        Text(Term("YOUR_ID")).Centered().Out(out var headingInside),
                        Well(Name("").Centered().OneLine().In(Palette.Gold).Out(out var code)),
                        Note(Term("SHARE_DESCRIPTION")).Centered(),
                        Row(Gap, Button(Term("COPY")).Grow().Out(out var copy), Button(Term("SHARE")).Grow().Out(out var share))).Grow())
                    .AtLeast(half, 0).Grow())).Grow().Out(out var content));
        // Side by side, both cards begin at the same height.
        drawer.With(new WidthListener(isWide =>
        {
            // The two headings carry the same text, and exactly one is active after each call: the
            // section above the card when narrow, the line inside it when wide.
            heading.Object.ActiveSelf = !isWide;
            headingInside.Object.ActiveSelf = isWide;
        }));
        return drawer.Object.Add(new AddFriendPanel
        {
            Group = drawer,
            Title = Term("ADD_FRIEND"),
            Panel = drawer.Rect,
            Covered = main,
            TopListOffset = LowDrawer,
            CloseButton = close,
            Fitted = content,
            OwnCode = code,
            Input = input,
            InviteButton = invite,
            ShareButton = share,
            CopyButton = copy,
        });
    }

    /// <summary>
    /// Uses a plain Scroll instead of a FriendsScroll, so the row template goes to the panel
    /// component as SlotTemplate and not to the list.
    /// </summary>
    private static FriendPacksBottomList PackChooser(CanvasGroup main)
    {
        var none = Note(Term("NO_PACKAGES")).Centered().Stretch(new Edges(0, 120, 0, 0));
        var drawer = Drawer(
            Term("SELECT_PACKAGE"),
            out var close,
            Scroll(18).Holds(none).Grow().Out(out var list),
            PrimaryButton(Term("SEND")).OnPurpose().Compact().Off().Out(out var send));
        // Drawer has already attached the layout component, so Require finds it here. The send
        // button is one of the drawer's own parts and becomes known to the layout through this
        // assignment.
        drawer.Object.Require<FriendsDrawerLayout>().Replacement = send;
        // Of the four drawers this one alone sets KeepsPanelVisible. It has no ShowButton, so
        // nothing in this class opens it.
        return drawer.Object.Add(new FriendPacksBottomList
        {
            Group = drawer,
            Title = Term("SELECT_PACKAGE"),
            Panel = drawer.Rect,
            Covered = main,
            TopListOffset = LowDrawer,
            KeepsPanelVisible = true,
            CloseButton = close,
            Fitted = list,
            SendButton = send,
            SendText = send.TextLabel(),
            List = list,
            SlotTemplate = FriendRows.Pack,
            NoPacks = none.Object,
        });
    }

    /// <summary>
    /// The list grows to take the height that the heading and the close button leave over.
    /// </summary>
    private static CanvasGroup ListDrawer(string title, Template row, out FriendsScroll list, out Button close) =>
        Drawer(title, out close, List(row).Grow().Out(out list));

    /// <summary>
    /// Stacks the heading, then the given parts in their order, then the close button, so callers
    /// should not add a close button of their own. The layout component gets the sheet, heading and
    /// button directly and need not search for them.
    /// </summary>
    private static CanvasGroup Drawer(string title, out Button close, params ReadOnlySpan<Part> parts)
    {
        var heading = Column(Gap, Title(title).Centered(), Divider());
        var sheet = DrawerSheet(heading).Holds(parts).Holds(Button(Term("CLOSE")).Out(out close));
        return Element<CanvasGroup>("Drawer", sheet).Stretch().With(new FriendsDrawerLayout { Sheet = sheet, Heading = heading, Close = close });
    }

    /// <summary>
    /// The row template, the height given at creation and the height set by the listener all come
    /// from FriendRows and have to agree, since the list spaces its rows by that size.
    /// </summary>
    private static FriendsScroll List(Template row)
    {
        var list = LongList<FriendsScroll, FriendProxy>(new Vector2(0, FriendRows.Height), 18, overhang: 20);
        list.RowTemplate = row;
        // Copies the padding with a new top and bottom, which leaves the values for left and right
        // as they were.
        list.Padding = list.Padding with { Top = 6, Bottom = 6 };
        list.With(new WidthListener(isWide => list.ChangeItemSize(isWide ? FriendRows.WideHeight : FriendRows.Height)));
        return list.FadesBelowWhenWide();
    }
}
