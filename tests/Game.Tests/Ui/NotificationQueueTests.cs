/*
 * Checks in what order NotificationQueue hands out messages after some were replaced, dropped or
 * put first. Each case admits its notifications in turn, takes them until the queue is empty and
 * compares the joined messages.
 */
namespace MorvaneWorld.Tests.Game.Ui;

public sealed class NotificationQueueTests
{
    private const NotificationProperties Overridable = NotificationProperties.Overridable;
    private const NotificationProperties Overriding = NotificationProperties.Overriding;
    private const NotificationProperties Discard = NotificationProperties.DiscardIfDuplicateMessage;

    private static HeadsUpNotificationData Say(string message, NotificationProperties property = default, string key = "") =>
        new(message) { Property = property, OptionalPropertyKey = key, Type = NotificationType.Alchemy, Owner = GUIPanelIdentifier.Alchemy };

    /// <summary>
    /// Duplicates stay unless the later one asks to be discarded. An overriding message takes the
    /// place of the first overridable one, so a, b, c becomes "c b" and not "b c". It replaces
    /// nothing if the key or the owner differs, or if the waiting message is not overridable; then
    /// it queues at the end.
    /// </summary>
    public static TheoryData<HeadsUpNotificationData[], string> Cases => new()
    {
        { [Say("a"), Say("a")], "a a" },
        { [Say("a"), Say("a", Discard), Say("b", Discard)], "a b" },
        { [Say("a", Overridable), Say("b"), Say("c", Overriding)], "c b" },
        { [Say("a", Overridable), Say("b", Overriding, "other")], "a b" },
        { [Say("a"), Say("b", Overriding)], "a b" },
        { [Say("a", Overridable), Say("b", Overridable), Say("c", Overriding | Discard)], "c b" },
        { [Say("a", Overridable), Say("b", Overriding) with { Owner = GUIPanelIdentifier.Shop }], "a b" },
        { [Say("a"), Say("b"), Say("c") with { IsFirst = true }], "c a b" },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Notifications_replace_others_or_are_shown_only_once(HeadsUpNotificationData[] said, string shown)
    {
        var queue = new NotificationQueue();
        foreach (var data in said)
            queue.Admit(data);
        var heard = new List<string>();
        while (queue.Count > 0)
            heard.Add(queue.Take().Message);
        Assert.Equal(shown, string.Join(' ', heard));
    }
}
