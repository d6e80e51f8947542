/*
 * Lays out a cell for each monster in MonsterBook, in rows of three within a scroll. Build fills
 * the list of models through Cell, and IsReady then waits until every one has a texture.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.World;

namespace MorvaneWorld.Content.Bestiary;

/// <summary>Shows what the bestiary contains of each monster: trophy, model and name.</summary>
public sealed class BestiarySheet : InterfacePage
{
    private const int Columns = 3;
    /// <summary>
    /// Three cells and two gaps of 12 take 3 * 345 + 2 * 12 = 1059.
    /// </summary>
    private const int Width = 345;

    private readonly List<RawImage> models = [];

    public override string Name => "bestiary-sheet";

    public override string About => "All monsters of the bestiary on one page";

    public override bool IsReady => models.TrueForAll(model => model.Texture is not null);

    protected override Part Build() =>
        Scroll(12, [.. MonsterBook.Settings.Keys.Chunk(Columns).Select(slugs => (Part)Row(12, [.. slugs.Select(slug => (Part)Cell(slug))]))])
            .Stretch(new Edges(30, 24));

    private Part Cell(string slug)
    {
        var model = Portrait.OfCreature(slug, Width, 380);
        // IsReady also waits for the models that are scrolled out of view, so these must be filmed
        // too.
        model.Object.Require<Portrait>().FilmsUnseen = true;
        models.Add(model);
        var trophy = Image(IconBook.Get("trophy_" + slug), 150).Free().Size(150, 150).Pin(Anchor.TopLeft, -4, 4);
        var name = Label(Texts.Translate($"MONSTERS/NAMES/{slug.ToUpperInvariant()}"), Lettering.Title with { Size = 42 });
        return Column(4, Well(model, trophy).Height(390), name.Centered().OneLine().ShrinkTo(34)).Width(Width);
    }
}
