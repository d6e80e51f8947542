/*
 * Tells the alchemy panel which tab to open, as the number of its enum value.
 */
namespace MorvaneWorld.Alchemy;

public enum AlchemyTab
{
    Brewer = 0,
    Items = 1,
    Ingredients = 2,
}

public sealed class AlchemyPanelData(AlchemyTab showTab) : GUIPanelData
{
    public AlchemyTab ShowTab { get; } = showTab;

    public override int GetShowTabX() => (int)ShowTab;
}
