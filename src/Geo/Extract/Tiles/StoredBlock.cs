namespace MorvaneWorld.Geo;

/// <summary>The position of compressed data in a tile file.</summary>
internal readonly record struct StoredBlock(long Offset, int Length);

/// <summary>An entry in the index of a tile file, which is sorted by cell.</summary>
internal readonly record struct TileEntry(ulong Cell, long Offset, long Length);
