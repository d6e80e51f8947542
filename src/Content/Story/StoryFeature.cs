using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>Facts and quests.</summary>
public sealed class StoryFeature : Feature
{
    public override IEnumerable<Type> Commands => [typeof(StoryCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new FactDatabaseModuleInstaller()];
}
