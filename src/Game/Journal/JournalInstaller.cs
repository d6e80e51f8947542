/*
 * Binds the journal's services, so that its windows and panels can have them injected.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

public sealed class JournalInstaller(IReadOnlyList<GlossaryLog> glossary, DialogNpcsListing npcs) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<StoryTexts>();
        container.Bind<QuestDirections>().With(() => container.Resolve<PlayerModule>().Transform.Position);
        container.Bind<QuestItemGraphs>();
        container.Bind<ICutsceneReplay, CutsceneReplay>();
        // Its constructor subscribes to OnGameStarted, so it must exist before that signal.
        container.Bind<Glossary>().With(glossary, npcs).AtOnce();
    }
}
