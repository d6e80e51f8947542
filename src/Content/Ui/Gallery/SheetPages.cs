/*
 * Shows one sample sheet window in two lengths, to compare content that fits with content that has
 * to scroll. The derived pages pass only a number of rows; SheetPage supplies an empty content
 * object and its own window kind, whose factory MakeWindow builds the sheet with that many rows.
 */
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Ui;

/// <summary>A scrollable window with little or much content.</summary>
public abstract class SheetPage(int rows) : WindowPage
{
    protected override IWindowContent Content => new SampleContent();

    /// <summary>
    /// Ties the window to SampleContent, so Content must return that type.
    /// </summary>
    protected override WindowKind Own => WindowKind.Of<SampleContent>(MakeWindow);

    private SceneObject MakeWindow()
    {
        var list = Elements.Column(18);
        // Adds identical rows, 2 for the short page and 14 for the long one; the rest of the sheet
        // is the same.
        for (var i = 0; i < rows; i++)
            list.Holds(ListRow(IconBook.Get("herb_rain_mint"), "Rain mint", "Grows where nobody looks", Small("2 / 5")));
        var canvas = WindowFrames.Sheet(
            "Sheet",
            out var scaler,
            out var back,
            Elements.Image(IconBook.Get("potion_second_wind"), 320).Across(Align.Center),
            Name("Second wind"),
            Note("Potion · common").Centered(),
            Divider(),
            Text("Gives back the breath that the last three monsters took. Tastes of rain and regret.").Centered(),
            Elements.Column(Gap, Section("Needs"), list),
            PrimaryButton("Brew"));
        // The scaler and the back button are created inside the frame, so they are passed on to
        // the window here.
        return canvas.With(new SampleWindow { Canvas = canvas, ScrollableWindowScaler = scaler, BackButton = back }).Object;
    }

    private sealed class SampleContent : IScrollableWindowContent
    {
        public bool ShowWithoutDelay { get; set; }

        public int Priority => 0;
    }

    private sealed class SampleWindow : ScrollableWindow<SampleContent>;
}

public sealed class ShortSheetPage() : SheetPage(2)
{
    public override string Name => "sheet";

    public override string About => "Details on a sheet from below";
}

public sealed class LongSheetPage() : SheetPage(14)
{
    public override string Name => "sheet-long";

    public override string About => "The same, with more than fits";
}
