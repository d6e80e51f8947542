using MorvaneWorld.Content.Sounds;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>
    /// Pages to swipe between, each as wide as the screen. Pages that react to being shown or hidden implement
    /// <see cref="ISlidingPanel"/>. All others are wrapped.
    /// </summary>
    public static SlidesPanel Pager(params ReadOnlySpan<Part> pages) => Pager(Engine.Screen.DefaultWidth, pages);

    public static SlidesPanel Pager(float pageWidth, params ReadOnlySpan<Part> pages)
    {
        var sheet = Elements.Element<Image>("Pager");
        var pager = new SlidesPanel { PanelWidth = pageWidth, AudioEvents = [SoundBook.Get(AudioEventTag.GlobalPaperAppear)] };
        sheet.With(pager);
        pager.Dock(Anchor.Left, pages.Length * pageWidth);
        for (var i = 0; i < pages.Length; i++)
        {
            var page = pages[i].Object!;
            if (page.GetComponent<ISlidingPanel>() is null)
                page.Add(new SlidingPanel { ScrollRect = page.GetComponentInChildren<ScrollView>(includeInactive: true) });
            ((RectTransform)page.Transform).Dock(Anchor.Left, pageWidth, i * pageWidth);
            pager.Holds(page);
        }

        return pager;
    }

    /// <summary>A section that can be collapsed by its header. Its state is stored under the identifier.</summary>
    public static Column Foldable(string title, string identifier, params ReadOnlySpan<Part> children)
    {
        const float header = 96;
        var arrow = Elements.Image(Icons.IconBook.Get("down"), 40);
        var toggle = Elements.Element<Toggle>("Header", Heading(title).Grow(), arrow).With(new Row { Padding = new Edges(28, 0) })
            .With(new Image()).Height(header).Heard();
        var group = new FoldableGroup { FoldedHeight = header, ToggleArrow = arrow.Rect, TabIdentifier = identifier };
        var content = Elements.Column(14, children).Pad(new Edges(28, 0, 28, 28));
        return Elements.Column(0, toggle, content).Named("Foldable").With(new Box { Style = Plates.Card }).Cut(22).With(group);
    }

    /// <summary>An amount with a button on each side, which repeats while it is held.</summary>
    public static Row Stepper(int value, int min, int max, Action<int>? onChange = null)
    {
        var number = Elements.Label(value.ToString(), Lettering.Title).Centered().Width(140);
        void Step(int by)
        {
            value = Math.Clamp(value + by, min, max);
            number.Text = value.ToString();
            onChange?.Invoke(value);
        }

        return Elements.Row(12, Holding("minus", -1), number, Holding("plus", 1)).Named("Stepper");

        HoldButton Holding(string icon, int by)
        {
            var button = Widgets.Holding(icon);
            button.OnHold += () => Step(by);
            return button;
        }
    }

    /// <summary>A round button that repeats while it is held.</summary>
    public static HoldButton Holding(string icon, float size = 100f)
    {
        var button = Elements.Element<HoldButton>("Step", Elements.Image(Icons.IconBook.Get(icon), size * 0.5f));
        button.With(new Stack()).With(new Box { Style = Plates.Button }).Size(size, size);
        SetPlate(button, Plates.Button with { Corner = size / 2 }, Plates.DisabledButton with { Corner = size / 2 });
        button.Heard();
        return button;
    }
}
