/*
 * Shows catalogue records in the gallery, either all kinds on one page or one kind per page. Build
 * creates a container of its own with the assets and data installers, returns an empty scrolling
 * panel and starts Fill as a routine. Fill waits until the DataManager is initialized, then adds a
 * section for each kind and a row for each record.
 */
using System.Collections;
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Data;

/// <summary>All records of each catalogue, with picture, name and description.</summary>
public sealed class CataloguePages : InterfacePage
{
    /// <summary>
    /// Each function receives the catalogues only when Fill runs, so this table can exist before
    /// any data is loaded. Concat&lt;Item&gt; joins catalogues whose records have different types.
    /// </summary>
    private static readonly (string Name, Func<Catalogues, IEnumerable<Item>> Records)[] Kinds =
    [
        ("potions", all => all.Potions.Records),
        ("oils", all => all.Oils.Records),
        ("bombs", all => all.Bombs.Records),
        ("lures", all => all.Lures.Records.Concat<Item>(all.SensesPotions.Records)),
        ("consumables", all => all.Consumables.Records.Concat<Item>(all.SummoningScrolls.Records)),
        ("ingredients", all => all.Ingredients.Records),
        ("recipes", all => all.Recipes.Records),
        ("stations", all => all.Brewers.Records.Concat<Item>(all.Packs.Records.Where(pack => pack.Id > 0))),
        ("swords", all => all.Swords.Records),
        ("armours", all => all.Armors.Records),
        ("skills", all => all.Skills.Records),
        ("statistics", all => all.BasicStats.Records.Concat<Item>(all.MorvaneRanks.Records)),
        ("trophies", all => all.Trophies.Records),
        ("contracts", all => all.DailyQuests.Records),
        ("damage", all => all.Vulnerabilities.Records.Concat<Item>(all.CurrencyItems.Records)),
    ];

    /// <summary>
    /// The kinds on this page: all of them, or a single one for the pages made by Entries.
    /// </summary>
    private readonly (string Name, Func<Catalogues, IEnumerable<Item>> Records)[] shown;

    public CataloguePages()
        : this("catalogue", Kinds)
    {
    }

    private CataloguePages(string name, (string Name, Func<Catalogues, IEnumerable<Item>> Records)[] shown)
    {
        Name = name;
        this.shown = shown;
    }

    public override string Name { get; }

    public override string About => $"What the game knows: {string.Join(", ", shown.Select(kind => kind.Name))}";

    /// <summary>
    /// Lists this page first, then one page per kind, such as catalogue-potions. The private
    /// constructor keeps those pages to their own kind.
    /// </summary>
    protected override IEnumerable<GalleryEntry> Entries =>
        Kinds.Select(kind => new CataloguePages("catalogue-" + kind.Name, [kind])).Prepend(this);

    protected override Part Build()
    {
        GameTexts.Load();
        var assets = new AssetTable();
        CatalogueAssets.AddTo(assets);
        var scope = new Container(name: "catalogue");
        scope.BindInstance(Host.Current.MainThread);
        scope.Install(new AddressablesInstaller(assets));
        scope.Install(DataFeature.Installer);
        scope.Bind<IPreloader, FolderPreloader>();
        // All bindings come before this call; Fill resolves from the scope afterwards.
        scope.Complete();

        var page = Scroll(22);
        // The rows are added to the page by the routine, so the panel can be returned before the
        // data is ready.
        RoutineRunner.PlayRoutine(Fill(scope, page));
        return Panel(page.Grow()).Stretch(new Edges(24));
    }

    private IEnumerator Fill(Container scope, ScrollView page)
    {
        var manager = scope.Resolve<DataManager>();
        manager.InitializeModule();
        // Waits one step at a time. The page stays empty for as long as the manager is not
        // initialized.
        while (!manager.Initialized)
            yield return null;
        var list = page.Content!.Object.Require<Column>();
        foreach (var (name, records) in shown)
        {
            // Copied to an array because the heading needs the count before the rows are built,
            // and so that filters and joins run only once.
            Item[] all = [.. records(scope.Resolve<Catalogues>())];
            list.Holds(Section($"{name} · {all.Length}"));
            foreach (var item in all)
                list.Holds(RowOf(item));
        }
    }

    private static Row RowOf(Item item)
    {
        var slot = Slot(null, size: 150);
        // The slot starts without a picture and gets it in the callback, which reads the item's
        // image at that time.
        item.LoadSprite(item, () => slot.Icon.Sprite = item.Image);
        // Only the descriptions of daily quests pass through their tag replacement; others are
        // shown as they are.
        var description = item is DailyQuest daily ? daily.TryApplyTags(item.Description) : item.Description;
        return Elements.Row(28, slot, Elements.Column(4, Text(item.Name).In(Palette.Bone), Note(description)).Grow())
            .Place(Align.Start, Align.Center);
    }
}
