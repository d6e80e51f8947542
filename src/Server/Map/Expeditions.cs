/*
 * Tells the world which map cells a request is about to touch, so that they can be computed before
 * it is handled. Requests name their cells in one of three ways: directly, through place ids, or
 * through an instance id that encodes its cell. Requests of other types have no effect here.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Map;

/// <summary>Works out the cells that a request will need, before its turn comes.</summary>
internal static class Expeditions
{
    public static void Prepare(World world, MethodMessageRequestBase request, int now)
    {
        switch (request)
        {
            // A list above the limit fails this condition and prepares nothing.
            case LoadCellsRequest cells when cells.CellIds.Count <= MapRules.MostCells:
                world.Prepare(cells.CellIds, now);
                break;
            case GetLocationsByCellRequest cells when cells.CellIds.Count <= MapRules.MostCells:
                world.Prepare(cells.CellIds, now);
                break;
            case GetMonsterInstancesRequest places:
                // Place ids without a position drop out at OfType, and places that share a cell
                // ask for it once.
                world.Prepare(places.PlaceIdList.Take(MapRules.MostPlaces).Select(StreetPlace.Find).OfType<S2LatLng>()
                    .Select(position => S2CellId.FromLatLng(position).ParentForLevel(MapTile.Level).Id).Distinct(), now);
                break;
            case LongRequest { Param: var instance } when request is EncounterMonsterRequest or EncounterNestRequest or GatherHerbRequest:
                Prepare(world, instance, now);
                break;
            case UseLureRequest lure:
                Prepare(world, lure.InstanceId, now);
                break;
            case EndNestCombatRequest fight:
                Prepare(world, fight.InstanceId, now);
                break;
            case EndBGRequest graph:
                Prepare(world, graph.QuestNodeInstanceId, now);
                break;
        }
    }

    private static void Prepare(World world, long instance, int now)
    {
        // A negative number, or one without a valid cell in its bits, decodes to null and is
        // skipped.
        if (InstanceId.From(instance) is { } id)
            world.Prepare([id.Cell.Id], now);
    }
}
