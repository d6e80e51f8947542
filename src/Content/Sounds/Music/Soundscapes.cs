/*
 * Builds the ambience tracks of encounters from looped layers and from short calls with random
 * pauses. Place chooses layers by the location and night flags of the category; the other public
 * methods make rain, a curse and dialogue music. Wind, water and the curse's loop go through
 * Weather, single sounds through Calls, which turns a function of a seed into several variants
 * with their own pan. Many of those functions string short notes together with Repeat.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.BasicSounds;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Soundscapes of encounters by location and time of day: a loop, and occasional animals or people.</summary>
internal static class Soundscapes
{
    private const string Group = "Affair Ambience";

    public static AmbientTrack Place(int id, TrackCategory category, bool hasAnimals)
    {
        var isNight = category.HasFlag(TrackCategory.Night);
        var animals = isNight ? Calls("cricket", 3, 1.6f, Cricket, 0.05f, new(0.2f, 2f)) : Calls("bird", 5, 1.8f, Bird, 0.11f, new(1f, 5f));
        var callers = isNight ? Calls("owl", 2, 2.6f, Owl, 0.14f, new(7f, 18f)) : Calls("crow", 2, 2f, Crow, 0.1f, new(9f, 22f));
        // Only these three flags count here, and a category without any of them gets the grass.
        // The forest holds the same animals twice, so that their calls can overlap.
        AmbientLayer[] layers = (category & (TrackCategory.Forest | TrackCategory.Urban | TrackCategory.Beach)) switch
        {
            TrackCategory.Forest => [.. Air("leaves", 1500f, 0.1f), animals, animals, callers, Calls("branch", 2, 1.4f, Creak, 0.1f, new(8f, 20f))],
            TrackCategory.Urban =>
            [
                .. Air("alley", 300f, 0.22f),
                Calls("shutter", 2, 1.4f, Creak, 0.12f, new(5f, 14f)),
                isNight ? Calls("dog", 2, 2f, Dog, 0.1f, new(6f, 16f)) : Calls("smithy", 2, 3f, Smithy, 0.08f, new(3f, 9f)),
            ],
            TrackCategory.Beach => [.. Weather.Water(Group, 0.22f), callers],
            _ => [.. Air("grass", 620f, 0.18f), animals, callers],
        };
        // The animal layers are kept in variables above so that they can be taken out here. Except
        // compares by equality, so both copies in the forest go. The town list has neither layer
        // and stays as it is.
        return new()
        {
            ID = id,
            Name = category.ToString(),
            Category = category,
            LayersToPlay = hasAnimals ? layers : [.. layers.Except([animals, callers])],
        };
    }

    /// <summary>Rain during an encounter, where the map's is muted. Dry weather has no sound of its own there.</summary>
    /// <param name="volume">Relative to the map's.</param>
    public static AmbientTrack Rain(int id, TrackCategory category, string onMap, float volume = 1f) => new()
    {
        ID = id,
        Name = category.ToString(),
        Category = category,
        LayersToPlay =
        [
            .. ((AmbientTrack)Soundtrack.Make(onMap)).LayersToPlay.Select(layer => layer with
            {
                AudioMixerGroup = Group,
                Clips = [.. layer.Clips.Select(clip => clip with { Volume = clip.Volume * volume })],
            }),
        ],
    };

    /// <summary>A soundscape for curses, with two notes a semitone apart.</summary>
    public static AmbientTrack Curse(int id, TrackCategory category, float root) => new()
    {
        ID = id,
        Name = "curse",
        Category = category,
        LayersToPlay =
        [
            Weather.Ground(
                $"curse at {root:0} Hz",
                () => Instruments.Strings(root, 9f, 6f).Add(Instruments.Strings(root * 1.0595f, 9f, 6f), gain: 0.7f).Cut(9f, 0.01f).Loop(2f),
                0.14f,
                "Misc/S01MQ04_Curse"),
        ],
    };

    /// <summary>Music for dialogues: single chords of a lute.</summary>
    public static AmbientTrack Talk(int id, TrackCategory category)
    {
        float[][] chords = [[D3, A3, D4, F4], [C3, G3, C4, E4], [F3, C4, F4, A4], [A2, A3, C4, E4]];
        // Seeds count from 1, so seed 1 is the D minor chord. Its notes are struck at 0, 0.4, 0.8
        // and 1.2 seconds.
        var layer = Calls("talk", chords.Length, 4.5f, seed => chords[seed - 1].Index().Aggregate(
            Wave.Silence(1f), (chord, note) => chord.Add(Lute(note.Item, 2.4f), note.Index * 0.4f)), 0.25f, new(0.2f, 1.5f));
        // Calls varies the pitch by up to 6%, about a semitone, which would put the chords out of
        // tune, so it is fixed at 1 here.
        var inTune = layer with { AudioMixerGroup = "Music", Clips = [.. layer.Clips.Select(clip => clip with { Pitch = 1f })] };
        return new() { ID = id, Name = "talk", Category = category, LayersToPlay = [inTune] };
    }

    /// <summary>
    /// The pitch also serves as the noise seed, so places with different pitches get different
    /// noise. The fade of 1 second replaces the 3 of Weather.Ground.
    /// </summary>
    private static IEnumerable<AmbientLayer> Air(string name, float hertz, float volume) =>
        Weather.Winds(name, hertz, volume, (int)hertz, Group).Select(layer => layer with { FadeInTime = 1f });

    /// <summary>
    /// Each variant gets its echo and is then brought to the same peak, so that volume sets how
    /// loud it is. The pans change sides: about 0.4, -0.6 and 0.48 for the first three.
    /// </summary>
    private static AmbientLayer Calls(string name, int variants, float seconds, Func<int, Wave> make, float volume, RangedFloat pause) =>
        new(Group, [.. SoundClip.Variants(name, variants, seconds, seed => make(seed).Room(0.9f, 0.4f, 0.9f).Peak(0.5f)).Select(
            (clip, index) => new AmbientClip(clip)
            {
                Volume = volume,
                StereoPan = 0.6f * MathF.Sin((index + 1) * 2.4f),
                Pitch = new(0.94f, 1.06f),
            })])
        {
            RandomInterval = pause,
        };

    /// <summary>
    /// Starts copy i at i * every seconds. The short silence grows as copies are added, and they
    /// may overlap or leave gaps.
    /// </summary>
    private static Wave Repeat(int times, float every, Func<int, Wave> make) =>
        Enumerable.Range(0, times).Aggregate(Wave.Silence(0.1f), (all, i) => all.Add(make(i), i * every));

    /// <summary>
    /// Higher seeds sing more and faster: seed 1 gives 3 chirps 0.18 seconds apart, seed 5 gives 7
    /// at 0.1. The interval would reach zero at seed 10.
    /// </summary>
    private static Wave Bird(int seed) => Repeat(2 + seed, 0.2f - 0.02f * seed, i =>
    {
        var hertz = 2500f + 230f * seed + 320f * MathF.Sin(i * seed * 1.7f);
        var slide = seed % 2 == 0 ? 4f : -3f;
        return Wave.Tone(0.085f, t => hertz * (1f + slide * t + 0.03f * MathF.Sin(t * 420f))).Fade(0.015f, 0.04f);
    });

    private static Wave Cricket(int seed) =>
        Repeat(3, 0.3f + 0.03f * seed, _ => Repeat(4, 0.03f, _ => Wave.Tone(0.018f, 4100f + 180f * seed).Fade(0.005f, 0.009f)));

    /// <summary>
    /// There are 1 + seed hoots, so the one where i equals seed is the last, and it is the long
    /// one.
    /// </summary>
    private static Wave Owl(int seed) => Repeat(1 + seed, 0.5f, i =>
        Wave.Tone(i == seed ? 0.6f : 0.25f, t => 410f - 20f * i - 50f * t).Fade(0.06f, 0.16f));

    private static Wave Crow(int seed) => Repeat(1 + seed, 0.38f, i =>
        Wave.Tone(0.24f, t => 470f - 25f * i - 420f * t + 35f * MathF.Sin(t * 480f), Shape.Square).BandPass(1450f, 2f).Fade(0.02f, 0.1f));

    private static Wave Dog(int seed) => Repeat(1 + seed, 0.34f, i =>
        Wave.Tone(0.14f, t => 330f - 900f * t, Shape.Square).Add(Wave.Noise(0.14f, i + 1)).BandPass(720f, 2f).Fade(0.01f, 0.08f));

    /// <summary>
    /// Pulses this slow, 46 to 79 per second for seed 1, are heard as a rattle, which the narrow
    /// band turns into creaking wood.
    /// </summary>
    private static Wave Creak(int seed) =>
        Wave.Tone(0.55f, t => 34f + 12f * seed + 60f * t, Shape.Square).BandPass(t => 640f + 300f * t, 7f).Fade(0.15f, 0.2f);

    private static Wave Smithy(int seed) => Repeat(2 + seed, 0.55f, i => Iron(1080f + 40f * (i % 2), 0.4f, 0.05f, seed + i)).LowPass(2600f);
}
