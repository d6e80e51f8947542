/*
 * Builds the search field and the picture filter buttons of long lists. Bar puts the clear button
 * inside the field and adds the SearchBar component to that field, while Filter dresses a filter
 * component that the caller has created and gives it the callback that swaps its plate.
 */
namespace MorvaneWorld.Content.Ui;

/// <summary>Search fields and filter buttons of long lists.</summary>
public static class SearchTemplates
{
    private static readonly BoxStyle FilterOff = Plates.Slot with { Corner = 30 };
    /// <summary>
    /// Must stay below FilterOff, because static fields are initialized in textual order and this
    /// one reads it.
    /// </summary>
    private static readonly BoxStyle FilterOn = FilterOff.In(Palette.Ember) with { RimWidth = 5 };

    public static SearchBar Bar(string hint, SearchBarSettings? settings = null)
    {
        var field = Field(hint);
        var clear = IconButton(IconBook.Get("close"), 76).Explained("UI/TOOLTIPS/CLEAR").Free().Pin(Anchor.Right, -16);
        var bar = new SearchBar { Settings = settings ?? new SearchBarSettings() };
        bar.SetupUI(field, clear);
        field.Holds(clear).With(bar);
        return bar;
    }

    /// <summary>A button of a filter row, with a picture.</summary>
    public static T Filter<T, TValue>(T filter, Part picture, float size = 132)
        where T : Filter<TValue>
    {
        Elements.Element<CanvasGroup>("Filter", picture).With(new Stack()).With(new Box { Style = FilterOff }).Size(size, size).With(filter);
        filter.Heard(SoundGroups.Select);
        // The box above starts with FilterOff; from then on the filter passes its state to this
        // callback.
        filter.ShowOn = isOn => SetPlate(filter, isOn ? FilterOn : FilterOff, Plates.EmptySlot);
        return filter;
    }
}
