/*
 * Classifies the tags of one map element with fixed tables and exact, case-sensitive comparisons.
 * The tables are filled once and only read afterwards, and each method depends on its arguments
 * alone, so calls need no order. Null from RoadOf, WaterLineOf or AreaOf means that the element is
 * not drawn as that feature; these three reject hidden elements through IsHidden. One element can
 * match several of them: a pier is both a LocalRoad and a Square. Lengths in tags pass through
 * Metres, and callers replace unreadable or implausible ones by usual or estimated values.
 */
using System.Globalization;

namespace MorvaneWorld.Geo;

/// <summary>Maps OpenStreetMap tags to features of the game's map. Anything else is not drawn.</summary>
internal static class OsmTags
{
    /// <summary>
    /// A highway value that is missing here, such as "proposed", is not drawn. "road" is different:
    /// Unspecified is a usage, not null.
    /// </summary>
    private static readonly Dictionary<string, RoadUsage> Roads = new()
    {
        ["motorway"] = RoadUsage.ControlledAccessHighway,
        ["motorway_link"] = RoadUsage.ControlledAccessHighway,
        ["trunk"] = RoadUsage.Highway,
        ["trunk_link"] = RoadUsage.Highway,
        ["primary"] = RoadUsage.ArterialRoad,
        ["primary_link"] = RoadUsage.ArterialRoad,
        ["secondary"] = RoadUsage.ArterialRoad,
        ["secondary_link"] = RoadUsage.ArterialRoad,
        ["tertiary"] = RoadUsage.Road,
        ["tertiary_link"] = RoadUsage.Road,
        ["unclassified"] = RoadUsage.Road,
        ["residential"] = RoadUsage.LocalRoad,
        ["living_street"] = RoadUsage.LocalRoad,
        ["service"] = RoadUsage.LocalRoad,
        ["pedestrian"] = RoadUsage.LocalRoad,
        ["track"] = RoadUsage.LocalRoad,
        ["busway"] = RoadUsage.LocalRoad,
        ["footway"] = RoadUsage.Footpath,
        ["path"] = RoadUsage.Footpath,
        ["steps"] = RoadUsage.Footpath,
        ["cycleway"] = RoadUsage.Footpath,
        ["bridleway"] = RoadUsage.Footpath,
        ["road"] = RoadUsage.Unspecified,
    };

    /// <summary>
    /// A surface tag decides alone: a track with surface "asphalt" is paved, and so is one with a
    /// surface that is not in this list.
    /// </summary>
    private static readonly HashSet<string> UnpavedSurfaces =
    [
        "unpaved", "ground", "dirt", "earth", "grass", "mud", "sand", "gravel", "fine_gravel", "compacted", "pebblestone", "woodchips",
    ];

    /// <summary>
    /// Other railway values, such as "abandoned", give no rail.
    /// </summary>
    private static readonly HashSet<string> Rails = ["rail", "light_rail", "narrow_gauge", "tram", "preserved", "funicular"];

    /// <summary>
    /// Usual breadths in metres, for when the width tag is missing, unreadable or not between 0.5
    /// and 500. A river with width "0.3" gets 14.
    /// </summary>
    private static readonly Dictionary<string, float> WaterLines = new()
    {
        ["river"] = 14,
        ["canal"] = 10,
        ["tidal_channel"] = 8,
        ["stream"] = 3,
        ["brook"] = 3,
        ["ditch"] = 1.5f,
        ["drain"] = 1.5f,
    };

