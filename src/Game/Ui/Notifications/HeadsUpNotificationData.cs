namespace MorvaneWorld.Ui;

/// <summary>Picks the icon of a banner.</summary>
public enum NotificationType
{
    None = 0,
    Alchemy = 1,
    Bestiary = 2,
    Diary = 3,
    Inventory = 4,
    Map = 5,
    Herb = 6,
    FullEquipment = 7,
    DailyContract = 8,
    FriendInvite = 9,
    FriendPack = 10,
    NewFriend = 11,
}

/// <summary>What happens when another banner of the same type, owner and key still waits.</summary>
[Flags]
public enum NotificationProperties
{
    None = 0,

    /// <summary>A later one may take its place.</summary>
    Overridable = 1,

    /// <summary>It takes the place of one that allows it.</summary>
    Overriding = 2,

    /// <summary>The same words need not be said twice.</summary>
    DiscardIfDuplicateMessage = 4,
}

/// <summary>A banner that slides in at the top of the screen for a moment.</summary>
public sealed record HeadsUpNotificationData(string Message)
{
    /// <summary>When the player taps it.</summary>
    public Action? ClickedAction { get; init; }

    public NotificationType Type { get; init; }

    /// <summary>The panel that it belongs to; it does not show there.</summary>
    public GUIPanelIdentifier Owner { get; init; }

    /// <summary>Also while a window is open.</summary>
    public bool ForceShowOnPopup { get; init; }

    public NotificationProperties Property { get; init; }

    /// <summary>Tells banners of the same type and owner apart.</summary>
    public string OptionalPropertyKey { get; init; } = "";
}

public sealed record ShowNotification(HeadsUpNotificationData Data);
