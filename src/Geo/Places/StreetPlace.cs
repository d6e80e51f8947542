using System.Globalization;

namespace MorvaneWorld.Geo;

/// <summary>A place on a street for objects of the game. Its id encodes the position and never changes.</summary>
public sealed record StreetPlace(string Id, S2LatLng Position, Biome[] Biomes)
{
    // Level of cells of half a metre, small enough that no two places have the same id.
    private const int IdLevel = 24;

    public static string IdOf(S2LatLng position) =>
        S2CellId.FromLatLng(position).ParentForLevel(IdLevel).Id.ToString("x16");

    /// <summary>The position of the place with this id, accurate to half a metre. Null for an invalid id.</summary>
    public static S2LatLng? Find(string id) =>
        id.Length == 16 && ulong.TryParse(id, NumberStyles.AllowHexSpecifier, null, out var number)
        && new S2CellId(number) is { IsValid: true, Level: IdLevel } cell
            ? cell.Centre
            : null;
}

/// <summary>The environment of a place. The numbers are part of the protocol.</summary>
public enum Biome
{
    Default = 0,
    Forest = 1,
    Grass = 2,
    Neutral = 3,
    Urban = 4,
    Water = 5,
}
