using MorvaneWorld.Geo;

namespace MorvaneWorld.Server.Map;

/// <summary>
/// The id of an object on the map. It encodes place and time, from which the server computes the object, so that nothing has to be stored.
/// </summary>
internal readonly record struct InstanceId(PlaceUse Use, S2CellId Cell, int Place, int Detail)
{
    // Bits from the top: 0, use (2), cell of level 14 (31), place in the cell (6), detail (24).
    private const int DetailBits = 24;
    private const int PlaceBits = 6;
    private const int CellBits = 31;
    private const int CellShift = 64 - CellBits;

    private const int MaxDetail = (1 << DetailBits) - 1;

    public static InstanceId? From(long number)
    {
        if (number < 0)
            return null;
        var cell = new S2CellId((ulong)(number >> (DetailBits + PlaceBits)) << CellShift | 1UL << (CellShift - 1));
        var use = (PlaceUse)(number >> (DetailBits + PlaceBits + CellBits));
        return cell.IsValid && cell.Level == MapTile.Level
            ? new(use, cell, (int)(number >> DetailBits) & ((1 << PlaceBits) - 1), (int)number & MaxDetail)
            : null;
    }

    public long ToNumber() =>
        (long)Use << (DetailBits + PlaceBits + CellBits)
        | (long)(Cell.Id >> CellShift) << (DetailBits + PlaceBits)
        | (long)Place << DetailBits
        | (uint)Detail;
}

/// <summary>The use of a place on the map.</summary>
internal enum PlaceUse
{
    Monster = 0,
    Herb = 1,
    Nest = 2,
    Quest = 3,
}
