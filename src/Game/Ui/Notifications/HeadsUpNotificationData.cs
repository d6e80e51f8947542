namespace MorvaneWorld.Ui;

/// <summary>Selects the icon of a banner.</summary>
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

/// <summary>How to treat a queued banner with the same type, owner and key.</summary>
[Flags]
public enum NotificationProperties
{
    None = 0,

    /// <summary>May be replaced by a later one.</summary>
    Overridable = 1,

    /// <summary>Replaces an overridable one.</summary>
    Overriding = 2,

    /// <summary>Discarded if the same message is already queued.</summary>
    DiscardIfDuplicateMessage = 4,
}

/// <summary>A notification banner at the top of the screen.</summary>
public sealed record HeadsUpNotificationData(string Message)
{
    /// <summary>Called when the player taps it.</summary>
    public Action? ClickedAction { get; init; }

    public NotificationType Type { get; init; }

    /// <summary>The panel that it belongs to. It is not shown while that panel is open.</summary>
    public GUIPanelIdentifier Owner { get; init; }

    /// <summary>Show it also while a window is open.</summary>
    public bool ForceShowOnPopup
    {
        get => field || IsAnswer;
        init;
    }

    /// <summary>
    /// Answers what the player has just clicked. It is shown immediately, whatever else is going on, because later it would make no sense.
    /// </summary>
    public bool IsAnswer { get; init; }

    /// <summary>Show it before those that are queued already, and at least until the player does something.</summary>
    public bool IsFirst { get; init; }

    /// <summary>Returns false when the reason for the banner is gone. A queued banner is then dropped.</summary>
    public Func<bool>? IsStillTrue { get; init; }

    /// <summary>In seconds, for a banner that gave way after it had been visible for a while. Null for a new one.</summary>
    public float? TimeLeft { get; init; }

    public NotificationProperties Property { get; init; }

    /// <summary>Distinguishes banners of the same type and owner.</summary>
    public string OptionalPropertyKey { get; init; } = "";
}

public sealed record ShowNotification(HeadsUpNotificationData Data);
