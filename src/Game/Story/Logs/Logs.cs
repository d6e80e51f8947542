namespace MorvaneWorld.Story;

/// <summary>A journal page.</summary>
public abstract record BaseLog
{
    public FactDependentValue Slug { get; init; } = new();

    /// <summary>The localization term of the title.</summary>
    public FactDependentValue Name { get; init; } = new();

    /// <summary>The address of a sprite.</summary>
    public FactDependentValue IconPath { get; init; } = new();

    public IReadOnlyList<QuestLogEntry> Entries { get; init; } = [];
}

/// <summary>The journal page of a quest.</summary>
public sealed record QuestLog : BaseLog
{
    public IReadOnlyList<QuestItem> QuestItems { get; init; } = [];

    /// <summary>The localization term of the heading when it has been completed.</summary>
    public string CompletedTerm { get; init; } = "UI/PANELS/JOURNAL/QUEST_COMPLETED";

    /// <summary>Pages are sorted in descending order.</summary>
    public int OrderNumber { get; init; }
}

/// <summary>The glossary page of a character. Its slug is the same as in <see cref="DialogNpcsListing"/>.</summary>
/// <param name="Fact">The condition that unlocks the page.</param>
public sealed record GlossaryLog(Fact Fact) : BaseLog;

public enum QuestLogEntryType
{
    Text = 0,
    Cutscene = 1,
}

/// <summary>An entry of a journal page: a paragraph or a comic.</summary>
/// <param name="Fact">The condition under which the entry is visible.</param>
public sealed record QuestLogEntry(QuestLogEntryType Type, Fact Fact)
{
    /// <summary>The localization term of the paragraph.</summary>
    public string Text { get; init; } = "";

    /// <summary>Whether the term has variants for both genders, with the suffixes "_M" and "_F".</summary>
    public bool GenderSpecific { get; init; }

    /// <summary>The asset address of the comic's settings.</summary>
    public string CutsceneToPlay { get; init; } = "";

    public string CutsceneImagePath { get; init; } = "";
}
