/*
 * Builds the window that announces a finished quest and lists what it paid. The upper part shows
 * the quest, the lower part the experience, the gold and a scrolling list of loot. Build creates
 * the list and its fade first, since the column, the height control and the window all refer to
 * them. QuestCompletedWindow then fills the labels and makes a row from Slot for the loot.
 */
using MorvaneWorld.Content.Items;
using MorvaneWorld.Items;
using MorvaneWorld.Journal;

namespace MorvaneWorld.Content.Journal;

internal static class QuestCompletedTemplate
{
    public static SceneObject Build()
    {
        var loot = Scroll(14);
        var gradient = ListFade();
        var quest = Column(
            Gap,
            Stack(RewardRays(760), Image(null, 300).Out(out var icon)).Height(380),
            Heading(JournalTemplate.Term("QUEST_COMPLETED")).In(Palette.Gold).Centered().Out(out var heading),
            Name("").Out(out var name),
            Divider());
        var rewards = Column(
            Gap,
            Row(Gap, Amount(Palette.EmberLit, out var experience).Out(out var experienceGroup),
                Amount(Palette.Gold, out var gold).Out(out var goldGroup)),
            loot.Holds(gradient),
            Note(JournalTemplate.Term("NO_ITEMS")).Centered().Out(out var noItems),
            Space(8),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var next));
        // The continue button lies in the rewards column, is named to the frame and serves as the
        // window's BackButton, so it is the way out of this window.
        var canvas = WindowFrames.Announcement("QuestCompleted", onShown: null, quest, rewards, next);
        // One instance goes both onto the canvas and to the window as LootHeight, so that a change
        // by the window reaches the layout.
        var lootHeight = new ListHeight { List = loot, Around = 720, Fade = gradient };
        return canvas.With(lootHeight).With(new QuestCompletedWindow
        {
            Canvas = canvas,
            BackButton = next,
            Heading = heading,
            NameText = name,
            Icon = icon,
            ExperienceText = experience,
            ExperienceGroup = experienceGroup.Object,
            GoldText = gold,
            GoldGroup = goldGroup.Object,
            Loot = loot,
            LootHeight = lootHeight,
            MaxLootHeight = 560,
            ScrollGradient = gradient.Object,
            NoItems = noItems.Object,
            SlotTemplate = Slot,
            OnOpenAudioTags = [AudioEventTag.QuestCompleted, AudioEventTag.QuestFinishedWindowSlideIn],
            OnCloseAudioTags = [AudioEventTag.QuestFinishedWindowSlideOut],
            PlayOnlyOnce = true,
        }).Object;
    }

    /// <summary>
    /// Returns the well and hands out the label separately, because the window needs both: the
    /// label for the number and the well as the group around it.
    /// </summary>
    private static Column Amount(Color color, out Label amount) =>
        Well(Label("", Lettering.Number with { Size = 68, Color = color }).Centered().OneLine().Out(out amount)).Width(400).Grow();

    /// <summary>
    /// A row for one piece of loot. It only informs, so the card takes no pointer input.
    /// </summary>
    private static SceneObject Slot()
    {
        var picture = Stack(Image(null, 120).Out(out var icon), SlotTemplates.Count(out var count)).Size(160, 124);
        var row = Row(Gap, picture, Text("").OneLine().ShrinkTo(34).Grow().Out(out var name)).Pad(new Edges(16, 10))
            .Place(Align.Start, Align.Center);
        return row.With(new Box { Style = Plates.Card, TakesPointer = false })
            .With(new NamedItemSlot { Icon = icon, NameText = name, Badge = count, IsGain = true }).Object;
    }
}
