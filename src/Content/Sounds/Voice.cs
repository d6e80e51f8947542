using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

public enum MonsterSound
{
    Attack,
    Taunt,
    Wounded,
    Death,

    /// <summary>On the map, while it waits.</summary>
    Idle,
}

/// <summary>The melody of an attack.</summary>
internal enum Cry
{
    Bark,
    RisingSnarl,
    DoubleCall,
}

/// <summary>Parameters of a synthesised voice.</summary>
/// <param name="Hertz">Pitch.</param>
/// <param name="Breath">0 = only voice, 1 = only breath.</param>
/// <param name="Rattle">Roughness of the voice.</param>
/// <param name="Mouth">Size of the mouth relative to a human's. Smaller values sound brighter.</param>
internal readonly record struct Voice(float Hertz, float Breath, float Rattle, float Mouth, Cry Cry = Cry.RisingSnarl)
{
    /// <summary>The first two formants of a, e, i, o and u, in hertz.</summary>
    private static readonly (float Low, float High)[] Vowels = [(700, 1150), (480, 1750), (320, 2050), (480, 850), (340, 750)];

    /// <summary>
    /// Synthesises a syllable per vowel, to be combined to speech without words: first those that begin with a consonant, then the others.
    /// Slow.
    /// </summary>
    public SoundClip[] Murmur(string name)
    {
        var voice = this;
        return
        [
            .. Vowels.Select((vowel, index) => voice.Syllable(vowel.Low, vowel.High, index, hasConsonant: true).Clip($"{name} consonant {index}")),
            .. Vowels.Select((vowel, index) => voice.Syllable(vowel.Low, vowel.High, index, hasConsonant: false).Clip($"{name} vowel {index}")),
        ];
    }

    public Wave Shout(MonsterSound sound, int seed)
    {
        if (sound == MonsterSound.Attack && Cry == Cry.DoubleCall)
        {
            var call = this with { Cry = Cry.Bark };
            var higher = call with { Hertz = Hertz * 1.19f };
            return call.Shout(sound, seed).Gain(0.8f).Add(higher.Shout(sound, seed + 1), 0.36f);
        }

        // Length in seconds, and relative pitch at start, peak and end.
        var (seconds, from, peak, to) = sound switch
        {
            MonsterSound.Attack when Cry == Cry.Bark => (0.38f, 1.1f, 1.6f, 0.7f),
            MonsterSound.Attack => (0.8f, 0.7f, 0.95f, 1.65f),
            MonsterSound.Taunt => (1.5f, 0.7f, 1.15f, 0.75f),
            MonsterSound.Wounded => (0.5f, 1.6f, 1.9f, 0.95f),
            MonsterSound.Idle => (0.8f, 0.85f, 0.95f, 0.7f),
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

    /// <summary>Two short sounds with a closed mouth, of somebody who waits.</summary>
    public Wave Hum(int seed) =>
        Syllable(280, 900, seed, hasConsonant: false).Add((this with { Hertz = Hertz * 0.9f }).Syllable(280, 900, seed + 2, hasConsonant: false), 0.32f);

    private Wave Syllable(float low, float high, int index, bool hasConsonant)
    {
        var seconds = 0.14f + 0.04f * (index * 2 % 5);
        var hertz = Hertz;
        var mouth = Mouth;
        var rattle = Rattle;
        var cords = Wave.Tone(seconds, t => hertz * (1.03f - 0.25f * t), Shape.Saw).Gain(1f - Breath)
            .Add(Wave.Noise(seconds, index + 1).LowPass(5000f), gain: Breath)
            .Gain(t => 1f - 0.5f * rattle * (0.5f + 0.5f * MathF.Sin(MathF.Tau * 31f * t)));
        // The mouth opens and closes.
        float Open(float t) => MathF.Sin(MathF.PI * MathF.Pow(t / seconds, 0.7f));
        var syllable = cords.Copy().BandPass(t => float.Lerp(300f, low, Open(t)) / mouth, 4f).Gain(2f)
            .Add(cords.Copy().BandPass(t => float.Lerp(1000f, high, Open(t)) / mouth, 6f), gain: 1.4f)
            .Add(cords.Copy().BandPass(2700f / mouth, 6f), gain: 0.7f)
            .Add(cords.LowPass(hertz * 2f), gain: 0.2f)
            .LowPass(4000f).Fade(0.02f, 0.08f);
        if (!hasConsonant)
            return syllable.Loudness(-20.5f);
        var consonant = 0.015f + 0.0025f * index;
        return Wave.Noise(consonant, index + 20).BandPass(2000f + 750f * index, 1.5f).Fade(0.004f, 0.006f).Gain(0.35f)
            .Add(syllable.Peak(0.5f), consonant * 0.8f).Loudness(-20.5f);
    }
}
