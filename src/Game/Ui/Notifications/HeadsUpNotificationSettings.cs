namespace MorvaneWorld.Ui;

/// <summary>Settings for banners.</summary>
/// <param name="Banner">Its root object has a <see cref="HeadsUpNotification"/>.</param>
/// <param name="Icon">Returns the icon for a type of banner.</param>
public sealed record HeadsUpNotificationSettings(Template Banner, Func<NotificationType, Sprite?> Icon)
{
    /// <summary>How many may be visible at once. Others are queued.</summary>
    public int MaxHeadsUpNotificationCount { get; init; } = 1;

    /// <summary>Display time in seconds if no other banner is queued.</summary>
    public float ShowTime { get; init; } = 4f;

    /// <summary>Display time in seconds if others are queued.</summary>
    public float QueuedShowTime { get; init; } = 2f;

    /// <summary>
    /// Display time in seconds of a banner that is shown first. It starts when the player does something, because they may still be reading.
    /// </summary>
    public float FirstShowTime { get; init; } = 10f;

    /// <summary>Distance in inches of a swipe that dismisses a banner.</summary>
    public float SwipeDistance { get; init; } = 0.12f;
}
