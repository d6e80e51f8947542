/*
 * Puts three pages side by side under a row of tabs, and lets other elements react to the swipe
 * between them. Build creates the pager first, because Followers needs it to attach components
 * that read its position. Herbs, Brewing and Rewards each supply the content of one page and know
 * nothing of the pager.
 */
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Ui;

public sealed class PagerPage : InterfacePage
{
    public override string Name => "pager";

    public override string About => "Pages to swipe, with lists, folding sections and held buttons";

    protected override Part Build()
    {
        // The tabs must be in the order of the pages given to the pager below.
        var tabs = Tabs("Herbs", "Brewing", "Spoils").Pin(Anchor.Top, 0, -140).Size(985, 104);
        var pages = Elements.Element<CanvasGroup>("Pages", Pager(Herbs(), Brewing(), Rewards()).Follows(tabs).Out(out var pager)).Cut()
            .Stretch(new Edges(0, 270, 0, 120));
        pager.Toggle(true);
        return Elements.Element<CanvasGroup>("Page", tabs, pages, Followers(pager)).Stretch();
    }

    /// <summary>A lamp that moves, changes its colour and disappears with the swipe, and a text that appears on the last page.</summary>
    private static Part Followers(SlidesPanel pager)
    {
        // The pager's position on the third page, two widths to the left: with a width of 1000, it
        // is -2000. It is calculated once, so the width must be known by now, and another page
        // would need another factor.
        var last = -2 * pager.PanelWidth;
        var lamp = Elements.Image(IconBook.Get("timer"), 70).Pin(Anchor.Bottom, 0, 20);
        // Starts switched off, and is only switched on and off by the event handler below.
        var end = Note("The last page").Centered().Pin(Anchor.Bottom, 0, 24).Off();
        // Contains the lamp alone, so that fading the group leaves the text at the end visible.
        var group = Elements.Element<CanvasGroup>("Fading", lamp).Stretch();
        var colors = new Gradient((0, Palette.Bone), (1, Palette.Ember));
        // Stays opaque for the first 0.8 of the way and fades out over the rest, so the lamp is
        // gone on the last page.
        var fade = new Gradient((0, Color.White), (0.8f, Color.White), (1, Color.White.WithAlpha(0)));
        // The components share the pager and the target value, which keeps movement, colour,
        // fading and the text in step. A changed target must reach all of them.
        return Elements.Element<CanvasGroup>("Followers", group, end).Stretch()
            .With(new SlidesPanelTransform
            {
                SlidesPanel = pager,
                TargetValue = last,
                RectTransform = lamp.Rect,
                StartPosition = new(-400, 20),
                TargetPosition = new(400, 20),
            })
            .With(new SlidesPanelColor { SlidesPanel = pager, TargetValue = last, Graphic = lamp, ColorOverTime = colors })
            .With(new SlidesPanelCanvasGroupAlpha { SlidesPanel = pager, TargetValue = last, CanvasGroup = group, ColorOverTime = fade })
            .With(new SlidesPanelEventHandler
            {
                SlidesPanel = pager,
                TargetValue = last,
                Margin = 40,
                EnableEvent = () => end.Object.ActiveSelf = true,
                DisableEvent = () => end.Object.ActiveSelf = false,
            });
    }

    private static Part Herbs()
    {
        // The names lack the prefix of their icons, so that they can also serve as titles:
        // "coffin_fern" shows the icon "herb_coffin_fern" and the text "coffin fern".
        var list = Scroll(18).Stretch(new Edges(70, 0));
        foreach (var name in (string[])["widowwort", "coffin_fern", "liars_mint", "emberroot", "sleepless_poppy", "hangmans_moss",
            "frostbell", "bitter_aunt", "honest_root", "black_fern", "rain_mint", "moon_poppy", "salt_bell", "old_moss"])
            list.Content!.Object.Require<Column>()
                .Holds(ListRow(IconBook.Get("herb_" + name), name.Replace('_', ' '), "Grows near water", Badge("3", Palette.Moss)));
        return Elements.Element<CanvasGroup>("Herbs", list);
    }

    /// <summary>
    /// A plain column without a scroll view, unlike Herbs, so further entries have to fit into the
    /// height of the page.
    /// </summary>
    private static Part Brewing() => Elements.Element<CanvasGroup>("Brewing", Elements.Column(24,
        Foldable("Potions", "potions",
            Elements.Row(24, Slot(IconBook.Get("potion_owl_tea"), "2"),
                Elements.Column(6, Title("Owl tea"), Note("Sharpens the ear for an hour")).Grow()),
            Elements.Row(24, Text("How many?").Grow(), Stepper(1, 1, 99))),
        Foldable("Oils", "oils",
            Elements.Row(24, Slot(IconBook.Get("oil_scale_rot"), "1"), Elements.Column(6, Title("Scale rot"), Bar(Palette.Moss, 0.4f)).Grow())),
        PrimaryButton("Brew", IconBook.Get("alchemy"))).Stretch(new Edges(70, 0)));

    /// <summary>
    /// Belongs to the tab "Spoils", so it has to stay the third page.
    /// </summary>
    private static Part Rewards()
    {
        var grid = Elements.Grid(4, 20);
        foreach (var name in (string[])["ingredient_hound_molar", "ingredient_black_ichor", "ingredient_heart_amber", "trophy_first_blood",
            "pack_small_parcel", "lure_honeyed_lie", "scroll_old_grudge", "ingredient_gutter_scale"])
            grid.Holds(Slot(IconBook.Get(name), "1", 230).In(Palette.Edge));
        return Elements.Element<CanvasGroup>("Spoils", grid.Stretch(new Edges(70, 0)));
    }
}
