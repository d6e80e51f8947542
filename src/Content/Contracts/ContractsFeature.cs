/*
 * Opens the contracts panel under the Tasks identifier, building it with ContractsPanelTemplate,
 * and installs the contract modules for the game.
 */
using MorvaneWorld.Contracts;

namespace MorvaneWorld.Content.Contracts;

/// <summary>Daily contracts, the stamp card and seasons.</summary>
public sealed class ContractsFeature : Feature
{
    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Tasks, ContractsPanelTemplate.Build)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new DailyContractsModuleInstaller()];
}
