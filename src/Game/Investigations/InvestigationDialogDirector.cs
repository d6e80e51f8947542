/*
 * Plays the dialogues of points through DialogCore, with InvestigationPhraseHandler playing the
 * lines, and lets InvestigationDirector show or hide the panel; both calls do nothing while
 * DialogUI is null.
 */
using MorvaneWorld.Dialogues;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Investigations;

/// <summary>The dialogue core for the points of an investigation.</summary>
public sealed class InvestigationDialogDirector(
    IInputController input, IPlayerData playerData, SignalBus signalBus, UnifiedLinkFactory links, IFactDatabaseModule facts,
    Container container)
    : DialogCore(input, playerData, facts, new InvestigationPhraseHandler(signalBus, links, playerData, container))
{
    public void ShowGUIPanel() => DialogUI?.ShowPanel(byClick: true);

    public void HideGUIPanel() => DialogUI?.HidePanel();
}
