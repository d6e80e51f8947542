using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

public enum MonsterSound
{
    Attack,
    Taunt,
    Wounded,
    Death,
}

/// <summary>Parameters of a synthesised voice.</summary>
/// <param name="Hertz">Pitch.</param>
/// <param name="Breath">0 = only voice, 1 = only breath.</param>
/// <param name="Rattle">Roughness of the voice.</param>
/// <param name="Mouth">Size of the mouth relative to a human's. Smaller values sound brighter.</param>
internal readonly record struct Voice(float Hertz, float Breath, float Rattle, float Mouth)
{
    /// <summary>The first two formants of a, e, i, o and u, in hertz.</summary>
    private static readonly (float Low, float High)[] Vowels = [(700, 1150), (480, 1750), (320, 2050), (480, 850), (340, 750)];

    /// <summary>Synthesises a syllable per vowel, to be combined to speech without words. Slow.</summary>
    public SoundClip[] Murmur(string name)
    {
        var voice = this;
        return [.. Vowels.Select((vowel, index) => voice.Syllable(vowel.Low, vowel.High, index).Clip($"{name} vowel {index}"))];
    }

    public Wave Shout(MonsterSound sound, int seed)
    {
        // Length in seconds, and relative pitch at start, peak and end.
        var (seconds, from, peak, to) = sound switch
        {
            MonsterSound.Attack => (0.75f, 0.85f, 1.5f, 0.9f),
            MonsterSound.Taunt => (1.5f, 0.7f, 1.15f, 0.75f),
            MonsterSound.Wounded => (0.5f, 1.6f, 1.9f, 0.95f),
            _ => (1.9f, 1.3f, 1.35f, 0.45f),
        };
        var hertz = Hertz;
        var mouth = Mouth;
        var unrest = Wave.Noise(seconds, seed).LowPass(18f).Peak(0.09f + 0.1f * Rattle);
        float Height(float t)
        {
            var part = t / seconds;
            var bow = part < 0.25f ? float.Lerp(from, peak, part * 4f) : float.Lerp(peak, to, (part - 0.25f) / 0.75f);
            return hertz * bow * (1f + unrest.At(t));
        }

        var breath = Breath;
        var rattle = Rattle;
        var flutter = 18f + 500f / hertz;
        var cords = Wave.Tone(seconds, Height, Shape.Saw).Gain(1f - breath)
            .Add(Wave.Noise(seconds, seed + 1).LowPass(6000f), gain: 0.25f + 0.8f * breath)
            .Gain(t => 1f - 0.75f * rattle * (0.5f + 0.5f * MathF.Sin(MathF.Tau * flutter * t + 2f * MathF.Sin(t * 13f))));
        // The mouth opens and closes.
        float Open(float t) => MathF.Sin(MathF.PI * MathF.Pow(t / seconds, 0.6f));
        return cords.Copy().BandPass(t => (320f + 420f * Open(t)) / mouth, 4f)
            .Add(cords.Copy().BandPass(t => (950f + 500f * Open(t)) / mouth, 5f), gain: 0.7f)
            .Add(cords.Copy().BandPass(2500f / mouth, 4f), gain: 0.35f)
            .Add(cords.LowPass(hertz * 2.5f), gain: 0.55f)
            .Drive(1.4f + rattle).Fade(0.03f, seconds * (sound == MonsterSound.Death ? 0.6f : 0.35f));
    }

    private Wave Syllable(float low, float high, int seed)
    {
        const float seconds = 0.24f;
        var hertz = Hertz;
        var mouth = Mouth;
        var rattle = Rattle;
        var cords = Wave.Tone(seconds, t => hertz * (1.03f - 0.25f * t), Shape.Saw).Gain(1f - Breath)
            .Add(Wave.Noise(seconds, seed + 1).LowPass(3000f), gain: Breath)
            .Gain(t => 1f - 0.5f * rattle * (0.5f + 0.5f * MathF.Sin(MathF.Tau * 31f * t)));
        // Begins and ends with a hum, so that it sounds muffled.
        float Open(float t) => MathF.Sin(MathF.PI * t / seconds);
        return cords.Copy().BandPass(t => float.Lerp(260f, low, Open(t)) / mouth, 4f)
            .Add(cords.Copy().BandPass(t => float.Lerp(1000f, high, Open(t)) / mouth, 6f), gain: 0.35f)
            .Add(cords.LowPass(hertz * 2f), gain: 0.6f)
            .LowPass(1900f).Fade(0.04f, 0.12f).Peak(0.22f);
    }
}
