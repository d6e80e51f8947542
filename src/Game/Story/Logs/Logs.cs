namespace MorvaneWorld.Story;

/// <summary>A page of the journal.</summary>
public abstract record BaseLog
{
    public FactDependentValue Slug { get; init; } = new();

    /// <summary>A term.</summary>
    public FactDependentValue Name { get; init; } = new();

    /// <summary>The address of a sprite.</summary>
    public FactDependentValue IconPath { get; init; } = new();

    public IReadOnlyList<QuestLogEntry> Entries { get; init; } = [];
}

/// <summary>The page of a quest.</summary>
public sealed record QuestLog : BaseLog
{
    public IReadOnlyList<QuestItem> QuestItems { get; init; } = [];

    /// <summary>The journal lists the highest first.</summary>
    public int OrderNumber { get; init; }
}

/// <summary>The page of a character. Its slug is the character's in <see cref="DialogNpcsListing"/>.</summary>
/// <param name="Fact">Unlocks the page.</param>
public sealed record GlossaryLog(Fact Fact) : BaseLog;

public enum QuestLogEntryType
{
    Text = 0,
    Cutscene = 1,
}

/// <summary>A paragraph or a comic on a page.</summary>
/// <param name="Fact">The entry shows only while this holds.</param>
public sealed record QuestLogEntry(QuestLogEntryType Type, Fact Fact)
{
    /// <summary>A term.</summary>
    public string Text { get; init; } = "";

    /// <summary>The term ends in "_M" and has a twin that ends in "_F".</summary>
    public bool GenderSpecific { get; init; }

    /// <summary>The address of the comic's settings.</summary>
    public string CutsceneToPlay { get; init; } = "";

    public string CutsceneImagePath { get; init; } = "";
}
