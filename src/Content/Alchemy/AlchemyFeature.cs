/*
 * Registers the workshop as the panel for alchemy, offers the item windows, and installs alchemy
 * in the game with the kinds of slots from SlotTemplates.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Items;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>The workshop and the windows for items.</summary>
public sealed class AlchemyFeature : Feature
{
    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Alchemy, WorkshopTemplate.Panel)];

    public override IEnumerable<WindowKind> Windows => ItemWindows.All;

    public override IEnumerable<Installer> Game(GameSetup setup) => [new AlchemyInstaller(SlotTemplates.Kinds)];
}
