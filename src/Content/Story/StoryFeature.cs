/*
 * Connects the story to the game by supplying its commands, installers and the assets of its quest
 * props.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>Facts and quests. Their graphs, dialogues and journal pages are registered by <see cref="StoryScenes"/>.</summary>
public sealed class StoryFeature : Feature
{
    /// <summary>
    /// Each read builds new settings from the objectives of the quest pages in StoryScenes.All, so
    /// a page found there needs no entry here.
    /// </summary>
    public static StoryModuleSettings Settings => new(new([.. StoryScenes.All.OfType<QuestPage>().Select(page => page.Objectives)]));

    public override IEnumerable<Type> Commands => [typeof(StoryCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) =>
        [new FactDatabaseModuleInstaller(), new StoryModuleInstaller(Settings), new StoryStartInstaller(setup.StoryStart)];

    public override void Assets(AssetTable table)
    {
        QuestFigures.AddTo(table);
        table.AddSlow(QuestProps.BarrierAddress, QuestProps.BarrierBehindMonster);
        table.AddSlow(QuestProps.CampfireAddress, QuestProps.Campfire);
        table.Add(HillSteps.KnownHunterAddress, HillSteps.KnownHunter);
    }
}
