using MorvaneWorld.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Data;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Content.Character;

/// <summary>
/// What the avatar wears, by address: heads and clothes in a cut for men and one for women, swords in one for all, each
/// coarse for the map and fine for windows.
/// </summary>
public static class AppearanceAssets
{
    private static readonly string[] Variants = ["male", "female"];

    public static void AddTo(AssetTable table)
    {
        foreach (var slug in CreatureLibrary.Appearances)
        {
            foreach (var isCoarse in (bool[])[true, false])
            {
                var quality = isCoarse ? "_lq" : "_hq";
                if (slug.StartsWith("sword_", StringComparison.Ordinal))
                {
                    Add(typeof(Sword), quality, () => Sword(slug, isCoarse), "");
                    continue;
                }

                foreach (var variant in Variants)
                {
                    if (slug.StartsWith("head_", StringComparison.Ordinal))
                        Add(typeof(Head), $"_{variant}{quality}", () => Head(slug, variant, isCoarse), variant);
                    else if (slug.StartsWith("armor_", StringComparison.Ordinal))
                        Add(typeof(Armor), $"_{variant}{quality}", () => Armor(slug, variant, isCoarse), variant);
                }

                // Shaping takes a moment, so it is done on another thread; putting it on is then done at once.
                void Add(Type kind, string suffix, Template template, string variant) =>
                    table.AddSlow(AssetsPaths.GetPathForCustomizationElement(kind, slug).Replace(".prefab", suffix + ".prefab"), () =>
                    {
                        CreatureLibrary.Mesh(slug, variant, isCoarse);
                        return template;
                    });
            }
        }
    }

    /// <summary>On the map it stays in its scabbard; before a mirror the player holds it bare.</summary>
    private static SceneObject Sword(string slug, bool isCoarse)
    {
        var sword = PersonTemplate.BuildSword(slug, isCoarse);
        if (!isCoarse)
            return sword;
        Scabbard.PutOn(sword, CreatureLibrary.Mesh(slug, coarse: true));
        foreach (var part in sword.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
        {
            part.SharedMaterial = part.SharedMaterial.Clone().Outlined();
            Visibility.AddShape(part);
        }

        return sword;
    }

    private static SceneObject Head(string slug, string variant, bool isCoarse)
    {
        var skin = Skin(slug, variant, isCoarse);
        return skin.Object.With(new PlayerHead { LayerName = "Head", MaterialFader = skin.Object.Add(new MaterialFader(skin)) });
    }

    private static SceneObject Armor(string slug, string variant, bool isCoarse)
    {
        var skin = Skin(slug, variant, isCoarse);
        return skin.Object.With(new PlayerArmor { LayerName = "Armor", MaterialFader = skin.Object.Add(new MaterialFader(skin)) });
    }

    private static SkinnedMeshRenderer Skin(string slug, string variant, bool isCoarse)
    {
        var skin = new SceneObject(slug).Add(new SkinnedMeshRenderer(CreatureLibrary.Mesh(slug, variant, isCoarse)));
        var material = CreatureTemplate.MaterialOf(CreatureLibrary.Find(slug, variant));
        skin.SharedMaterial = isCoarse ? material.Outlined() : material;
        if (isCoarse)
            Visibility.AddShape(skin);
        return skin;
    }

    private static SceneObject With(this SceneObject part, Component component)
    {
        part.Add(component);
        return part;
    }
}
