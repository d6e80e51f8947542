/*
 * Supplies the look of notifications: the settings, the canvas on which they appear and the banner
 * itself. The settings carry Banner as a method, so a new banner can be built whenever one is
 * needed, and a function that finds the icon for a notification's type. Types without an icon of
 * their own get the exclamation mark.
 */
using MorvaneWorld.Notifications;

namespace MorvaneWorld.Content.Notifications;

/// <summary>Notification banners.</summary>
public static class NotificationTemplates
{
    public static HeadsUpNotificationSettings Settings { get; } = new(Banner, type => IconBook.Get(type switch
    {
        NotificationType.Alchemy => "alchemy",
        NotificationType.Bestiary => "bestiary",
        NotificationType.Diary => "journal",
        NotificationType.Inventory or NotificationType.FullEquipment => "bag",
        NotificationType.Map => "map",
        NotificationType.Herb => "herb_liars_mint",
        NotificationType.DailyContract => "tasks",
        NotificationType.FriendInvite or NotificationType.NewFriend => "social",
        NotificationType.FriendPack => "pack_hunters_crate",
        _ => "exclamation",
    }))
    {
        MaxHeadsUpNotificationCount = 2,
        ShowTime = 5f,
        QueuedShowTime = 3.5f,
    };

    /// <summary>
    /// The canvas and its component share one root element, which the component gets as the place
    /// to work in.
    /// </summary>
    public static SceneObject Stage()
    {
        var root = Element<CanvasGroup>("Banners");
        var canvas = Canvas("Notifications", CanvasOrder.Notifications, root);
        canvas.Area = CanvasArea.Landscape;
        return canvas.With(new NotificationCanvas { Root = root.Rect }).Object;
    }

    /// <summary>The element is larger than the visible banner, so that its shadow is not cut off.</summary>
    public static SceneObject Banner()
    {
        const float height = 160, side = 36, above = 40, below = 44;
        var row = Element<Button>("Banner", Image(null, 104).Out(out var icon), Text("").Grow().Out(out var message),
            Image(IconBook.Get("forward"), 48).Out(out var mark));
        message.Place = TextPlace.Middle;
        message.ShrinksTo = 30;
        message.Rect.Align = Align.Stretch;
        // A changed copy, so the plate that other panels use keeps its corners and rim.
        var style = Plates.Panel with { Corner = 36, RimInset = 0, RimWidth = 3 };
        row.With(new Row { Spacing = 28, Padding = new Edges(36, 24), Across = Align.Center }).With(new Box { Style = style });
        SetPlate(row, style, style);
        row.Heard();
        // It is in front of everything, so that Tab would reach nothing else.
        row.TakesFocus = false;
        // The margins are taken from the docked canvas below, which is 40 + 160 + 44 = 244 high.
        // That leaves the row exactly its 160, so height, above and below must change together
        // with the docking.
        row.AtLeast(0, height).Stretch(new Edges(side, above, side, below));
        // This layer between canvas and row is handed over as both group and rectangle, so that
        // the banner can move and fade while its canvas stays docked.
        var banner = Element<CanvasGroup>("Moving", row).Stretch();
        var canvas = Canvas("Banner", CanvasOrder.Notifications, banner).Dock(Anchor.Top, above + height + below);
        return canvas.With(new HeadsUpNotification
        {
            Canvas = canvas,
            Group = banner,
            Banner = banner.Rect,
            Button = row,
            Icon = icon,
            Message = message,
            ClickMark = mark.Object,
        }).Object;
    }
}
