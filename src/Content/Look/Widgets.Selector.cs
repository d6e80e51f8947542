/*
 * Builds the carousel's static frame and hands a CircularSelector what it needs to fill it. The
 * local function Entry is passed as CreateBox, so entries are made on demand and join the clipped
 * group behind which the highlighted plate stands centred.
 */
namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>A carousel that shows three entries, or all of them in a wide window. Fill it with
    /// <see cref="CircularSelector.SetEntries"/>.</summary>
    public static CircularSelector Selector(float width = Screen.DefaultWidth - 2 * ScreenSide)
    {
        // With a width of 944 an entry is 300 wide, so three with gaps of 6 take 912 of the 928
        // between the insets of 8.
        var entryWidth = (width - 44) / 3;
        var middle = Box((Plates.Well with { Corner = 46 }).Rimmed(Palette.EdgeLit, 3)).Size(entryWidth + 10, 92).Pin(Anchor.Center);
        var entries = Element<CanvasGroup>("Entries").Stretch(new Edges(8)).Cut(48);
        return Box(Plates.Pill).Named("Selector").Size(width, 116).Holds(middle, entries).Object
            .Add(new CircularSelector { Spacing = entryWidth + 6, Frame = middle.Rect, CreateBox = Entry });

        SelectorBox Entry(string text, Sprite? icon)
        {
            var label = Label(text, Lettering.Button with { Size = 40 }).OneLine().ShrinkTo(34);
            var button = Element<Button>("Entry", icon is null ? null : Image(icon, 56), label)
                .With(new Row { Spacing = 10, Padding = new Edges(10, 0), Along = Align.Center })
                .With(new Box { Style = BoxStyle.Empty with { Corner = 46 } }).Size(entryWidth, 100).Pin(Anchor.Center);
            button.Object.Require<Box>().ShowsFocus(button);
            entries.Holds(button);
            // The colour follows the value passed in: 0 gives Ash, 1 gives Bone.
            return new(button, centered => label.Color = Color.Lerp(Palette.Ash, Palette.Bone, centered));
        }
    }
}
