using MorvaneWorld.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.People;

namespace MorvaneWorld.Content.Character;

/// <summary>
/// Addresses of the avatar's heads, clothes and swords. Heads and clothes have a variant per gender; everything has a low-quality variant
/// for the map and a high-quality one for windows.
/// </summary>
public static class AppearanceAssets
{
    public static void AddTo(AssetTable table)
    {
        foreach (var isCoarse in (bool[])[true, false])
        {
            var quality = isCoarse ? "_lq" : "_hq";
            foreach (var slug in CreatureLibrary.Appearances.Where(name => name.StartsWith("sword_", StringComparison.Ordinal)))
                Add(typeof(Sword), slug, quality, () =>
                {
                    CreatureLibrary.Mesh(slug, coarse: isCoarse);
                    return () => Sword(slug, isCoarse);
                });

            foreach (var gender in Enum.GetValues<Gender>())
            {
                var suffix = $"_{gender.ToString().ToLowerInvariant()}{quality}";
                foreach (var slug in PlayerHeads.Slugs)
                    Add(typeof(Head), slug, suffix, () => Head(PlayerHeads.Find(slug, gender), isCoarse));
                foreach (var slug in Armors.Slugs)
                    Add(typeof(Armor), slug, suffix, () => Armor(Armors.Find(slug, gender), isCoarse));
            }
        }

        foreach (var gender in Enum.GetValues<Gender>())
        {
            foreach (var slug in Armors.Slugs)
                table.AddSlow(new Armor(() => gender) { Slug = slug }.GetPreviewPath(), () => ArmorStand.Of(Armors.Find(slug, gender)));
        }

        // Generating the meshes is slow, so it runs on another thread.
        void Add(Type kind, string slug, string suffix, Func<Template> shape) =>
            table.AddSlow(AssetsPaths.GetPathForCustomizationElement(kind, slug).Replace(".prefab", suffix + ".prefab"), shape);
    }

    /// <summary>The low-quality variant for the map is in its scabbard.</summary>
    private static SceneObject Sword(string slug, bool isCoarse)
    {
        var sword = CreatureTemplate.BuildRigid(slug, isCoarse);
        if (!isCoarse)
            return sword;
        Scabbard.PutOn(sword, CreatureLibrary.Mesh(slug, coarse: true));
        foreach (var part in sword.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
            Visibility.AddHalo(part);
        return sword;
    }

    private static Template Head(HeadPlan plan, bool isCoarse)
    {
        var template = PersonParts.Head(plan, isCoarse);
        return () =>
        {
            var head = template();
            head.Add(new PlayerHead { LayerName = "Head", TypeId = (int)plan.Skin, MaterialFader = Finish(head, isCoarse) });
            return head;
        };
    }

    /// <summary>The type of a head is its skin tone, which is also used for bare hands and arms.</summary>
    private static Template Armor(Outfit outfit, bool isCoarse)
    {
        var template = PersonParts.Clothes(outfit, isCoarse);
        // The high-quality avatar holds the sword in its hand.
        var swordOffset = isCoarse ? SwordOffset(outfit) : default;
        return () =>
        {
            var armor = template();
            var renderer = armor.Require<SkinnedMeshRenderer>();
            armor.Add(new PlayerArmor
            {
                LayerName = "Armor",
                SwordOffset = swordOffset,
                MaterialFader = Finish(armor, isCoarse),
                Materials = [.. Enum.GetValues<SkinTone>().Select(tone => new MaterialByType((int)tone, 0, renderer, SkinTones.OffsetOf(tone)))],
            });
            return armor;
        };
    }

    private static Vector3 SwordOffset(Outfit clothes)
    {
        var position = SwordOnBack.Over(PersonParts.MeshOf(clothes, isCoarse: true).Surface);
        return Vector3.Transform(position - SwordOnBack.Position, Quaternion.Conjugate(SwordOnBack.Turn));
    }

    private static MaterialFader Finish(SceneObject part, bool isOnMap)
    {
        SkinnedMeshRenderer[] renderers = [.. part.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true)];
        if (isOnMap)
            Array.ForEach(renderers, Visibility.AddHalo);
        return part.Add(new MaterialFader(renderers[0]) { Others = renderers[1..] });
    }
}
