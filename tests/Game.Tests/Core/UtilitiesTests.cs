/*
 * Checks small helpers for version numbers, sizes, distances, text splitting and parsing, sorting,
 * a heap, child order, log groups and the server environment. The tests call them directly with
 * short inputs and compare the results. Where one needs texts or scene objects, the test creates a
 * TestGame first, and TextsWith supplies a small set of English texts that takes the place of the
 * game's own.
 */
using MorvaneWorld.Geo;

namespace MorvaneWorld.Tests.Game.Core;

public sealed class UtilitiesTests
{
    /// <summary>
    /// The first number starts at bit 48 and the second at bit 32, so packed versions sort in
    /// version order while the parts fit. Anything but three numbers gives 0.
    /// </summary>
    [Theory]
    [InlineData("1.3.102", 1L << 48 | 3L << 32 | 102)]
    [InlineData("2.0.0", 2L << 48)]
    [InlineData("1.3", 0)]
    [InlineData("1.3.1.2", 0)]
    [InlineData("1.x.2", 0)]
    [InlineData("", 0)]
    public void Version_is_encoded_as_one_number(string version, long packed) =>
        Assert.Equal(packed, ApplicationInfo.GetVersionAsLong(version));

    [Fact]
    public void Sizes_are_formatted()
    {
        using var game = new TestGame();
        game.Host.KeptOnRestart[typeof(Texts)] = TextsWith(("COMMON/MEASURE/SEPARATOR", "."), ("COMMON/MEASURE/BYTES", "bytes"));

        // This overload moves to the next unit above 512, so 513 bytes are already 0.5kB.
        Assert.Equal(
            ["512.0B", "0.5kB", "1.5kB", "0.0B"],
            new[] { 512, 513, 1536, 0 }.Select(size => SizeFormatter.FormatSize(size)));
        // With a digit count the next unit starts later: 999.4 kB is still shown as such, but
        // 1,048,000 bytes, which are 1023.4 kB, become 1.0 MB.
        Assert.Equal(
            ["0.0 bytes", "1.5 kB", "999.4 kB", "1.0 MB", "-1.5 kB"],
            new[] { 0, 1536, 1_023_400, 1_048_000, -1536 }.Select(size => SizeFormatter.FormatSize(size, 1)));
        Assert.Throws<ArgumentOutOfRangeException>(() => SizeFormatter.FormatSize(1, -1));

        game.Host.KeptOnRestart[typeof(Texts)] = TextsWith(("COMMON/MEASURE/SEPARATOR", ","));
        Assert.Equal("1,5 kB", SizeFormatter.FormatSize(1536, 1));
    }

    [Fact]
    public void Distance_is_correct_for_equal_and_opposite_positions()
    {
        var here = S2LatLng.FromDegrees(43.7384, 7.4246);
        Assert.Equal(0, LocationUtils.LatLngDistance(here, here));
        // A duration of 0 gives a speed of 0 instead of a division by zero.
        Assert.Equal(0, LocationUtils.AverageSpeed(here, S2LatLng.FromDegrees(43.8, 7.4), 0));
        // Half of the earth's circumference is about 20,015,000 metres.
        Assert.InRange(
            LocationUtils.LatLngDistance(S2LatLng.FromDegrees(0, 0), S2LatLng.FromDegrees(0, 180)), 20_000_000, 20_030_000);
    }

    [Fact]
    public void Text_is_split_between_markers_in_order()
    {
        var pieces = new List<string>();
        "a{{img=x}}b{{img=x}}{{img=y".SplitBetween("{{img=", "}}", pieces);
        // Adjacent markers leave no empty piece between them, and an opening without an end is
        // kept as the last piece.
        Assert.Equal(["a", "{{img=x}}", "b", "{{img=x}}", "{{img=y"], pieces);
    }

