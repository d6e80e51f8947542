namespace MorvaneWorld.Server.Map;

/// <summary>The monsters and herbs of one cell during one spawn period, computed once and cached.</summary>
/// <param name="Monsters">The consecutive monsters of each place. Empty for places with another use.</param>
/// <param name="Herbs">The herb id of each place, or 0.</param>
internal sealed record CellLife(MapMonster[][] Monsters, int[] Herbs);
