/*
 * Checks that the game's sounds are complete and technically sound. The first two tests only look
 * up tags and addresses; the other two prepare clips, play each through the mixer of a fresh host
 * and inspect the samples. Preparation has to finish before Play, which pulls the output at once.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Sounds;

namespace MorvaneWorld.Tests.Content.Sounds;

public class SoundBookTests
{
    [Fact]
    public void Every_tag_has_a_sound() =>
        Assert.Equal(Enum.GetValues<AudioEventTag>(), SoundBook.Events.Select(pair => pair.AudioEventTag).Order());

    [Fact]
    public void Every_monster_has_all_sounds()
    {
        var table = new AssetTable();
        SoundAssets.AddTo(table);
        foreach (var monster in CreatureLibrary.Names)
            Assert.All(
                Enum.GetValues<MonsterSound>(),
                sound => Assert.True(table.Contains(SoundAssets.AddressOf(monster, sound)), $"{monster} {sound}"));
    }

    /// <summary>They are cached by name.</summary>
    [Fact]
    public async Task Clips_with_the_same_name_are_identical()
    {
        var tracks = Soundtrack.Tracklist.TrackReferences.Select(track => Soundtrack.Make(Path.GetFileNameWithoutExtension(track.Address)));
        var clips = SoundBook.Clips
            .Concat(SoundAssets.Names.Select(SoundAssets.Find).OfType<ComplexAudioEvent>().SelectMany(audio => audio.Variants))
            .Concat(tracks.OfType<AmbientTrack>().SelectMany(track => track.LayersToPlay).SelectMany(layer => layer.Clips)
                .Select(clip => clip.ClipToPlay));
        // Distinct first removes repeated uses of the same clip object, so a group of two or more
        // means separate clips under one name.
        var shared = clips.Distinct().GroupBy(clip => clip.Name).Where(group => group.Count() > 1).ToArray();
        await Task.WhenAll(shared.SelectMany(group => group).Select(clip => clip.Prepare()));
        using var host = new Host(new ManualTime());
        // The sum of absolute samples serves as a fingerprint. It is compared exactly, so clips of
        // one name must render to the same total.
        Assert.All(shared, group => Assert.Single(group.Select(clip => Play(host, clip).Sum(MathF.Abs)).Distinct()));
    }

    [Fact]
    public async Task Every_clip_is_audible_without_clipping_and_ends_silently()
    {
        // All sounds of the interface, and one sound per type of voice.
        var clips = SoundBook.Clips
            .Concat(
                new[] { "parry", "sword_hit_flesh", "bomb_explosion", "footstep", "gravegnaw_attack", "cellar_clicker_death", "pale_tenant_taunt" }
                .SelectMany(name => ((ComplexAudioEvent)SoundAssets.Get(name)).Variants))
            .ToArray();
        await Task.WhenAll(clips.Select(clip => clip.Prepare()));
        using var host = new Host(new ManualTime());
        foreach (var clip in clips)
        {
            var samples = Play(host, clip);
            Assert.True(samples.Max(MathF.Abs) is > 0.2f and < 0.8f, $"\"{clip.Name}\" is {samples.Max(MathF.Abs)} loud.");
            // The last 20 floats are ten stereo frames; a sound cut off above this level would
            // click.
            Assert.True(samples[^20..].Max(MathF.Abs) < 0.003f, $"\"{clip.Name}\" ends with a click.");
        }
    }

    private static float[] Play(Host host, SoundClip clip)
    {
        var source = new SceneObject(clip.Name).Add<SoundSource>();
        source.Clip = clip;
        source.Play();
        // The mixer's output lags by Latency frames. That many are pulled in addition and cut from
        // the front, so a clip of 1 s returns 96,000 floats that begin with its first sample.
        var samples = new float[((int)(clip.Length * SoundClip.Rate) + Mixer.Latency) * 2];
        host.Sound.Pull(samples);
        return samples[(Mixer.Latency * 2)..];
    }
}
