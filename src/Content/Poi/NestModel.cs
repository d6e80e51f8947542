/*
 * Builds the nest that is shown on the map from generated meshes. Prepare does the slow part once,
 * through Shape, and returns a template that only assembles objects around the finished meshes.
 * Nests therefore share their geometry, but each has its own material. Build shapes twigs, thorns,
 * ribs and straw into one mesh and the eggs into another, placing everything with Around in polar
 * coordinates.
 */
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Poi;

/// <summary>A nest of thorny branches and ribs. Until it is cleared, it contains glowing eggs. Its radius is 1.3 m.</summary>
internal static class NestModel
{
    /// <summary>
    /// Divided by the figure scale because the nest is scaled by it on the map. The icon thus ends
    /// up 9.5 * 1.15, or about 10.9 m, in size.
    /// </summary>
    private const float IconScale = MapFigures.IconSize * 1.15f / PoiFeature.FigureScale;

    private static readonly Lazy<(Mesh Nest, Mesh Eggs)> Shape = new(Build);

    /// <summary>Slow. Can be called from any thread.</summary>
    public static Template Prepare()
    {
        var (shape, clutch) = Shape.Value;
        return () =>
        {
            var nest = new SceneObject("Nest");
            var material = new Material("Leaves") { DoubleSided = true };
            material.SetFloat("_WindStrength", 0);
            material.SetFloat("_Outline", 0);
            nest.Add(new MeshRenderer { Mesh = shape, SharedMaterial = material });
            // A separate child, so that the contents behaviour can handle the eggs apart from the
            // branches.
            var eggs = new SceneObject("Eggs", nest);
            eggs.Add(new MeshRenderer { Mesh = clutch, SharedMaterial = material });
            nest.Add(new SphereCollider { Center = new(0, 0.2f, 0), Radius = 1.3f });
            // The sphere is higher than the nest.
            nest.Add(new IconPOIHelper { Position = new(0, shape.Bounds.Max.Y + 0.1f, 0) });
            nest.Add(new NestContentsPOIControllerBehaviourMono(
                eggs, full: new("icon_marker_nest", Scale: IconScale), cleared: new("icon_marker_nest_cleared", Scale: IconScale)));
            PoiEffects.NestSmoke(nest);
            return nest;
        };
    }

    private static (Mesh Nest, Mesh Eggs) Build()
    {
        var nest = new PlantBuilder(21);
        // The fixed seed repeats the same nest. Values are drawn in sequence, so an added, removed
        // or moved Jitter call changes all the branches after it.
        var random = new Random(21);
        string[] barks = ["3A2A20", "54402C", "2A201C", "6A5238"];
        for (var twig = 0; twig < 170; twig++)
        {
            // The golden angle, about 137.5 degrees, spreads the twigs around the ring without
            // lining them up.
            var angle = twig * 2.39996f;
            var level = random.NextSingle();
            var radius = 0.72f + 0.3f * MathF.Sin(level * 2.6f) + Jitter(0.14f);
            nest.Branch(Around(angle, radius, level * 0.55f), Around(angle + 0.75f, radius + Jitter(0.22f), level * 0.55f + Jitter(0.14f)),
                0.05f, barks[twig % 4]);
        }

        for (var thorn = 0; thorn < 22; thorn++)
            nest.Branch(Around(thorn * 1.1f, 0.95f, 0.25f), Around(thorn * 1.1f + 0.2f, 1.45f, 0.5f + Jitter(0.4f)), 0.028f, barks[2]);
        for (var rib = 0; rib < 7; rib++)
        {
            var angle = rib * MathF.Tau / 7;
            var height = 1.35f + Jitter(0.25f);
            for (var part = 0; part < 6; part++)
                nest.Branch(Rib(part / 6f), Rib((part + 1) / 6f), 0.1f * MathF.Pow(0.78f, part), "F4E8CC");

            // Radius 1.1 at the foot, about 1.45 halfway up and 0.59 at the tip, so the ribs bulge
            // and then curl inwards over the nest.
            Vector3 Rib(float t) => Around(angle, 1.1f + 0.55f * MathF.Sin(t * 2.7f) - 0.75f * t * t, t * height);
        }

        // Each straw turns by 2.4 radians between its ends and so crosses the floor. The index is
        // 0 or 2, which alternates two of the barks.
        for (var straw = 0; straw < 26; straw++)
            nest.Branch(Around(straw * 0.9f, 0.8f, 0.2f), Around(straw * 0.9f + 2.4f, 0.5f, 0.08f), 0.09f, barks[straw % 2 * 2]);
        var eggs = new PlantBuilder(21);
        for (var egg = 0; egg < 4; egg++)
            eggs.Ball(Around(egg * 1.6f, 0.29f, 0.33f), 0.21f + Jitter(0.03f), egg % 2 == 0 ? "E0502A" : "C83A26", glows: true);
        return (nest.Build("Nest"), eggs.Build("Eggs"));

        float Jitter(float most) => (random.NextSingle() * 2 - 1) * most;
    }

    private static Vector3 Around(float angle, float radius, float height) =>
        new(MathF.Sin(angle) * radius, height, MathF.Cos(angle) * radius);
}
