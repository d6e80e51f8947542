namespace MorvaneWorld.Geo;

/// <summary>Finds a starting place: a street in a lively part of town where the sun is about to set.</summary>
public static class EveningPlace
{
    private const float WantedAltitude = 6;

    private static readonly double[] Latitudes = [47.5, 44, 50, 41.5, 52];

    /// <summary>Loads a few dozen tiles, which takes some tenths of a second, so do not call it on the main thread.</summary>
    public static S2LatLng Find(IMapSource map, DateTimeOffset now)
    {
        var candidates = Latitudes.SelectMany(lat => Enumerable.Range(0, 4)
            .Select(step => S2LatLng.FromDegrees(lat + step * 0.03, EveningLongitude(lat, now))));
        var best = candidates.AsParallel().AsOrdered().Select(place => map.Load(S2CellId.FromLatLng(place))).AsSequential().MaxBy(Charm)!;
        var plane = new TangentPlane(best.Cell.Centre);
        var tile = best.On(plane);
        var surroundings = Surroundings.Of(tile);
        var sights = tile.Roads.Where(road => road.IsBridge).Select(bridge => PlaneGeometry.Middle(bridge.Line))
            .Concat(tile.Areas.Where(area => area.Kind == AreaKind.Square).Select(square => PlaneGeometry.Middle(square.Parts[0].Outline))).ToList();
        return new StreetPlaces(map).StartsIn(best.Cell).MaxBy(Welcome)?.Position ?? best.Cell.Centre;

        // Prefers places with a view of houses and of a bridge or a market.
        float Welcome(StreetPlace place)
        {
            var (east, north) = plane.FromLatLng(place.Position);
            var at = new Vector2((float)east, (float)north);
            return surroundings.RoomAt(at, most: 12) + (place.Biomes.Contains(Biome.Urban) ? 30 : 0)
                + MathF.Max(0, 25 - sights.Select(sight => Vector2.Distance(sight, at)).DefaultIfEmpty(float.MaxValue).Min() / 4);
        }
    }

    private static double EveningLongitude(double latitude, DateTimeOffset now)
    {
        // Searches by the altitude of the sun. One degree of longitude is four minutes of time.
        var best = 0.0;
        var nearest = double.MaxValue;
        for (var longitude = -180; longitude < 180; longitude++)
        {
            var altitude = Astro.CalculateSunPosition(now, latitude, longitude).X;
            var isSinking = Astro.CalculateSunPosition(now.AddMinutes(10), latitude, longitude).X < altitude;
            if (isSinking && Math.Abs(altitude - WantedAltitude) is var miss && miss < nearest)
            {
                best = longitude;
                nearest = miss;
            }
        }

        return best;
    }

    /// <summary>Rates a tile. Prefers some houses, a market and a river.</summary>
    private static int Charm(MapTile tile) =>
        Math.Min(tile.Houses.Count, 400)
        + (tile.WaterLines.Count > 0 ? 250 : 0)
        + (tile.Areas.Any(a => a.Kind == AreaKind.Square) ? 200 : 0);
}