    /// <summary>
    /// The key is part of the lookup, so a value counts only under its own key. The Wetland entry
    /// is provisional: AreaOf refines it with WetlandOf.
    /// </summary>
    private static readonly Dictionary<(string Key, string Value), AreaKind> Areas = new()
    {
        [("natural", "water")] = AreaKind.Water,
        [("natural", "bay")] = AreaKind.Water,
        [("waterway", "riverbank")] = AreaKind.Water,
        [("waterway", "dock")] = AreaKind.Water,
        [("landuse", "reservoir")] = AreaKind.Water,
        [("landuse", "basin")] = AreaKind.Water,
        [("leisure", "swimming_pool")] = AreaKind.Water,
        [("leisure", "park")] = AreaKind.Park,
        [("leisure", "garden")] = AreaKind.Park,
        [("leisure", "playground")] = AreaKind.Park,
        [("leisure", "golf_course")] = AreaKind.Park,
        [("leisure", "common")] = AreaKind.Park,
        [("leisure", "dog_park")] = AreaKind.Park,
        [("landuse", "cemetery")] = AreaKind.Park,
        [("amenity", "grave_yard")] = AreaKind.Park,
        [("natural", "wood")] = AreaKind.Wood,
        [("landuse", "forest")] = AreaKind.Wood,
        [("landuse", "grass")] = AreaKind.Meadow,
        [("landuse", "meadow")] = AreaKind.Meadow,
        [("landuse", "village_green")] = AreaKind.Meadow,
        [("landuse", "recreation_ground")] = AreaKind.Meadow,
        [("leisure", "pitch")] = AreaKind.Meadow,
        [("natural", "grassland")] = AreaKind.Meadow,
        [("natural", "heath")] = AreaKind.Scrub,
        [("natural", "scrub")] = AreaKind.Scrub,
        [("landuse", "farmland")] = AreaKind.Field,
        [("landuse", "orchard")] = AreaKind.Orchard,
        [("landuse", "vineyard")] = AreaKind.Field,
        [("landuse", "allotments")] = AreaKind.Orchard,
        [("natural", "wetland")] = AreaKind.Wetland,
        [("natural", "beach")] = AreaKind.Sand,
        [("natural", "sand")] = AreaKind.Sand,
        [("place", "square")] = AreaKind.Square,
        [("amenity", "parking")] = AreaKind.Square,
        [("amenity", "marketplace")] = AreaKind.Square,
        [("man_made", "pier")] = AreaKind.Square,
    };

    /// <summary>
    /// Must stay below Areas: static fields are initialised in textual order, and Areas would still
    /// be null here if it came later.
    /// </summary>
    private static readonly HashSet<string> AreaKeys = [.. Areas.Keys.Select(k => k.Key)];

    public static bool IsCoast(Dictionary<string, string> tags) => Has(tags, "natural", "coastline");

    public static bool IsHedge(Dictionary<string, string> tags) => Has(tags, "barrier", "hedge");

    public static TreeKind TreeOf(Dictionary<string, string> tags) =>
        Has(tags, "leaf_type", "needleleaved") ? TreeKind.Conifer : TreeKind.Broadleaf;

    /// <summary>See <see cref="MapArea.ConiferShare"/>.</summary>
    public static float? ConiferShareOf(Dictionary<string, string> tags) => tags.GetValueOrDefault("leaf_type") switch
    {
        "needleleaved" => 1,
        "broadleaved" => 0,
        "mixed" => 0.5f,
        _ => null,
    };

    public static bool IsTree(Dictionary<string, string> tags) => Has(tags, "natural", "tree");

    /// <summary>
    /// Any value except "no" counts, for example "viaduct".
    /// </summary>
    public static bool IsBridge(Dictionary<string, string> tags) => tags.TryGetValue("bridge", out var bridge) && bridge != "no";

    /// <summary>By its surface or, if that is not mapped, by its type.</summary>
    public static bool IsUnpaved(Dictionary<string, string> tags) =>
        tags.TryGetValue("surface", out var surface)
            ? UnpavedSurfaces.Contains(surface)
            : tags.GetValueOrDefault("highway") is "path" or "track" or "bridleway";

    public static RoadUsage? RoadOf(Dictionary<string, string> tags)
    {
        if (IsHidden(tags))
            return null;
        // Wider than a footpath, so that it is recognised as a pier and not only as a line in the water.
        if (Has(tags, "man_made", "pier"))
            return RoadUsage.LocalRoad;
        // A highway tag ends the search, even if its value is unknown and a railway tag is present
        // too. With area "yes" the way is an outline, not a centre line; AreaOf turns the
        // pedestrian ones into squares.
        if (tags.TryGetValue("highway", out var highway))
            return Roads.TryGetValue(highway, out var usage) && !Has(tags, "area", "yes") ? usage : null;
        // An unlisted railway value falls through to the ferry check.
        if (tags.TryGetValue("railway", out var railway) && Rails.Contains(railway))
            return RoadUsage.Rail;
        return Has(tags, "route", "ferry") ? RoadUsage.Ferry : null;
    }

    /// <summary>Breadth of a river, brook or canal in metres.</summary>
    public static float? WaterLineOf(Dictionary<string, string> tags) =>
        tags.TryGetValue("waterway", out var kind) && WaterLines.TryGetValue(kind, out var usual) && !IsHidden(tags)
            ? Metres(tags, "width") is > 0.5f and < 500 and var width ? width : usual
            : null;

