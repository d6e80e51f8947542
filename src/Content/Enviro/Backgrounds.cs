using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.World;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Enviro;

/// <summary>Creates the background scenes, and assigns them to biomes.</summary>
public static class Backgrounds
{
    /// <summary>Rarer biomes have a higher weight, so that a river in a town is shown as a river.</summary>
    public static BackgroundManagerSettings Settings { get; } = new(
        new(BackgroundCategory.Default, 0, "crossroads"),
        [
            new(BackgroundCategory.Forest, 4, "forest"),
            new(BackgroundCategory.Grass, 3, "meadow"),
            new(BackgroundCategory.Neutral, 1, "churchyard"),
            new(BackgroundCategory.Urban, 2, "street"),
            new(BackgroundCategory.Water, 5, "shore"),
        ]);

    /// <summary>
    /// Faces are lit from the viewer's upper left, which is also the default. In fights the sun is high behind the monster, so that its
    /// shadow points towards the player, as do those of investigations.
    /// </summary>
    private static readonly BackgroundMechanicSets[] Suns =
    [
        new(EnviroMechanicType.Dialog, new(34, 48, 0)),
        new(EnviroMechanicType.Presentation, new(52, 40, 0)),
        new(EnviroMechanicType.Fight, new(75, 169, 0)),
        new(EnviroMechanicType.Investigation, new(46, 222, 0)),
    ];

    /// <summary>Matches the colours of monster, hand and background. Not needed in daylight.</summary>
    private static readonly IReadOnlyDictionary<TimeOfDay, Texture2D> Grading = new Dictionary<TimeOfDay, Texture2D>
    {
        [TimeOfDay.Sunrise] = ColorTable.Make("Sunrise", 1.05f, "7E7C86", "87817A"),
        [TimeOfDay.Sunset] = ColorTable.Make("Sunset", 1.06f, "7C768E", "88807A"),
        [TimeOfDay.Night] = ColorTable.Make("Night", 0.95f, "747E92", "7E8488", 1.05f),
    };

    public static void AddTo(AssetTable table)
    {
        foreach (var name in Places.All.Keys)
            table.AddSlow<Template>(AssetsPaths.GetPathForBackgroundScene(name), () =>
            {
                var place = Places.Prepare(name);
                return () => AddConfig(place.Copy(), name);
            });
    }

    /// <summary>Locations without their own category use the sounds of open fields.</summary>
    public static TrackCategory SoundOf(string place) => place switch
    {
        "forest" => TrackCategory.Forest,
        "street" => TrackCategory.Urban,
        "shore" => TrackCategory.Beach,
        _ => 0,
    };

    /// <summary>The echoes of a location: long between walls, hardly any in the open.</summary>
    private static RoomPlan RoomOf(string place) => place switch
    {
        "churchyard" => new(1.8f, 0.3f, Dullness: 0.35f),
        "street" => new(0.9f, 0.25f, 0.6f, 0.3f, EchoDelay: 0.04f, Echo: 0.25f),
        "forest" => new(0.6f, 0.25f, 0.7f, 0.75f),
        _ => new(0.4f, 0.08f, 0.8f, 0.6f),
    };

    private static SceneObject AddConfig(SceneObject place, string name)
    {
        var look = place.Require<PlaceLook>();
        var projector = new SceneObject("Shadow projector", place).Add(new ShadowProjector((actor, size) =>
        {
            look.ShadowTarget = actor;
            look.ShadowSize = size;
        }));
        look.ShadowLight = projector.Transform;
        place.Add(new BackgroundConfig
        {
            PrepareBackground = look.Set,
            ShowSun = look.SetSun,
            MechanicSpecificSets = Suns,
            LUTTextures = Grading,
            TimeCategories = SoundOf(name),
            WeatherCategories = TrackCategory.Enviro,
            Room = RoomOf(name),
            Shadow = projector,
            DetailsRoots = [place.Find("Details")!],
        });
        return place;
    }
}
