namespace MorvaneWorld.Character;

/// <summary>A condition for the items of the drawer.</summary>
/// <param name="Matches">Receives the item and whether the player owns it.</param>
public sealed record WardrobeFilter(Sprite Icon, string Term, Func<Item, bool, bool> Matches);

public sealed class WardrobeFilters : FilterController<WardrobeFilter>;

public sealed class WardrobeFilterButton : Filter<WardrobeFilter>
{
    public required Image Picture { get; init; }

    protected override void OnInitialized() => Picture.Sprite = Value.Icon;
}
