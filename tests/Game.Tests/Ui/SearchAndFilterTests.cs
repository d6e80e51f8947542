/*
 * Checks the search over tagged entries, the search bar that runs it while the player types, and
 * the filter row that reports which filters are on. The search service is tested without any UI.
 * The bar and the filters are built on the canvas of a UiPage, and their callbacks collect results
 * in lists that are compared in order.
 */
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class SearchAndFilterTests : IDisposable
{
    private readonly UiPage page = new();

    public void Dispose() => page.Dispose();

    private sealed record Entry(params string[] Tags) : ISearchable
    {
        public IReadOnlyList<string> GetTags() => Tags;

        /// <summary>
        /// The search has to get by with the tags; asking for the scene object fails the test.
        /// </summary>
        public SceneObject GetObject() => throw new NotSupportedException();
    }

    [Theory]
    [InlineData("wOL", 0, "Wolf")]
    [InlineData("r", 0, "Bear", "Crow")]
    [InlineData("riv", 0, "Bear")]
    [InlineData("bea", 0, "Bear")]
    [InlineData("r", 1, "Bear")]
    [InlineData("x", 0)]
    public void Search_finds_every_entry_once(string value, int limit, params string[] expected)
    {
        var service = new SearchService();
        service.SetupSource([new Entry("Wolf"), new Entry("Bear", "Beard", "River"), new Entry("Crow")]);
        // Tags match in any case and at any position. Bear has "r" in all three tags but is found
        // once. A limit of 0 means no limit, and no match gives an empty result, whereas an empty
        // search gives null.
        Assert.Equal(expected, service.SearchFor(value, limit)!.Cast<Entry>().Select(entry => entry.Tags[0]));
        Assert.Null(service.SearchFor("", limit));
    }

    [Fact]
    public void Search_runs_while_typing()
    {
        var bar = new SearchBar { Settings = new SearchBarSettings() };
        page.Show(() =>
        {
            var field = Element<TextField>("Field", Label("", new TextStyle()).Out(out var label)).With(new Image()).Size(400, 100);
            field.Label = label;
            var clear = Element<Button>("Clear").With(new Image()).Size(80, 80);
            // The bar gets its field and button before it is attached to the column that holds
            // them.
            bar.SetupUI(field, clear);
            return Column(0, field, clear).With(bar);
        });
        var results = new List<int?>();
        bar.SetupSource([new Entry("Wolf"), new Entry("Crow")]);
        bar.OnFoundResults = found => results.Add(found?.Length);
        Assert.False(bar.ClearButton.Object.ActiveSelf);

        page.Click(bar.InputField);
        page.Type("w");
        page.Type("o");
        Assert.True(bar.ClearButton.Object.ActiveSelf);
        page.Click(bar.ClearButton);
        // "w" is in Wolf and Crow, "wo" only in Wolf, and clearing reports null instead of an
        // empty result.
        Assert.Equal([2, 1, null], results);
        Assert.Equal((false, true), (bar.ClearButton.Object.ActiveSelf, bar.InputField.IsFocused));
    }

    private sealed class Letters : FilterController<char>;

    /// <summary>Clicks on B, on C and once more on C, after A was chosen by itself.</summary>
    [Theory]
    [InlineData(false, false, "A|B|C")]
    [InlineData(false, true, "A|B|C||all")]
    [InlineData(true, true, "A|AB|ABC|AB")]
    public void Filters_report_the_active_ones(bool several, bool switchOff, string expected)
    {
        var heard = new List<string>();
        Template letter = () => Element<Image>("Letter").With(new Filter<char> { CanToggleSelf = switchOff }).Object;
        Template all = () => Element<Image>("All").With(new DefaultFilter()).Object;
        var row = Row(0);
        var filters = new Letters { FilterTemplate = letter, DefaultTemplate = all, FiltersParent = row.Transform, AllowMultipleFilters = several };
        Template bar = () => row.With(filters).Object;
        bar.Copy(page.Canvas.Transform, new Container());

        filters.Initialize("ABC", on => heard.Add(string.Concat(on)), () => heard.Add("all"));
        // Initialize reports the default first and then chooses the first filter. The default's
        // report is dropped so that the expected texts begin with A.
        Assert.Equal(["all", "A"], heard);
        heard.RemoveAt(0);
        page.Game.Frame();
        var buttons = row.Object.GetComponentsInChildren<Filter<char>>();
        foreach (var index in (int[])[1, 2, 2])
            buttons[index].Press();
        // An empty part between two bars is a report with no active filter. It arises when the
        // only active filter is switched off, and the default follows it. If filters cannot be
        // switched off, the second click on C reports nothing.
        Assert.Equal(expected, string.Join('|', heard));
        Assert.Equal(expected.EndsWith("all", StringComparison.Ordinal), row.Object.GetComponentInChildren<DefaultFilter>()!.IsOn);
    }
}
