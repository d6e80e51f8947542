using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

public sealed record QuestLogInstance(int QuestId, QuestLog QuestLog, bool Finished, bool Locked);

/// <summary>Loads the pages of all listed quests, and keeps them loaded until the next call.</summary>
public sealed class QuestLogLoader(UnifiedLinkFactory links)
{
    private readonly List<UnifiedAddressableLink<QuestLog>> held = [];

    /// <summary>Pages that cannot be loaded are omitted. A new call cancels the previous one.</summary>
    public void Load(IStoryModule story, Action<IReadOnlyList<QuestLogInstance>> onLoaded)
    {
        Release();
        var listed = story.ActiveJournalLogs.Select(page => (page, finished: false, locked: false))
            .Concat(story.FinishedJournalLogs.Select(page => (page, finished: true, locked: false)))
            .Concat(story.LockedJournalLogs.Select(page => (page, finished: false, locked: true)))
            .Where(entry => Path.GetFileNameWithoutExtension(entry.page.Value).Length > 0)
            .DistinctBy(entry => entry.page.Value)
            .ToList();

        var quests = new List<QuestLogInstance>();
        // One more than the number of pages, so that an empty list also completes.
        var pending = listed.Count + 1;
        foreach (var ((questId, address), finished, locked) in listed)
        {
            held.Add(links.Create<QuestLog>(this, address));
            held[^1].LoadAsset(
                log =>
                {
                    quests.Add(new(questId, log, finished, locked));
                    CountDown();
                },
                CountDown);
        }

        CountDown();

        void CountDown()
        {
            if (--pending == 0)
                onLoaded(quests);
        }
    }

    public void Release()
    {
        held.ForEach(link => link.ReleaseAsset());
        held.Clear();
    }
}
