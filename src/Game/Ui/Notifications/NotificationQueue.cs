/*
 * Holds waiting banners in one list whose front is shown next. Admit merges a newcomer into a
 * matching banner, drops it or inserts it, while Take removes the front and Return puts it back
 * there.
 */
namespace MorvaneWorld.Ui;

/// <summary>The queued banners in order. Some replace others, and duplicates may be discarded.</summary>
public sealed class NotificationQueue
{
    private readonly List<HeadsUpNotificationData> waiting = [];

    public int Count => waiting.Count;

    public HeadsUpNotificationData? Next => waiting.Count > 0 ? waiting[0] : null;

    public void Admit(HeadsUpNotificationData data)
    {
        for (var i = 0; i < waiting.Count; i++)
        {
            var known = waiting[i];
            if (known.OptionalPropertyKey != data.OptionalPropertyKey || known.Type != data.Type || known.Owner != data.Owner)
                continue;
            // The waiting banner keeps its place in the queue, its flags and its IsFirst; a
            // newcomer's IsFirst does not move it forward.
            if (data.Property.HasFlag(NotificationProperties.Overriding) && known.Property.HasFlag(NotificationProperties.Overridable))
            {
                waiting[i] = known with
                {
                    Message = data.Message,
                    ClickedAction = data.ClickedAction,
                    ForceShowOnPopup = data.ForceShowOnPopup,
                    IsStillTrue = data.IsStillTrue,
                    TimeLeft = null,
                };
                return;
            }

            // A match that is neither replaced nor a duplicate does not end the search, since a
            // later one may be.
            if (data.Property.HasFlag(NotificationProperties.DiscardIfDuplicateMessage) && known.Message == data.Message)
                return;
        }

        // Of two banners with IsFirst, the one admitted later comes out earlier.
        waiting.Insert(data.IsFirst ? 0 : waiting.Count, data);
    }

    public HeadsUpNotificationData Take()
    {
        // Throws on an empty queue, so check Count or Next before.
        var next = waiting[0];
        waiting.RemoveAt(0);
        return next;
    }

    /// <summary>Puts back what has been taken last.</summary>
    public void Return(HeadsUpNotificationData data) => waiting.Insert(0, data);

    public void DropFirst() => waiting.RemoveAll(static data => data.IsFirst);
}
