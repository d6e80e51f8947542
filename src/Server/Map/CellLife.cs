using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Map;

/// <summary>The monsters and herbs of one cell during one spawn period, computed once and cached.</summary>
/// <param name="Monsters">For each place the monsters that follow each other there; none where a place is for something else.</param>
/// <param name="Herbs">The kind of herb at each place, or 0.</param>
internal sealed record CellLife(MapMonster[][] Monsters, int[] Herbs);
