namespace MorvaneWorld.Content.Alchemy;

/// <summary>Makes the stations smaller in a low wide window, so that both rows are visible. Belongs on their page.</summary>
internal sealed class StationScale : WindowLayout
{
    /// <summary>From the list to the sides of the page.</summary>
    private const float Side = 20;

    /// <summary>Two rows with the space around them.</summary>
    private const float WantedHeight = 2 * WorkshopSlots.StationHeight + 3 * Gap;

    private const float MinScale = 0.75f;

    public required SlidesPanel Pager { get; init; }

    public required ScrollView List { get; init; }

    protected override void Arrange()
    {
        var room = this.Rect.Size.Y;
        var scale = Pager.ShowsAll && room > 0 ? Math.Clamp(room / WantedHeight, MinScale, 1) : 1;
        List.Transform.LocalScale = new(scale, scale, 1);
        List.Stretch(new Edges(Side, room * (1 - 1 / scale) / 2));
    }
}
