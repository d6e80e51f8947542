namespace MorvaneWorld.Engine.Sound.Synthesis;

public sealed partial class Wave
{
    /// <summary>Adds reverb. Extends the sound by its tail and makes it stereo.</summary>
    /// <param name="seconds">Reverb time (to −60 dB).</param>
    /// <param name="wet">Volume of the reverb relative to the dry sound.</param>
    /// <param name="size">Relative room size: 1 for a hall, 0.2 for a closet.</param>
    /// <param name="dullness">Absorption of high frequencies by each reflection, from 0 to 1.</param>
    public Wave Room(float seconds, float wet = 0.3f, float size = 1f, float dullness = 0.4f)
    {
        Grow(left.Length + Count(seconds));
        Widen();
        var reverb = new Reverb(seconds, size, dullness);
        for (var i = 0; i < left.Length; i++)
        {
            var echo = reverb.Next(left[i], right[i]);
            left[i] += echo.Left * wet;
            right[i] += echo.Right * wet;
        }

        return this;
    }
}
