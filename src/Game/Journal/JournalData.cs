using MorvaneWorld.Core;
using MorvaneWorld.Protocol;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Journal;

public enum JournalTab
{
    Quests = 0,
    Glossary = 1,
}

/// <summary>Names a tab of the journal, or a quest page to open: by the page, its slug or its quest.</summary>
public sealed class JournalPanelData : GUIPanelData
{
    public JournalPanelData(JournalTab tab) => ShowTab = tab;

    public JournalPanelData(QuestLog questLog) => QuestPath = questLog.Slug.DefaultValue;

    public JournalPanelData(string questPath) => QuestPath = questPath;

    public JournalPanelData(int questId) => QuestId = questId;

    public JournalTab ShowTab { get; }

    public string? QuestPath { get; }

    public int? QuestId { get; }

    public override int GetShowTabIndex() => (int)ShowTab;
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

/// <summary>Content of the window that shows what a finished quest paid.</summary>
/// <param name="JournalLog">The address of the quest's page.</param>
/// <param name="ItemRewards">Amounts by kind and id: ids alone repeat between kinds.</param>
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

/// <summary>Content of the window of a letter, a key or another thing of a quest. Name and text are terms.</summary>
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
/// <param name="QuestNodeId">Below 1 for a graph without a quest point.</param>
public sealed record QuestItemInteractionData(
    string? TipText,
    string ButtonText,
    string InteractionGraph,
    string NotificationID = "",
    bool ShouldCloseWindow = false,
    int RequiredFactID = FactDatabaseKeys.NONE,
    Operator FactOperator = Operator.Equal,
    int RequiredFactValue = 0,
    int QuestNodeId = 0);

/// <summary>Replaces those parts of the open quest item window that the data has. An empty list of rows removes all rows.</summary>
public sealed record ChangeQuestItemWindowDataSignal(QuestItemData Data);
