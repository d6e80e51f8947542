namespace MorvaneWorld.Content.Scenery;

/// <summary>The addresses of what grows and stands on the map. All as tall as in life: the map's own scales enlarge them.</summary>
public static class SceneryAssets
{
    public static void AddTo(AssetTable table)
    {
        foreach (var herb in Herbs.Names)
            table.AddSlow<Template>($"assets/_bundledassets/map/collectables/herbs/{herb}/prefab_{herb}.prefab", () =>
            {
                Herbs.Mesh(herb);
                return Poi.MapFigures.Herb(Herbs.Of(herb));
            });
    }
}
