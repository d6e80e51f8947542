/*
 * Weights up to four bones for a point by how close their soft parts are. Bind measures the
 * distance to each bone, finds the nearest one, weighs it together with its parent and children,
 * and packs the result into bytes. Each call overwrites the same distances array, which is why
 * threads must not share an instance.
 */
namespace MorvaneWorld.Content.Creatures.Shaping;

/// <summary>Calculates bone weights of the skin, so that joints bend smoothly. Not thread-safe; use one instance per thread.</summary>
internal sealed class SkinBinder(Body body, SoftBody softBody)
{
    /// <summary>
    /// A bone that is this much farther away than the nearest one gets 0.37 of its weight.
    /// </summary>
    private const float Softness = 0.02f;

    private readonly float[] distances = new float[body.Bones.Count];

    public BoneWeight Bind(Vector3 point)
    {
        Array.Fill(distances, float.MaxValue);
        foreach (ref readonly var part in softBody.Parts.AsSpan())
            if (!part.IsHollow)
                distances[part.Bone] = Math.Min(distances[part.Bone], part.Distance(point));
        var nearest = Array.IndexOf(distances, distances.Min());

        // Only neighbouring bones are blended, so that the skin of one leg is not affected by the other.
        Span<(float Weight, int Bone)> best = stackalloc (float, int)[4];
        best.Clear();
        for (var bone = 0; bone < distances.Length; bone++)
        {
            var isNeighbour = bone == nearest || body.Bones[bone].Parent == nearest || body.Bones[nearest].Parent == bone;
            // Bones without a soft part still have the initial value.
            if (!isNeighbour || distances[bone] == float.MaxValue)
                continue;
            var weight = MathF.Exp((distances[nearest] - distances[bone]) / Softness);
            for (var place = 0; place < 4; place++)
            {
                // The places stay sorted from high to low, so the weakest candidate drops out when
                // there are more than four.
                if (weight <= best[place].Weight)
                    continue;
                for (var i = 3; i > place; i--)
                    best[i] = best[i - 1];
                best[place] = (weight, bone);
                break;
            }
        }

        var sum = best[0].Weight + best[1].Weight + best[2].Weight + best[3].Weight;
        byte Share(float weight) => (byte)(weight / sum * 255);
        // Shares are rounded down and the strongest bone takes the rest, so the sum is 255.
        // Weights of 1 and 0.37 give 187 and 68.
        var w1 = Share(best[1].Weight);
        var w2 = Share(best[2].Weight);
        var w3 = Share(best[3].Weight);
        return new()
        {
            Bone0 = (ushort)best[0].Bone,
            Bone1 = (ushort)best[1].Bone,
            Bone2 = (ushort)best[2].Bone,
            Bone3 = (ushort)best[3].Bone,
            Weight0 = (byte)(255 - w1 - w2 - w3),
            Weight1 = w1,
            Weight2 = w2,
            Weight3 = w3,
        };
    }
}
