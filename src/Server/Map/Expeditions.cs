using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Map;

/// <summary>Works out the cells that a request will need, before its turn comes.</summary>
internal static class Expeditions
{
    public static void Prepare(World world, MethodMessageRequestBase request)
    {
        switch (request)
        {
            case LoadCellsRequest cells when cells.CellIds.Count <= MapRules.MostCells:
                world.Prepare(cells.CellIds);
                break;
            case GetLocationsByCellRequest cells when cells.CellIds.Count <= MapRules.MostCells:
                world.Prepare(cells.CellIds);
                break;
            case GetMonsterInstancesRequest places:
                world.Prepare(places.PlaceIdList.Take(MapRules.MostPlaces).Select(StreetPlace.Find).OfType<S2LatLng>()
                    .Select(position => S2CellId.FromLatLng(position).ParentForLevel(MapTile.Level).Id).Distinct());
                break;
            case LongRequest { Param: var instance } when request is EncounterMonsterRequest or EncounterNestRequest or GatherHerbRequest:
                Prepare(world, instance);
                break;
            case UseLureRequest lure:
                Prepare(world, lure.InstanceId);
                break;
            case EndNestCombatRequest fight:
                Prepare(world, fight.InstanceId);
                break;
            case EndBGRequest graph:
                Prepare(world, graph.QuestNodeInstanceId);
                break;
        }
    }

    private static void Prepare(World world, long instance)
    {
        if (InstanceId.From(instance) is { } id)
            world.PlacesIn(id.Cell);
    }
}
