using System.Collections.Concurrent;
using MorvaneWorld.Content.Creatures;

namespace MorvaneWorld.Content.People;

/// <summary>Gives the first-person arm the skin of the player's head and the colours of their armour.</summary>
public static class SwordArm
{
    private static readonly ConcurrentDictionary<(string? Head, string? Armor), Mesh> Meshes = new();

    /// <param name="head">Null for the arm's own skin.</param>
    /// <param name="armor">Null for the arm's own sleeve.</param>
    public static Template Of(Head? head, Armor? armor) => () =>
    {
        var rig = SwordRig.Template();
        var arm = rig.GetComponentInChildren<SkinnedMeshRenderer>()!;
        arm.Bind(Meshes.GetOrAdd((head?.Slug, armor?.Slug), static key => Dyed(key.Head, key.Armor)), arm.Transform.Parent!);
        return rig;
    };

    public static Color SkinOf(string head) => SkinTones.ColorOf(PlayerHeads.Find(head, Gender.Male).Skin);

    private static Mesh Dyed(string? head, string? armor)
    {
        var dyes = new Dictionary<uint, Color>();
        if (head is not null)
            Dye("skin", SkinOf(head));
        if (armor is not null)
        {
            var sleeve = Armors.SleeveOf(armor);
            Dye("sleeve", sleeve.Main);
            Dye("cuff", sleeve.Cuff);
            Dye("metal", sleeve.Metal);
        }

        var plain = CreatureLibrary.Mesh(SwordRig.Arm);
        var vertices = Array.ConvertAll(plain.Vertices, vertex => vertex with { Color = Dyed(vertex.Color) });
        var mesh = new Mesh($"{plain.Name} {head} {armor}", vertices, plain.Indices) { Extras = plain.Extras, Bounds = plain.Bounds };
        mesh.SetBones(plain.Weights, plain.Bones);
        return mesh;

        void Dye(string name, Color color) => dyes[CreatureLibrary.Find(SwordRig.Arm).Colors[name].WithAlpha(0).ToBytes()] = color;

        // The alpha of a vertex is its roughness.
        uint Dyed(uint color) =>
            dyes.TryGetValue(Color.FromBytes(color).WithAlpha(0).ToBytes(), out var dye)
                ? dye.WithAlpha(Color.FromBytes(color).A * dye.A).ToBytes()
                : color;
    }
}

/// <summary>The colours of an armour's sleeve in the first-person view. An alpha below 1 makes them polished.</summary>
public sealed record SleeveColors(Color Main, Color Cuff, Color Metal);
