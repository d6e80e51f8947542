/*
 * Renders sounds through the game's mixer and compares their levels, so that a change to a clip, a
 * volume or a mixer group that upsets the balance fails here. The path is the same throughout:
 * helpers turn names into clips, Record plays them on the host and pulls the stereo samples, and
 * Meter turns these into decibels, often after OnPhone has removed the low frequencies. The limits
 * are differences between two recordings unless a test needs an absolute level. The host is shared
 * by the recordings of a test, so Record silences its sources before it returns.
 */
using MorvaneWorld.Content.Audio;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Enviro;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Content.Startup;
using MorvaneWorld.Dialogues;

namespace MorvaneWorld.Tests.Content.Sounds;

/// <summary>Plays the sounds of a scene through the game's mixer groups, and measures the result.</summary>
public sealed class MixTests : IDisposable
{
    private readonly Host host = new(new ManualTime());

    /// <summary>
    /// The groups must exist before Record looks them up by name.
    /// </summary>
    public MixTests() => host.Sound.Configure(AudioFeature.Mixer);

    public void Dispose() => host.Dispose();

    [Fact]
    public void Every_location_has_soundscapes_for_day_and_night() => Assert.All(
        from place in Places.All.Keys
        from time in new[] { TrackCategory.Day, TrackCategory.Night }
        select TrackCategory.Enviro | Backgrounds.SoundOf(place) | time,
        wanted => Assert.Contains(Soundtrack.Tracklist.TrackReferences, track => track.Category == wanted));

    [Theory]
    [InlineData("day")]
    [InlineData("night")]
    [InlineData("fight")]
    [InlineData("epic_fight")]
    public void Music_loops_without_a_gap(string name)
    {
        var samples = Record(MusicOf(name));
        // The last 1920 floats are 960 stereo frames, or 20 ms. Silence there would lie far more
        // than 20 dB below the average of the track.
        Assert.InRange(Meter.Loudness(samples[^1920..]) - Meter.Loudness(samples), -20, 10);
    }

    [Fact]
    public void Hits_and_parries_are_audible_over_monsters_on_phones()
    {
        var cry = new[] { "gravegnaw_attack", "pale_tenant_taunt", "sexton_maw_wounded" }.Max(LoudnessOnPhone);
        Assert.All(["sword_hit_flesh", "sword_hit_hard", "parry"], name => Assert.InRange(LoudnessOnPhone(name) - cry, 0, 9));
    }

    [Theory]
    [InlineData("sword_swing", "sword_hit_flesh")]
    [InlineData("sword_swing", "sword_hit_hard")]
    [InlineData("sword_swing_strong", "sword_hit_flesh", "sword_hit_strong")]
    public void Hits_stand_out_from_swings_on_phones(string swing, params string[] hits)
    {
        // The index of the float at 0.2 s: 48,000 / 5 * 2 = 19,200, matching the At of the hits.
        // The part before it holds only the swing, the part after it the hits and what is left of
        // the swing.
        const int landing = SoundClip.Rate / 5 * 2;
        var sounds = hits.Select(hit => new Sound(ClipOf(hit), "Interactions", At: 0.2f)).Prepend(new Sound(ClipOf(swing), "Interactions"));
        var recording = Meter.OnPhone(Record([.. sounds]));
        Assert.InRange(Meter.Loudest(recording[landing..]) - Meter.Loudest(recording[..landing]), 8, 14);
    }

    [Fact]
    public void Warnings_are_audible_on_phones()
    {
        Assert.True(LoudnessOnPhone("monster_wind_up") > -20);
        var horn = SoundBook.Events.First(pair => pair.AudioEventTag == AudioEventTag.CombatWarning).AudioEvent;
        Assert.True(Meter.Loudest(Meter.OnPhone(Record(new Sound(ClipOf(horn), horn.AudioMixerGroupName)))) > -20);
    }

