/*
 * Plays through the journal as a player would: its quest list, quest pages, item windows,
 * glossary, comic replays and the objective line on the map. Most tests bring the quest into its
 * first step with BeginQuest, set facts directly, open the journal with OpenJournal and then press
 * real buttons and keys. Facts, notification claims and signals are the three ways in which the
 * state behind a window changes, and the tests check that open windows follow them. Input counts
 * only once a window has come to rest, so presses often come after Settle frames or a wait for
 * IsListening.
 */
using MorvaneWorld.Comics;
using MorvaneWorld.Content.Comics;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Enviro;
using MorvaneWorld.Hud;
using MorvaneWorld.Items;
using MorvaneWorld.Journal;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Play.Encounter;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play.Journal;

public sealed class JournalTests() : EncounterGame(simulatesAr: true)
{
    private IStoryModule Story => Game.Get<IStoryModule>();

    private IFactDatabaseModule Facts => Game.Get<IFactDatabaseModule>();

    /// <summary>
    /// Searched for at each use, so a test reads the line as it is at that moment.
    /// </summary>
    private QuestObjectivesHub Line => Game.Host.Scenes.Find<QuestObjectivesHub>()!;

    [Fact]
    public void New_quest_is_marked_as_unread_and_its_open_page_is_updated()
    {
        var journal = OpenJournal();
        // The quest has not begun, so its row is listed but locked.
        Assert.False(TollHouseSlot().SlotButton.Interactable);
        BeginQuest();
        Game.Until(() => !TollHouseSlot().AssignedQuestLogInstance.Locked);
        Game.Frames(Settle);
        // The local function searches the list at each call, so this is the row as it stands after
        // the update.
        var slot = TollHouseSlot();
        Assert.True(slot.UnreadIcon.ActiveSelf);
        Press(slot.SlotButton);
        var page = Shown<QuestWindow>();
        // Opening the page is enough to make the quest count as read.
        Assert.False(slot.UnreadIcon.ActiveSelf);
        Assert.False(page.ItemsRoot.ActiveSelf);

        var entries = page.Entries.Count;
        Facts.ApplyFacts(new Dictionary<int, int> { [TollHouse.SawLedger] = 1, [TollHouse.HasLetter] = 1 });
        // No frame passes after ApplyFacts, so the open page has to add the entry and show the
        // items within the call.
        Assert.Equal((entries + 1, true), (page.Entries.Count, page.ItemsRoot.ActiveSelf));

        // The window has become higher, so the switch has moved.
        Game.Frames(Settle);
        Press(page.TrackingToggle);
        Game.Until(() => Game.Host.Scenes.Find<JournalQuestsPanel>()!.ActiveQuestRoot.Object.ActiveSelf);
        // The first Escape closes the page, the second the journal. The line can then be seen on
        // the map.
        Escape();
        Escape();
        Assert.Equal((1, Texts.Translate(Story.TrackedObjective)), (Line.Group.Alpha, Line.ObjectiveLabel.Text));
        Assert.Empty(Game.Problems);

        QuestSlot TollHouseSlot() =>
            journal.Object.GetComponentsInChildren<QuestSlot>().Single(row => row.AssignedQuestLogInstance.QuestId == TollHouse.QuestId);
    }

