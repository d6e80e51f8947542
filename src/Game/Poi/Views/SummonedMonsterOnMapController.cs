/*
 * Behaves like the base monster controller, except that a click starts the summoned fight graph,
 * which needs a current view for its transform.
 */
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Poi;

public sealed class SummonedMonsterOnMapController(
    MonsterInstance instance, PoiViewContext context, IIntStorage<Monster> catalogue, IBehaviourGraphModule graphs, MonsterSightings sightings)
    : MonsterOnMapController(instance, context, catalogue, graphs, sightings)
{
    protected override void OnClicked() => Graphs.StartSummonedFightGraph(Instance, CurrentView!.Transform, useBiome: true);
}
