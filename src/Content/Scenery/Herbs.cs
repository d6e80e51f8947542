/*
 * Models the herbs in code and hands them out by item name. `Grown` ties each name to a method
 * that builds its mesh with a `PlantBuilder`; the mesh is built at the first request and then
 * shared. `Mesh` returns the bare mesh, which scenery can draw with its own material, while `Of`
 * makes a template for an object with the outline material and a collider. A new herb needs a
 * method and an entry in `Grown`, and then also appears in `Names`.
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>The herbs that can be gathered, with one method per model. They are about half a metre tall.</summary>
public static class Herbs
{
    /// <summary>
    /// `Lazy` delays the building of a mesh until its herb is first needed. Names match in upper or
    /// lower case.
    /// </summary>
    private static readonly Dictionary<string, Lazy<Mesh>> Grown = new(StringComparer.OrdinalIgnoreCase)
    {
        ["herb_widowwort"] = new(Widowwort),
        ["herb_coffin_fern"] = new(CoffinFern),
        ["herb_liars_mint"] = new(LiarsMint),
        ["herb_emberroot"] = new(Emberroot),
        ["herb_sleepless_poppy"] = new(SleeplessPoppy),
        ["herb_hangmans_moss"] = new(HangmansMoss),
        ["herb_frostbell"] = new(Frostbell),
        ["herb_bitter_aunt"] = new(BitterAunt),
    };

    /// <summary>Like the material of other leaves, but supports the map's outline.</summary>
    private static readonly Material Picked = Outlined();

    public static IEnumerable<string> Names => Grown.Keys;

    /// <summary>
    /// An unknown name throws a `KeyNotFoundException`.
    /// </summary>
    public static Mesh Mesh(string name) => Grown[name].Value;

    /// <summary>A life-sized model with a collider.</summary>
    public static Template Of(string name) => () =>
    {
        // This runs when the template is called, so an unknown name fails there and not in `Of`.
        var herb = new SceneObject(name);
        herb.Add(new MeshRenderer { Mesh = Mesh(name), SharedMaterial = Picked });
        herb.Add(new SphereCollider { Center = new(0, 0.25f, 0), Radius = 0.35f });
        return herb;
    };

    /// <summary>
    /// A material of its own keeps outline settings away from `Flora.Leaves`. All herbs from `Of`
    /// refer to this one instance, and its outline starts at 0.
    /// </summary>
    private static Material Outlined()
    {
        var material = new Material("Leaves") { DoubleSided = true };
        material.SetFloat("_Outline", 0);
        material.SetColor("_OutlineColor", Color.Black);
        return material;
    }

    /// <summary>Bell flowers that hang down.</summary>
    private static Mesh Widowwort()
    {
        var plant = new PlantBuilder(11);
        plant.Rosette(7, 0.2f, 0.34f, "2E3A2A", "56664A");
        for (var stem = 0; stem < 5; stem++)
        {
            var way = plant.Arch(stem * 1.3f, 0.42f + 0.06f * (stem % 3), 0.2f, "3A3A30");
            // `way` gives a point on the stem by a fraction of its length. The bells hang at 0.62,
            // 0.74, 0.86 and 0.98 and shrink from 0.05 to 0.032 towards the tip.
            for (var bell = 0; bell < 4; bell++)
                plant.Bell(way(0.62f + bell * 0.12f), 0.05f - bell * 0.006f, "3A1E48", "7A4A8C");
        }

        return plant.Build("Widowwort");
    }

    private static Mesh CoffinFern()
    {
        var plant = new PlantBuilder(5);
        for (var frond = 0; frond < 11; frond++)
        {
            // The golden angle keeps fronds from standing in line with each other, whatever their
            // number.
            var way = plant.Arch(frond * 2.39996f, 0.4f + 0.1f * (frond % 3), 0.36f, "4A3A26");
            for (var leaf = 2; leaf < 17; leaf++)
            {
                var t = leaf / 17f;
                // The sine makes the leaves largest, about 0.19, a little past the middle of the
                // frond and small at both ends. Only the last two pairs, 15 and 16, lie beyond
                // 0.85 and get the brown colour.
                plant.Pair(way(t), way(t + 0.03f), 0.17f * MathF.Sin(t * 2.9f) + 0.02f, "2A4028", t > 0.85f ? "8A6A3A" : "5E7A44");
            }
        }

        return plant.Build("Coffin fern");
    }

    private static Mesh LiarsMint()
    {
        var plant = new PlantBuilder(8);
        for (var stem = 0; stem < 9; stem++)
        {
            var way = plant.Arch(stem * 2.39996f, 0.34f + 0.07f * (stem % 4), 0.1f + 0.02f * (stem % 3), "5A6A3A");
            // Each level is turned by a quarter circle against the one below, so that the pairs
            // cross. They shrink from 0.12 to 0.07 on the way up.
            for (var level = 1; level < 7; level++)
                plant.Pair(way(level / 7f), way(level / 7f + 0.05f), 0.13f - level * 0.01f, "3A6A3A", "8AC070", level % 2 * 1.57f);
            plant.Blossom(way(1), 6, 0.026f, "E8E4D8", "C8A0C0");
        }

        return plant.Build("Liar's mint");
    }

    /// <summary>A plant with glowing roots.</summary>
    private static Mesh Emberroot()
    {
        var plant = new PlantBuilder(4);
        for (var root = 0; root < 7; root++)
            plant.Root(root * 0.9f, 0.26f, root % 2 == 0 ? "E07A2A" : "B84A1C", glows: true);
        for (var leaf = 0; leaf < 9; leaf++)
        {
            var way = plant.Arch(leaf * 2.39996f, 0.3f + 0.05f * (leaf % 3), 0.16f, "6A2A1C");
            // The two leaves overlap between 0.55 and 0.8 of the stem, which leaves no bare gap
            // between them.
            plant.Leaf(way(0.55f), way(1), 0.24f, "4A1E18", "B04A2A");
            plant.Leaf(way(0.4f), way(0.8f), 0.18f, "4A1E18", "903A22");
        }

        return plant.Build("Emberroot");
    }

    /// <summary>A poppy whose centre looks like an eye.</summary>
    private static Mesh SleeplessPoppy()
    {
        var plant = new PlantBuilder(9);
        plant.Rosette(9, 0.22f, 0.3f, "3A4E30", "76885A");
        for (var stem = 0; stem < 4; stem++)
        {
            var way = plant.Arch(stem * 1.7f + 0.4f, 0.48f + 0.09f * (stem % 3), 0.12f, "5A6A44");
            plant.Blossom(way(1), 7, 0.12f, "7A1418", "D83A2A");
            // The dark pupil is smaller and sits 0.022 higher than the glowing ball; at the same
            // height it would vanish inside.
            plant.Ball(way(1) + new Vector3(0, 0.02f, 0), 0.03f, "F0E8D8", glows: true);
            plant.Ball(way(1) + new Vector3(0, 0.042f, 0), 0.016f, "14100E");
        }

        return plant.Build("Sleepless poppy");
    }

    private static Mesh HangmansMoss()
    {
        var plant = new PlantBuilder(6);
        // A trunk and two side branches. The strands below repeat the positions of the side
        // branches, so change both together.
        plant.Branch(new(0, 0, 0), new(0.02f, 0.62f, 0), 0.034f, "4A3C30");
        plant.Branch(new(0.02f, 0.56f, 0), new(0.38f, 0.66f, 0.05f), 0.022f, "4A3C30");
        plant.Branch(new(0.01f, 0.4f, 0), new(-0.24f, 0.54f, -0.06f), 0.018f, "4A3C30");
        for (var strand = 0; strand < 26; strand++)
        {
            var along = strand / 26f;
            // Every third strand hangs from the short branch, 9 of the 26; the others hang from
            // the long one.
            var from = strand % 3 == 0
                ? Vector3.Lerp(new(0, 0.42f, 0), new(-0.24f, 0.54f, -0.06f), along)
                : Vector3.Lerp(new(0.04f, 0.57f, 0), new(0.38f, 0.66f, 0.05f), along);
            // Lengths vary from 0.2 to 0.38 and stay below 0.42, the height of the lowest starting
            // point.
            plant.Strand(from, 0.2f + 0.18f * MathF.Abs(MathF.Sin(strand * 2.3f)), "5E6A4A", "A8B48A");
        }

        plant.Rosette(8, 0.14f, 0.1f, "4A5A38", "7A8A5A");
        return plant.Build("Hangman's moss");
    }

    private static Mesh Frostbell()
    {
        var plant = new PlantBuilder(13);
        plant.Rosette(8, 0.2f, 0.22f, "3A5A5C", "8AB0AC");
        for (var stem = 0; stem < 5; stem++)
        {
            var way = plant.Arch(stem * 1.26f, 0.36f + 0.08f * (stem % 3), 0.16f, "5A7A78");
            // The third bell sits exactly at the tip, at 1. A fourth at this spacing would lie
            // beyond the stem.
            for (var bell = 0; bell < 3; bell++)
                plant.Bell(way(0.7f + bell * 0.15f), 0.062f - bell * 0.008f, "5A9AC0", "D8F4FF", glows: true);
        }

        return plant.Build("Frostbell");
    }

    /// <summary>A thistle.</summary>
    private static Mesh BitterAunt()
    {
        var plant = new PlantBuilder(3);
        plant.Rosette(10, 0.3f, 0.16f, "56604A", "A0A88A", isSpiny: true);
        for (var stem = 0; stem < 3; stem++)
        {
            var way = plant.Arch(stem * 2.1f, 0.52f + 0.1f * stem, 0.06f, "6A7054");
            // Each pair is turned 0.9 further than the last, so the leaves wind around the stem.
            for (var leaf = 1; leaf < 6; leaf++)
                plant.Pair(way(leaf / 6f), way(leaf / 6f + 0.06f), 0.13f, "56604A", "9AA486", leaf * 0.9f);
            plant.Ball(way(1), 0.042f, "6A7450");
            // The tuft starts inside the upper half of the ball, so it seems to grow out of it.
            plant.Tuft(way(1) + new Vector3(0, 0.03f, 0), 34, 0.07f, "6A2A6A", "C070B0");
        }

        return plant.Build("Bitter aunt");
    }
}
