using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

public enum JournalTab
{
    Quests = 0,
    Glossary = 1,
}

/// <summary>Opens a tab of the journal, or the page of a quest.</summary>
public sealed class JournalPanelData : GUIPanelData
{
    public JournalPanelData(JournalTab tab) => ShowTab = tab;

    public JournalPanelData(QuestLog questLog) => QuestPath = questLog.Slug.DefaultValue;

    public JournalPanelData(string questPath) => QuestPath = questPath;

    public JournalPanelData(int questId) => QuestId = questId;

    public JournalTab ShowTab { get; }

    public string? QuestPath { get; }

    public int? QuestId { get; }

    public override int GetShowTabX() => (int)ShowTab;
}

public sealed record QuestWindowData(QuestLog QuestLog, bool IsFinished, int QuestId) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public bool ShowableDuringEnviro => true;

    public bool IgnoreDiscard => true;
}

public sealed record GlossaryCharacterData(GlossaryLog Log) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }
}

/// <summary>Content of the window with the rewards of a completed quest.</summary>
/// <param name="JournalLog">The address of the quest's page.</param>
/// <param name="ItemRewards">Amounts by item type and id.</param>
public sealed record QuestCompletedData(
    string QuestName,
    string JournalLog,
    int ExpReward,
    IReadOnlyDictionary<int, int> CurrencyRewards,
    IReadOnlyDictionary<(ItemTypeIds Kind, int Id), int> ItemRewards,
    IReadOnlyList<int> ArmorRewards,
    IReadOnlyList<int> SwordRewards) : IWindowContent
{
    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => false;

    public int Priority => WindowsPriorities.QuestCompleted;
}

/// <summary>Content of the window of a quest item. Name and text are terms.</summary>
public sealed record QuestItemData(
    string Name,
    string LongText,
    Sprite? Image,
    IReadOnlyList<QuestItemInteractionData>? Interactions,
    bool GenderSpecificText = false,
    bool ReplacePlayerTag = false) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public bool ShowableDuringEnviro => true;

    public bool IgnoreDiscard => true;

    public int Priority => WindowsPriorities.DefaultPriority;
}

/// <summary>A button of a quest item's window that starts a graph.</summary>
/// <param name="NotificationID">The path of its claim mark, with "/" between the segments; empty for none.</param>
/// <param name="RequiredFactID">The fact that unlocks the button; not a valid fact for a button without a lock.</param>
/// <param name="QuestNodeId">Less than 1 for a graph without a quest point.</param>
/// <param name="IsWayBack">Whether Escape presses the button instead of closing the window.</param>
public sealed record QuestItemInteractionData(
    string? TipText,
    string ButtonText,
    string InteractionGraph,
    string NotificationID = "",
    bool ShouldCloseWindow = false,
    int RequiredFactID = FactDatabaseKeys.NONE,
    Operator FactOperator = Operator.Equal,
    int RequiredFactValue = 0,
    int QuestNodeId = 0,
    bool IsWayBack = false);

/// <summary>Changes the open quest item window. Empty values have no effect, but an empty list of interactions removes all.</summary>
public sealed record ChangeQuestItemWindowDataSignal(QuestItemData Data);
