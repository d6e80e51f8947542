/*
 * Registers the journal's panel, windows and installer with the game. The templates are handed
 * over as methods, so reading these lists builds no interface yet. Each window belongs to one data
 * type, and showing data of that type selects its template.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Journal;

namespace MorvaneWorld.Content.Journal;

/// <summary>The journal with its quest pages and glossary, and the windows that quests open.</summary>
public sealed class JournalFeature : Feature
{
    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Journal, JournalTemplate.Build)];

    public override IEnumerable<WindowKind> Windows =>
    [
        WindowKind.Of<QuestWindowData>(PageTemplates.Quest),
        WindowKind.Of<GlossaryCharacterData>(PageTemplates.Person),
        WindowKind.Of<QuestItemData>(QuestItemTemplate.Build),
        WindowKind.Of<QuestCompletedData>(QuestCompletedTemplate.Build),
    ];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new JournalInstaller(GlossaryPage.AllLogs, DialogCast.Listing)];
}
