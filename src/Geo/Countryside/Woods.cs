namespace MorvaneWorld.Geo;

/// <summary>
/// Plants woods in squares. A square in the middle of a wood is one grove, which is drawn as a single object. At edges and paths single
/// trees and bushes grow instead.
/// </summary>
internal sealed class Woods(GroundGrid ground, Plants plants, Dice dice)
{
    private const float TreeSpacing = GroveMesher.Width / 4;

    /// <summary>Room in metres that a grove needs at its edge.</summary>
    private const float GroveRoom = 2.2f;
    private const float UndergrowthShare = 0.2f;

    /// <summary>Distance in metres over which conifers and broadleaf trees alternate in a mixed wood.</summary>
    private const float Stand = 90;

    public void Plant()
    {
        foreach (var middle in Countryside.Squares(ground, GroveMesher.Width))
        {
            if (WoodAround(middle) is { } wood)
                AddGrove(middle, wood);
            else
                AddEdge(middle);
        }
    }

    /// <summary>The wood that fills a square completely.</summary>
    private MapArea? WoodAround(Vector2 middle)
    {
        const int steps = 5;
        MapArea? wood = null;
        for (var x = -steps; x <= steps; x++)
        {
            for (var y = -steps; y <= steps; y++)
            {
                var point = middle + new Vector2(x, y) * (GroveMesher.Width / 2 / steps);
                wood = ground.AreaAt(point);
                if (wood?.Kind != AreaKind.Wood || ground.RoomAt(point) < GroveRoom)
                    return null;
            }
        }

        return wood;
    }

    private void AddGrove(Vector2 middle, MapArea wood)
    {
        var kind = HasConifers(middle, wood) ? FixtureKind.ConiferGrove : FixtureKind.BroadleafGrove;
        // Turned by quarters, so that it fills its square.
        plants.Fixtures.Add(new(kind, middle, dice.Below(4) * MathF.PI / 2, dice.Between(0.96f, 1.06f)));
    }

    private void AddEdge(Vector2 middle)
    {
        for (var x = -1.5f; x < 2; x++)
        {
            for (var y = -1.5f; y < 2; y++)
            {
                var at = middle + new Vector2(x, y) * TreeSpacing + dice.Heading() * (dice.Unit() * TreeSpacing * 0.4f);
                var isBush = dice.Chance(UndergrowthShare);
                var size = dice.Unit();
                if (ground.AreaAt(at) is not { Kind: AreaKind.Wood } wood)
                    continue;
                if (isBush)
                    plants.AddBush(at, dice.Between(0, MathF.Tau), 1.1f + 0.7f * size);
                else if (HasConifers(at, wood))
                    plants.AddTree(at, 9.5f + 8 * size, TreeKind.Conifer, room: 2);
                else
                    plants.AddTree(at, 8.5f + 5 * size, room: 2.5f);
            }
        }
    }

    /// <summary>Each wood has its own share of conifers, which stand together.</summary>
    private static bool HasConifers(Vector2 at, MapArea wood) =>
        Countryside.Wave(at, Stand, wood.Id) < (wood.ConiferShare ?? new Dice(wood.Id).Between(0.1f, 0.9f));
}
