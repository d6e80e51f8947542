namespace MorvaneWorld.Content.Scenery;

/// <summary>Addresses of plants and props on the map. All are life-sized; the map scales them.</summary>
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