    [Fact]
    public void Speech_is_audible_over_its_music_on_phones()
    {
        var chords = ((AmbientTrack)Soundtrack.Make("talk")).LayersToPlay.Single();
        var music = Record(new Sound(chords.Clips[0].ClipToPlay, chords.AudioMixerGroup, Volume: chords.Clips[0].Volume));
        // The lowest voice.
        var syllables = DialogCast.Rigged(Cast.Ferryman)().Require<DialogActorReferencesKeeper>().Vowels;
        // The array holds two sets of vowels one after the other. Even syllables use the first set
        // and odd ones the second, so vowel 3 at index 1 is found at 3 + VowelCount.
        var line = new Speech("The rope was dry, the boat was gone, and the bell had been rung from below.").Syllables
            .Select((syllable, i) =>
                new Sound(syllables[syllable.Vowel + i % 2 * Syllable.VowelCount], "VO/Affair VO", syllable.Start, syllable.Strength));
        Assert.InRange(Meter.Loudness(Meter.OnPhone(Record([.. line]))) - Meter.Loudness(Meter.OnPhone(music)), 8, 16);
    }

    [Theory]
    [InlineData("monster_falls")]
    [InlineData("sign_push")]
    [InlineData("player_defeated")]
    [InlineData("senses_in")]
    [InlineData("senses_pulse")]
    [InlineData("sword_hit_critical")]
    public void Low_sounds_have_overtones(string name)
    {
        var samples = Record(new Sound(ClipOf(name), "Interactions"));
        // The phone filter falls by about 24 dB per octave. A pure tone at 112 Hz, two octaves
        // below its cutoff, would lose about 48 dB, so staying within 13 needs content higher up.
        Assert.InRange(Meter.Loudest(samples) - Meter.Loudest(Meter.OnPhone(samples)), 0, 13);
    }

    [Theory]
    [InlineData("day", "clouds")]
    [InlineData("day", "rain")]
    [InlineData("night", "clear")]
    public void Weather_is_audible_below_the_music(string music, string weather) => Assert.InRange(
        Meter.Loudness(Meter.OnPhone(Record(MusicOf(music)))) - Meter.Loudness(Meter.OnPhone(Record(AirOf(weather)))), 3, 14);

    [Theory]
    [InlineData("footstep", 0.5, 4)]
    [InlineData("hoof", -1.5, 2)]
    public void Steps_are_audible_over_music_and_weather_on_phones(string name, double least, double most)
    {
        var steps = (ComplexAudioEvent)SoundAssets.Find(name)!;
        var volume = (steps.VolumeMultiplier.MinValue + steps.VolumeMultiplier.MaxValue) / 2;
        // Each variant is played at the middle of the volume range and judged by its loudest 20
        // ms, since a step is too short for a longer window. The average of the variants is
        // compared with the background.
        var step = steps.Variants.Average(clip => Meter.Loudest(Meter.OnPhone(Record(new Sound(clip, steps.AudioMixerGroupName, Volume: volume))), 0.02));
        var rest = Meter.Loudness(Meter.OnPhone(Record([MusicOf("day"), .. AirOf("clouds")])));
        Assert.InRange(step - rest, least, most);
    }

    [Fact]
    public void Nobody_on_the_map_is_louder_than_its_music()
    {
        var music = Meter.Loudest(Record(MusicOf("day")), 0.4);
        // Voices are taken at their highest random volume, so even the loudest one stays at least
        // 5 dB below the music.
        Assert.All(Cast.All.Select(CastVoices.OnMap).Cast<ComplexAudioEvent>(), sound => Assert.All(sound.Variants, clip =>
            Assert.InRange(
                Meter.Loudest(Record(new Sound(clip, sound.AudioMixerGroupName, Volume: sound.VolumeMultiplier.MaxValue)), 0.4) - music, -20, -5)));
    }

    [Fact]
    public void Scenes_are_about_equally_loud()
    {
        // Twenty blows at intervals of 1.5 s, each with its hit 0.2 s after the swing; the last
        // hit starts at 28.7 s.
        var blows = Enumerable.Range(0, 20).SelectMany(second => new[]
        {
            new Sound(ClipOf("sword_swing"), "Interactions", At: second * 1.5f),
            new Sound(ClipOf("sword_hit_flesh"), "Interactions", At: second * 1.5f + 0.2f),
        });
        var levels = new Dictionary<string, double>
        {
            ["map"] = Meter.Loudness(Record([MusicOf("day"), .. AirOf("clouds")])),
            ["map at night"] = Meter.Loudness(Record([MusicOf("night"), .. AirOf("clear")])),
            ["fight"] = Meter.Loudness(Record([MusicOf("fight"), .. AirOf("street_day"), .. blows])),
            ["start"] = Meter.Loudest(Record(new Sound(LoadingScreenTemplate.MakeSound(), "Master")), 0.4),
        };
        Assert.True(levels.Values.Max() - levels.Values.Min() < 5, string.Join(", ", levels.Select(pair => $"{pair.Key} {pair.Value:0.0}")));
    }