    public static AreaKind? AreaOf(Dictionary<string, string> tags)
    {
        if (IsHidden(tags))
            return null;
        // The first matching tag in the dictionary's enumeration order wins if several match.
        // Testing the key first spares most tags, such as names, the lookup by pair.
        foreach (var tag in tags)
            if (AreaKeys.Contains(tag.Key) && Areas.TryGetValue((tag.Key, tag.Value), out var kind))
                return kind == AreaKind.Wetland ? WetlandOf(tags) : kind;
        // Reached only if no tag is in the table. It covers the pedestrian areas for which RoadOf
        // returns null.
        return Has(tags, "area", "yes") && Has(tags, "highway", "pedestrian") ? AreaKind.Square : null;
    }

    /// <summary>
    /// Without a building tag this is false; any value not excluded here counts, including "yes".
    /// </summary>
    public static bool IsHouse(Dictionary<string, string> tags) =>
        tags.TryGetValue("building", out var building) && building is not ("no" or "roof" or "construction" or "proposed" or "ruins")
        && !Has(tags, "location", "underground");

    /// <summary>Height from its tags, else from the number of storeys, else estimated from its area.</summary>
    public static float HeightOf(Dictionary<string, string> tags, float area, ulong id)
    {
        // A missing, unreadable or out-of-range height fails the pattern and leads on to the
        // storeys: "1.5" is ignored, "2" is used.
        if (Metres(tags, "height") is >= 2 and < 900 and var height)
            return height;
        // Metres serves here as a plain number parser. Three storeys give 3 * 3.1 + 0.5 = 9.8
        // metres.
        if (Metres(tags, "building:levels") is >= 1 and < 250 and var levels)
            return levels * 3.1f + 0.5f;
        var guess = new Dice(id);
        // The limits belong to the larger class: an area of exactly 60 gives 5 to 9 metres, one of
        // 260 gives 8 to 14.
        return area < 60 ? guess.Between(2.6f, 4) : area < 260 ? guess.Between(5, 9) : guess.Between(8, 14);
    }

    /// <summary>
    /// A spire shape with more than 12 corners is treated like a missing or unknown shape: size
    /// decides. With 8 corners, an area of 2500 gives Flat and 500 gives Hipped; at 420 or less,
    /// the id chooses between Hipped and Gabled.
    /// </summary>
    public static RoofKind RoofOf(Dictionary<string, string> tags, float area, int corners, ulong id) =>
        tags.GetValueOrDefault("roof:shape") switch
        {
            "flat" => RoofKind.Flat,
            "gabled" or "half-hipped" or "gambrel" or "saltbox" => RoofKind.Gabled,
            "hipped" or "mansard" => RoofKind.Hipped,
            "pyramidal" or "cone" or "dome" or "onion" when corners <= 12 => RoofKind.Spire,
            _ => area > 2000 || corners > 16 ? RoofKind.Flat : area > 420 || Dice.Mix(id) % 3 == 0 ? RoofKind.Hipped : RoofKind.Gabled,
        };

    /// <summary>
    /// Without a wetland tag, or with another value, the area stays Wetland.
    /// </summary>
    private static AreaKind WetlandOf(Dictionary<string, string> tags) => tags.GetValueOrDefault("wetland") switch
    {
        "swamp" or "mangrove" => AreaKind.Wood,
        "tidalflat" => AreaKind.Sand,
        _ => AreaKind.Wetland,
    };

    /// <summary>
    /// A missing key yields null, which equals none of the values passed here.
    /// </summary>
    private static bool Has(Dictionary<string, string> tags, string key, string value) => tags.GetValueOrDefault(key) == value;

    /// <summary>Underground or indoors. A passage through a building is neither: it is often the only way into a courtyard.</summary>
    private static bool IsHidden(Dictionary<string, string> tags) =>
        tags.TryGetValue("tunnel", out var tunnel) && tunnel is not ("no" or "building_passage")
        || Has(tags, "location", "underground") || Has(tags, "indoor", "yes");

    /// <summary>Parses "12", "12.5 m" and "40 ft". Anything else is null.</summary>
    private static float? Metres(Dictionary<string, string> tags, string key)
    {
        if (!tags.TryGetValue(key, out var text))
            return null;
        // Splits the text into a leading number and a unit. A sign is not accepted, so "-3" has an
        // empty number and gives null.
        var end = 0;
        while (end < text.Length && (char.IsAsciiDigit(text[end]) || text[end] == '.'))
            end++;
        // Rejects an empty number and one like "1.2.3". The invariant culture keeps "." as the
        // decimal point whatever the computer's language is.
        if (!float.TryParse(text.AsSpan(0, end), NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            return null;
        // The rest must be a known unit: "40 ft" gives 12.192, but "12,5" leaves ",5" and gives
        // null rather than 12.
        return text[end..].Trim() switch
        {
            "" or "m" => number,
            "ft" or "'" => number * 0.3048f,
            _ => null,
        };
    }
}
