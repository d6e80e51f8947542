/*
 * Draws the four large station vessels as vector pictures, each with a body, a separate liquid, a
 * colour and the points where bubbles and steam begin. Of picks a vessel by a word in the
 * station's slug. The table Kinds builds them through Make, which pairs a method for the body with
 * one for the liquid. Shapes are painted in the order of the calls, so later ones cover earlier
 * ones, and the coordinates of a liquid must match the opening or window of its body.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>A station's pictures, all in the same field of 100 × 100 with the floor at y = 98.</summary>
/// <param name="Brew">The liquid, drawn over the body if there is any.</param>
/// <param name="Surface">Where bubbles start.</param>
/// <param name="Vent">Where steam leaves.</param>
internal sealed record Vessel(Sprite Body, Sprite Brew, Color Color, Vector2 Surface, Vector2 Vent);

/// <summary>The large pictures of the stations; <see cref="IconBook"/> has the small ones.</summary>
internal static class Vessels
{
    private const float Line = 1.6f;
    private static readonly Color Copper = Color.FromHex("C07A4C");
    private static readonly Color Iron = Color.FromHex("565B66");
    private static readonly Color Glass = Color.FromHex("A9C8D2");
    private static readonly Color BlackMetal = Color.FromHex("45434F");
    private static readonly Color Green = Color.FromHex("9CCB5A");

    /// <summary>
    /// The first word contained in the slug wins, so the order matters, and the empty word must
    /// stay last because every string contains it. Static fields are initialised from top to
    /// bottom, so Green has to stand above this table.
    /// </summary>
    private static readonly (string Word, Vessel Vessel)[] Kinds =
    [
        ("kettle", Make("kettle", Kettle, pen => Pool(pen, 42, 24, Green), Green, new(50, 42), new(50, 38))),
        ("alembic", Make("alembic", Alembic, AlembicBrew, Palette.Frost, new(44, 66), new(44, 12))),
        ("still", Make("still", Still, StillBrew, Palette.Violet, new(44, 66), new(44, 10))),
        ("", Make("cauldron", Cauldron, pen => Pool(pen, 38, 31, Palette.Gold), Palette.Gold, new(50, 38), new(50, 34))),
    ];

    /// <summary>The cracks of a broken station, for all vessels.</summary>
    public static Sprite Cracks { get; } = Picture("cracks", pen =>
    {
        const string cracks = "M44 47 L48 55 L42 61 L49 68 L45 77 M48 55 L57 57 L61 63 M42 61 L34 64 L31 70 M49 68 L56 72";
        // The pale stroke is 1.2 wider than the dark one painted over it, which leaves a light
        // edge of 0.6 on both sides of each crack.
        pen.Flat(Stroke(cracks, 2.8f), Palette.Bone.WithAlpha(0.3f));
        pen.Flat(Stroke(cracks, 1.6f), Palette.Night);
        pen.Flat(Path("M44 56 L50 54 L54 59 L49 65 L42 61 Z"), Palette.Night);
    });

    /// <summary>
    /// Compares with case, anywhere in the slug: "distillery" contains "still" and gives the still.
    /// A slug without a known word gives the cauldron.
    /// </summary>
    public static Vessel Of(string slug) => Kinds.First(kind => slug.Contains(kind.Word, StringComparison.Ordinal)).Vessel;

    public static Sprite Picture(string name, Action<IconPen> draw) =>
        new VectorSprite("workshop-" + name, new Vector2(IconPen.Field), canvas => draw(new IconPen(canvas)));

    /// <summary>
    /// The liquid's picture has the body's name with "-brew" added, so the two names differ.
    /// </summary>
    private static Vessel Make(string name, Action<IconPen> body, Action<IconPen> brew, Color color, Vector2 surface, Vector2 vent) =>
        new(Picture(name, body), Picture(name + "-brew", brew), color, surface, vent);

    private static void Kettle(IconPen pen)
    {
        Trivet(pen, 50);
        // The handle comes before the body, which then covers its lower ends.
        pen.Solid(Stroke("M24 43 C22 8 78 8 76 43", 2.6f), Iron, Line, 0.6f);
        pen.Solid(Block(41, 13.5f, 18, 6, 3), WorkshopArt.Wood, Line, 1);
        pen.Solid(Path("M76 56 C84 54 84 46 88 41 L94 42 C90 50 92 64 76 70 Z"), Copper, Line, 1);
        pen.Solid(Path("M24 43 L76 43 C88 60 80 80 50 80 C20 80 12 60 24 43 Z"), Copper, Line, 1.6f);
        pen.Flat(Stroke("M20 58 C36 67 64 67 80 58", 1), Copper.Darker(0.5f));
        Rivets(pen, Copper, 57.5f);
        pen.Flat(Stroke("M27 52 C24 58 25 65 29 70", 2.4f), Color.White.WithAlpha(0.3f));
        // The rim's height of 42 is also that of the kettle's liquid and surface point in Kinds.
        // Its opening has a radius of 25, and the liquid of 24 fits inside; change them together.
        Rim(pen, Copper, 42, 29);
    }

    private static void Cauldron(IconPen pen)
    {
        // The cauldron stands on its own legs in place of a trivet; both end at y = 96.
        pen.Solid(Stroke("M28 72 C20 82 26 90 19 96 M72 72 C80 82 74 90 81 96", 5), Iron.Darker(0.8f), Line, 1);
        pen.Solid(Stroke("M13 46 A6 7 0 1 0 13.1 46 M87 46 A6 7 0 1 0 87.1 46", 2.2f), Iron.Lighter(0.1f), Line, 0.6f);
        pen.Solid(Path("M18 39 L82 39 C94 60 82 81 50 81 C18 81 6 60 18 39 Z"), Iron, Line, 1.6f);
        pen.Solid(Stroke("M15 53 C34 63 66 63 85 53", 4.6f), Iron.Darker(0.75f), 1, 0.7f);
        Rivets(pen, Palette.EdgeLit, 57.2f);
        pen.Flat(Stroke("M22 62 C24 68 28 72 33 74", 2.2f), Color.White.WithAlpha(0.2f));
        // The opening has a radius of 32 at y = 38, around the liquid of 31 in Kinds.
        Rim(pen, Iron, 38, 36);
    }

    private static void Alembic(IconPen pen)
    {
        Trivet(pen, 44);
        // The glass parts are partly transparent, so the trivet and the pipe show through the
        // shapes painted over them.
        pen.Solid(Stroke("M50 22 C72 18 86 34 87 70", 3.6f), Glass.WithAlpha(0.7f), 1, 0.6f);
        pen.Solid(Path("M83 72 L91 72 L91 80 L97 96 L77 96 L83 80 Z"), Glass.WithAlpha(0.55f), 1, 0.8f);
        pen.Solid(Path("M38 26 L50 26 L50 36 C74 44 74 80 44 80 C14 80 14 44 38 36 Z"), Glass.WithAlpha(0.5f), 1.2f, 1.2f);
        pen.Solid(Oval(44, 21, 11, 8.5f), Glass.WithAlpha(0.8f), 1.2f, 1);
        pen.Solid(Block(36, 28, 16, 4.5f, 1.5f), Palette.Gold.Darker(0.8f), Line, 0.8f);
        pen.Solid(Block(41, 9, 6, 5, 1), WorkshopArt.Wood, Line, 0.8f);
        pen.Flat(Stroke("M26 56 C27 49 31 45 36 42", 2.4f), Color.White.WithAlpha(0.65f));
    }

    private static void AlembicBrew(IconPen pen)
    {
        // Fills the flask from y = 57 down to 78. Bubbles start at y = 66, inside the liquid, and
        // not at its top.
        pen.Solid(Path("M22.5 57 L65.5 57 C67 70 59 78 44 78 C29 78 21 70 22.5 57 Z"), Palette.Frost.Darker(0.8f), 0, 0);
        pen.Flat(Oval(44, 57, 21.5f, 3.4f), Palette.Frost.Lighter(0.35f));
        // The second portion of liquid sits in the small receiver at the end of the pipe.
        pen.Flat(Path("M82 87 L92 87 L95 95 L79 95 Z"), Palette.Frost);
        pen.Glow(44, 62, 34, Palette.Frost.WithAlpha(0.4f));
    }

    private static void Still(IconPen pen)
    {
        Trivet(pen, 44);
        pen.Solid(Stroke("M48 18 C70 10 88 20 86 36 C72 42 72 46 86 44 C98 44 96 50 84 53 C72 57 76 61 88 58 C96 59 88 66 86 78", 2.8f),
            Copper, Line, 0.6f);
        pen.Solid(Block(77, 76, 19, 21, 3), WorkshopArt.Wood, Line, 1);
        pen.Flat(Stroke("M77.5 81 H95.5 M77.5 92 H95.5", 1.4f), Iron.Darker(0.6f));
        pen.Solid(Path("M41 9 L47 9 C47 22 62 24 58 38 L30 38 C26 24 41 22 41 9 Z"), BlackMetal, Line, 1.2f);
        pen.Solid(Path("M28 38 L60 38 C68 42 69 48 69 56 L69 70 C69 77 60 80 44 80 C28 80 19 77 19 70 L19 56 C19 48 20 42 28 38 Z"),
            BlackMetal, Line, 1.6f);
        pen.Solid(Stroke("M28 38 H60 M20 73 C32 78 56 78 68 73", 3), Palette.Gold.Darker(0.75f), 1, 0.6f);
        pen.Solid(Circle(44, 57, 13), Palette.Gold.Darker(0.75f), Line, 1);
        // The dark window is what an empty still shows. StillBrew paints a circle with the same
        // centre and radius over it, so a change here has to be made there too.
        pen.Flat(Circle(44, 57, 10), Palette.Night);
    }

    private static void StillBrew(IconPen pen)
    {
        pen.Solid(Circle(44, 57, 10), Palette.Violet.Lighter(0.1f), 0, 0);
        // The glow reaches 28 units, well past the window's 10, so the light falls on the metal
        // around it.
        pen.Glow(44, 57, 28, Palette.Violet.Lighter(0.3f).WithAlpha(0.55f));
    }

    /// <summary>
    /// The path is formatted with the invariant culture, as a decimal comma would break its syntax.
    /// For x = 44 it is "M19 96 L25 75 H63 L69 96".
    /// </summary>
    private static void Trivet(IconPen pen, float x) =>
        pen.Solid(Stroke(FormattableString.Invariant($"M{x - 25} 96 L{x - 19} 75 H{x + 19} L{x + 25} 96"), 3), Iron.Darker(0.8f), Line, 0.7f);

    private static void Rim(IconPen pen, Color metal, float y, float radius)
    {
        pen.Solid(Oval(50, y, radius, 7.5f), metal.Lighter(0.08f), Line, 1);
        // The opening is 4 narrower than the rim on each side, and a liquid's radius has to stay
        // below that.
        pen.Flat(Oval(50, y, radius - 4, 5), metal.Darker(0.18f));
    }

    private static void Rivets(IconPen pen, Color metal, float y)
    {
        // Seven rivets follow the curve of the belly: the middle one lies 3.3 below y, the outer
        // ones at x = 24.5 and 75.5 lie 0.48 above it.
        for (var i = -3; i <= 3; i++)
            pen.Solid(Circle(50 + i * 8.5f, y + 3.3f - i * i * 0.42f, 1.2f), metal.Lighter(0.2f), 0.7f, 0);
    }

    private static void Pool(IconPen pen, float y, float radius, Color color)
    {
        // Slightly lower and flatter than the rim's opening, so that its dark edge stays visible
        // behind the liquid.
        pen.Solid(Oval(50, y + 0.4f, radius, 4.4f), color, 0, 0);
        pen.Glow(50, y - 4, radius + 4, color.WithAlpha(0.45f));
    }
}
