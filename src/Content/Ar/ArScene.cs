/*
 * Builds the object tree for an AR encounter: camera, sun, flat shadow, yard, plane and point
 * tracking, footprints and guidance UI. A single Lighting instance goes to the camera, the sun,
 * the YardLook and the ArLightManager, so a change made by one is seen by the others. Build only
 * wires the parts together. The yard itself is drawn later, when the PrepareBackground callback
 * passes the weather to YardLook.Show. Footprint and Spark are handed over as factories, and each
 * call of them creates a new object.
 */
using MorvaneWorld.Ar;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Content.Ar;

/// <summary>The background of encounters in AR: the device's camera, the simulated yard, and the UI for finding a floor.</summary>
internal static class ArScene
{
    /// <summary>
    /// Shared by the particle systems of all sparks, so a new spark does not need a material of its
    /// own.
    /// </summary>
    private static readonly Material Glitter = new("Particle") { Blending = Blending.Additive };

    public static SceneObject Build(IReadOnlyList<YardModel.Piece> yard)
    {
        var scene = new SceneObject("AR scene");
        var lighting = new Lighting();
        var camera = new SceneObject("AR camera", scene).Add(new Camera
        {
            FieldOfView = Framing.FieldOfView,
            Near = 0.05f,
            Far = 100,
            Clear = ClearMode.Sky,
            Lighting = lighting,
        });
        camera.Object.Add(new CameraFeedToGI_RT());
        // The light casts no shadow of its own. The FlatShadow below draws it instead, and a
        // shadow strength above 0 would add a second one.
        var sun = new SceneObject("Sun", scene) { Tag = "Sun" }.Add(new Light { Lighting = lighting, ShadowStrength = 0 });
        var shadow = new SceneObject("Shadow", scene).Add(new FlatShadow());
        // The callback tells the flat shadow which actor to follow and how large to be. The
        // projector's own transform then serves as the light source, so the shadow has to exist
        // before the projector.
        var projector = new SceneObject("Shadow projector", scene).Add(new ShadowProjector((actor, size) =>
        {
            shadow.Target = actor;
            shadow.Size = size;
        }));
        shadow.LightSource = projector.Transform;

        var look = scene.Add(new YardLook(yard, lighting, sun, shadow));
        scene.Add(new BackgroundConfig { PrepareBackground = (_, weather, _) => look.Show(weather), Shadow = projector });
        scene.Add(new PlaneDetection { SceneCamera = camera });
        scene.Add(new CloudPointSparks { Camera = camera, CloudPointFxPrefab = Spark });
        var planes = new SceneObject("Trackables", scene).Add(new TrackedPlaneViews
        {
            FoundPlaneMaterial = PlaneMaterial(Palette.Gold, border: 1),
            BasicPlaneMaterial = PlaneMaterial(Color.White.WithAlpha(0.8f), border: 0.4f),
        });
        scene.Add(new FootprintsController
        {
            Camera = camera,
            PlaneViews = planes,
            FootprintPrefab = Footprint,
            DefaultFootprint = new("footprint_boot", "footprint_highlighted_boot", Vector3.One),
        });
        // Both curves turn the estimated brightness into light values. An estimate of 0.25 lies
        // halfway between the first two points of the intensity curve and gives 0.775. Even an
        // estimate of 0 keeps an intensity of 0.55, so actors do not turn black.
        scene.Add(new ArLightManager
        {
            MainLight = sun,
            Lighting = lighting,
            EstimationToIntensity = Curve.Linear((0, 0.55f), (0.5f, 1), (1, 1.25f)),
            EstimationToShaderBrightness = Curve.Linear((0, 0.1f), (1, 1)),
            SunHeightRange = new(28, 70),
            NightLightPosition = new(55, 150, 0),
        });
        scene.Add(new SceneCanvas(() => ArGuidanceTemplate.Build(camera)));
        return scene;
    }

    /// <summary>
    /// Creates a separate material for each call, because found and basic planes differ in colour
    /// and border width.
    /// </summary>
    private static Material PlaneMaterial(Color color, float border)
    {
        var material = new Material("FloorPlane") { Blending = Blending.Alpha, DoubleSided = true, Color = color };
        material.SetFloat("_Border", border);
        return material;
    }

    private static SceneObject Footprint()
    {
        var print = new SceneObject("Footprint");
        var material = new Material("Footprint") { Blending = Blending.Alpha, DoubleSided = true };
        // The inner Add returns the sprite renderer, which ARFootprint needs in its constructor,
        // so the renderer is attached first.
        print.Add(new ARFootprint(print.Add(new SpriteRenderer { SharedMaterial = material, PixelsPerUnit = 42 })));
        return print;
    }

    private static SceneObject Spark()
    {
        var spark = new SceneObject("Spark");
        var particles = spark.Add(new ParticleSystem(new()
        {
            Material = Glitter,
            Rate = 14,
            Burst = 7,
            Life = (0.45f, 0.9f),
            Speed = (0.15f, 0.5f),
            Size = (0.03f, 0.075f),
            Spread = 70,
            Drag = 1.2f,
            Color = new((0, Color.White), (0.4f, Palette.Gold), (1, Palette.Ember.WithAlpha(0))),
        }));
        spark.Add(new CloudPointFXController(particles) { UITag = "ARCloudPoints" });
        return spark;
    }
}
