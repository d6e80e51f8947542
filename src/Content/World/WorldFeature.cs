using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Map;
using MorvaneWorld.Engine;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

/// <summary>The map: ground, streets, light and the cameras that look at it.</summary>
public static class WorldFeature
{
    public static Installer Map => new MapModuleInstaller(
        new MapSettings(MapTemplates.Ground, MapTemplates.Light),
        new StreetMapSettings
        {
            Prefab = MapTemplates.Streets,
            ParkMaterial = MapMaterials.Park,
            WoodMaterial = MapMaterials.Wood,
            MeadowMaterial = MapMaterials.Meadow,
            FieldMaterial = MapMaterials.Field,
            SquareMaterial = MapMaterials.Square,
            SandMaterial = MapMaterials.Sand,
            WaterMaterial = MapMaterials.Water,
            BigRoadMaterial = MapMaterials.BigRoad,
            SmallRoadMaterial = MapMaterials.SmallRoad,
            RoofMaterial = MapMaterials.Roof,
            BuildingMaterial = MapMaterials.Wall,
            TreeMaterial = MapMaterials.Tree,
            Trees = MapMeshes.Trees(isNear: true),
            DistantTrees = MapMeshes.Trees(isNear: false),
        });

    public static Installer Cameras => new CameraModuleInstaller(new CameraModuleSettings
    {
        MainCamera = CameraTemplates.World,
        OnMapVirtualCamera = CameraTemplates.OnMap,
        OnMapMorvaneSensesVirtualCamera = CameraTemplates.InSenses,
        CombatPreparationVirtualCamera = CameraTemplates.BeforeFight,
        FadingCanvas = CameraTemplates.Fade,
        Encounter = CameraTemplates.Encounter,
    });

    public static Installer Weather => new WeatherInstaller(WeatherSettings);

    public static WeatherSettings WeatherSettings { get; } = new()
    {
        TimeBasedLight = DayLight.OverDay(light => light.SunColor),
        TimeBasedEnviroColor = DayLight.OverDay(light => light.SkyColor),
    };

    /// <summary>As tall as a house, or nobody would find him between the roofs.</summary>
    private const float FigureSize = 5;

    public static PlayerFigureSettings Figure => new(() =>
    {
        var figure = PersonTemplate.Build("head_grey_temple", "armor_travellers_wool", "sword_plain_answer", "male");
        figure.Transform.LocalScale = new(FigureSize);
        return figure;
    });
}
