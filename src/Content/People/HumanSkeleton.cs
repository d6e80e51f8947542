/*
 * Gives access to the "human" body of the creature library and computes bone weights for the
 * meshes of people. Weight starts from a bone's name, Mirror changes sides through the table
 * Opposite, and Mix sums two weights per bone with Add and then calls Take four times. MeshBones
 * and Opposite are made from Body, so Body has to be declared before them.
 */
using MorvaneWorld.Content.Creatures;

namespace MorvaneWorld.Content.People;

/// <summary>The skeleton of all people, and calculations with its bone weights.</summary>
internal static class HumanSkeleton
{
    /// <summary>In metres. Must match the value in "Face.glsl".</summary>
    public const float EyeHeight = 1.672f;

    public static readonly Body Body = CreatureLibrary.Find("human");

    public static readonly MeshBone[] MeshBones =
        [.. Body.Bones.Select(bone => new MeshBone(bone.Name, bone.Parent, Matrix4x4.CreateTranslation(-bone.Head)))];

    /// <summary>
    /// Each ".r" bone needs an ".l" partner. Other bones, including the left ones, map to
    /// themselves, so mirroring a left weight leaves it unchanged.
    /// </summary>
    private static readonly ushort[] Opposite =
        [.. Body.Bones.Select((bone, i) =>
            (ushort)(bone.Name.EndsWith(".r", StringComparison.Ordinal) ? Body.IndexOf(bone.Name[..^1] + "l") : i))];

    public static BoneWeight Weight(string bone) =>
        Body.IndexOf(bone) is >= 0 and var index ? BoneWeight.Single(index) : throw new ArgumentException($"People have no bone \"{bone}\".");

    /// <summary>Converts weights of the right side to the left.</summary>
    public static BoneWeight Mirror(BoneWeight weight) =>
        weight with
        {
            Bone0 = Opposite[weight.Bone0],
            Bone1 = Opposite[weight.Bone1],
            Bone2 = Opposite[weight.Bone2],
            Bone3 = Opposite[weight.Bone3]
        };

    /// <summary>Blends weights, and keeps the four strongest bones.</summary>
    public static BoneWeight Mix(BoneWeight from, BoneWeight to, float share)
    {
        Span<float> sums = stackalloc float[MeshBones.Length];
        Add(sums, from, 1 - share);
        Add(sums, to, share);
        var first = Take(sums);
        var second = Take(sums);
        var third = Take(sums);
        var fourth = Take(sums);
        // Take rounds down, so the strongest bone gets the remainder, and the sum stays 255.
        // Example: two single bones and a share of 0.25 have sums of 191.25 and 63.75, and result
        // in 192 and 63.
        return new()
        {
            Bone0 = first.Bone,
            Bone1 = second.Bone,
            Bone2 = third.Bone,
            Bone3 = fourth.Bone,
            Weight0 = (byte)(255 - second.Weight - third.Weight - fourth.Weight),
            Weight1 = second.Weight,
            Weight2 = third.Weight,
            Weight3 = fourth.Weight,
        };
    }

    private static void Add(Span<float> sums, BoneWeight weight, float share)
    {
        sums[weight.Bone0] += weight.Weight0 * share;
        sums[weight.Bone1] += weight.Weight1 * share;
        sums[weight.Bone2] += weight.Weight2 * share;
        sums[weight.Bone3] += weight.Weight3 * share;
    }

    /// <summary>
    /// Clears the sum that it returns, so that the next call finds the next bone. With nothing
    /// left, it returns bone 0 with weight 0.
    /// </summary>
    private static (ushort Bone, byte Weight) Take(Span<float> sums)
    {
        var strongest = 0;
        for (var i = 1; i < sums.Length; i++)
            if (sums[i] > sums[strongest])
                strongest = i;
        var weight = (byte)MathF.Min(255, sums[strongest]);
        sums[strongest] = 0;
        return ((ushort)strongest, weight);
    }
}
