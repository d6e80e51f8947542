/*
 * Tells the contracts panel which page to open.
 */
namespace MorvaneWorld.Contracts;

/// <summary>
/// The panel uses the values as slide indexes, so they must match the order of the pages.
/// </summary>
public enum ContractsTab
{
    Daily = 0,
    Season = 1,
}

public sealed class ContractsPanelData(ContractsTab showTab) : GUIPanelData
{
    public ContractsTab ShowTab => showTab;

    public override int GetShowTabX() => (int)showTab;
}
