namespace MorvaneWorld.Bestiary;

/// <summary>The "all monsters" button for a filter row. The bestiary panel itself uses pages per rarity instead.</summary>
public sealed class BeastDefaultFilter : DefaultFilter
{
    public required Image CheckMark { get; init; }

    public required Sprite? UntoggledIcon { get; init; }

    public required Sprite? ToggledIcon { get; init; }

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        CheckMark.Sprite = ToggledIcon;
    }

    protected override void OnSwitchedOff()
    {
        base.OnSwitchedOff();
        CheckMark.Sprite = UntoggledIcon;
    }
}
