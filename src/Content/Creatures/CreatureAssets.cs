namespace MorvaneWorld.Content.Creatures;

/// <summary>Addresses of all monster models: high quality for fights and windows, low quality for the map.</summary>
public static class CreatureAssets
{
    public static void AddTo(AssetTable table)
    {
        foreach (var name in CreatureLibrary.Names)
        {
            var folder = $"assets/_bundledassets/characters/monsters/s00/{name}/{name}";
            Add($"{folder}_lq/{name}_lq.prefab", coarse: true);
            Add($"{folder}_hq/{name}_hq.prefab", coarse: false);

            // Generating meshes is slow, so it is done on another thread. Copies are fast afterwards.
            void Add(string address, bool coarse) => table.AddSlow<Template>(address, () =>
            {
                CreatureTemplate.Prepare(name, coarse);
                return coarse ? Poi.MapFigures.Monster(name) : Combat.FightingMonster.Of(name);
            });
        }
    }
}
