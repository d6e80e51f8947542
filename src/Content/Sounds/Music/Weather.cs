/*
 * Builds the map's ambience tracks, and supplies wind, water and loops to Soundscapes. The public
 * methods combine layers: Ground wraps an endless loop, while Water and Storm also add clips with
 * random pauses. The private methods synthesise the sounds that these clips ask for. A loop is
 * made longer than its clip, since Loop uses up the given seconds at the seam: Wind(13f) ends with
 * Loop(2f) and fills the 11 seconds declared in Winds. These numbers must be changed together.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.BasicSounds;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Ambient sounds of the map by weather: looped noise and random single sounds.</summary>
internal static class Weather
{
    private const string Group = "Map Ambience";

    /// <summary>
    /// Stronger wind is both higher and louder: strength 0 gives 240 Hz at volume 0.14, strength 1
    /// gives 400 Hz at 0.26. The ID is the noise seed.
    /// </summary>
    public static AmbientTrack Breeze(int id, string name, TrackCategory category, float strength) =>
        Track(id, name, category, Winds(name, 240f + 160f * strength, 0.14f + 0.12f * strength, id));

    public static AmbientTrack Rain(int id, string name, TrackCategory category, float strength) =>
        Track(id, name, category, [.. Shower(name, strength, 0.07f + 0.045f * strength, id)]);

    public static AmbientTrack Storm(int id, TrackCategory category) => Track(id, "storm", category,
    [
        .. Shower("storm", 1f, 0.12f, id),
        .. Winds("storm", 420f, 0.2f, id),
        new AmbientLayer(Group, new AmbientClip(SoundClip.Later("thunder 1", 6f, () => Thunder(3))) { Pitch = new(0.8f, 1.1f), Volume = 0.4f },
            new AmbientClip(SoundClip.Later("thunder 2", 6f, () => Thunder(8))) { Pitch = new(0.8f, 1.1f), Volume = 0.28f })
        {
            RandomInterval = new RangedFloat(9f, 30f),
        },
    ]);

    public static AmbientTrack Shore(int id, TrackCategory category) => Track(id, "shore", category, Water(Group, 0.15f));

    /// <summary>Two layers of single waves, which overlap randomly.</summary>
    public static AmbientLayer[] Water(string group, float volume)
    {
        AmbientClip[] waves =
        [
            .. Enumerable.Range(0, 5)
                .Select(i => new AmbientClip(SoundClip.Later($"wave {i + 1}", 3.2f + 0.45f * i, () => Surge(3.2f + 0.45f * i, i)))
            {
                Volume = volume * (0.75f + 0.25f * (i % 2)),
                Pitch = new(0.85f, 1.1f),
                StereoPan = 0.4f * (i % 3 - 1),
            }),
        ];
        return
        [
            Ground("water", () => Wave.Noise(8f, 9).LowPass(520f).Add(Bubbles(7.5f, 18, 600f, 4), gain: 0.03f).Loop(1f), volume * 0.4f, group),
            new(group, waves) { RandomInterval = new RangedFloat(0f, 0.8f) },
            new(group, waves) { RandomInterval = new RangedFloat(1f, 4f) },
        ];
    }

    /// <summary>The soundscape of senses mode.</summary>
    public static AmbientTrack Senses(int id, TrackCategory category) => Track(id, "senses", category,
        new AmbientLayer("Ambience",
            new AmbientClip(
                SoundClip.Later("senses hum", 8f, Hum))
            { IsLoop = true, Volume = 0.7f })
        { FadeInClips = true, FadeInTime = 1.2f });

    /// <summary>Two loops of different lengths, so that the wind repeats itself only after three minutes.</summary>
    public static AmbientLayer[] Winds(string name, float hertz, float volume, int seed, string group = Group) =>
    [
        Ground($"{name} wind", () => Wind(13f, hertz, seed), volume, group, 11f),
        Ground($"{name} gusts", () => Wind(19f, hertz * 1.6f, seed + 40), volume * 0.7f, group, 17f),
    ];

    /// <param name="make">Creates a loop.</param>
    /// <param name="seconds">Length of the loop.</param>
    public static AmbientLayer Ground(string name, Func<Wave> make, float volume, string group = Group, float seconds = 7f) =>
        new(group, new AmbientClip(SoundClip.Later(name, seconds, () => make().Peak(0.5f))) { IsLoop = true, Volume = volume })
        {
            FadeInClips = true,
            FadeInTime = 3f,
            StartAtRandomTime = true,
        };

    public static Wave Wind(float seconds, float hertz, int seed)
    {
        // Each side has its own noise, as seed * 2 + side differs between neighbouring seeds too,
        // and its own phase, so gusts move between the ears. The gain stays between 0.3 and 1.
        Wave Side(int side) => Wave.Noise(seconds, seed * 2 + side)
            .BandPass(t => hertz * (1f + 0.45f * MathF.Sin(t * 0.9f + side * 2f) + 0.2f * MathF.Sin(t * 2.3f + side)), 1.3f)
            .Gain(t => 0.65f + 0.35f * MathF.Sin(t * 0.7f + side * 2f));
        return Wave.Silence(seconds).Add(Side(0), pan: -1f).Add(Side(1), pan: 1f).Loop(2f);
    }

    private static AmbientTrack Track(int id, string name, TrackCategory category, params AmbientLayer[] layers) =>
        new() { ID = id, Name = name, Category = category, LayersToPlay = layers };

    /// <summary>Falling rain, and single drops that hit something close by.</summary>
    private static AmbientLayer[] Shower(string name, float strength, float volume, int seed) =>
    [
        Ground($"{name} rain", () => Falling(12f, strength, seed), volume, seconds: 11f),
        Ground($"{name} drops", () => Drops(17f, strength, seed), volume * 1.6f, seconds: 16f),
    ];

    private static Wave Falling(float seconds, float strength, int seed)
    {
        // Hiss above 900 Hz, which gets brighter and louder with strength, over a low rumble that
        // disappears at strength 0. The offset of 50 gives the rumble a different noise.
        Wave Side(int side) =>
            Wave.Noise(seconds, seed * 2 + side).HighPass(900f).LowPass(3500f + 4500f * strength).Gain(0.12f + 0.2f * strength)
                .Add(Wave.Noise(seconds, seed * 2 + side + 50).LowPass(500f).Gain(0.25f * strength));
        return Wave.Silence(seconds).Add(Side(0), pan: -1f).Add(Side(1), pan: 1f).Loop(1f);
    }

    private static Wave Drops(float seconds, float strength, int seed)
    {
        // Each drop takes five numbers in a fixed order: pitch, half-life, time, gain and pan. One
        // more call in the loop would change all later drops. At strength 1, 17 seconds hold 459
        // drops.
        var random = new Random(seed);
        var drops = Wave.Silence(seconds);
        for (var i = 0; i < seconds * (9f + 18f * strength); i++)
        {
            var hertz = 900f + 3200f * random.NextSingle();
            var halfLife = 0.003f + 0.006f * random.NextSingle();
            // Drops end before the last second, which leaves room for the echo and the seam. The
            // cube favours quiet ones: a draw of 0.5 gives a gain of 0.15.
            drops.Add(Wave.Tone(0.06f, t => hertz * (1f + 8f * t)).Swell(0.0008f, halfLife), random.NextSingle() * (seconds - 1.1f),
                0.05f + 0.8f * MathF.Pow(random.NextSingle(), 3f), random.NextSingle() * 2f - 1f);
        }

        // The echo can outlast the wave, so it is cut back to its length before looping.
        return drops.Room(0.3f, 0.2f, 0.4f).Cut(seconds, 0.05f).Loop(1f);
    }

    private static Wave Thunder(int seed)
    {
        var random = new Random(seed);
        var thunder = Wave.Noise(0.5f, seed).LowPass(t => 3200f * MathF.Exp(-t * 9f) + 120f).Swell(0.004f, 0.07f);
        // Nine rumbles follow the crack, starting at 0.1 to 2.9 seconds. Their gain may exceed 1,
        // because the low filter removes much of the noise and Peak levels the sum.
        for (var i = 0; i < 9; i++)
            thunder.Add(Wave.Noise(1.6f, seed + i).LowPass(90f + 120f * random.NextSingle()).Fade(0.1f, 1.2f),
                0.1f + 2.8f * random.NextSingle(), 0.6f + 1.6f * random.NextSingle(), random.NextSingle() - 0.5f);
        return thunder.Room(2.5f, 0.5f, 1f, 0.7f).Peak(0.6f);
    }

    /// <summary>
    /// The filter opens from 350 to 2050 Hz at the middle and closes again. Cubed, the sine stays
    /// low for longer: 951 Hz at a quarter of the time.
    /// </summary>
    private static Wave Surge(float seconds, int seed) =>
        Wave.Noise(seconds, seed + 1).LowPass(t => 350f + 1700f * MathF.Pow(MathF.Abs(MathF.Sin(MathF.PI * t / seconds)), 3f))
            .Fade(seconds * 0.5f, seconds * 0.45f).Peak(0.5f);

    /// <summary>
    /// The parts are laid out over 9 seconds, and Loop(1f) leaves 8, which is four heartbeats of 2
    /// seconds, so the pulse goes on evenly across the seam. Wind starts from 11 because it loses 2
    /// in its own loop.
    /// </summary>
    private static Wave Hum()
    {
        var hum = Wave.Silence(9f);
        // Four heartbeats.
        for (var beat = 0; beat < 4; beat++)
            hum.Add(Drum(46f, 0.09f), beat * 2f, 0.8f).Add(Drum(42f, 0.09f), beat * 2f + 0.34f, 0.55f);
        return hum.Add(Wind(11f, 520f, 4), gain: 0.25f)
            .Add(Instruments.Strings(Notes.D2, 9f, 6f).Gain(0.5f))
            .Loop(1f).Peak(0.45f);
    }
}
