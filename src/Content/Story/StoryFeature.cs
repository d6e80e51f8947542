using MorvaneWorld.Content.Poi;
using MorvaneWorld.Platform;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>Facts and quests.</summary>
public sealed class StoryFeature : Feature
{
    public static StoryModuleSettings Settings => new(new([.. StoryScenes.All.OfType<QuestPage>().Select(page => page.Objectives)]));

    public override IEnumerable<Type> Commands => [typeof(StoryCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new FactDatabaseModuleInstaller(), new StoryModuleInstaller(Settings)];

    public override void Assets(AssetTable table)
    {
        foreach (var giver in (string[])["s01_prologue_start", "s01_toll_house_notice", "s01_hill_complaint"])
            table.Add($"{AssetsPaths.ROOT}/story/points/{giver}.asset", new QuestNodeSettings { PrefabPath = MapFigures.SignpostAddress });
    }
}
