using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Map;

/// <summary>Who comes and goes in one cell during one shift: worked out once, then only looked up.</summary>
/// <param name="Monsters">For each place the monsters that follow each other there; none where a place is for something else.</param>
/// <param name="Herbs">The kind of herb at each place, or 0.</param>
internal sealed record CellLife(MapMonster[][] Monsters, int[] Herbs);
