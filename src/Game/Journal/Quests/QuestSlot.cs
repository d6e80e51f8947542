/*
 * Shows one quest in a pooled slot. Assign stores the quest, picks one of the four looks in
 * Settings and applies it, then loads the assets; ID can be read only after that, because it comes
 * from the stored quest.
 */
using System.Globalization;
using MorvaneWorld.Items;

namespace MorvaneWorld.Journal;

/// <summary>A quest in the journal's list.</summary>
public sealed class QuestSlot : ActionSlot
{
    public required SceneObject TrackingIndicator { get; init; }

    public required SceneObject UnreadIcon { get; init; }

    public required Image TypeImage { get; init; }

    public required Label StatusText { get; init; }

    public required PassiveNotificationCounter Counter { get; init; }

    public required QuestSlotSettings Settings { get; init; }

    public QuestLogInstance AssignedQuestLogInstance { get; private set; } = null!;

    /// <summary>The key of its unread mark.</summary>
    public string ID => AssignedQuestLogInstance.QuestId.ToString(CultureInfo.InvariantCulture);

    /// <param name="status">Replaces the usual text for the quest's status.</param>
    public void Assign(QuestLogInstance quest, bool isTracked, string? status = null)
    {
        AssignedQuestLogInstance = quest;
        // The first match wins: locked, finished, tracked, open. A finished quest that is still
        // tracked has the completed look, although its tracking indicator is on.
        var look = quest.Locked ? Settings.Locked : quest.Finished ? Settings.Completed : isTracked ? Settings.Tracked : Settings.Open;
        TypeImage.Sprite = look.Sign;
        IconImage!.Color = look.IconTint;
        // Null selects the look's own term, whereas an empty status would leave the text empty.
        StatusText.Text = status ?? Texts.Translate(look.Term);
        StatusText.Color = look.TextColor;
        // A locked quest is listed but cannot be pressed, so its page does not open from here.
        SlotButton.Interactable = !quest.Locked;
        TrackingIndicator.ActiveSelf = isTracked;
        LoadAssets();
    }
}

public sealed record QuestStatusLook(Sprite Sign, string Term, Color TextColor, Color IconTint);

public sealed record QuestSlotSettings(QuestStatusLook Tracked, QuestStatusLook Open, QuestStatusLook Locked, QuestStatusLook Completed);
