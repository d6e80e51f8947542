/*
 * Shows 500 entries while only the visible ones have objects. Build creates the controls and must
 * run before Fill, which makes the entries, measures each of them and connects search and filters.
 * Both of these only store their result, in matches and kinds, and then call Show, which combines
 * the two and hands the remaining entries to the list. The list takes its views from a pool, so a
 * view is reused for different entries and must be written anew each time it is spawned.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Items;

namespace MorvaneWorld.Content.Ui;

/// <summary>A virtualised list of 500 entries with different heights, with search and filters.</summary>
public sealed class SearchPage : ItemsPage
{
    private const int Count = 500;
    private readonly List<Entry> entries = [];
    private EntryList list = null!;
    private SearchBar search = null!;
    private KindFilters filters = null!;
    private Label found = null!;
    private ObjectPool<EntryView, Entry> views = null!;
    /// <summary>
    /// Empty means that entries of every kind are shown.
    /// </summary>
    private IReadOnlyList<AlchemySlotType> kinds = [];
    /// <summary>
    /// Null means that no search is active and everything passes; an empty set means that nothing
    /// was found. Entries are compared by reference, so the search must return the same objects
    /// that it was given.
    /// </summary>
    private HashSet<ISearchable>? matches;

    public override string Name => "search";

    public override string About => "A long list of entries of all heights, searched and filtered";

    protected override Part Build()
    {
        var row = Elements.Row(16).Place(Align.Center);
        filters =
            new KindFilters { FilterTemplate = Kind, DefaultTemplate = Everything, FiltersParent = row.Transform, AllowMultipleFilters = true };
        var scroll = Scroll(0);
        // The layout components are switched off because they would arrange and size the content
        // by its children, and most entries have none there. Position and Size of the entries take
        // their place.
        scroll.Content!.Object.Require<Column>().Enabled = false;
        scroll.Content.Object.Require<SizeFitter>().Enabled = false;
        list = new EntryList { ScrollRect = scroll, Spacing = 18 };
        search = SearchTemplates.Bar("Search the ledger");
        return Panel(
            Name("The ledger"), Divider(), search, row.With(filters), Small("").Centered().Out(out found),
            scroll.With(list).Grow()).Stretch(new Edges(30));
    }

    protected override void Fill(Catalogues all)
    {
        Item[] items = [.. all.Potions.Records, .. all.Oils.Records, .. all.Bombs.Records, .. all.Lures.Records, .. all.Ingredients.Records];
        // Repeats the items until there are 500 entries: with 120 items, entry 121 shows the first
        // item again. Items after the 500th are left out, and without any item the remainder would
        // fail with a division by zero.
        for (var i = 0; i < Count; i++)
            entries.Add(new Entry(items[i % items.Length], i + 1));
        // One view is used to measure all entries.
        var measure = new Template(EntryTemplate).Copy(list.Transform).Require<EntryView>();
        foreach (var entry in entries)
        {
            // The texts must be written first, because the height depends on how they wrap at the
            // fixed width.
            measure.Write(entry);
            entry.Size = measure.RectTransform.HeightFor(EntryView.Width);
        }

        // The measuring view is a child of the list and would otherwise remain there as an extra
        // entry.
        measure.Object.Destroy();
        views = new ObjectPool<EntryView, Entry>(Services, new PoolPlan(EntryTemplate));
        search.SetupSource([.. entries]);
        search.OnFoundResults = results =>
        {
            matches = results is null ? null : [.. results];
            Show();
        };
        // These five type names correspond to the five catalogues that Fill reads. The last
        // callback, for the button that shows all, clears the chosen kinds.
        filters.Initialize(
            SlotTemplates.Kinds.AlchemySlotTypes.Where(kind => kind.TypeName is "Potion" or "Oil" or "Bomb" or "Lure" or "Ingredient"),
            Choose, () => Choose([]));
        // Stays last, because choosing a filter leads to Show, which needs the entries and the
        // pool.
        filters.ForceDefault();
    }

    private void Choose(IReadOnlyList<AlchemySlotType> chosen)
    {
        kinds = chosen;
        Show();
    }

    private void Show()
    {
        // Without a search, the comparison is null != false, which is true, so the entry passes.
        // If a search finds 12 entries and 5 of them are of the chosen kind, the label reads "5 of
        // 500".
        Entry[] shown = [.. entries.Where(entry => matches?.Contains(entry) != false && (kinds.Count == 0 || kinds.Contains(entry.Kind)))];
        list.Initialize(entry => views.Spawn(entry), shown, 0);
        found.Text = $"{shown.Length} of {Count}";
    }

    private static SceneObject Kind()
    {
        var picture = Elements.Image(null, 92);
        return SearchTemplates.Filter<KindFilter, AlchemySlotType>(new KindFilter { CanToggleSelf = true, Picture = picture }, picture).Object;
    }

    private static SceneObject Everything() =>
        SearchTemplates.Filter<DefaultFilter, int>(new DefaultFilter(), Small("All").In(Palette.Bone).Centered()).Object;

    private static SceneObject EntryTemplate()
    {
        var slot = Elements.Element<CanvasGroup>("Place").Size(130, 130);
        var icon = Elements.Image(null, 120).Pin(Anchor.Center);
        var card = Card(
            Elements.Row(Gap, slot.Holds(icon),
                Elements.Column(4, Title("").OneLine().ShrinkTo(36).Out(out var name), Note("").Out(out var text)).Grow())
            .Place(Align.Start, Align.Start));
        // Must be the width that Fill measures with, or the stored heights would not fit the
        // wrapped texts.
        card.Rect.Width = EntryView.Width;
        return card.With(new EntryView { Icon = icon, Title = name, Text = text }).Object;
    }

    private sealed class EntryList : PooledScroll<Entry, EntryView>;

    private sealed class KindFilters : FilterController<AlchemySlotType>;

    private sealed class KindFilter : Filter<AlchemySlotType>
    {
        public required Image Picture { get; init; }

        /// <summary>
        /// The template is built without a value, so the picture can be set only once the filter
        /// has its kind.
        /// </summary>
        protected override void OnInitialized() => Picture.Sprite = Value.BigIcon;
    }

    private sealed class Entry(Item item, int number) : IPooledScrollElementData, ISearchable
    {
        /// <summary>Texts of different lengths.</summary>
        private static readonly string[] Remarks = [
            "", "Bought at the gate, paid in full, never regretted.",
            "Found under a bridge. Whoever owned it before did not come back for it, and nobody asked twice why the string was still wet."];

        public Item Item { get; } = item;

        public AlchemySlotType Kind { get; } = SlotTemplates.Kinds.GetSlotType(item.GetType());

        public string Title { get; } = $"{number} · {item.Name}";

        /// <summary>
        /// The remark depends on the number modulo 3: entry 1 gets the short one, entry 2 the long
        /// one and entry 3 none. TrimEnd removes the space that is left when there is none.
        /// </summary>
        public string Text { get; } = $"{item.Description} {Remarks[number % Remarks.Length]}".TrimEnd();

        public int Index { get; set; }

        public float Position { get; set; }

        public float Size { get; set; }

        /// <summary>
        /// Only the title, which includes the number, is offered to the search; the description is
        /// not.
        /// </summary>
        public IReadOnlyList<string> GetTags() => [Title];

        public SceneObject GetObject() => throw new NotSupportedException("Only visible entries have an object.");
    }

    private sealed class EntryView : PooledScrollElementView<Entry>
    {
        public const float Width = 925;

        public required Image Icon { get; init; }

        public required Label Title { get; init; }

        public required Label Text { get; init; }

        public override void OnSpawned(Entry values, IPool pool)
        {
            base.OnSpawned(values, pool);
            Write(values);
            RectTransform.Height = values.Size;
            // Reads Data when the sprite arrives, not the entry passed in, because the view may
            // show another entry by then.
            values.Item.LoadSprite(this, () => Icon.Sprite = Data?.Item.Image);
        }

        /// <summary>
        /// Used for measuring and for showing, so that both see the same texts.
        /// </summary>
        public void Write(Entry entry)
        {
            Title.Text = entry.Title;
            Text.Text = entry.Text;
        }

        /// <summary>
        /// Counterpart of LoadSprite in OnSpawned, with the same view as the user of the sprite.
        /// </summary>
        public override void OnDespawned() => Data?.Item.UnloadSprite(this);
    }
}
