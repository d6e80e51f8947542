using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>The paragraphs and comics of a page whose facts hold, as children of this object.</summary>
public sealed class PageEntries : Component
{
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private StoryTexts texts = null!;
    private ObjectPool<TextEntry, string> textPool = null!;
    private ObjectPool<CutsceneEntry, CutsceneEntryData> comicPool = null!;

    public required Template TextTemplate { get; init; }

    public required Template CutsceneTemplate { get; init; }

    public int Count => textPool.SpawnedCount + comicPool.SpawnedCount;

    /// <param name="replay">Called with the address of a clicked comic. If null, comics are omitted.</param>
    public void Show(IEnumerable<QuestLogEntry> entries, Action<string>? replay = null)
    {
        textPool.DespawnAll();
        comicPool.DespawnAll();
        foreach (var entry in entries.Where(entry => entry.Fact.IsTrue(facts)))
        {
            if (entry.Type == QuestLogEntryType.Text)
                textPool.Spawn(texts.Of(entry.Text, entry.GenderSpecific), Transform);
            else if (replay is not null)
                comicPool.Spawn(new(entry.CutsceneImagePath, () => replay(entry.CutsceneToPlay)), Transform);
        }
    }

    private void Construct(Container container)
    {
        textPool = new(container, new PoolPlan(TextTemplate, Root: Transform));
        comicPool = new(container, new PoolPlan(CutsceneTemplate, Root: Transform));
    }
}
