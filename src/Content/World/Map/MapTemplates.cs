using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

/// <summary>Templates of the map's ground and light.</summary>
internal static class MapTemplates
{
    private const float GrassSize = 7;
    private const float GrassSpacing = 10;

    /// <summary>Size of the land relative to the area covered by the masks. The rest fades into the fog.</summary>
    private const float LandBeyond = 5;
    private const float WaterLevel = -0.75f;

    /// <summary>Half the width of the masks in metres, except in senses mode, which does not show the land.</summary>
    private const float MaskReach = 500;

    private static readonly Mesh LandMesh = MapMeshes.Plane(LandBeyond);
    private static readonly Mesh CloudMesh = MapMeshes.Plane(1);

    /// <summary>Its cells are 25 metres wide, so that their corners stay in place when the ground moves.</summary>
    private static readonly Mesh WaterMesh = MapMeshes.Plane(1, cells: 40);

    private static readonly GrassSettings Grass = new(
        MapMeshes.GrassPatch(260, 0.13f, GrassSize, GrassSpacing),
        MapMeshes.GrassPatch(110, 0.22f, GrassSize, GrassSpacing),
        MapMeshes.GrassPatch(30, 0.45f, GrassSize, GrassSpacing),
        MapMaterials.Grass)
    {
        Size = GrassSize,
    };

    /// <summary>Mask camera, land, water and second mask camera, in the order that the ground expects.</summary>
    public static SceneObject Ground()
    {
        var isSoftware = Host.Current.RenderScene.IsSoftware;
        var border = new MaskBorder(0.3f, 0.7f);
        var ground = new SceneObject("Map system");
        MaskCamera("Streets from above", ground, 1u << MapLayers.Ground | 1u << MapLayers.BigRoads);
        var land = new SceneObject("Land", ground) { Layer = MapLayers.Land };
        land.Add(new MeshRenderer { Mesh = LandMesh, SharedMaterial = MapMaterials.Land, CastsShadow = false });
        var water = new SceneObject("Water", ground);
        water.Add(new MeshRenderer { Mesh = WaterMesh, SharedMaterial = MapMaterials.River, CastsShadow = false });
        water.Transform.LocalPosition = new(0, WaterLevel, 0);
        MaskCamera("Houses from above", ground, 1u << MapLayers.Buildings).ReplacementMaterial = MapMaterials.HouseMask;
        ground.Add(new GridSpawn(Grass)
        {
            // Where the processor draws, large masks would cause a frame drop whenever the ground moves.
            MapSize = isSoftware ? 1536 : 2048,
            Roads = border,
            Buildings = border,
            Forest = border,
            Water = border,
        });
        if (isSoftware)
        {
            MapPatterns.Paint();
            NearbyCamera(ground);
        }

        var clouds = new SceneObject("Clouds", ground);
        ground.Add(new CloudCover(CloudLayer(clouds, 0, 380), CloudLayer(clouds, 1, 460)));
        ground.Add(new WeatherControl(
            WeatherSets.All, DayLight.OverDay(light => light.SunColor), DayLight.OverDay(light => light.FogColor), MapMaterials.Senses));
        new SceneObject("Way", ground).Add(new PathMarker(
            MapMeshes.Ring((0, 1), (0.55f, 1), (0.8f, 0)),
            MapMeshes.Ring((0, 1), (0.8f, 1), (1, 0.2f), (2.1f, 0.2f), (2.3f, 1), (2.9f, 1), (3.1f, 0)))
        { SharedMaterial = MapMaterials.Way });
        ground.Add(new MapSky(DayLight.Apply));
        return ground;
    }

    public static SceneObject Light()
    {
        var light = new SceneObject("Map light") { Tag = MapSettings.LightTag };
        light.Add(new Light { Intensity = 1.7f });
        light.Transform.EulerAngles = new(24, 62, 0);
        return light;
    }

    public static SceneObject Streets()
    {
        var map = new SceneObject("Street map");
        map.Add(new StreetMap());
        return map;
    }

    private static CloudSet CloudLayer(SceneObject clouds, int layer, float height)
    {
        var sheet = new SceneObject($"Layer {layer}", clouds);
        sheet.Transform.LocalPosition = new(0, height, 0);
        sheet.Transform.LocalScale = new(2600);
        return new(sheet.Add(new MeshRenderer { Mesh = CloudMesh, SharedMaterial = WeatherSets.Clouds[layer], CastsShadow = false }), 0,
            0.55f - layer * 0.12f);
    }

    /// <summary>Blurs both masks into a third one, right after they were drawn.</summary>
    private static void NearbyCamera(SceneObject ground)
    {
        var camera = MaskCamera("Blurred masks", ground, 1u << MapLayers.Land);
        camera.Order = 1;
        camera.OrthographicSize = MaskReach;
        camera.ReplacementMaterial = MapMaterials.Nearby;
        camera.Target = new("Nearby", 1024, 1024, depthBits: 0) { ExactSize = true, IsMultisampled = false };
        Host.Current.RenderScene.Globals.SetTexture("_GlobalNearby", camera.Target);
    }

    private static Camera MaskCamera(string name, SceneObject ground, uint layers)
    {
        var camera = new SceneObject(name, ground).Add(new Camera
        {
            IsOrthographic = true,
            Near = 1,
            Far = 1000,
            Clear = ClearMode.Color,
            ClearColor = Color.Clear,
            Layers = layers,
            // The mask contains data, so shadows and fog must not affect it.
            Lighting = new Lighting { ShadowStrength = 0 },
        });
        camera.Transform.LocalPosition = new(0, 500, 0);
        camera.Transform.EulerAngles = new(90, 0, 0);
        return camera;
    }
}
