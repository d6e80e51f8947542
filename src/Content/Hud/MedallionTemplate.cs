/*
 * Draws the medallion as vector pictures and wraps it in the button for the senses. OnMap and
 * InSenses choose the picture and both pass it to ButtonAround, which sets size, place and key, so
 * the button stays put between the two screens. A WidthListener there switches between a bare
 * round medallion and a captioned button on a plate. On the map a MedallionController also
 * receives the button, the medallion and its glow.
 */
using MorvaneWorld.Hud;
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Hud;

/// <summary>
/// The medallion: a bronze sun around an eye, and in a wide window a button with a caption. It is at the same place on the map and on the
/// senses screen.
/// </summary>
public static class MedallionTemplate
{
    /// <summary>Opens and closes the senses.</summary>
    public const Key SensesKey = Key.V;

    public const string Senses = "UI/MENU/SENSES";

    /// <summary>
    /// Size is the side of the whole button in a narrow window, WideSize that of the picture beside
    /// the caption in a wide one.
    /// </summary>
    private const float Size = 204, WideSize = 88;

    /// <summary>
    /// Stands above the sprites because static fields are initialised in textual order and Draw
    /// reads this colour.
    /// </summary>
    private static readonly Color Bronze = Color.FromHex("C49A58");
    private static readonly Sprite Asleep = Picture("Medallion", pen => Draw(pen, Color.FromHex("8A7A60")));
    private static readonly Sprite Awake = Picture("Medallion awake", pen => Draw(pen, Color.FromHex("FFA048")));

    private static readonly Sprite Halo = Picture("Medallion glow", pen =>
    {
        pen.Glow(50, 50, 50, Palette.Ember);
        pen.Glow(50, 50, 46, Palette.EmberLit);
    });

    /// <summary>Hidden until the player receives it in the story.</summary>
    public static CanvasGroup OnMap()
    {
        // The awake picture and its halo lie over the sleeping one at zero opacity. Raising the
        // opacity of this one group therefore turns the medallion from asleep to awake without
        // changing a sprite.
        var glow = Element<CanvasGroup>("Glow", Image(Halo).Out(out var halo), Image(Awake).Stretch()).Stretch().Fade(0);
        // Negative edges let the halo reach beyond the medallion, by about a fifth of its size in
        // both layouts: 40 of 204 and 17 of 88.
        halo.With(new WidthListener(isWide => halo.Stretch(new Edges(isWide ? -17 : -40))));
        // The controller moves it within its place.
        var medallion = Element<CanvasGroup>("Medallion", Image(Asleep).Stretch(), glow).Stretch();
        // The button starts switched off. Its controller sits on the enclosing element, which
        // stays on and can bring the button back.
        var button = ButtonAround(medallion).Explained("UI/TOOLTIPS/MEDALLION").Off();
        return Element<CanvasGroup>("Medallion corner", button).Stretch()
            .With(new MedallionController { MorvaneSensesButton = button, MedallionRect = medallion.Rect, Glow = glow });
    }

    public static Button InSenses() => ButtonAround(Image(Awake).Stretch());

    private static Button ButtonAround(Part medallion)
    {
        var place = Element<CanvasGroup>("Place", medallion);
        var button = Element<Button>("Senses button", CaptionedPicture.Build(place, Size, WideSize, Texts.Translate(Senses)));
        // The Box must exist before the listener runs, because the narrow layout looks it up with
        // Require.
        button.With(new Stack()).With(new Box()).With(new PressedByKey(SensesKey)).Holds(CaptionedPicture.ButtonKey(SensesKey));
        return button.Heard().With(new WidthListener(isWide =>
        {
            if (isWide)
            {
                button.Size(400, CaptionedPicture.ButtonHeight).Pin(Anchor.BottomRight, -44, CaptionedPicture.ButtonFromBelow);
                SetPlate(button, Plates.Button, Plates.Button);
            }
            else
            {
                button.Size(Size, Size).Pin(Anchor.BottomRight, -40, 64);
                // Clears the plate that a wide layout may have left behind when the window became
                // narrow.
                button.Object.Require<Box>().Style = BoxStyle.Empty;
                ShrinkWhenPressed(button);
            }
        }));
    }

    private static VectorSprite Picture(string name, Action<IconPen> draw) =>
        new(name, new Vector2(IconPen.Field), canvas => draw(new IconPen(canvas)));

    /// <summary>
    /// Paints from back to front, with (50, 50) as the centre, so the order of the calls decides
    /// what covers what.
    /// </summary>
    private static void Draw(IconPen pen, Color eye)
    {
        for (var ray = 0; ray < 12; ray++)
        {
            // Rays 0, 3, 6 and 9, which point up, right, down and left, have their tips nearer the
            // edge and so are longer than the others.
            var tip = ray % 3 == 0 ? 2 : 7;
            pen.Turned(ray * 30,
                () => pen.Solid(Polygon(new(50, tip), new(58, 18), new(42, 18)), Bronze.Darker(0.85f), contour: 2.5f, depth: 0.9f));
        }

        pen.Solid(Circle(50, 50, 36), Bronze, contour: 3, depth: 1.5f);
        pen.Flat(Circle(50, 50, 29.5f), Palette.Night);
        // The extra 15 degrees put the studs midway between rays. They lie 32.7 from the centre,
        // in the bronze band between radius 29.5 and 36.
        for (var stud = 0; stud < 12; stud++)
            pen.Turned(stud * 30 + 15, () => pen.Flat(Circle(50, 17.3f, 1.1f), Bronze.Darker(0.4f)));
        pen.Glow(50, 50, 29, eye.WithAlpha(0.5f));
        pen.Solid(Path("M24 50 C36 30 64 30 76 50 C64 70 36 70 24 50 Z"), Bronze.Lighter(0.15f), contour: 2, depth: 0.9f);
        // Slightly smaller than the bronze shape beneath it, which leaves that shape visible as
        // the rim of the eye.
        pen.Flat(Path("M30 50 C40 35.5 60 35.5 70 50 C60 64.5 40 64.5 30 50 Z"), Palette.Night);
        pen.Solid(Circle(50, 50, 10), eye, contour: 0, depth: 1);
        pen.Flat(Circle(50, 50, 4.4f), Palette.Night);
        pen.Flat(Circle(46, 46, 1.8f), Color.White.WithAlpha(0.85f));
    }
}
