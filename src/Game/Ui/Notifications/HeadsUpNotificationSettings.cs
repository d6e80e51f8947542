namespace MorvaneWorld.Ui;

/// <summary>How banners behave.</summary>
/// <param name="Banner">Has a <see cref="HeadsUpNotification"/> on its topmost object.</param>
/// <param name="Icon">One for each type of banner.</param>
public sealed record HeadsUpNotificationSettings(Template Banner, Func<NotificationType, Sprite?> Icon)
{
    public int MaxHeadsUpNotificationCount { get; init; } = 1;

    /// <summary>Seconds that a banner stays when no other one waits.</summary>
    public float ShowTime { get; init; } = 4f;

    /// <summary>… and when others wait.</summary>
    public float QueuedShowTime { get; init; } = 2f;

    /// <summary>Inches that a finger pushes it up to be rid of it.</summary>
    public float SwipeDistance { get; init; } = 0.12f;
}