    [Fact]
    public void Quest_item_opens_over_its_page_and_its_interaction_removes_the_claim_mark()
    {
        BeginQuest();
        Facts.ApplyFact(TollHouse.HasLetter, 1);
        // The claim's path must match the page's slug and the item, or the letter's counter would
        // stay at 0.
        Game.Get<NotificationModule>().RegisterClaim($"Main.Journal.Quest.Panel.{TollHouse.Page.Slug}.1", Keys.Helpers.ON_CLICK);
        OpenJournal(new(TollHouse.QuestId));
        var letter = Shown<QuestWindow>().Object.GetComponentInChildren<QuestItemSlot>()!;
        Assert.Equal("1", letter.Counter.Text.Text);

        Press(letter.SlotButton);
        var window = Shown<QuestItemWindow>();
        // The mark is gone as soon as the letter's window is open, before the interaction in it is
        // pressed.
        Assert.Equal("0", letter.Counter.Text.Text);
        var outside = window.LongText.Text;
        Press(window.Object.GetComponentInChildren<QuestItemInteraction>()!.Button);
        // The changed text shows that the interaction has worked. An Escape sent before the game
        // listens again would be lost.
        Game.Until(() => window.LongText.Text != outside && Game.IsListening);

        // After this first interaction one Escape leads straight to the page, unlike after the
        // turning of a cursed letter.
        Escape();
        Shown<QuestWindow>();
        Assert.Equal(GUIPanelIdentifier.Journal, Game.Get<GuiModule>().GetCurrentPanel());
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Escape_turns_the_letter_back_before_it_closes_it()
    {
        BeginQuest();
        // With the curse, the letter offers two interactions. The last one turns it.
        Facts.ApplyFacts(new Dictionary<int, int> { [TollHouse.HasLetter] = 1, [FactDatabaseKeys.IS_CURSED] = 1 });
        OpenJournal(new(TollHouse.QuestId));
        Press(Shown<QuestWindow>().Object.GetComponentInChildren<QuestItemSlot>()!.SlotButton);
        var window = Shown<QuestItemWindow>();
        var outside = window.LongText.Text;
        Press(window.Object.GetComponentsInChildren<QuestItemInteraction>().Last().Button);
        Game.Until(() => window.LongText.Text != outside && Game.IsListening);

        Escape();
        // The first Escape must bring back the earlier text and both interactions in the same
        // window; the second one closes it.
        Assert.Equal(outside, Shown<QuestItemWindow>().LongText.Text);
        Assert.Equal(2, window.Object.GetComponentsInChildren<QuestItemInteraction>().Count());
        Escape();
        Shown<QuestWindow>();
    }

    [Fact]
    public void Return_presses_only_the_marked_button_of_a_letter()
    {
        BeginQuest();
        Facts.ApplyFacts(new Dictionary<int, int>
        {
            [TollHouse.HasLetter] = 1,
            [TollHouse.OpenedLetter] = 1,
            [FactDatabaseKeys.IS_CURSED] = 1,
        });
        // Marks one of the letter's interactions, and this mark decides which button Return
        // presses.
        Game.Get<NotificationModule>().RegisterClaim($"Main.Journal.Quest.Panel.{TollHouse.Page.Slug}.1", TollHouseLetter.TurnSlug);
        OpenJournal(new(TollHouse.QuestId));
        Press(Shown<QuestWindow>().Object.GetComponentInChildren<QuestItemSlot>()!.SlotButton);
        var window = Shown<QuestItemWindow>();
        Game.Frames(Settle);
        Game.Press(Key.Return);
        Game.Until(() => window.LongText.Text.StartsWith("A stamp", StringComparison.Ordinal) && Game.IsListening);

        Game.Frames(Settle);
        // The mark was used up by the first press. A Return that pressed any other button would
        // change the text.
        Game.Press(Key.Return);
        Game.Frames(Settle);
        Assert.StartsWith("A stamp", window.LongText.Text);
    }

    [Fact]
    public void Page_removes_the_claim_marks_of_an_item_that_the_quest_has_taken()
    {
        BeginQuest();
        // HasLetter is not set, so this claim belongs to an item that the page does not show. The
        // player could not remove it by opening the item.
        Game.Get<NotificationModule>().RegisterClaim($"Main.Journal.Quest.Panel.{TollHouse.Page.Slug}.1", TollHouseLetter.OpenSlug);
        var row = OpenJournal().Object.GetComponentsInChildren<QuestSlot>()
            .Single(slot => slot.AssignedQuestLogInstance.QuestId == TollHouse.QuestId);
        Assert.Equal("1", row.Counter.Text.Text);

        Press(row.SlotButton);
        Escape();
        // Opening the page has dropped the claim, and the row behind it follows without a new
        // journal.
        Assert.Equal("0", row.Counter.Text.Text);
    }

    [Fact]
    public void Objective_changed_behind_a_panel_is_animated_once_on_the_map()
    {
        var sounds = Record<PlayAudioFromTagSignal>();
        OpenJournal();
        // Three changes in a row, one of them empty, while the journal covers the line. None may
        // sound yet, and only the last is left to show.
        foreach (var term in (string[])["UI/MENU/SHOP", "", "UI/MENU/TASKS"])
            Game.Signals.Fire(new UpdateQuestObjective(term));
        Game.Frames(Settle);
        Assert.Equal(0, Chimes());

        Escape();
        // Repeats the objective already shown and then covers and uncovers the line. Neither may
        // start the animation again, so the count stays at one.
        Game.Signals.Fire(new UpdateQuestObjective("UI/MENU/TASKS"));
        OpenJournal();
        Escape();
        Assert.Equal((1, Texts.Translate("UI/MENU/TASKS")), (Chimes(), Line.ObjectiveLabel.Text));

        Game.Signals.Fire(new UpdateQuestObjective(""));
        Game.Frames(Settle);
        Assert.Equal(0, Line.Group.Alpha);

        // Other objects play sounds too, so only those of the line are counted.
        int Chimes() => sounds.Count(sound => sound.Object == Line);
    }

    [Fact]
    public void Objective_of_a_finished_quest_is_checked_off_before_it_disappears()
    {
        Game.Signals.Fire(new UpdateQuestObjective("UI/MENU/TASKS"));
        Game.Frames(Settle);
        Game.Signals.Fire(new CompleteQuestObjective());
        // Completing comes before the tracking is emptied. After 20 frames the old objective is
        // still there with its check mark, and after 120 more it has gone.
        Game.Signals.Fire(new TrackingUpdate("", ManualToggle: true));
        Game.Frames(20);
        Assert.Equal((1, true), (Line.Group.Alpha, Line.CheckMark.ActiveSelf));
        Game.Frames(120);
        Assert.Equal(0, Line.Group.Alpha);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Objective_that_was_replaced_in_the_last_step_does_not_appear_again(bool isRestated)
    {
        Game.Signals.Fire(new UpdateQuestObjective("UI/MENU/TASKS"));
        Game.Frames(Settle);
        OpenJournal();
        // Behind the journal the objective is replaced, emptied and completed. If the replacement
        // was restated, the line appears with its check mark after closing; if not, it stays
        // hidden.
        Game.Signals.Fire(new UpdateQuestObjective("UI/MENU/SHOP", isRestated));
        Game.Signals.Fire(new UpdateQuestObjective(""));
        Game.Signals.Fire(new CompleteQuestObjective());
        Escape();
        Assert.Equal((isRestated ? 1 : 0, isRestated), (Line.Group.Alpha, Line.CheckMark.ActiveSelf));
    }

    [Fact]
    public void Glossary_person_is_marked_once_and_the_presentation_returns_to_the_page()
    {
        Facts.ApplyFact(TollHouse.MetHedda, 1);
        var hedda = OpenJournal(new(JournalTab.Glossary)).Object.GetComponentsInChildren<GlossarySlot>()
            .Single(slot => slot.Page.Slug.DefaultValue == "hedda");
        Assert.True(hedda.Unread.ActiveSelf);
        Press(hedda.SlotButton);
        // The page is open while its person changes, so the change counts as seen and sets no new
        // mark.
        Facts.ApplyFact(TollHouse.ToldHedda, 1);
        Assert.False(hedda.Unread.ActiveSelf);

        Press(Shown<GlossaryCharacterWindow>().Preview.ArButton!);
        Game.Until(() => Game.Host.Scenes.Find<SurrenderButton>(includeInactive: true) is not null);
        // Giving up ends the presentation, after which both the person's window and the glossary
        // panel beneath it must be back.
        Game.Surrender();
        Shown<GlossaryCharacterWindow>();
        Game.Until(() => Game.Host.Scenes.Find<JournalGlossaryPanel>()!.IsInView);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Picture_of_a_person_follows_the_facts()
    {
        Facts.ApplyFact(TollHouse.MetHedda, 1);
        var hedda = OpenJournal(new(JournalTab.Glossary)).Object.GetComponentsInChildren<GlossarySlot>()
            .Single(slot => slot.Page.Slug.DefaultValue == "hedda");
        var icon = hedda.Page.IconPath.DefaultValue;
        // The default path is made useless and the real icon moves to an entry that requires
        // MetHedda to be 1, so the picture can be found only by way of the fact.
        var page = hedda.Page with { IconPath = new("unknown") { Entries = [new(new(TollHouse.MetHedda, FactValue: 1), icon)] } };

        hedda.Assign(page, isUnlocked: true, "");

        Game.Until(() => hedda.Face.Texture is not null);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Comic_replay_returns_to_the_page_even_if_the_comic_is_missing(bool exists)
    {
        BeginQuest();
        OpenJournal();
        // The entry's condition is the step that BeginQuest has set, so its play button is there.
        var comic = new QuestLogEntry(QuestLogEntryType.Cutscene, new(TollHouse.Objective, FactValue: TollHouse.Deliver))
        {
            CutsceneToPlay = exists ? DemoStrips.Miller.Address : "missing.asset",
        };
        // IsFinished is true here although the quest is still running. This tells the test's own
        // page from the one shown after the comic.
        var page = Show<QuestWindow>(new QuestWindowData(TollHouse.Page.Log with { Entries = [comic] }, IsFinished: true, TollHouse.QuestId));
        var volumes = Record<GroupVolumeChangedSignal>();
        Press(page.Object.GetComponentInChildren<CutsceneEntry>()!.PlayButton);

        if (exists)
        {
            Game.Until(() => Game.Host.Scenes.Find<CutsceneTextPanel>() is not null);
            // A camera without a target draws to the screen, so something must still do so during
            // the comic.
            Assert.Contains(Game.Host.RenderScene.Collect(Game.Host.Clock).Cameras, camera => camera.Target is null);
        }

        // The page that returns is made from the real state of the quest and therefore says false.
        Game.Until(() => Game.Host.Scenes.Find<QuestWindow>() is { Data.IsFinished: false } back && back.IsShown());
        Game.Until(() => !Game.Get<FadeController>().Canvas.Enabled && Game.IsListening);
        // The map music must be back at full volume, also when the comic could not be loaded.
        Assert.Equal(1, volumes.Last(change => change.GroupNames.Contains("Map Music/Volume")).Volume);
        Escape();
        Escape();
        Assert.Equal(GUIPanelIdentifier.Map, Game.Get<GuiModule>().GetCurrentPanel());
    }

    [Fact]
    public void Quest_item_window_is_updated_by_facts_marks_and_signals()
    {
        // Matches the slug "page/1/read" of the first interaction. The second one is called just
        // "read" and gets no mark.
        Game.Get<NotificationModule>().RegisterClaim("Main.Journal.Quest.Panel.page.1", "read");
        var window = Show<QuestItemWindow>(new QuestItemData("UI/MENU/SHOP", "", null,
        [
            new(null, "COMMON/CONTINUE", "", "page/1/read"),
            new(null, "COMMON/CONTINUE", "", "read", RequiredFactID: TollHouse.Pennies, RequiredFactValue: 2),
        ]));
        var rows = window.Object.GetComponentsInChildren<QuestItemInteraction>();
        // The first row is marked and can be pressed. The second has no mark and is locked until
        // there are 2 pennies.
        Assert.Equal([(true, true), (false, false)], rows.Select(row => (row.ClaimButton.Object.ActiveSelf, row.Button.Interactable)));
        Facts.ApplyFact(TollHouse.Pennies, 2);
        // The rows were collected before the fact changed, so the window has to update them and
        // not replace them.
        Assert.True(rows[1].Button.Interactable);

        // An empty name keeps the old title, while the new text is shown and the empty list hides
        // the interactions.
        Game.Signals.Fire(new ChangeQuestItemWindowDataSignal(new("", "UI/MENU/TASKS", null, [])));
        Assert.Equal(Texts.Translate("UI/MENU/SHOP"), window.NameText.Text);
        Assert.Equal((true, false), (window.LongTextContainer.ActiveSelf, window.InteractionsParent.Object.ActiveSelf));
    }

    [Fact]
    public void Quest_rewards_are_shown_even_if_the_page_is_missing()
    {
        // Neither the title nor the picture can be found, and the experience is 0, so its group is
        // hidden.
        var window = Show<QuestCompletedWindow>(new QuestCompletedData(
            "", "missing.asset", 0, new Dictionary<int, int> { [2] = 30 },
            new Dictionary<(ItemTypeIds, int), int> { [(ItemTypeIds.Potions, 2001)] = 2 }, [-5], [All.Swords.Records.First().Id]));
        Assert.Equal((false, true), (window.ExperienceGroup.ActiveSelf, window.GoldGroup.ActiveSelf));
        var slots = window.Object.GetComponentsInChildren<NamedItemSlot>();
        // The potions and the sword get a slot each, and the id -5 gets none.
        Assert.Equal(2, slots.Count);
        Assert.Equal("2\u00A0×", slots[0].Badge!.Text.Text);
    }

    /// <summary>
    /// Brings the quest into its Deliver step without playing a graph. The fact says which step it
    /// is, the quest is entered as started, and the handler is called as if a graph's end had been
    /// accepted.
    /// </summary>
    private void BeginQuest()
    {
        Facts.ApplyFact(TollHouse.Objective, TollHouse.Deliver);
        Story.AddStartedQuest(TollHouse.QuestId, 0);
        Story.HandleEndBehaviourGraphResponse(new() { Success = true });
    }

    /// <summary>
    /// Opens the journal through the same signal as the game. The data may name a quest or a tab to
    /// open at once; null opens it without such a choice. Returns when the journal is visible and
    /// its animation has had time to finish, so that a button can be pressed right away.
    /// </summary>
    private JournalUI OpenJournal(JournalPanelData? data = null)
    {
        Game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Journal, data));
        Game.Until(() => Game.Host.Scenes.Find<JournalUI>() is { IsVisible: true });
        Game.Frames(Settle);
        return Game.Host.Scenes.Find<JournalUI>()!;
    }
}
