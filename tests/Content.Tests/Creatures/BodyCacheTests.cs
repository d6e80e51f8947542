/*
 * Tests BodyCache, which keeps shaped creature meshes in files. Get builds a new cache object over
 * the same temporary folder for each call and counts in shapings how often the factory had to run.
 * A test therefore tells a read file from a shaped body by that count, or by whether it gets the
 * hound instance itself back.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Creatures.Shaping;

namespace MorvaneWorld.Tests.Content.Creatures;

public sealed class BodyCacheTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly ShapedBody hound = CreatureLibrary.Shaped("ditch_hound", coarse: true);
    private int shapings;

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Cached_meshes_equal_generated_ones()
    {
        // The first call shapes the hound and leaves a file. The second goes through a new
        // BodyCache, so with the count still at 1 its meshes came from that file.
        Get();
        var read = Get();

        Assert.Equal(1, shapings);
        foreach (var (made, cached) in new[] { (hound.Skin, read.Skin), (hound.Outline, read.Outline), (hound.Eyes!, read.Eyes!) })
        {
            Assert.Equal(made.Vertices, cached.Vertices);
            Assert.Equal(made.Indices, cached.Indices);
            Assert.Equal(made.Weights, cached.Weights);
            Assert.Equal(made.Extras, cached.Extras);
            Assert.Equal(made.Bones, cached.Bones);
            Assert.Equal(made.Bounds, cached.Bounds);
        }
    }

    [Theory]
    [InlineData("empty")]
    [InlineData("cut short")]
    [InlineData("one bit")]
    [InlineData("outdated")]
    public void Damaged_cache_file_is_replaced(string fault)
    {
        // For "outdated" the bytes stay as they are and only the version differs: written under
        // "0", then asked for under "1".
        Get(version: fault == "outdated" ? "0" : "1");
        var file = Directory.GetFiles(folder.File("meshes")).Single();
        var bytes = File.ReadAllBytes(file);
        if (fault == "one bit")
            bytes[bytes.Length / 2] ^= 1;
        File.WriteAllBytes(file, fault switch { "empty" => [], "cut short" => bytes[..^100], _ => bytes });

        // The damaged file makes the factory run a second time. The call after it must find the
        // replaced file, so the count stops at 2 and does not reach 3.
        Assert.Same(hound, Get());
        Get();
        Assert.Equal(2, shapings);
    }

    [Fact]
    public void Read_only_cache_folder_is_not_an_error()
    {
        // A plain file takes the place of the folder, so nothing can be stored below that path.
        File.WriteAllText(folder.File("meshes"), "in the way");
        Assert.Same(hound, Get());
        Assert.Same(hound, Get());
    }

    private ShapedBody Get(string version = "1") => new BodyCache(folder.File("meshes"), version).Get("hound", () =>
    {
        shapings++;
        return hound;
    });
}
