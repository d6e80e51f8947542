namespace MorvaneWorld.Geo;

/// <summary>What a tile file says about its extract.</summary>
/// <param name="Damage">The error that stopped reading the extract, or null.</param>
/// <param name="HasStreets">False for a file that is no map at all.</param>
/// <param name="BusiestCell">The cell with the most houses, or with the most streets if there are no houses. Null for an empty file.</param>
internal sealed record TileFileInfo(string? Damage, bool HasStreets, S2CellId? BusiestCell);
