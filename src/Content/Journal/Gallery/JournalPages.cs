/*
 * Gives the gallery sample views of the journal and of the windows around it. A page supplies a
 * name and a description, and its Show opens either a journal tab through ShowPanel or a window
 * through ShowWindow, with data made on the spot. The windows take their content from two written
 * quests, TollHouse and Hill, so a change to those changes the samples too. Two pages also replace
 * Story, to show the quest list in another state of the story.
 */
using MorvaneWorld.Content.Story;
using MorvaneWorld.Journal;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Journal;

public sealed class QuestListPage : JournalGalleryPage
{
    public override string Name => "journal";

    public override string About => "The journal's quests";

    protected override void Show(Catalogues all) => ShowPanel(JournalTab.Quests);
}

public sealed class EmptyQuestListPage : JournalGalleryPage
{
    public override string Name => "journal-empty";

    public override string About => "The journal without a quest";

    /// <summary>
    /// Each read of this property makes a new module, so nothing set on one instance is there at
    /// the next read.
    /// </summary>
    protected override EmptyStoryModule Story => new();

    protected override void Show(Catalogues all) => ShowPanel(JournalTab.Quests);
}

public sealed class FinishedQuestListPage : JournalGalleryPage
{
    public override string Name => "journal-done";

    public override string About => "The journal when all quests are finished";

    /// <summary>
    /// Both quests need an entry here, keyed by quest ID and holding the address of the quest's
    /// page. A quest added to the story needs its own entry to be listed as finished on this page.
    /// </summary>
    protected override EmptyStoryModule Story => new()
    {
        HasFinishedAll = true,
        FinishedJournalLogs = new Dictionary<int, string> { [TollHouse.QuestId] = TollHouse.Page.Address, [Hill.QuestId] = Hill.Page.Address },
    };

    protected override void Show(Catalogues all) => ShowPanel(JournalTab.Quests);
}

public sealed class GlossaryGridPage : JournalGalleryPage
{
    public override string Name => "glossary";

    public override string About => "The journal's people";

    protected override void Show(Catalogues all) => ShowPanel(JournalTab.Glossary);
}

public sealed class GlossaryPersonPage : JournalGalleryPage
{
    public override string Name => "glossary-person";

    public override string About => "A person's page";

    protected override void Show(Catalogues all) => ShowWindow(new GlossaryCharacterData(TollHouse.Hedda.Log));
}

public sealed class QuestWindowPage : JournalGalleryPage
{
    public override string Name => "quest";

    public override string About => "A quest's page";

    protected override void Show(Catalogues all) => ShowWindow(new QuestWindowData(TollHouse.Page.Log, IsFinished: false, TollHouse.QuestId));
}

public sealed class ShortQuestPage : JournalGalleryPage
{
    public override string Name => "quest-short";

    public override string About => "The page of a quest with a short note";

    protected override void Show(Catalogues all) => ShowWindow(new QuestWindowData(Hill.Page.Log, IsFinished: false, Hill.QuestId));
}

public sealed class QuestItemPage : JournalGalleryPage
{
    public override string Name => "quest-item";

    public override string About => "A quest item with a marked and a locked interaction";

    /// <summary>
    /// Takes the first quest item and the second entry of the quest's log, so the log must keep at
    /// least one item and two entries, or the indexing throws. The second interaction has no tip
    /// and depends on a fact: it asks for TollHouse.Outcome to be 1.
    /// </summary>
    protected override void Show(Catalogues all) => ShowWindow(new QuestItemData(
        TollHouse.Page.Log.QuestItems[0].Name,
        TollHouse.Page.Log.Entries[1].Text,
        IconBook.Get("scroll_letter"),
        [
            new("UI/PANELS/JOURNAL/NO_QUESTS_HINT", "UI/PANELS/JOURNAL/REPLAY", "", $"{TollHouse.Page.Slug}/1/read"),
            new(null, "COMMON/CONTINUE", "", RequiredFactID: TollHouse.Outcome, RequiredFactValue: 1),
        ]));
}

public sealed class QuestCompletedPage : JournalGalleryPage
{
    public override string Name => "quest-completed";

    public override string About => "What a quest has paid";

    /// <summary>
    /// Uses real records, so that icons and names exist. Up to three potions are paid, two of each,
    /// which makes six with a full catalogue. Fewer potions are fine, but Last throws if there is
    /// no sword.
    /// </summary>
    protected override void Show(Catalogues all) => ShowWindow(new QuestCompletedData(
        "",
        TollHouse.Page.Address,
        450,
        new Dictionary<int, int> { [(int)CurrencyType.SoftCurrency] = 120 },
        all.Potions.Records.Take(3).ToDictionary(potion => (ItemTypeIds.Potions, potion.Id), _ => 2),
        [],
        [all.Swords.Records.Last().Id]));
}

public sealed class QuestUnpaidPage : JournalGalleryPage
{
    public override string Name => "quest-completed-nothing";

    public override string About => "A quest that has paid nothing";

    /// <summary>
    /// Zero and empty collections stand for no reward. This is the case for which the window has
    /// its note about no items.
    /// </summary>
    protected override void Show(Catalogues all) => ShowWindow(new QuestCompletedData(
        "", TollHouse.Page.Address, 0, new Dictionary<int, int>(), new Dictionary<(ItemTypeIds, int), int>(), [], []));
}
