/*
 * Draws the workshop's scenery as vector sprites: each sprite property pairs a size with a drawing
 * method or callback that paints shapes through an IconPen. The wall and the hearth opening share
 * Bricks, while the beam and the shelf share Board. Shapes are painted back to front, so a later
 * call covers the earlier ones. Variation comes from random generators with fixed seeds created
 * inside the drawing methods, so a picture comes out the same each time it is drawn. Adding or
 * moving a random call changes the shades or positions of everything drawn after it.
 */
using SkiaSharp;
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>Pictures of the room: brick wall, hearths, the beam with drying herbs, and shelves. In UI units, y points down.</summary>
internal static class WorkshopArt
{
    public const float BeamHeight = 190f;

    /// <summary>From the top of a shelf's row to its board.</summary>
    public const float ShelfTop = 250f;

    public static readonly Color Wood = Color.FromHex("6B4A30");

    /// <summary>Behind the wall, which fades out at its ends.</summary>
    public static readonly Color Shade = Color.FromHex("191516");

    /// <summary>
    /// Has to stay above Hearth: static initializers run in textual order, so a later declaration
    /// would hand the sprite a zero size.
    /// </summary>
    public static readonly Vector2 HearthSize = new(490, 550);
    private static readonly Color Stone = Color.FromHex("5A524E");
    private static readonly Color Brick = Color.FromHex("2E2726");

    public static Sprite Wall { get; } = new VectorSprite("workshop-wall", new Vector2(1125, 2000), DrawWall);

    public static Sprite Hearth { get; } = new VectorSprite("workshop-hearth", HearthSize, DrawHearth);

    /// <summary>One for each page, with the herbs in another order.</summary>
    public static IReadOnlyList<Sprite> Beams { get; } = [Beam(0), Beam(3), Beam(6)];

    public static Sprite Shelf { get; } = new VectorSprite("workshop-shelf", new Vector2(1125, 170), DrawShelf);

    /// <summary>
    /// Three nested shapes from the darkest to the brightest, all resting on y = 100, so the flame
    /// seems to burn from one base.
    /// </summary>
    public static Sprite Flame { get; } = Vessels.Picture("flame", pen =>
    {
        pen.Flat(Path(
            "M54 0 C50 26 88 44 84 72 C82 90 66 100 50 100 C30 100 14 88 16 68 C17 56 26 50 28 38 C34 44 36 48 38 52 C34 30 42 14 54 0 Z"),
            Palette.Ember);
        pen.Flat(Path("M52 34 C54 52 72 62 70 80 C68 94 58 100 50 100 C38 100 29 92 30 80 C31 64 48 56 52 34 Z"), Color.FromHex("F6B44E"));
        pen.Flat(Path("M50 64 C60 78 64 98 50 100 C36 98 42 78 50 64 Z"), Color.FromHex("FFF0B8"));
    });

    /// <summary>White, to be tinted.</summary>
    public static Sprite Bubble { get; } = Vessels.Picture("bubble", pen =>
    {
        pen.Flat(Circle(50, 50, 46), Color.White.WithAlpha(0.5f));
        // The arc ends at 50.1 and not at 50, because an SVG arc whose end equals its start is
        // left out. The tiny offset gives an almost closed ring.
        pen.Flat(Stroke("M50 6 A44 44 0 1 0 50.1 6", 9), Color.White);
        pen.Flat(Oval(36, 34, 11, 9), Color.White);
    });

    public static Sprite Logs { get; } = Vessels.Picture("logs", pen =>
    {
        pen.Solid(Stroke("M36 96 L60 90", 4.6f), Wood.Darker(0.7f), 1.4f, 0.8f);
        pen.Solid(Stroke("M64 96 L41 90", 4.6f), Wood, 1.4f, 0.8f);
    });

