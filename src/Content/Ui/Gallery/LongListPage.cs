/*
 * Fills a scrolling list with ten thousand entries that exist only as numbers. Build assembles the
 * list from content, viewport and scroll bar, and Opened hands it the numbers and Row as the
 * factory for its elements. ItemRow.Write then derives icon, title and note from a number alone,
 * so no entry needs stored data.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Core;

namespace MorvaneWorld.Content.Ui;

public sealed class LongListPage : InterfacePage
{
    private const int Count = 10_000;

    private static readonly string[] Things =
        ["potion_owl_tea", "bomb_tar_pot", "sword_widows_thread", "oil_grave_salt", "herb_widowmoss", "lure_old_bone", "scroll_summons",
            "armor_road_coat"];

    private ItemList list = null!;

    public override string Name => "long-list";

    public override string About => "Ten thousand rows out of a dozen slots";

    protected override Part Build()
    {
        var content = Elements.Element<CanvasGroup>("Content");
        var viewport = Elements.Element<CanvasGroup>("Viewport", content).Cut(12).Stretch();
        list = Elements.Element<ItemList>("List", viewport, ScrollBar().Out(out var bar)).With(new Image { Color = Engine.Drawing.Color.Clear });
        list.Content = content.Rect;
        list.Viewport = viewport.Rect;
        bar.View = list;
        list.ItemSize = new Vector2(0, 150);
        list.Spacing = new Vector2(0, 16);
        list.Padding = new Edges(0, 0, 20, 0);
        return Panel(Name("The cellar"), Note($"{Count:N0} things, in no particular order").Centered(), Divider(), list.Grow())
            .Stretch(new Edges(30));
    }

    protected override void Opened() => list.Initialize(Enumerable.Range(0, Count), _ => Row());

    /// <summary>
    /// The icon and the dashes are placeholders until Write replaces them.
    /// </summary>
    private static ItemRow Row()
    {
        var row = ListRow(IconBook.Get(Things[0]), "-", "-");
        // Relies on the order of the labels within ListRow: the first becomes the title, the
        // second the note.
        var labels = row.Object.GetComponentsInChildren<Label>(includeInactive: true);
        return row.Object.Add(new ItemRow
        {
            Icon = row.Picture(),
            Title = labels[0],
            Note = labels[1],
        });
    }

    private sealed class ItemList : ExtendedScrollRect<int>;

    private sealed class ItemRow : DefaultExtendedScrollRectElement<int>
    {
        public required Image Icon { get; init; }

        public required Label Title { get; init; }

        public required Label Note { get; init; }

        /// <summary>
        /// Sets all three parts on each call, so nothing remains of a number shown before. Numbers
        /// must not be negative, or the index below fails.
        /// </summary>
        protected override void Write(int data)
        {
            // The eight things repeat: number 10 gives index 2, "sword_widows_thread".
            var thing = Things[data % Things.Length];
            Icon.Sprite = IconBook.Get(thing);
            // Drops the category before the first underscore, which leaves "widows thread".
            // Without an underscore, -1 + 1 keeps the whole name.
            Title.Text = thing[(thing.IndexOf('_') + 1)..].Replace('_', ' ');
            // Shelves hold a hundred places, and both count from 1: number 250 is on shelf 3,
            // place 51.
            Note.Text = $"Shelf {data / 100 + 1}, place {data % 100 + 1}";
        }
    }
}
