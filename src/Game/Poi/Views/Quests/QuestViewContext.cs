using MorvaneWorld.Graphs;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Services for all quest views.</summary>
public sealed record QuestViewContext(
    PoiViewContext View,
    IBehaviourGraphModule Graphs,
    IStoryModule Story,
    ISyncedTimeSource Time,
    PoiRegistry Registry,
    PoiScene Scene,
    LocationModule Location,
    Walker Walker);
