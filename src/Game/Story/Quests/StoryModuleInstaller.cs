using MorvaneWorld.Character;
using MorvaneWorld.Core;

namespace MorvaneWorld.Story;

public sealed class StoryModuleInstaller(StoryModuleSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindModule<StoryModule>().As<IStoryModule>().As<ITickable>().With(settings);
        // Resolved late: the player module needs the graphs, which need the story.
        container.Bind<QuestRelocation>().With(() => container.Resolve<PlayerModule>().Transform.Position);
    }
}
