/*
 * Scatters trees, bushes and reeds over a tile by walking grids of squares, shifting each place at
 * random and asking the ground grid what lies there. Orchards are the exception, with straight
 * rows and no shift. Plant runs the steps in a fixed order. They share one dice, so an added,
 * removed or reordered draw changes the plants that come after it.
 */
namespace MorvaneWorld.Geo;

/// <summary>Plants open ground: scrub, wetlands and orchards evenly, parks, meadows and unused ground in groups.</summary>
internal sealed class Lawns(GroundGrid ground, Plants plants, Dice dice)
{
    private const float ScrubSpacing = 8;
    private const float OrchardSpacing = 9;
    private const float ReedSpacing = 5;
    private const float ParkSpacing = 34;
    private const float MeadowSpacing = 62;
    private const float UnusedSpacing = 13;

    /// <summary>Size in square metres up to which a meadow is a yard, with single trees.</summary>
    private const float MaxYardSize = 6000;
    private const float YardSpacing = 24;

    public void Plant(MapTile tile)
    {
        foreach (var orchard in tile.Areas.Where(area => area.Kind == AreaKind.Orchard))
            AddOrchard(orchard);
        AddScrub();
        AddWetland();
        AddGroups(area => area.Kind == AreaKind.Park, ParkSpacing, chance: 0.7f, most: 6);
        // The two meadow calls split at the same size, so a meadow gets either groups or single
        // trees.
        AddGroups(area => area.Kind == AreaKind.Meadow && area.Size > MaxYardSize, MeadowSpacing, chance: 0.4f, most: 4);
        AddGroups(area => area.Kind == AreaKind.Meadow && area.Size <= MaxYardSize, YardSpacing, chance: 0.45f, most: 1);
        AddLooseTrees();
    }

    /// <summary>Small trees in rows along the longest side.</summary>
    private void AddOrchard(MapArea orchard)
    {
        var rows = orchard.Rows;
        var places = orchard.Parts.SelectMany(part => part.Outline).Select(corner => rows.ToRows(corner) / OrchardSpacing).ToList();
        var low = places.Aggregate(Vector2.Min);
        var high = places.Aggregate(Vector2.Max);
        // Rows are whole multiples of the spacing in the orchard's own frame, not counted from its
        // edge: corners from 2.3 to 5.1 give rows 3, 4 and 5, at 27, 36 and 45 m.
        for (var row = MathF.Ceiling(low.Y); row <= high.Y; row++)
        {
            for (var tree = MathF.Ceiling(low.X); tree <= high.X; tree++)
            {
                var at = rows.FromRows(new Vector2(tree, row) * OrchardSpacing);
                var height = dice.Between(4, 5.5f);
                // The box around the corners also covers ground outside the orchard.
                if (ground.AreaAt(at) == orchard)
                    plants.AddTree(at, height, room: 2);
            }
        }
    }

    private void AddScrub()
    {
        foreach (var square in Countryside.Squares(ground, ScrubSpacing))
        {
            var at = square + dice.Heading() * (dice.Unit() * ScrubSpacing * 0.45f);
            var isTree = dice.Chance(0.14f);
            // One draw serves height, turn and size: 0.5 gives a tree of 7 m, or a bush of size
            // 1.25 after half a turn. It comes before the check of the ground, so every square
            // uses up the same draws.
            var size = dice.Unit();
            if (ground.AreaAt(at)?.Kind != AreaKind.Scrub)
                continue;
            if (isTree)
                plants.AddTree(at, 5 + 4 * size);
            else
                plants.AddBush(at, size * MathF.Tau, 0.9f + 0.7f * size);
        }
    }

    /// <summary>Beds of reeds with open water between them, and single bushes.</summary>
    private void AddWetland()
    {
        foreach (var square in Countryside.Squares(ground, ReedSpacing))
        {
            // The middle of the square decides, not the shifted place.
            if (ground.AreaAt(square) is not { Kind: AreaKind.Wetland } wetland)
                continue;
            var at = square + dice.Heading() * (dice.Unit() * ReedSpacing * 0.45f);
            var turn = dice.Between(0, MathF.Tau);
            if (dice.Chance(0.04f))
                plants.AddBush(at, turn, dice.Between(0.9f, 1.5f));
            else if (Countryside.Wave(at, 26, wetland.Id) > 0.42f)
                plants.AddReeds(at, turn, dice.Between(1.1f, 1.7f));
        }
    }

    private void AddGroups(Predicate<MapArea> isMeant, float spacing, float chance, int most)
    {
        foreach (var square in Countryside.Squares(ground, spacing))
        {
            var middle = square + dice.Heading() * (dice.Unit() * spacing * 0.3f);
            if (!dice.Chance(chance) || ground.AreaAt(middle) is not { } area || !isMeant(area))
                continue;
            var species = dice.Chance(0.2f) ? TreeKind.Conifer : TreeKind.Broadleaf;
            // A limit of 1 needs its own case, because the other branch starts at 2.
            for (var count = most == 1 ? 1 : dice.Below(most - 1) + 2; count > 0; count--)
            {
                // The count runs down, so the reach shrinks from tree to tree: in a group of six
                // from 12.1 m to 4.1 m.
                var at = middle + dice.Heading() * dice.Between(0, 2.5f + count * 1.6f);
                var height = dice.Between(7, 12);
                // Trees that land outside the area are dropped, so a group can end up smaller than
                // drawn.
                if (ground.AreaAt(at) == area)
                    plants.AddTree(at, height, species);
            }
        }
    }

    /// <summary>Many lawns are not mapped at all.</summary>
    private void AddLooseTrees()
    {
        foreach (var square in Countryside.Squares(ground, UnusedSpacing))
        {
            var at = square + dice.Heading() * (dice.Unit() * UnusedSpacing * 0.45f);
            var height = dice.Between(6, 10.5f);
            // AreaAt would also be null on a neighbour's areas, so the id is asked for. The grid
            // reaches beyond the cell, and ground without an area belongs to no tile, so only the
            // cell check limits these trees to this one.
            if (dice.Chance(0.55f) && Countryside.Wave(at, 70, 1) > 0.6f && ground.AreaIdAt(at) is null && ground.IsInCell(at))
                plants.AddTree(at, height, room: 4.5f);
        }
    }
}
