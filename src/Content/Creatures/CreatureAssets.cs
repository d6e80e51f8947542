namespace MorvaneWorld.Content.Creatures;

/// <summary>The addresses of all monsters: a fine model for fights and windows, a coarse one for the map.</summary>
public static class CreatureAssets
{
    public static void AddTo(AssetTable table)
    {
        foreach (var name in CreatureLibrary.Names)
        {
            var folder = $"assets/_bundledassets/characters/monsters/s00/{name}/{name}";
            Add($"{folder}_lq/{name}_lq.prefab", coarse: true);
            Add($"{folder}_hq/{name}_hq.prefab", coarse: false);

            // Shaping takes a moment, so it is done on another thread; copies are then made at once.
            void Add(string address, bool coarse) => table.AddSlow<Template>(address, () =>
            {
                CreatureTemplate.Prepare(name, coarse);
                return coarse ? OnMap(name) : Combat.FightingMonster.Of(name);
            });
        }
    }

    /// <summary>As tall as in life, and to be touched: the map's scales enlarge it.</summary>
    public static Template OnMap(string name) => () =>
    {
        var creature = CreatureTemplate.Build(name, coarse: true);
        var bounds = CreatureLibrary.Mesh(name, coarse: true).Bounds;
        creature.Add(new CapsuleCollider { Center = bounds.Center, Radius = Math.Max(bounds.Size.X, bounds.Size.Z) * 0.4f, Height = bounds.Size.Y });
        return creature;
    };
}
