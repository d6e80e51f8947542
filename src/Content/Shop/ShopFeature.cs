/*
 * Registers the shop's windows and panel with the game, and hands the transaction installer a
 * function for the pretend store's dialog, which is therefore built only on demand.
 */
using MorvaneWorld.Shop;

namespace MorvaneWorld.Content.Shop;

/// <summary>The shop panel, its windows, purchases and the pretend store.</summary>
public sealed class ShopFeature : Feature
{
    public override IEnumerable<WindowKind> Windows => ShopWindows.All;

    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Shop, ShopPanelTemplate.Build)];

    public override IEnumerable<Installer> Game(GameSetup setup) =>
        [new TransactionModuleInstaller(setup.Servers.Store, () => PretendStoreTemplate.Build(setup.Developer))];
}
