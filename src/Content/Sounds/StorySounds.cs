/*
 * Composes the clips for rewards, quests and fights. Each field gives SoundClip.Later a name, a
 * length in seconds and a lambda that layers instruments with Add, whose arguments are a wave, its
 * start in seconds, its gain and its pan. Add changes the wave it is called on and returns it, so
 * calls can be chained or stand alone. Peak or Loudness comes last, because every layer and Room
 * before it alters the level. Tune, Blare and Horns build the melodic layers.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.BasicSounds;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Sounds of events: rewards, quests, and the start and end of fights.</summary>
internal static class StorySounds
{
    public static readonly SoundClip[] Gain =
    [
        SoundClip.Later("gain 1", 2f, () => Tune(0.09f, A4, D5).Room(0.9f, 0.28f, 0.7f).Peak(0.4f)),
        SoundClip.Later("gain 2", 2f, () => Tune(0.09f, G4, C5, D5).Room(0.9f, 0.28f, 0.7f).Peak(0.4f)),
    ];

    public static readonly SoundClip Reward = SoundClip.Later("reward", 3f, () =>
        Tune(0.1f, D4, A4, D5, F5, A5).Add(Bell(D5, 0.35f), 0.5f, 0.25f).Room(1.5f, 0.32f, 0.9f).Peak(0.48f));

    /// <summary>
    /// Two blows lead to the third at 0.46 s, where the first horns and the tune enter, with the
    /// bell 0.02 s later. If that blow moves, these offsets have to move with it.
    /// </summary>
    public static readonly SoundClip Triumph = SoundClip.Later("triumph", 5f, () =>
        Drum(66f, 0.2f).Add(Drum(66f, 0.2f), 0.22f, 0.7f).Add(Drum(58f, 0.3f), 0.46f)
            .Add(Horns(1.9f, D3, A3, D4), 0.46f, 0.5f).Add(Horns(1.8f, F3, C4, F4), 1.15f, 0.35f)
            .Add(Tune(0.08f, D4, F4, A4, D5, E5, A5), 0.46f, 0.7f).Add(Bell(D4, 0.8f), 0.48f, 0.22f)
            .Room(2.4f, 0.35f).Peak(0.58f));

    public static readonly SoundClip Rise = SoundClip.Later("rise", 4f, () =>
        Shimmer(1f, [D5, F5, A5, D6]).Gain(0.45f).Add(Horns(1.7f, D3, A3, E4), 0.1f, 0.45f)
            .Add(Bell(A4, 0.6f), 0.55f, 0.35f).Add(Tune(0.07f, A4, D5, E5, A5), 0.55f, 0.6f).Room(1.9f, 0.35f).Peak(0.52f));

    public static readonly SoundClip Tidings = SoundClip.Later("tidings", 2.6f, () =>
        Drum(74f, 0.12f).Gain(0.6f).Add(Tune(0.16f, D4, E4, A4), 0.02f).Room(1.2f, 0.3f, 0.8f).Peak(0.42f));

    public static readonly SoundClip Fulfilled = SoundClip.Later("fulfilled", 4f, () =>
        Tune(0.15f, D4, F4, G4, A4, D5).Add(Horns(1.8f, D3, A3), 0.55f, 0.4f).Add(Bell(D4, 0.7f), 0.62f, 0.25f).Room(1.9f, 0.33f).Peak(0.5f));

    /// <summary>Four beats in the pace of the fight music, which starts with the last blow.</summary>
    public static readonly SoundClip WarDrums = SoundClip.Later("war drums", 3.8f, () =>
    {
        // One second is only the initial length: the code relies on Add to lengthen the wave for
        // later blows.
        var drums = Wave.Silence(1f);
        // Positions in beats, not seconds. The last beat has a blow on every quarter, to press on
        // to the final blow, which is added after the loop.
        float[] blows = [0f, 0.5f, 0.75f, 1f, 1.5f, 1.75f, 2f, 2.5f, 2.75f, 3f, 3.25f, 3.5f, 3.75f];
        foreach (var beat in blows)
        {
            // Blows on a full beat are stronger, and all grow with time: 0.9 * 0.7 = 0.63 at beat
            // 0, 0.9 * 1 = 0.9 at beat 3. Quarters are exact in binary, so comparing the remainder
            // with 0 is reliable.
            var gain = (beat % 1f == 0f ? 0.9f : 0.5f) * (0.7f + 0.1f * beat);
            // The seeds come from the position, so that no two blows are identical: beat 0.75
            // gives 75 for the drum and 3 for the wood.
            drums.Add(Drum(beat % 1f == 0f ? 62f : 84f, 0.16f, (int)(beat * 100)), beat * FightMusic.Beat, gain)
                .Add(Wood(690f, (int)(beat * 4)), beat * FightMusic.Beat, gain * 2f);
        }

        // At beat 4, with a gain of 1.1, this blow is louder than any in the loop.
        return drums.Add(Drum(58f, 0.2f), WarDrumsEnd, 1.1f).Add(Wood(690f), WarDrumsEnd, 2.2f).Room(1.2f, 0.3f).Peak(0.48f);
    });

    /// <summary>Position of the last blow of <see cref="WarDrums"/> in seconds.</summary>
    public const float WarDrumsEnd = 4 * FightMusic.Beat;

    /// <summary>
    /// D4 and E flat 4 are a semitone apart, and E flat 4 and A4 a tritone, which makes the chord
    /// harsh.
    /// </summary>
    public static readonly SoundClip Danger = SoundClip.Later("danger", 1.8f, () =>
        Blare(0.8f, D4, EFlat4, A4).Add(Drum(58f, 0.2f), gain: 0.4f).Room(0.7f, 0.25f).Loudness(-16f));

    public static readonly SoundClip Lair = SoundClip.Later("lair", 3.2f, () =>
        Growl(1.7f, 54f, 4).Add(Wave.Noise(1.4f, 8).LowPass(240f).Fade(0.2f, 0.8f), gain: 0.6f)
            .Add(Growl(1.3f, 172f, 6), 0.15f, 0.6f).Add(Swish(1.1f, 500f, 1500f, 5), 0.1f, 0.5f).Room(1.4f, 0.4f, 1f, 0.6f).Peak(0.5f));

    public static readonly SoundClip Lure = SoundClip.Later("lure", 2.2f, () =>
        Swish(0.5f, 500f, 180f, 3).Gain(0.5f).Add(Growl(0.9f, 88f, 9), 0.35f, 0.6f).Room(1f, 0.35f, 0.8f).Peak(0.42f));

    /// <summary>
    /// The tone climbs to about 1.4 times D3 at 0.9 s while its filter opens from 300 to about 2900
    /// Hz. Drum and falling swish are placed at 0.85 and 0.84 s to strike as it ends.
    /// </summary>
    public static readonly SoundClip Sign = SoundClip.Later("sign", 2.4f, () =>
        Wave.Tone(0.9f, t => D3 * (1f + 0.5f * t * t), Shape.Saw).LowPass(t => 300f + 3200f * t * t, 2f).Fade(0.5f, 0.1f).Gain(0.5f)
            .Add(Shimmer(0.9f, [A4, D5, A5, D6], 5), 0.1f, 0.5f).Add(Drum(52f, 0.25f), 0.85f, 0.9f).Add(Swish(0.6f, 2600f, 300f, 7), 0.84f, 0.6f)
            .Room(1.2f, 0.32f).Peak(0.5f));

    /// <summary>
    /// The pitch sinks from 226 Hz to about 54 Hz. The added 36 and 90 are floors that the decaying
    /// terms approach.
    /// </summary>
    public static readonly SoundClip SlowTime = SoundClip.Later("slow time", 2.6f, () =>
        Wave.Tone(1.4f, t => 190f * MathF.Exp(-t * 1.7f) + 36f).Fade(0.02f, 0.7f)
            .Add(Wave.Noise(1.3f, 2).LowPass(t => 2600f * MathF.Exp(-t * 3.6f) + 90f, 2f).Fade(0.05f, 0.6f), gain: 0.5f)
            .Room(1.3f, 0.35f, 1f, 0.6f).Peak(0.5f));

    public static readonly SoundClip Blessing = SoundClip.Later("blessing", 2.4f, () =>
        Shimmer(0.8f, [D5, F5, A5, D6], 2).Add(Horns(0.9f, D4, A4), gain: 0.25f).Room(1.4f, 0.35f, 0.8f, 0.2f).Peak(0.38f));

    /// <summary>
    /// The notes of Blessing in reverse order, under a filter that closes from 6500 Hz towards 500
    /// Hz.
    /// </summary>
    public static readonly SoundClip Fading = SoundClip.Later("fading", 2.4f, () =>
        Shimmer(0.8f, [D6, A5, F5, D5], 4).Add(Horns(0.9f, D3, F3), gain: 0.3f).LowPass(t => 6000f * MathF.Exp(-t * 2f) + 500f)
            .Room(1.4f, 0.35f, 0.8f, 0.5f).Peak(0.36f));

    public static readonly SoundClip Mastery = SoundClip.Later("mastery", 3f, () =>
        Iron(700f, 0.5f, 0.04f).Gain(0.5f).Add(Drum(70f, 0.14f), 0.02f, 0.8f).Add(Tune(0.08f, D4, A4, E5), 0.12f)
            .Add(Shimmer(0.7f, [A5, D6], 6), 0.2f, 0.35f).Room(1.5f, 0.33f, 0.9f).Peak(0.48f));

    public static readonly SoundClip Reckoning = SoundClip.Later("reckoning", 4f, () =>
        Drum(56f, 0.3f).Gain(0.7f).Add(Bell(D4, 1f), 0.01f, 0.6f).Add(Tune(0.22f, A3, D4), 0.3f, 0.9f).Room(2f, 0.35f).Peak(0.5f));

    /// <summary>Successive notes of a lute, with increasing volume.</summary>
    private static Wave Tune(float step, params ReadOnlySpan<float> notes)
    {
        var tune = Wave.Silence(0.1f);
        // Three notes get the gains 0.8, 0.9 and 1, and are panned alternately to -0.15 and 0.15.
        // Without notes the result is a tenth of a second of silence.
        for (var i = 0; i < notes.Length; i++)
            tune.Add(Lute(notes[i], 1.6f, 0.4f, i + 1), i * step, 0.7f + 0.3f * (i + 1) / notes.Length, (i % 2 - 0.5f) * 0.3f);
        return tune;
    }

    /// <summary>Horns nearby, with a hard attack.</summary>
    private static Wave Blare(float seconds, params ReadOnlySpan<float> notes)
    {
        var horns = Wave.Silence(seconds);
        foreach (var note in notes)
            horns.Add(Instruments.Horn(note, seconds));
        return horns;
    }

    /// <summary>Distant low horns.</summary>
    private static Wave Horns(float seconds, params ReadOnlySpan<float> notes)
    {
        var horns = Wave.Silence(seconds);
        foreach (var note in notes)
        {
            // Three players per note, detuned by -0.4, 0 and 0.4 percent and panned apart, sound
            // like a group instead of one horn.
            for (var player = 0; player < 3; player++)
            {
                var own = note * (1f + 0.004f * (player - 1));
                var late = 0.3f * player;
                // The filter opens from 1.5 times the note to 6 times at half the length and
                // closes again, so 100 Hz gives 150, 600 and 150 Hz. Min keeps the sine from
                // turning negative past the end.
                horns.Add(
                    Wave.Tone(seconds, t => own * (1f + 0.0035f * MathF.Sin(t * 31f + late)), Shape.Saw)
                        .LowPass(t => note * (1.5f + 4.5f * MathF.Sin(MathF.PI * MathF.Min(1f, t / seconds))), 0.9f),
                    gain: 0.3f, pan: 0.4f * (player - 1));
            }
        }

        return horns.Fade(0.09f, seconds * 0.5f);
    }
}
