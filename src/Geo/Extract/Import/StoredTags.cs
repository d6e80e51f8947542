namespace MorvaneWorld.Geo;

/// <summary>What the elements with a tag can be.</summary>
[Flags]
internal enum TagRole
{
    /// <summary>Only describes the element.</summary>
    None = 0,
    Line = 1,
    Area = 2,
    Point = 4,
    Coast = 8,
    Building = 16,
    Street = 32,
}

/// <summary>
/// The tags that an import keeps. They cover more than the map draws, because a change of this list renews all tiles, whereas a change of
/// <see cref="OsmTags"/> does not.
/// </summary>
internal static class StoredTags
{
    // OpenStreetMap allows 255 characters.
    private const int MaxValueLength = 255;

    private static readonly Dictionary<string, TagRole> Roles = new()
    {
        ["aeroway"] = TagRole.Line | TagRole.Area,
        ["amenity"] = TagRole.Area,
        ["area"] = TagRole.Area,
        ["barrier"] = TagRole.Line | TagRole.Area,
        ["building"] = TagRole.Area | TagRole.Building,
        ["golf"] = TagRole.Area,
        ["highway"] = TagRole.Line | TagRole.Street,
        ["landuse"] = TagRole.Area,
        ["leisure"] = TagRole.Line | TagRole.Area,
        ["man_made"] = TagRole.Line | TagRole.Area,
        ["natural"] = TagRole.Line | TagRole.Area | TagRole.Point,
        ["place"] = TagRole.Area,
        ["railway"] = TagRole.Line,
        ["route"] = TagRole.Line,
        ["tourism"] = TagRole.Area,
        ["waterway"] = TagRole.Line | TagRole.Area,

        ["bridge"] = TagRole.None,
        ["building:levels"] = TagRole.None,
        ["building:material"] = TagRole.None,
        ["covered"] = TagRole.None,
        ["crop"] = TagRole.None,
        ["height"] = TagRole.None,
        ["indoor"] = TagRole.None,
        ["intermittent"] = TagRole.None,
        ["layer"] = TagRole.None,
        ["leaf_type"] = TagRole.None,
        ["location"] = TagRole.None,
        ["roof:height"] = TagRole.None,
        ["roof:levels"] = TagRole.None,
        ["roof:material"] = TagRole.None,
        ["roof:shape"] = TagRole.None,
        ["service"] = TagRole.None,
        ["sport"] = TagRole.None,
        ["surface"] = TagRole.None,
        ["tracktype"] = TagRole.None,
        ["trees"] = TagRole.None,
        ["tunnel"] = TagRole.None,
        ["water"] = TagRole.None,
        ["wetland"] = TagRole.None,
        ["width"] = TagRole.None,
    };

    /// <summary>Identifies the list, so that tiles with other tags count as outdated.</summary>
    public static string Version => string.Join(' ', Roles.Select(role => $"{role.Key}:{(int)role.Value}"));

    /// <summary>Null if the tag is not kept.</summary>
    public static TagRole? RoleOf(string key, string value) => (key, value) switch
    {
        (_, { Length: 0 or > MaxValueLength }) => null,
        // Closed coastlines are islands, which are no areas of their own.
        ("natural", "coastline") => TagRole.Line | TagRole.Coast,
        ("place", not "square") => null,
        ("area" or "building", "no") => TagRole.None,
        _ => Roles.TryGetValue(key, out var role) ? role : null,
    };

    public static bool IsKept(string key) => Roles.ContainsKey(key);
}
