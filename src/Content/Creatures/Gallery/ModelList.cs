/*
 * Builds a scrolling list with one card per name in CreatureLibrary.Names, each holding a title
 * and a portrait of the creature.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Creatures;

/// <summary>A scrolling list with live 3D models.</summary>
public sealed class ModelList : InterfacePage
{
    public override string Name => "models";

    public override string About => "A scrolling list with an animated model in every row";

    protected override Part Build()
    {
        var list = Scroll(28).Stretch(new Edges(56, 120));
        // Titles are derived from the table names: "ditch_hound" becomes "Ditch hound".
        foreach (var name in CreatureLibrary.Names)
            list.Content!.Object.Require<Column>().Holds(Card(
                Title(char.ToUpperInvariant(name[0]) + name[1..].Replace('_', ' ')),
                Well(Portrait.OfCreature(name, 900, 620)).Cut(20)));
        return list;
    }
}
