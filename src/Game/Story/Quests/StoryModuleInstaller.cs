using MorvaneWorld.Character;

namespace MorvaneWorld.Story;

public sealed class StoryModuleInstaller(StoryModuleSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindModule<StoryModule>().As<IStoryModule>().As<IInitializable>().As<ITickable>().With(settings);
        // Resolved on use, because the player module depends on the graphs, which depend on the story.
        container.Bind<QuestRelocation>().With(() => container.Resolve<PlayerModule>().Transform.Position);
    }
}
