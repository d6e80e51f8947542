namespace MorvaneWorld.Geo;

/// <summary>Finds where new players begin on an extract.</summary>
internal static class ExtractMiddle
{
    /// <summary>The place on a street of the extract that is nearest to the densest group of houses, or to the middle of the cell.</summary>
    /// <param name="busiest">The cell with the most data.</param>
    public static S2LatLng Find(ExtractMap map, S2CellId busiest, ExtractFeatures content)
    {
        var crowd = content.Areas.Where(area => area.Kind is null).Select(house => house.Outline[0])
            .GroupBy(corner => S2CellId.FromLatLng(corner).ParentForLevel(ExtractFeatures.DetailLevel))
            .MaxBy(houses => houses.Count())?.Key.Centre ?? busiest.Centre;
        var plane = new TangentPlane(busiest.Centre);
        var streets = content.Lines.FindAll(line =>
            line.Usage is not (null or RoadUsage.Rail or RoadUsage.Ferry or RoadUsage.ControlledAccessHighway));
        var lines = streets.ConvertAll(street => plane.Project(street.Points));
        // Near the edge of the extract, the cell also has streets of the other map.
        var starts = new StreetPlaces(map).StartsIn(busiest).Select(start => start.Position).ToLookup(IsOnOwnStreet);
        return NearestToCrowd(starts[true]) ?? NearestToCrowd(streets.SelectMany(street => street.Points)) ?? NearestToCrowd(starts[false])
            ?? crowd;

        bool IsOnOwnStreet(S2LatLng place) =>
            plane.Project([place]) is [var at] && lines.Exists(line => PlaneGeometry.DistanceToLine(at, line) < 1);

        S2LatLng? NearestToCrowd(IEnumerable<S2LatLng> places) => places.Cast<S2LatLng?>().MinBy(place => place!.Value.DistanceTo(crowd));
    }
}
