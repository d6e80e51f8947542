using MorvaneWorld.Audio;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Enviro;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Content.Enviro;

/// <summary>Makes a background scene of each place, and says which biome leads to which.</summary>
public static class Backgrounds
{
    /// <summary>The rarer biome is the heavier one, so that a river in a town is seen as a river.</summary>
    public static BackgroundManagerSettings Settings { get; } = new(
        new(BackgroundCategory.Default, 0, "crossroads"),
        [
            new(BackgroundCategory.Forest, 4, "forest"),
            new(BackgroundCategory.Grass, 3, "meadow"),
            new(BackgroundCategory.Neutral, 1, "churchyard"),
            new(BackgroundCategory.Urban, 2, "street"),
            new(BackgroundCategory.Water, 5, "shore"),
        ]);

    public static void AddTo(AssetTable table)
    {
        foreach (var name in Places.All.Keys)
            table.AddSlow<Template>(AssetsPaths.GetPathForBackgroundScene(name), () =>
            {
                var place = Places.Prepare(name);
                return () => Dress(place.Copy(), name);
            });
    }

    /// <summary>Places without a category of their own sound like open fields.</summary>
    public static TrackCategory SoundOf(string place) => place switch
    {
        "forest" => TrackCategory.Forest,
        "street" => TrackCategory.Urban,
        "shore" => TrackCategory.Beach,
        _ => 0,
    };

    private static SceneObject Dress(SceneObject place, string name)
    {
        var look = place.Require<PlaceLook>();
        place.Add(new BackgroundConfig
        {
            ShowConditions = look.Set,
            TimeCategories = SoundOf(name),
            Shadow = new SceneObject("Shadow projector", place).Add(new ShadowProjector(actor => look.ShadowTarget = actor)),
            DetailsRoots = [place.Find("Details")!],
        });
        return place;
    }
}
