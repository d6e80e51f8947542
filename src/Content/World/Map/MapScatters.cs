/*
 * Assembles the looks of trees and fixtures: a mesh, a material and a reach, with simpler meshes
 * for greater distances where needed. Trees and Fixtures build their meshes again on each call, so
 * the result should be kept, while the materials are static and shared between kinds. Changing one
 * of these materials therefore affects each kind that uses it.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

/// <summary>Meshes and materials of objects with many instances on the map.</summary>
internal static class MapScatters
{
    private const float TreeReach = 1150;
    private const float FixtureReach = 480;
    /// <summary>
    /// Less the margin of 80, bushes and reeds are gone at 340.
    /// </summary>
    private const float UndergrowthReach = 420;

    /// <summary>Patches of instances are hidden by the distance of their middle, so the nearest instances are not as far away.</summary>
    private const float UndergrowthEnd = UndergrowthReach - 80;

    private static readonly Material Tree = Plant();
    private static readonly Material DistantTree = Plant("DISTANT");
    private static readonly Material Grove = Plant("GROVE");
    private static readonly Material DistantGrove = Plant("GROVE", "DISTANT");
    /// <summary>
    /// Conifers differ from other groves by keyword only at a distance. Nearby, both kinds use
    /// Grove.
    /// </summary>
    private static readonly Material DistantConifers = Plant("GROVE", "DISTANT", "EVERGREEN");
    /// <summary>
    /// Built without Plant because it is double-sided, but it keeps the plants' queue.
    /// </summary>
    private static readonly Material Reed = new("Tree") { DoubleSided = true, RenderQueue = MapMaterials.PlantQueue };
    private static readonly Material Undergrowth = NewUndergrowth();
    private static readonly Material OnLand = Fixture("KEEPS_OFF_STREETS");

    /// <summary>
    /// The square is centred on its origin, so light falls 11.5 to each side. It shares the reach
    /// of the lanterns, so that neither is shown without the other.
    /// </summary>
    private static readonly ScatterLook LanternLight = new(
        MapMeshes.Plane(23),
        new("LanternLight") { Blending = Blending.Additive, DoubleSided = true, RenderQueue = 2550 },
        FixtureReach);

    /// <summary>
    /// Covers each value of the enum, so a new kind of tree needs no entry here, but TreeMesher
    /// must be able to make it.
    /// </summary>
    public static IReadOnlyDictionary<TreeKind, ScatterLook> Trees() => Enum.GetValues<TreeKind>().ToDictionary(kind => kind, kind =>
        new ScatterLook(MapMeshes.From($"{kind}", TreeMesher.Make(kind)), Tree, TreeReach)
        {
            // Single trees use the levels Crown and Distant for their two simpler meshes, where
            // groves use Distant and Farthest.
            DistantMaterial = DistantTree,
            Distant = MapMeshes.From($"Distant {kind}", TreeMesher.Make(kind, TreeDetail.Crown)),
            Farthest = MapMeshes.From($"Farthest {kind}", TreeMesher.Make(kind, TreeDetail.Distant)),
        });

    /// <summary>
    /// Listed by hand, unlike the trees, so a new kind needs its own entry or a lookup will not
    /// find it. Entries start from Look and override single values: barrels keep their mesh and
    /// material, but reach 260 instead of 480.
    /// </summary>
    public static IReadOnlyDictionary<FixtureKind, ScatterLook> Fixtures() => new Dictionary<FixtureKind, ScatterLook>
    {
        [FixtureKind.Lantern] = Look(FixtureKind.Lantern, OnLand) with { AtNight = LanternLight },
        // There are thousands of bushes, and they are too low to hide anything.
        [FixtureKind.Bush] = new(MapMeshes.From("Near bush", FixtureMesher.MakeNearBush()), Undergrowth, UndergrowthReach)
        {
            Distant = MapMeshes.From("Bush", FixtureMesher.Make(FixtureKind.Bush),
                plainer: MapMeshes.From("Small bush", FixtureMesher.MakeSmallBush())),
            VanishingDistance = UndergrowthEnd,
            CastsShadow = false,
        },
        [FixtureKind.Barrels] = Look(FixtureKind.Barrels, OnLand) with { Reach = 260, CastsShadow = false },
        [FixtureKind.Haystack] = Look(FixtureKind.Haystack, OnLand),
        [FixtureKind.Stall] = Look(FixtureKind.Stall, Fixture()),
        [FixtureKind.Reeds] = Look(FixtureKind.Reeds, Reed) with
        {
            DistantMaterial = Undergrowth,
            Reach = UndergrowthReach,
            VanishingDistance = UndergrowthEnd,
            CastsShadow = false,
        },
        [FixtureKind.ConiferGrove] = GroveOf(TreeKind.Conifer),
        [FixtureKind.BroadleafGrove] = GroveOf(TreeKind.Broadleaf),
        [FixtureKind.Boat] = Look(FixtureKind.Boat, Fixture("FLOATS")),
    };

    private static ScatterLook GroveOf(TreeKind kind) =>
        new(MapMeshes.From($"{kind} grove", GroveMesher.Make(kind)), Grove, TreeReach)
        {
            // Must match the kind, as the distant material is where conifers are told apart.
            DistantMaterial = kind == TreeKind.Conifer ? DistantConifers : DistantGrove,
            Distant = MapMeshes.From($"Distant {kind} grove", GroveMesher.Make(kind, TreeDetail.Distant)),
            Farthest = MapMeshes.From($"Farthest {kind} grove", GroveMesher.Make(kind, TreeDetail.Farthest)),
        };

    /// <summary>
    /// The default for fixtures: one mesh, without simpler ones for a distance.
    /// </summary>
    private static ScatterLook Look(FixtureKind kind, Material material) =>
        new(MapMeshes.From($"{kind}", FixtureMesher.Make(kind)), material, FixtureReach);

    /// <summary>
    /// Returns a new material each time, so callers may change theirs without affecting other
    /// plants.
    /// </summary>
    private static Material Plant(params ReadOnlySpan<string> keywords)
    {
        var material = new Material("Tree") { RenderQueue = MapMaterials.PlantQueue };
        foreach (var keyword in keywords)
            material.EnableKeyword(keyword);
        return material;
    }

    /// <summary>Bushes and reeds, which shrink before they disappear.</summary>
    private static Material NewUndergrowth()
    {
        var material = Plant("DISTANT");
        material.DoubleSided = true;
        // The same 340 as the VanishingDistance of bushes and reeds. If the two differed, plants
        // would vanish before they had shrunk, or shrink too early.
        material.SetFloat("_Reach", UndergrowthEnd);
        return material;
    }

    /// <summary>
    /// Without a habit, as for stalls, no keyword is enabled.
    /// </summary>
    private static Material Fixture(string? habit = null)
    {
        var material = new Material("Fixture") { DoubleSided = true };
        if (habit is not null)
            material.EnableKeyword(habit);
        return material;
    }
}