    [Fact]
    public void Texts_are_split_and_parsed()
    {
        // Only parts followed by a separator are returned, so c is left out, and a text without
        // one gives nothing.
        Assert.Equal(["a", "b"], "a,b,c".Substrings(','));
        Assert.Empty("abc".Substrings(','));
        Assert.Equal(["a,", "b;", "c"], "a,b;c".SplitAndKeep(",", ";"));
        Assert.Equal("the-old-mill-2", "The Old Mill 2!".Slugify());
        Assert.Equal(new Vector3(1, -2.5f, 300), "(1, -2.5, 3e2)".StringToVector3());
        Assert.Null("(1, 2)".StringToVector3());
        Assert.Null("1,x,2".StringToVector3());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(1000)]
    public void Both_sort_algorithms_sort(int count)
    {
        // The count is the seed, so runs repeat. 1000 numbers out of only 501 values are sure to
        // contain duplicates.
        var random = new Random(count);
        var numbers = Enumerable.Range(0, count).Select(_ => random.Next(count / 2 + 1)).ToList();
        var quick = numbers.ToList();
        var slow = numbers.ToList();
        SortAlgorithms.QuickSort(quick);
        SortAlgorithms.InsertionSort(slow);
        numbers.Sort();
        Assert.Equal(numbers, quick);
        Assert.Equal(numbers, slow);
    }

    [Fact]
    public void Heap_returns_the_smallest_element_first()
    {
        var heap = new BinaryHeap<int>(Comparer<int>.Default);
        // An empty heap returns the default, 0; the numbers below start at 1 and so cannot be
        // mistaken for it.
        Assert.Equal(0, heap.Pop());
        var random = new Random(1);
        var numbers = Enumerable.Range(0, 100).Select(_ => random.Next(1, 50)).ToList();
        numbers.ForEach(heap.Push);
        Assert.Equal(numbers.Min(), heap.Peek());
        Assert.Equal(numbers.Order(), numbers.Select(_ => heap.Pop()));
        Assert.Equal(0, heap.Size());
    }

    [Fact]
    public void Children_are_reversed()
    {
        using var game = new TestGame();
        var parent = new SceneObject("parent");
        foreach (var name in new[] { "A", "B", "C", "D" })
            _ = new SceneObject(name, parent);
        parent.Transform.ReverseChildren();
        Assert.Equal(["D", "C", "B", "A"], parent.Transform.Children.Select(child => child.Object.Name));
    }

    [Fact]
    public void Only_enabled_groups_are_logged()
    {
        var lines = new List<string>();
        using var listening = Log.Listen(entry => lines.Add(entry.Message));
        var settings = new MWLoggerSettings("""{"_loggerGroups": {"Map": true, "Audio": false, "gui": true}}""");
        foreach (var group in new[] { MWLoggerGroup.Map, MWLoggerGroup.Audio, MWLoggerGroup.GUI })
            MWLogger.Write(settings, MWLoggerTags.Warning, group, "hello");
        // The key gui differs in case from GUI and so does not enable that group.
        Assert.Equal(["#Warning | -Map | hello"], lines);
    }

    /// <summary>
    /// With both test and cloud in the address, test wins. An unknown address still fires a signal,
    /// an empty one does not.
    /// </summary>
    [Theory]
    [InlineData("game.beta.example", GameEnvironment.Development, 1)]
    [InlineData("a.test.b.cloud.c", GameEnvironment.Testing, 1)]
    [InlineData("eu.cloud.example", GameEnvironment.Production, 1)]
    [InlineData("127.0.0.1", GameEnvironment.Unspecified, 1)]
    [InlineData("", GameEnvironment.Unspecified, 0)]
    public void Environment_depends_on_the_server_address(string address, GameEnvironment expected, int signals)
    {
        var signalBus = new SignalBus();
        var heard = new List<GameEnvironment>();
        signalBus.Subscribe<EnvironmentSwitchedSignal>(signal => heard.Add(signal.CurrentEnvironment));
        var provider = new GameEnvironmentProvider(signalBus);

        provider.SetEnvironment(address);

        Assert.Equal(expected, provider.CurrentEnvironment);
        Assert.Equal(Enumerable.Repeat(expected, signals), heard);
    }

    private static Texts TextsWith(params (string Term, string Text)[] texts) =>
        new([new Language("en", "English")], new Dictionary<string, IReadOnlyDictionary<string, string>>
        {
            ["en"] = texts.ToDictionary(pair => pair.Term, pair => pair.Text),
        });
}
