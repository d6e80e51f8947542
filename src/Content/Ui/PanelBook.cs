/*
 * Lists the full-screen panels and registers their templates in the asset table, where each is
 * found by its address. A panel that is missing from All is not registered by AddTo.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Ui;

/// <summary>Every full-screen panel, and the template that it is made from. One line a panel.</summary>
public static class PanelBook
{
    /// <summary>
    /// The map has a template of its own; the others get theirs from UnfinishedPanels. Identifier
    /// and map state can differ in name: Tasks belongs to Contracts, and Social to Friends.
    /// </summary>
    public static IReadOnlyList<PanelKind> All { get; } =
    [
        new(GUIPanelIdentifier.Map, MapPanelTemplate.Build),
        UnfinishedPanels.Of(GUIPanelIdentifier.Alchemy, "alchemy", MapState.Alchemy),
        UnfinishedPanels.Of(GUIPanelIdentifier.Shop, "shop", MapState.Shop),
        UnfinishedPanels.Of(GUIPanelIdentifier.Tasks, "tasks", MapState.Contracts),
        UnfinishedPanels.Of(GUIPanelIdentifier.Journal, "journal", MapState.Journal),
        UnfinishedPanels.Of(GUIPanelIdentifier.Bestiary, "bestiary", MapState.Bestiary),
        UnfinishedPanels.Of(GUIPanelIdentifier.Character, "character", MapState.Character),
        UnfinishedPanels.Of(GUIPanelIdentifier.Social, "social", MapState.Friends),
    ];

    public static void AddTo(AssetTable table)
    {
        foreach (var panel in All)
            table.AddTemplate(panel.Address, panel.Template);
    }
}
