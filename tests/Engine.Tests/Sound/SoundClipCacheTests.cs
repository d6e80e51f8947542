/*
 * Checks that synthesised clips are stored on disk, reused when they fit, and made again when the
 * stored file does not. Each test has its own folder, which the constructor sets as the static
 * cache and Dispose takes away again. Clips are made under one fixed name, so they compete for the
 * same cache file, and a counter inside the recipe shows how often synthesis really ran.
 */
using MorvaneWorld.Engine.Files;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Tests.Engine.Sound;

/// <summary>The cache is static, so no other test in this project may synthesise clips.</summary>
public sealed class SoundClipCacheTests : IDisposable
{
    private readonly TestFolder folder = new();
    /// <summary>
    /// Counts the runs of the recipe; a clip taken from the cache leaves it unchanged.
    /// </summary>
    private int recipes;

    public SoundClipCacheTests() => SoundClip.Cache = new FileCache(folder.File("sounds"), "1");

    public void Dispose()
    {
        // Comes before the folder is removed, so that the static cache does not go on pointing to
        // it.
        SoundClip.Cache = null;
        folder.Dispose();
    }

    /// <summary>
    /// The pan of 0.5 covers a clip whose two channels differ.
    /// </summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(0.5f)]
    public async Task Cached_clip_plays_the_same_samples_without_synthesis(float pan)
    {
        var made = Play(await Make(0.2f, pan));
        // Rules out that both clips are merely silent and therefore equal.
        Assert.Contains(made, sample => sample > 0.1f);
        Assert.Equal(made, Play(await Make(0.2f, pan)));
        Assert.Equal(1, recipes);
    }

    [Fact]
    public async Task Cached_file_of_a_different_length_is_replaced()
    {
        await Make(0.2f, 0f);
        // The name is the same but the length is not, so the stored 0.2 seconds must not be used.
        // The third call finds the new file, which leaves the count at 2.
        Assert.Equal(0.3f, (await Make(0.3f, 0f)).Length, 3);
        await Make(0.3f, 0f);
        Assert.Equal(2, recipes);
    }

    /// <summary>Clips play directly from the mapped file.</summary>
    [Fact]
    public async Task Clip_plays_on_after_its_cached_file_is_replaced_by_a_shorter_one()
    {
        var clip = await Make(0.3f, 0f);
        var before = Play(clip);
        await Make(0.1f, 0f);
        Assert.Equal(before, Play(clip));
    }

    /// <summary>
    /// Covers an empty file, a very short one, and one cut off further on.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(5000)]
    public async Task Incomplete_cached_file_is_replaced(int size)
    {
        await Make(0.2f, 0f);
        var path = Path.Combine(folder.File("sounds"), "bell");
        var content = await File.ReadAllBytesAsync(path);
        // The first clip may still be mapped to this file. Deleting it makes the next line write a
        // new file instead of shortening the mapped one.
        File.Delete(path);
        await File.WriteAllBytesAsync(path, content[..size]);
        Assert.Contains(Play(await Make(0.2f, 0f)), sample => sample > 0.1f);
        Assert.Equal(2, recipes);
        // The new file equals the first byte for byte, so synthesis must give the same result on
        // every run.
        Assert.Equal(content, await File.ReadAllBytesAsync(path));
    }

    private async Task<SoundClip> Make(float seconds, float pan)
    {
        var clip = SoundClip.Later("bell", seconds, () =>
        {
            recipes++;
            return Wave.Silence(seconds).Add(Wave.Tone(seconds, 440f), pan: pan);
        });
        // The recipe may run later than the call to Later, so the count and the file can only be
        // relied on after this.
        await clip.Prepare();
        return clip;
    }

    /// <summary>Returns interleaved stereo samples.</summary>
    private static float[] Play(SoundClip clip)
    {
        using var game = new TestGame();
        game.Frame();
        var source = new SceneObject("source").Add<SoundSource>();
        source.Clip = clip;
        source.Play();
        var samples = new float[(int)(clip.Length * SoundClip.Rate) * 2];
        game.Host.Sound.Pull(samples);
        return samples;
    }
}
