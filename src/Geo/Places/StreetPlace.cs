namespace MorvaneWorld.Geo;

/// <summary>A spot on a street where something can stand. Its id says where it is, and never changes.</summary>
public sealed record StreetPlace(string Id, S2LatLng Position, Biome[] Biomes)
{
    // Cells of half a metre: no two places fall into one, and the id leads back to the spot.
    private const int IdLevel = 24;

    public static string IdOf(S2LatLng position) =>
        S2CellId.FromLatLng(position).ParentForLevel(IdLevel).Id.ToString("x16");

    /// <summary>Where the place with this id lies, to half a metre; none when it is no such id.</summary>
    public static S2LatLng? Find(string id) =>
        id.Length == 16 && ulong.TryParse(id, System.Globalization.NumberStyles.AllowHexSpecifier, null, out var number)
        && new S2CellId(number) is { IsValid: true, Level: IdLevel } cell
            ? cell.Centre
            : null;
}

/// <summary>What the land is like around a place. The numbers travel to the player's game.</summary>
public enum Biome
{
    Default = 0,
    Forest = 1,
    Grass = 2,
    Neutral = 3,
    Urban = 4,
    Water = 5,
}
