namespace MorvaneWorld.Engine.Sound;

/// <summary>The echoes of a room, calculated sample by sample with eight delay lines that feed each other.</summary>
/// <param name="seconds">Reverb time (to −60 dB).</param>
/// <param name="size">Relative room size: 1 for a hall, 0.2 for a closet.</param>
/// <param name="dullness">Absorption of high frequencies by each reflection, from 0 to 1.</param>
internal sealed class Reverb(float seconds, float size, float dullness)
{
    private const int Lines = 8;

    /// <summary>Delay lengths in samples. They are prime, so that echoes rarely coincide.</summary>
    private static readonly int[] Walls = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

    private readonly float[][] lines = Array.ConvertAll(Walls, wall => new float[Math.Max(16, (int)(wall * size))]);
    private readonly float[] keep =
        Array.ConvertAll(Walls, wall => MathF.Pow(0.001f, (float)Math.Max(16, (int)(wall * size)) / SoundClip.Rate / seconds));
    private readonly int[] places = new int[Lines];
    private readonly float[] soft = new float[Lines];

    /// <summary>Takes the next sample and returns the echoes of earlier ones, without the sample itself.</summary>
    public (float Left, float Right) Next(float left, float right)
    {
        Span<float> heard = stackalloc float[Lines];
        var sum = 0f;
        var echoLeft = 0f;
        var echoRight = 0f;
        for (var i = 0; i < Lines; i++)
        {
            soft[i] = float.Lerp(lines[i][places[i]], soft[i], dullness);
            heard[i] = soft[i] * keep[i];
            sum += heard[i];
            if (i % 2 == 0)
                echoLeft += i % 4 == 0 ? soft[i] : -soft[i];
            else
                echoRight += i % 4 == 1 ? soft[i] : -soft[i];
        }

        // A Householder matrix mixes all delay lines without changing the energy.
        sum *= 2f / Lines;
        for (var i = 0; i < Lines; i++)
        {
            lines[i][places[i]] = heard[i] - sum + (i % 2 == 0 ? left : right);
            if (++places[i] == lines[i].Length)
                places[i] = 0;
        }

        return (echoLeft * 0.5f, echoRight * 0.5f);
    }
}
