using MorvaneWorld.Audio;
using MorvaneWorld.Content.Enviro;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Sound;

namespace MorvaneWorld.Tests.Content.Sounds;

public sealed class MixTests : IDisposable
{
    private readonly Host host = new(new ManualTime());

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
        var samples = Render(((LoopTrack)Soundtrack.Make(name)).Layer.Loop.ClipToPlay);
        Assert.InRange(Level(samples[^960..]) - Level(samples), -20, 10);
    }

    [Fact]
    public void Hits_and_parries_are_audible_over_monsters_on_small_speakers()
    {
        var cry = new[] { "gravegnaw_attack", "pale_tenant_taunt", "sexton_maw_wounded" }.Max(Loudness);
        Assert.All(["sword_hit_flesh", "sword_hit_hard", "parry"], name => Assert.InRange(Loudness(name) - cry, -1, 5));
        Assert.True(Loudness("sword_hit_critical") > Loudness("sword_hit_flesh") + 1);
    }

    [Theory]
    [InlineData("monster_falls")]
    [InlineData("sign_push")]
    [InlineData("senses_pulse")]
    [InlineData("sword_hit_critical")]
    public void Low_sounds_have_overtones(string name)
    {
        var samples = Render(ClipOf(name));
        Assert.InRange(Level(samples) - Level(Above(200, samples)), 0, 10);
    }

    [Theory]
    [InlineData("shore")]
    [InlineData("rain")]
    [InlineData("clouds")]
    public void Night_music_is_louder_than_water_and_weather(string name)
    {
        // Both groups have the same volume.
        var music = Level(Above(500, Render(((LoopTrack)Soundtrack.Make("night")).Layer.Loop.ClipToPlay)));
        var noise = ((AmbientTrack)Soundtrack.Make(name)).LayersToPlay.Select(layer => layer.Clips[0])
            .Sum(clip => Math.Pow(10, Level(Above(500, Render(clip.ClipToPlay))) / 10) * clip.Volume * clip.Volume);
        Assert.InRange(music - 10 * Math.Log10(noise), 1, 15);
    }

    private static SoundClip ClipOf(string name) => ((ComplexAudioEvent)SoundAssets.Find(name)!).Variants[0];

    /// <summary>Returns the level of the loudest tenth of a second, above 200 Hz.</summary>
    private double Loudness(string name)
    {
        var samples = Above(200, Render(ClipOf(name)));
        return Enumerable.Range(0, (samples.Length - 4800) / 480).Max(i => Level(samples[(i * 480)..(i * 480 + 4800)]));
    }

    /// <summary>The left channel.</summary>
    private float[] Render(SoundClip clip)
    {
        clip.Prepare().Wait();
        var source = new SceneObject(clip.Name).Add<SoundSource>();
        source.Clip = clip;
        source.Play();
        var stereo = new float[(int)(clip.Length * SoundClip.Rate) * 2];
        host.Sound.Pull(stereo);
        source.Stop();
        host.Sound.Pull(new float[4096]);
        return [.. stereo.Where((_, i) => i % 2 == 0)];
    }

    private static double Level(float[] samples) => 10 * Math.Log10(samples.Average(sample => sample * sample));

    /// <summary>A high pass of 12 dB per octave.</summary>
    private static float[] Above(float hertz, float[] samples)
    {
        float step = 2 * MathF.Sin(MathF.PI * hertz / SoundClip.Rate), low = 0, band = 0;
        return Array.ConvertAll(samples, sample =>
        {
            low += step * band;
            var high = sample - low - 1.414f * band;
            band += step * high;
            return high;
        });
    }
}