    [Fact]
    public void The_loudest_moment_does_not_clip()
    {
        string[] names = ["bomb_explosion", "sword_hit_critical", "finisher", "sign_push", "parry_perfect", "player_hit"];
        // The effects start 50 ms apart, from 0 to 0.25 s, so that they overlap on top of the
        // music.
        Sound[] sounds = [MusicOf("epic_fight"), .. names.Select((name, i) => new Sound(ClipOf(name), "Interactions", i * 0.05f))];
        Assert.InRange(Meter.TruePeak(Record(sounds)), -3, -1);
    }

    private static SoundClip ClipOf(string name) => ClipOf(SoundAssets.Find(name)!);

    /// <summary>
    /// Takes the first variant, so a recording does not depend on a random choice. The cast fails
    /// for other kinds of audio event.
    /// </summary>
    private static SoundClip ClipOf(BaseAudioEvent sound) => ((ComplexAudioEvent)sound).Variants[0];

    private static Sound MusicOf(string name)
    {
        var layer = ((LoopTrack)Soundtrack.Make(name)).Layer;
        return new(layer.Loop.ClipToPlay, layer.AudioMixerGroup);
    }

    /// <summary>
    /// Layers with a random interval are left out, because they sound only now and then; the
    /// continuous ones remain.
    /// </summary>
    private static Sound[] AirOf(string name) =>
    [
        .. ((AmbientTrack)Soundtrack.Make(name)).LayersToPlay.Where(layer => layer.RandomInterval is null)
            .Select(layer => new Sound(layer.Clips[0].ClipToPlay, layer.AudioMixerGroup, Volume: layer.Clips[0].Volume)),
    ];

    private double LoudnessOnPhone(string name) => Meter.Loudest(Meter.OnPhone(Record(new Sound(ClipOf(name), "Interactions"))));

    /// <summary>Records until the first sound ends. Shorter ones without a start time are repeated.</summary>
    private float[] Record(params Sound[] sounds)
    {
        Task.WaitAll(sounds.Select(sound => sound.Clip.Prepare()));
        // Lasts until the latest end, start time included: a clip of 3 s that starts at 1 s needs
        // 4 s, or 384,000 floats.
        var stereo = new float[(int)(sounds.Max(sound => sound.At + sound.Clip.Length) * SoundClip.Rate) * 2];
        var left = sounds.OrderBy(sound => sound.At).ToList();
        var playing = new List<SoundSource>();
        // Ten milliseconds of stereo. Sources start only between blocks, so a start is delayed to
        // the next boundary: 0.225 s becomes 0.23 s.
        const int block = 480 * 2;
        for (var done = 0; done < stereo.Length; done += block)
        {
            // The list is sorted by start time, so looking at its head is enough. Several sounds
            // can be due in the same block.
            while (left.Count > 0 && left[0].At * SoundClip.Rate * 2 <= done)
            {
                var source = new SceneObject(left[0].Clip.Name).Add<SoundSource>();
                source.Clip = left[0].Clip;
                source.Group = host.Sound.FindGroup(left[0].Group);
                source.Volume = left[0].Volume;
                // Only clips over 5 s repeat, and only in a mix. Effects stay single, and a track
                // recorded alone ends where its clip ends.
                source.Loop = left[0].Clip.Length > 5 && sounds.Length > 1;
                source.Play();
                playing.Add(source);
                left.RemoveAt(0);
            }

            host.Sound.Pull(stereo.AsSpan(done, Math.Min(block, stereo.Length - done)));
        }

        playing.ForEach(source => source.Stop());
        // Pulls another quarter of a second and drops it, so that the stopped sources do not sound
        // in the next recording on this host.
        host.Sound.Pull(new float[SoundClip.Rate / 2]);
        return stereo;
    }

    private readonly record struct Sound(SoundClip Clip, string Group, float At = 0f, float Volume = 1f);
}