    private static void DrawWall(SKCanvas canvas)
    {
        var pen = new IconPen(canvas);
        Bricks(pen, 1125, 2000, 150, Brick);
        // Fades into the panel's background at both ends.
        using var fade = SKShader.CreateLinearGradient(
            new SKPoint(0, 0), new SKPoint(0, 2000), [new(0, 0, 0, 0), SKColors.Black, new(0, 0, 0, 200), new(0, 0, 0, 60)],
            [0, 0.06f, 0.6f, 1], SKShaderTileMode.Clamp);
        // DstIn multiplies what is already drawn by the gradient's alpha, so the bricks must be
        // painted first. The wall is invisible at the top, full at y = 120 (6 %), and keeps
        // 60/255, about a quarter, at the bottom.
        using var mask = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(mask);
    }

    /// <summary>
    /// Fills an area starting at 0, 0 with mortar and lays rows of bricks over it. Bricks may run
    /// past the right and bottom edges, so the caller relies on the picture's bounds or a clip to
    /// cut them.
    /// </summary>
    private static void Bricks(IconPen pen, float width, float height, float length, Color color)
    {
        var random = new Random(7);
        var rise = length * 0.42f;
        pen.Flat(Block(0, 0, width, height), color.Darker(0.55f));
        for (var row = 0; row * rise < height; row++)
        {
            // Even rows start 0.2 of a brick to the left of the edge and odd rows 0.7, which
            // staggers the joints by half a brick. With a length of 150 that is -30 and -105.
            for (var x = -length * (row % 2 * 0.5f + 0.2f); x < width; x += length)
            {
                var shade = color.Darker(0.8f + random.NextSingle() * 0.35f).WithAlpha(1);
                // The 3 unit inset on each side leaves a joint of 6 units between neighbours,
                // where the mortar shows.
                pen.Flat(Block(x + 3, row * rise + 3, length - 6, rise - 6, 7), shade);
                pen.Flat(Block(x + 7, row * rise + 3, length - 14, 3, 2), shade.Lighter(0.05f));
            }
        }
    }

    private static void DrawHearth(SKCanvas canvas)
    {
        const int arch = 9;
        // The middle serves as both x and y of the arch's centre. Its stones reach from radius 190
        // to 236, so they overlap the edge of the opening, whose radius is 195, and hide the cut.
        const float middle = 245, outer = 236, inner = 190, floor = 504;
        var pen = new IconPen(canvas);
        var random = new Random(3);
        using (var opening = Path("M50 504 V245 A195 195 0 0 1 440 245 V504 Z"))
        {
            // The clip keeps bricks and glow inside the opening. It must be restored before the
            // stones, which lie mostly outside it.
            canvas.Save();
            canvas.ClipPath(opening, antialias: true);
            Bricks(pen, HearthSize.X, floor, 84, Brick.Darker(0.85f));
            pen.Glow(middle, 40, 420, Color.Black.WithAlpha(0.85f));
            canvas.Restore();
        }

        for (var i = 0; i < 3; i++)
        {
            // Three stones of 83 units, 86.5 apart, go down from the arch's springing line: 245,
            // 331.5 and 418. The last ends at 503, just above the floor slab. The middle pair is
            // 12 wider and shifted by 6, so it juts out on both sides.
            var top = middle + i * 86.5f;
            pen.Solid(Block(middle - outer - i % 2 * 6, top + 2, 48 + i % 2 * 12, 83, 7), NextStone(), 5, 3);
            pen.Solid(Block(middle + inner - 2 - i % 2 * 6, top + 2, 48 + i % 2 * 12, 83, 7), NextStone(), 5, 3);
        }

        for (var i = 0; i < arch; i++)
        {
            // Each stone spans 20 degrees, less 0.008 radians at either end, which leaves a joint
            // of about 3 to 4 units.
            var from = MathF.PI * i / arch + 0.008f;
            var to = MathF.PI * (i + 1) / arch - 0.008f;
            // Only the fifth of nine stones, at the top, is longer by 8 at both ends. Its outer
            // radius of 244 stays below the centre's 245, so it does not leave the picture.
            var keystone = i == arch / 2 ? 8 : 0;
            pen.Solid(Polygon(At(from, inner - keystone), At(from, outer + keystone), At(to, outer + keystone), At(to, inner - keystone)),
                NextStone(), 5, 3);
        }

        pen.Solid(Block(3, floor, HearthSize.X - 6, 42, 9), Stone, 5, 4);

        Color NextStone() => Stone.Darker(0.75f + random.NextSingle() * 0.3f).WithAlpha(1);

        // Angle 0 points left and grows over the top to the right, since y points down and the
        // sine is subtracted.
        static SKPoint At(float angle, float radius) => new(middle - MathF.Cos(angle) * radius, middle - MathF.Sin(angle) * radius);
    }

