namespace MorvaneWorld.Engine.Sound.Synthesis;

public sealed partial class Wave
{
    /// <summary>Delay lengths in samples. They are prime, so that echoes rarely coincide.</summary>
    private static readonly int[] Walls = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

    /// <summary>Adds reverb. Extends the sound by its tail and makes it stereo.</summary>
    /// <param name="seconds">Reverb time (to −60 dB).</param>
    /// <param name="wet">Volume of the reverb relative to the dry sound.</param>
    /// <param name="size">Relative room size: 1 for a hall, 0.2 for a closet.</param>
    /// <param name="dullness">Absorption of high frequencies by each reflection, from 0 to 1.</param>
    public Wave Room(float seconds, float wet = 0.3f, float size = 1f, float dullness = 0.4f)
    {
        Grow(left.Length + Count(seconds));
        Widen();
        var lines = new float[Walls.Length][];
        var keep = new float[Walls.Length];
        for (var i = 0; i < lines.Length; i++)
        {
            lines[i] = new float[Math.Max(16, (int)(Walls[i] * size))];
            keep[i] = MathF.Pow(0.001f, lines[i].Length * Step / seconds);
        }

        var places = new int[lines.Length];
        Span<float> soft = stackalloc float[lines.Length];
        Span<float> heard = stackalloc float[lines.Length];
        for (var n = 0; n < left.Length; n++)
        {
            var sum = 0f;
            var echoLeft = 0f;
            var echoRight = 0f;
            for (var i = 0; i < lines.Length; i++)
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
            sum *= 2f / lines.Length;
            for (var i = 0; i < lines.Length; i++)
            {
                lines[i][places[i]] = heard[i] - sum + (i % 2 == 0 ? left[n] : right[n]);
                if (++places[i] == lines[i].Length)
                    places[i] = 0;
            }

            left[n] += echoLeft * wet * 0.5f;
            right[n] += echoRight * wet * 0.5f;
        }

        return this;
    }
}
