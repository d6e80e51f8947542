/*
 * Rows pair a pack with a possible drop, whose amount Roll draws.
 */
namespace MorvaneWorld.Server.Tables;

public sealed record PackTables(IReadOnlyList<PackContent> Contents);

public sealed record PackContent(int PackId, ItemTypeIds ItemTypeId, int ItemId, int Min, int Max, int Chance)
    : Drop(ItemTypeId, ItemId, Min, Max, Chance);