    private static VectorSprite Beam(int first) =>
        new($"workshop-beam-{first}", new Vector2(1125, BeamHeight), canvas => DrawBeam(canvas, first));

    /// <summary>
    /// Hangs eight bunches on strings and paints the beam last, so that it covers the strings'
    /// upper ends. The list is read from the given index and wraps around, so each sprite shows all
    /// eight entries.
    /// </summary>
    private static void DrawBeam(SKCanvas canvas, int first)
    {
        string[] herbs = ["widowwort", "coffin_fern", "liars_mint", "emberroot", "sleepless_poppy", "frostbell", "bitter_aunt", "coffin_fern"];
        var pen = new IconPen(canvas);
        for (var i = 0; i < herbs.Length; i++)
        {
            var x = 96 + i * 133.5f;
            // The drop cycles through 52, 65 and 78. The lowest bunch ends at 78 + 108 = 186, just
            // within BeamHeight; a longer drop needs a taller sprite.
            var drop = 52f + i * 7 % 3 * 13;
            var herb = herbs[(first + i) % herbs.Length];
            pen.Flat(Block(x - 1.5f, 30, 3, drop - 16), Palette.EdgeLit);
            // Turned by 174, 186 or 180 degrees, so the herbs hang upside down with a slight,
            // uneven tilt.
            pen.Within(x - 54, drop, 108, () => pen.Turned(174 + i * 5 % 3 * 6, () => IngredientIcons.Draw(pen, Icons.IconStyle.Of(herb), herb)));
        }

        // Runs 10 units past either side of the picture, so the board's rounded ends are cut off.
        Board(pen, -10, 3, 1145, 42);
    }

    /// <summary>
    /// Paints the shadow, brackets and upper face before the front board, which covers the tops of
    /// the brackets. The upper face's lower edge, 28 to 1097, has to match the board's span.
    /// </summary>
    private static void DrawShelf(SKCanvas canvas)
    {
        var pen = new IconPen(canvas);
        using var shadow = SKShader.CreateLinearGradient(new SKPoint(0, 40), new SKPoint(0, 170), [new(0, 0, 0, 150), new(0, 0, 0, 0)],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shadow };
        canvas.DrawRect(40, 40, 1045, 130, paint);
        foreach (var x in (float[])[44, 1059])
            pen.Solid(Polygon(new(x, 40), new(x + 22, 40), new(x + 22, 100), new(x + 11, 124), new(x, 100)), Wood.Darker(0.7f), 4, 2);
        pen.Solid(Polygon(new(52, 2), new(1073, 2), new(1097, 22), new(28, 22)), Wood.Lighter(0.08f), 3, 0);
        Board(pen, 28, 22, 1069, 28);
    }

    /// <summary>
    /// Draws a plank with 26 grain lines. A line can be 219 long and needs 11 units of height, so a
    /// board must be larger than that or the grain sticks out.
    /// </summary>
    private static void Board(IconPen pen, float x, float y, float width, float height)
    {
        var random = new Random(11);
        pen.Solid(Block(x, y, width, height, 5), Wood, 4, 3);
        for (var i = 0; i < 26; i++)
        {
            var length = 60 + random.Next(160);
            pen.Flat(Block(x + random.NextSingle() * (width - length), y + 5 + random.NextSingle() * (height - 11), length, 2, 1),
                Color.Black.WithAlpha(0.2f));
        }
    }
}
