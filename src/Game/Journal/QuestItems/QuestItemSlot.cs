using MorvaneWorld.Items;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>An item on a quest's page, with the number of its unclaimed interactions.</summary>
public sealed class QuestItemSlot : ActionSlot
{
    public required PassiveNotificationCounter Counter { get; init; }

    public QuestItem AssignedQuestItem { get; private set; } = null!;

    public void AssignQuestItem(QuestItem item)
    {
        AssignedQuestItem = item;
        LoadAssets();
    }
}
