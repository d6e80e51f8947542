/*
 * Draws the head of a monster, picked by the first word in the Kinds table that occurs in its
 * name. Face looks up the entry, settles the colour and calls the drawing method stored there;
 * Knows asks only whether an entry would match. The drawing methods paint from back to front on a
 * field whose middle is x = 50, and share helpers for mirrored halves, eyes, fangs and leaves.
 * Several monsters are a basic head, such as Ghoul or Troll, shrunk with pen.Within and set among
 * props drawn before or after it. Nothing is remembered between calls.
 */
using SkiaSharp;
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of monsters: a front view of the head, with the colours of the model and what distinguishes it from afar.</summary>
internal static class MonsterIcons
{
    /// <summary>
    /// Shared by Fangs and by the tusks and horns that are drawn on their own.
    /// </summary>
    private static readonly Color Teeth = Color.FromHex("EFE6D0");

    /// <summary>The first entry whose word is contained in the name is used. Families are last, as a fallback.</summary>
    private static readonly (string Word, string? Color, Action<IconPen, Color> Draw)[] Kinds =
    [
        ("gravegnaw", "D4D0BA", Gravegnaw), ("bellwretch", "B890A4", Bellwretch), ("sexton", "E4DCB8", Sexton), ("ditch_hound", "B4C0CC", DitchHound),
        ("thornback", "A06848", Boar), ("clicker", "DCE6E8", Clicker), ("loomspinner", "A878A0", Spider), ("pale_tenant", "C8C4DC", Tenant),
        ("rain_widow", "E0F0F0", Widow), ("toll_keeper", "F0E4C0", TollKeeper), ("gutterdrake", "48B094", Gutterdrake), ("kilnback", "C06C40", Kilnback),
        ("bridge_lout", "ACAC58", BridgeLout), ("mossjaw", "8884A8", Mossjaw), ("grandfather_hill", "94643C", Hill),
        ("specter", null, Ghost), ("insectoid", null, Insect), ("scalekine", null, Drake), ("brutekin", null, Troll), ("elemental", null, Golem),
        ("animal", null, Hound), ("vampire", null, Ghoul), ("hybrid", null, Drake), ("anciel", null, Hill), ("cursed", null, Hound), ("ghastril", null, Ghoul),
    ];

    /// <summary>
    /// Family words count as well, so a name with only "vampire" in it is known although it has no
    /// head of its own.
    /// </summary>
    public static bool Knows(string name) => Kinds.Any(kind => name.Contains(kind.Word, StringComparison.Ordinal));

    public static void Face(IconPen pen, IconStyle style, string name)
    {
        // Position in the table decides, not position in the name: "vampire_gravegnaw" finds
        // "gravegnaw" first and gets that head. A new specific word must therefore stand above the
        // families.
        foreach (var (word, color, draw) in Kinds)
        {
            if (!name.Contains(word, StringComparison.Ordinal))
                continue;
            // An entry without a colour, as with the families, takes the colour of the style.
            draw(pen, color is null ? style.Color : Color.FromHex(color));
            return;
        }

        // No word matched. The name still gets a head, so callers need not ask Knows first.
        Ghoul(pen, style.Color);
    }

    /// <summary>Draws a half twice, the second time mirrored.</summary>
    private static void Both(IconPen pen, Action draw)
    {
        // The action runs twice, so it must draw the same thing each time and change nothing
        // outside itself.
        draw();
        pen.Canvas.Save();
        // Translate has to come before Scale: together they map x to Field - x. The other way
        // round the copy would land to the left of the field.
        pen.Canvas.Translate(IconPen.Field, 0);
        pen.Canvas.Scale(-1, 1);
        draw();
        // Without Restore, everything drawn afterwards would be mirrored too.
        pen.Canvas.Restore();
    }

    /// <summary>
    /// Takes the centre of the left eye; Both adds the right one. All measures are multiples of
    /// size, so an eye can be scaled with one number.
    /// </summary>
    private static void Eyes(IconPen pen, float x, float y, float size, Color glow) => Both(pen, () =>
    {
        // The socket slants down towards the nose, which gives the scowl. For the hound, with x =
        // 32, y = 42 and size 7, the outer corner is at (21.5, 35.7) and the inner one at (41.8,
        // 45.5).
        pen.Flat(Path(
            $"M{x - size * 1.5f} {y - size * 0.9f} L{x + size * 1.4f} {y + size * 0.5f} L{x} {y + size * 1.1f} L{x - size * 1.3f} {y + size * 0.5f} Z"),
            Palette.Night);
        // The glow lies over the dark socket and under the bright pupil. Drawn earlier, it would
        // be hidden by the socket.
        pen.Glow(x, y + size * 0.2f, size * 1.9f, glow.WithAlpha(0.8f));
        pen.Flat(Oval(x - size * 0.1f, y + size * 0.25f, size * 0.62f, size * 0.5f), glow.Lighter(0.55f));
    });

    /// <summary>
    /// Each fang is a triangle 7.2 wide with its base at y and its tip height units below. Nothing
    /// is mirrored here, so callers list the places for both sides, such as 40 and 60. An empty
    /// list draws nothing.
    /// </summary>
    private static void Fangs(IconPen pen, float y, float height, params ReadOnlySpan<float> places)
    {
        foreach (var x in places)
            pen.Solid(Polygon(new(x - 3.6f, y), new(x + 3.6f, y), new(x, y + height)), Teeth, contour: 2, depth: 1);
    }

    private static void Hound(IconPen pen, Color color)
    {
        // The ears go behind the head, which covers their roots.
        Both(pen, () => pen.Solid(Path("M16 6 C10 22 12 36 22 46 L42 28 C34 18 26 10 16 6 Z"), color.Darker(0.8f), contour: 5));
        pen.Solid(
            Path("M50 18 C68 18 84 28 86 46 C86 56 76 60 70 68 L64 88 C60 96 40 96 36 88 L30 68 C24 60 14 56 14 46 C16 28 32 18 50 18 Z"),
            color, contour: 5.5f, depth: 3);
        pen.Solid(Path("M50 46 C58 46 66 58 68 70 L62 86 C58 92 42 92 38 86 L32 70 C34 58 42 46 50 46 Z"), color.Lighter(0.16f), contour: 0, depth: 1.8f);
        pen.Flat(Path("M34 74 C42 80 58 80 66 74 L61 87 C57 92 43 92 39 87 Z"), Color.FromHex("4A1E1A"));
        // Long outer fangs reach y = 85 and short inner ones y = 84. They come after the mouth,
        // which would otherwise cover them.
        Fangs(pen, 76, 9, 40, 60);
        Fangs(pen, 78, 6, 47, 53);
        pen.Solid(Path("M42 60 C46 56 54 56 58 60 C58 67 54 70 50 71 C46 70 42 67 42 60 Z"), Color.FromHex("2A2428"), contour: 2, depth: 1.4f);
        Eyes(pen, 32, 42, 7, Color.FromHex("F2B33C"));
    }

    private static void Boar(IconPen pen, Color color)
    {
        // Five spines fan out from the middle: a tip leans outwards by a quarter of its distance
        // from x = 50 and drops by 0.35 of it. For x = 30 the tip is at (25, 9), for x = 50 at
        // (50, 2). The head drawn later hides their bases at y = 26.
        foreach (var x in (ReadOnlySpan<float>)[30, 40, 50, 60, 70])
            pen.Solid(Polygon(new(x - 7, 26), new(x + 7, 26), new(x + (x - 50) * 0.25f, 2 + Math.Abs(x - 50) * 0.35f)),
                Color.FromHex("B8A050"), contour: 4, depth: 1.6f);
        Both(pen, () => pen.Solid(Path("M8 18 C6 34 12 44 24 46 L36 30 C26 24 18 20 8 18 Z"), color.Darker(0.75f), contour: 5));
        pen.Solid(Path("M50 20 C74 20 88 34 86 54 C84 76 72 94 50 94 C28 94 16 76 14 54 C12 34 26 20 50 20 Z"), color, contour: 5.5f, depth: 3.2f);
        // The snout must precede the nostrils, and the tusks follow both so that they stand in
        // front of the face.
        pen.Solid(Oval(50, 70, 21, 16), Color.FromHex("7C4C38"), contour: 4, depth: 2.2f);
        Both(pen, () => pen.Flat(Oval(42, 70, 4.4f, 6.4f), Color.FromHex("33201E")));
        Both(pen, () => pen.Solid(Path("M28 84 C14 82 10 68 14 54 C20 64 26 68 34 72 Z"), Teeth, contour: 4, depth: 2));
        Eyes(pen, 32, 44, 6, Color.FromHex("EE6A3A"));
    }

    private static void Insect(IconPen pen, Color color)
    {
        // The feelers start at y = 22, inside the outline of the head, so that no gap shows once
        // the head covers their ends.
        Both(pen, () => pen.Solid(Stroke("M40 22 C34 8 22 4 10 10", 5), color.Darker(0.7f), contour: 4, depth: 1.2f));
        pen.Solid(Path("M50 14 C74 14 90 32 84 54 C80 70 66 80 50 84 C34 80 20 70 16 54 C10 32 26 14 50 14 Z"), color, contour: 5.5f, depth: 3.2f);
        pen.Flat(Stroke("M50 16 L50 52 M26 30 C36 36 64 36 74 30", 3.4f), color.Darker(0.45f));
        // The jaws are drawn over the chin and are darker than the head, which keeps them apart
        // from it.
        Both(pen, () => pen.Solid(Path("M42 72 C28 74 22 84 28 98 C34 90 42 90 47 82 Z"), color.Darker(0.55f), contour: 4.5f, depth: 2));
        Both(pen, () =>
        {
            pen.Solid(Oval(29, 47, 12, 15), Color.FromHex("7E1F2A"), contour: 4, depth: 2);
            pen.Flat(Oval(25, 41, 3.6f, 4.6f), Color.FromHex("FFC2B0"));
        });
    }

    private static void Spider(IconPen pen, Color color)
    {
        // Four legs on the left become eight through Both. They are drawn before everything else
        // and so seem to come from behind the body.
        foreach (var leg in (ReadOnlySpan<string>)["M34 40 C20 32 12 20 14 4", "M30 52 C16 48 6 38 3 24", "M30 64 C16 66 8 74 4 88",
            "M36 74 C26 80 22 88 22 98"])
        {
            var data = leg;
            Both(pen, () => pen.Solid(Stroke(data, 6), color.Darker(0.6f), contour: 4, depth: 1.4f));
        }

        // A bolt of cloth.
        pen.Solid(Block(12, 2, 76, 24, 8), Color.FromHex("F0C030"), contour: 5, depth: 2.4f);
        // The coloured bands repeat the height of the bolt and are centred on x = 50: the red runs
        // from 22 to 78, the white from 44 to 56. Without a contour they read as stripes and not
        // as separate pieces.
        pen.Solid(Block(22, 2, 56, 24), Color.FromHex("E04048"), contour: 0, depth: 2.4f);
        pen.Flat(Block(44, 2, 12, 24), Color.FromHex("F4F0E8"));
        pen.Solid(Oval(50, 54, 28, 27), color, contour: 5.5f, depth: 3.2f);
        // Four eyes of different size per side, the largest nearest the middle of the face. Ring
        // and highlight are fractions of the size, so a new eye needs only one entry here.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(41, 50, 7), (30, 44, 4.6f), (36, 36, 4), (45, 38, 3.4f)])
        {
            Both(pen, () =>
            {
                pen.Flat(Circle(x, y, size), Palette.Night);
                pen.Flat(Circle(x, y, size * 0.62f), Color.FromHex("E2503C"));
                // The highlight is up and to the left of the centre; in the mirrored eyes it sits
                // up and to the right.
                pen.Flat(Circle(x - size * 0.2f, y - size * 0.25f, size * 0.22f), Color.White);
            });
        }

        Both(pen, () => pen.Solid(Path("M40 68 C36 78 40 86 47 92 C48 84 49 76 48 68 Z"), Teeth.Darker(0.85f), contour: 3.5f, depth: 1.6f));
    }

    private static void Ghost(IconPen pen, Color color)
    {
        // The glow is laid first, so that only what reaches past the shroud is seen, as a halo.
        pen.Glow(50, 50, 50, color.Lighter(0.3f).WithAlpha(0.5f));
        // The shroud is darker and the face lighter than the given colour, so the two stay
        // distinct whatever colour comes in.
        pen.Solid(Path(
            "M50 4 C78 4 90 28 90 56 C90 76 94 86 88 97 C80 88 74 88 68 95 C62 86 56 86 50 96 C44 86 38 86 32 95 C26 88 20 88 12 97 C6 86 10 76 10 56 C10 28 22 4 50 4 Z"),
            color.Darker(0.72f), contour: 5, depth: 3.2f);
        pen.Solid(Path("M50 22 C66 22 74 36 73 54 C72 70 62 82 50 84 C38 82 28 70 27 54 C26 36 34 22 50 22 Z"), color.Lighter(0.55f), contour: 4, depth: 2);
        Both(pen, () =>
        {
            pen.Flat(Path("M32 46 C36 40 44 42 46 50 C44 58 34 58 32 46 Z"), Palette.Night);
            pen.Flat(Circle(39.5f, 50, 2.4f), Color.FromHex("AEE6F0"));
        });
        pen.Flat(Path("M44 64 C47 61 53 61 56 64 C57 74 54 79 50 79 C46 79 43 74 44 64 Z"), Palette.Night.WithAlpha(0.9f));
    }

    private static void Drake(IconPen pen, Color color)
    {
        // Horns and side frills run in under the head, which is drawn third and hides where they
        // join.
        Both(pen, () => pen.Solid(Path("M34 26 C24 20 18 10 20 0 C8 10 6 28 18 42 Z"), Teeth, contour: 5, depth: 2.2f));
        Both(pen, () => pen.Solid(Path("M18 44 L2 46 L14 56 L4 66 L22 66 Z"), Color.FromHex("E07040"), contour: 4.5f, depth: 2));
        pen.Solid(
            Path("M50 14 C68 16 82 30 82 46 C82 58 72 62 68 72 L64 90 C58 98 42 98 36 90 L32 72 C28 62 18 58 18 46 C18 30 32 16 50 14 Z"),
            color, contour: 5.5f, depth: 3.2f);
        // The scales lie on the middle line and are drawn once; paired parts such as the nostrils
        // go through Both.
        pen.Flat(Path("M50 18 L56 30 L50 42 L44 30 Z M50 42 L55 52 L50 62 L45 52 Z"), Color.FromHex("E04C30"));
        Both(pen, () => pen.Flat(Path("M40 78 C42 74 46 76 46 80 Z"), Palette.Night));
        Fangs(pen, 88, 9, 38, 46, 54, 62);
        Eyes(pen, 33, 46, 7, Color.FromHex("FFC030"));
    }

    private static void Golem(IconPen pen, Color color)
    {
        // Half grey and half the given colour, so that the head still looks like stone when the
        // colour is a strong one.
        var stone = Color.Lerp(Color.FromHex("7F7A70"), color, 0.5f);
        pen.Solid(Polygon(new(22, 10), new(62, 4), new(86, 20), new(94, 54), new(80, 88), new(50, 97), new(18, 88), new(6, 50)), stone,
            contour: 5.5f, depth: 3.8f);
        // Paler facets on two sides of the outline. Their corners repeat corners of the polygon
        // above, so the two must be changed together.
        pen.Flat(Path("M62 4 L56 24 L86 20 Z M6 50 L24 46 L18 88 Z"), stone.Lighter(0.2f).WithAlpha(0.6f));
        pen.Solid(Path("M14 36 L46 42 L54 42 L86 36 L84 48 L56 54 L44 54 L16 48 Z"), stone.Darker(0.7f), contour: 2.5f, depth: 1.6f);
        // A colour with more red than blue gets a warm glow, any other a cold one. Equal parts, as
        // in a pure grey, count as cold.
        var glow = color.R > color.B ? Color.FromHex("FF9A3C") : Color.FromHex("8FE0E8");
        Both(pen, () =>
        {
            pen.Glow(32, 56, 13, glow.WithAlpha(0.9f));
            pen.Flat(Oval(32, 56, 6, 4.4f), glow.Lighter(0.6f));
        });
        // The mouth takes the glow as well, so that it matches the eyes.
        pen.Flat(Stroke("M30 76 L40 72 L50 78 L60 72 L70 76", 5), glow);
        pen.Flat(Stroke("M48 8 L44 22 L50 32 M78 62 L70 70", 3), Palette.Night.WithAlpha(0.7f));
    }

    private static void Troll(IconPen pen, Color color)
    {
        Both(pen, () => pen.Solid(Path("M20 40 C8 34 2 40 2 52 C6 60 14 62 22 58 Z"), color.Darker(0.8f), contour: 5, depth: 2));
        // The head covers the inner ends of the ears; hair, brow and nose are then laid on it in
        // that order.
        pen.Solid(Path("M50 8 C70 8 80 22 82 40 C92 58 90 78 80 88 C70 98 30 98 20 88 C10 78 8 58 18 40 C20 22 30 8 50 8 Z"), color,
            contour: 5.5f, depth: 3.4f);
        // The middle tuft reaches y = -3, slightly above the field.
        pen.Solid(Path("M38 18 L34 2 L44 8 L50 -3 L56 8 L66 2 L62 18 Z"), Color.FromHex("78341F"), contour: 4, depth: 1.6f);
        pen.Solid(Path("M18 36 C30 30 42 36 50 40 C58 36 70 30 82 36 L78 46 C66 44 56 46 50 48 C44 46 34 44 22 46 Z"), color.Darker(0.66f),
            contour: 2.5f, depth: 1.4f);
        pen.Solid(Path("M40 46 C34 60 36 68 50 68 C64 68 66 60 60 46 Z"), Color.FromHex("B08058"), contour: 3, depth: 2);
        pen.Flat(Path("M20 74 C36 82 64 82 80 74 C78 84 66 90 50 90 C34 90 22 84 20 74 Z"), Color.FromHex("3A1C1A"));
        // These tusks point up, from a base near y = 85 to a tip at y = 60, so they are polygons
        // of their own: Fangs draws downwards here. They follow the mouth in order to stand before
        // it.
        Both(pen, () => pen.Solid(Polygon(new(25, 84), new(37, 86), new(29, 60)), Teeth, contour: 3.5f, depth: 1.8f));
        Both(pen, () => pen.Flat(Oval(32, 50, 5, 3.8f), Color.FromHex("F4D24E")));
        Both(pen, () => pen.Flat(Circle(32.6f, 50, 1.9f), Palette.Night));
    }

    /// <summary>
    /// Besides its own entries, this is the head for names that match nothing, and Gravegnaw and
    /// Bellwretch place it within their props. A change here shows in all of them.
    /// </summary>
    private static void Ghoul(IconPen pen, Color color)
    {
        Both(pen, () => pen.Solid(Path("M20 46 L2 26 C2 42 6 56 20 62 Z"), color.Darker(0.78f), contour: 5, depth: 2));
        pen.Solid(
            Path("M50 5 C74 5 86 24 84 46 C83 60 74 66 72 78 C70 92 60 97 50 97 C40 97 30 92 28 78 C26 66 17 60 16 46 C14 24 26 5 50 5 Z"),
            color, contour: 5.5f, depth: 3.2f);
        pen.Flat(Stroke("M42 10 C38 20 44 26 40 34 M60 12 C62 20 58 26 62 32", 2.8f), color.Darker(0.5f).WithAlpha(0.8f));
        // Size 9 is larger than in the other heads that use Eyes. The nose is drawn afterwards, so
        // the glow does not wash over it.
        Eyes(pen, 33, 46, 9, Color.FromHex("FFA020"));
        pen.Flat(Path("M50 54 L45 66 L55 66 Z"), Color.Lerp(color, Palette.Night, 0.75f));
        pen.Flat(Path("M32 72 C42 76 58 76 68 72 C68 86 60 90 50 90 C40 90 32 86 32 72 Z"), Color.FromHex("34141A"));
        // The fangs hang from y = 74, just inside the upper edge of the mouth, and stand in pairs
        // about the one at 50: 44 and 56, 37 and 63.
        Fangs(pen, 74, 8, 37, 44, 50, 56, 63);
    }

    /// <summary>A ghoul before the coffin lid on its back.</summary>
    private static void Gravegnaw(IconPen pen, Color color)
    {
        // Two nested polygons: the pale one shows only as a rim around the wooden one, which has
        // no contour.
        pen.Solid(Polygon(new(30, -4), new(70, -4), new(94, 30), new(78, 100), new(22, 100), new(6, 30)), Color.FromHex("F0DCB0"), contour: 5);
        pen.Solid(Polygon(new(35, 4), new(65, 4), new(84, 32), new(72, 92), new(28, 92), new(16, 32)), Color.FromHex("8C5434"), contour: 0, depth: 2);
        pen.Solid(Path("M45 6 H55 V16 H70 V25 H55 V50 H45 V25 H30 V16 H45 Z"), Color.FromHex("FFCC50"), contour: 3, depth: 1.4f);
        // The smaller head is centred, as 17 + 66 / 2 = 50, and starts low enough to leave the
        // upper part of the cross in view.
        pen.Within(17, 32, 66, () => Ghoul(pen, color));
    }

    /// <summary>The bell is its body, and its yoke a collar.</summary>
    private static void Bellwretch(IconPen pen, Color color)
    {
        var bronze = Color.FromHex("E0A030");
        // Body, green band and yoke are laid down before the head, which then covers the middle of
        // the yoke.
        pen.Solid(Path("M50 40 C78 40 78 62 84 80 L98 96 Q50 108 2 96 L16 80 C22 62 22 40 50 40 Z"), bronze, contour: 5, depth: 3);
        pen.Flat(Path("M13 84 Q50 93 87 84 L92 91 Q50 101 8 91 Z"), Color.FromHex("48B090"));
        pen.Solid(Block(-2, 48, 104, 11, 4), Color.FromHex("946038"), contour: 4.5f, depth: 2);
        // Small bells under the two ends of the yoke. They reach x = -5 and, mirrored, just as far
        // past the other edge.
        Both(pen, () => pen.Solid(Path("M6 60 C14 60 14 68 17 76 H-5 C-2 68 -2 60 6 60 Z"), bronze, contour: 4, depth: 1.6f));
        pen.Within(22, 10, 56, () => Ghoul(pen, color));
        // Drawn after the head, so that this last bell sits on it like a cap.
        pen.Solid(Path("M50 -6 C64 -6 65 8 68 18 L75 25 Q50 30 25 25 L32 18 C35 8 36 -6 50 -6 Z"), bronze, contour: 4.5f, depth: 2.2f);
    }

    private static void DitchHound(IconPen pen, Color color)
    {
        // The red cloth goes under the hound and the tag over it. Within shrinks the hound and
        // moves it up by 4, which leaves the cloth visible below the jaw.
        pen.Solid(Path("M18 66 Q50 84 82 66 L88 90 Q50 110 12 90 Z"), Color.FromHex("D83838"), contour: 5, depth: 2.6f);
        pen.Within(6, -4, 88, () => Hound(pen, color));
        pen.Solid(Circle(50, 95, 8), Color.FromHex("F0B840"), contour: 4, depth: 1.8f);
    }

    private static void Gutterdrake(IconPen pen, Color color)
    {
        // The wings and their ribs are mirrored as one group and stay behind the drake, which is
        // shrunk to 72 so that they show on both sides.
        Both(pen, () =>
        {
            pen.Solid(Path("M38 74 L8 4 L-4 38 L-4 92 L10 78 L20 92 Z"), Color.FromHex("F07838"), contour: 5, depth: 2.4f);
            pen.Flat(Stroke("M9 8 L10 76 M9 8 L28 78", 3), Color.FromHex("409C84"));
        });
        pen.Within(14, 10, 72, () => Drake(pen, color));
    }

    /// <summary>A troll under the arch of a bridge.</summary>
    private static void BridgeLout(IconPen pen, Color color)
    {
        // Seven wedges, 30 degrees apart, turn about (50, 54) from -90 to 90 degrees and form the
        // arch. Stone 3 stands at 0 degrees and is the golden keystone; the others are light when
        // even and dark when odd.
        for (var stone = 0; stone < 7; stone++)
        {
            var tone = stone == 3 ? "F0C060" : stone % 2 == 0 ? "B0B8C4" : "687080";
            // Each wedge is 28 wide outside and 18 inside, so that its sides run towards the
            // centre of the arch.
            pen.Turned(stone * 30 - 90, () => pen.Solid(
                Polygon(new(36, -5), new(64, -5), new(59, 20), new(41, 20)), Color.FromHex(tone), contour: 4, depth: 1.8f),
                50, 54);
        }

        // Drawn last, so that the head stands before the inner ends of the stones.
        pen.Within(16, 26, 68, () => Troll(pen, color));
    }

    /// <summary>A head without eyes, with a ring of teeth.</summary>
    private static void Clicker(IconPen pen, Color color)
    {
        var raw = Color.FromHex("C43038");
        var gum = Color.FromHex("5C1424");
        // The feelers and the round ears are laid down first, so that the head covers their inner
        // parts.
        Both(pen, () => pen.Solid(Stroke("M42 28 C40 12 32 4 22 4", 5), Color.FromHex("584450"), contour: 4, depth: 1.2f));
        Both(pen, () =>
        {
            pen.Solid(Circle(21, 27, 20), color, contour: 5, depth: 2);
            pen.Flat(Circle(21, 27, 15), gum);
        });
        pen.Solid(Oval(50, 57, 34, 36), color, contour: 5.5f, depth: 3.2f);
        // The red disc has a radius of 25 and the dark one on it 20, which leaves a raw ring of 5
        // around the mouth.
        pen.Solid(Circle(50, 61, 25), raw, contour: 3, depth: 1.6f);
        pen.Flat(Circle(50, 61, 20), gum);
        // Steps of 36 degrees give ten teeth. Each is the same fang at the top, with its base at y
        // = 41, on the edge of the mouth (61 - 20), and its tip at 54, turned about the centre of
        // the mouth. Moving the mouth means changing the base and the pivot too.
        for (var degrees = 0; degrees < 360; degrees += 36)
            pen.Turned(degrees, () => Fangs(pen, 41, 13, 50), 50, 61);
    }

    /// <summary>A ghost under her own rain cloud.</summary>
    private static void Widow(IconPen pen, Color color)
    {
        // The face is placed low to make room for the cloud, which is drawn last and covers the
        // top of the hair.
        pen.Within(13, 26, 74, () => VeiledFace(pen, color));
        // Three streaks of rain on the left, and the same mirrored, in the space beside the
        // smaller face.
        Both(pen, () => pen.Flat(Stroke("M10 36 V48 M16 52 V62 M7 60 V72", 4), Color.FromHex("78D0F0")));
        pen.Solid(Path("M18 34 C-2 34 -2 14 16 14 C20 -2 42 -8 52 4 C66 -6 84 0 84 14 C102 14 102 34 82 34 Z"), Color.FromHex("8C9CB8"), contour: 5, depth: 3);
    }

    private static void VeiledFace(IconPen pen, Color color)
    {
        var hair = Color.FromHex("34345C");
        pen.Glow(50, 50, 50, Color.FromHex("78E0D8").WithAlpha(0.5f));
        // The hair is one shape behind the whole face. The given colour is used for the face
        // alone.
        pen.Solid(Path("M50 10 C80 10 84 44 88 96 L72 86 L66 98 H34 L28 86 L12 96 C16 44 20 10 50 10 Z"), hair, contour: 5, depth: 3);
        pen.Solid(Path("M50 22 C60 34 72 38 72 54 C72 72 60 88 50 90 C40 88 28 72 28 54 C28 38 40 34 50 22 Z"), color, contour: 4, depth: 2);
        Eyes(pen, 39, 52, 5.5f, Color.FromHex("C0F8FF"));
        // The ends of the mouth lie lower than its middle, which makes it sad. The two upright
        // strokes below the eyes share its width and colour.
        pen.Flat(Stroke("M43 77 Q50 71 57 77 M38 60 V70 M62 60 V70", 2.6f), hair);
    }

    /// <summary>A skull, to which callers add headgear.</summary>
    private static void Bones(IconPen pen, Color color, Color glow)
    {
        // The skull begins at y = 22, which leaves the space above it for the hats of HattedSkull
        // and TopHat. Those hats are fitted to this outline and have to move with it.
        pen.Solid(
            Path("M50 22 C70 22 80 36 79 52 C78 62 72 66 70 72 L67 90 C62 97 38 97 33 90 L30 72 C28 66 22 62 21 52 C20 36 30 22 50 22 Z"),
            color, contour: 5.5f, depth: 3);
        Both(pen, () =>
        {
            pen.Flat(Oval(37, 54, 9.5f, 9), Palette.Night);
            // Only the light in the sockets varies between callers, through glow; dark socket,
            // glow and spark must stay in this order.
            pen.Glow(37, 54, 9, glow.WithAlpha(0.9f));
            pen.Flat(Circle(37, 54, 3), glow.Lighter(0.6f));
        });
        pen.Flat(Path("M50 62 L45 72 L55 72 Z"), Palette.Night);
        pen.Flat(Stroke("M36 80 L64 80 M42 76 L42 86 M50 76 L50 87 M58 76 L58 86", 2.6f), Palette.Night.WithAlpha(0.85f));
    }

    /// <summary>A gravedigger with his spade.</summary>
    private static void Sexton(IconPen pen, Color color)
    {
        // The handle runs down to y = 72 and the blade starts at 66, so the blade drawn next
        // covers its end.
        pen.Solid(Stroke("M91 4 V72", 6), Color.FromHex("9C6838"), contour: 4, depth: 1.4f);
        pen.Solid(Path("M80 66 H102 V86 Q100 96 91 102 Q82 96 80 86 Z"), Color.FromHex("90A0B8"), contour: 4.5f, depth: 2);
        // Size 88 from x = -2 puts the middle of the head at 42 instead of 50, which leaves the
        // right side to the spade.
        pen.Within(-2, 4, 88, () => HattedSkull(pen, color));
    }

    private static void HattedSkull(IconPen pen, Color color)
    {
        Bones(pen, color, Color.FromHex("90F0FF"));
        // This open mouth covers the teeth that Bones has drawn as lines, and the fangs then
        // replace them.
        pen.Flat(Path("M33 74 H67 L64 92 H36 Z"), Color.FromHex("58101C"));
        Fangs(pen, 74, 12, 38, 46, 54, 62);
        pen.Solid(Path("M30 10 C36 4 64 4 70 10 L74 32 L26 32 Z"), Color.FromHex("585078"), contour: 5, depth: 2.4f);
        // The brim is laid over the crown and the top of the skull, and the band last, over the
        // seam between crown and brim.
        pen.Solid(Path("M2 36 C20 26 80 26 98 36 C84 46 16 46 2 36 Z"), Color.FromHex("665C8C"), contour: 5, depth: 2.4f);
        pen.Flat(Path("M27 25 L73 25 L74 32 L26 32 Z"), Color.FromHex("E8B848"));
    }

    /// <summary>A skull with a top hat, before the barrier of the toll gate.</summary>
    private static void TollKeeper(IconPen pen, Color color)
    {
        // The stripes are drawn within the same turn as the bar, so they can use plain upright
        // coordinates and still lie along it.
        pen.Turned(38, () =>
        {
            pen.Solid(Block(42, -22, 16, 144, 4), Color.FromHex("FFF8E8"), contour: 5, depth: 2);
            // Stripes start at y = -22, 20, 62 and 104. Each is 21 high in a step of 42, so red
            // and cream alternate in equal parts.
            for (var y = -22; y < 120; y += 42)
                pen.Flat(Block(42, y, 16, 21), Color.FromHex("D03838"));
        });
        pen.Within(11, 10, 78, () => TopHat(pen, color));
    }

    private static void TopHat(IconPen pen, Color color)
    {
        // Only the skull is shrunk here; the hat keeps the coordinates of the method. Since
        // TollKeeper shrinks the whole again, the skull ends up at 0.78 × 0.88, or about 0.69, of
        // its size.
        pen.Within(6, 12, 88, () => Bones(pen, color, Color.FromHex("F2B33C")));
        pen.Solid(Path("M30 0 L70 0 L67 34 L33 34 Z"), Color.FromHex("484060"), contour: 5, depth: 2.6f);
        pen.Solid(Path("M12 34 C30 28 70 28 88 34 C76 43 24 43 12 34 Z"), Color.FromHex("504868"), contour: 5, depth: 2.2f);
        pen.Flat(Path("M32.5 25 L67.5 25 L67 32 L33 32 Z"), Color.FromHex("C03838"));
    }

    /// <summary>A ghost with a nightcap, before a lit window.</summary>
    private static void Tenant(IconPen pen, Color color)
    {
        var frame = Color.FromHex("6A4630");
        pen.Solid(Block(2, -2, 96, 98, 3), frame, contour: 5, depth: 2.4f);
        // Four panes of 36 by 37. The gaps between them, x from 46 to 54 and y from 43 to 50, let
        // the frame show through as the crossbars.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(10, 6), (54, 6), (10, 50), (54, 50)])
            pen.Flat(Block(x, y, 36, 37, 1), Color.FromHex("FFD460"));
        pen.Within(15, 24, 70, () => Nightcap(pen, color));
    }

    private static void Nightcap(IconPen pen, Color color)
    {
        // The ghost is made smaller and moved down by 10, so that the cap fits on its head.
        pen.Within(4, 10, 90, () => Ghost(pen, color));
        pen.Solid(Path("M22 36 C22 12 44 2 62 6 C82 10 92 26 92 44 L84 46 C80 34 74 28 70 28 L78 38 C60 30 40 30 22 36 Z"),
            Color.FromHex("7C54C8"), contour: 5, depth: 2.4f);
        // The bobble covers the end of the cap's tail, and the pale hem drawn after it covers the
        // lower edge of the cap.
        pen.Solid(Circle(88, 50, 8), Color.FromHex("FFD460"), contour: 4, depth: 1.8f);
        pen.Solid(Path("M18 34 C36 25 62 25 80 34 L78 44 C60 36 38 36 20 44 Z"), Color.FromHex("E8ECF8"), contour: 4, depth: 1.8f);
    }

    /// <summary>A horned head before the glazed oven on its back.</summary>
    private static void Kilnback(IconPen pen, Color color)
    {
        var horn = Color.FromHex("6C3830");
        var heat = Color.FromHex("FF8420");
        // The glow and the flame come before the oven, whose chimney starts at y = 13 and hides
        // the foot of the flame at 16.
        pen.Glow(50, 6, 18, heat.WithAlpha(0.9f));
        pen.Solid(Path("M42 16 Q40 6 50 -3 Q60 6 58 16 Z"), Color.FromHex("FFD860"), contour: 2, depth: 1);
        pen.Solid(Path("M41 13 H59 V19 Q80 26 78 48 H22 Q20 26 41 19 Z"), Color.FromHex("3890A0"), contour: 5, depth: 2.6f);
        Both(pen, () => pen.Solid(Path("M34 42 C18 44 8 34 6 18 C-4 44 10 60 30 60 Z"), horn, contour: 4.5f, depth: 2));
        // The head covers the lower part of the oven and the roots of the horns, which makes the
        // oven look as if it were carried behind.
        pen.Solid(Path("M50 35 C72 35 80 48 77 62 L73 88 C64 99 36 99 27 88 L23 62 C20 48 28 35 50 35 Z"), color, contour: 5.5f, depth: 3);
        Eyes(pen, 35, 55, 6, Color.FromHex("FFD040"));
        // The horn on the nose follows the eyes, so that their glow does not shine over it.
        pen.Solid(Path("M44 64 L50 40 L56 64 Z"), horn, contour: 3, depth: 1.4f);
        Both(pen, () => pen.Flat(Circle(42, 72, 3.2f), heat.Lighter(0.3f)));
        // The mouth is filled with the heat colour, unlike the dark mouths of the other heads, and
        // the nostrils are a lighter tone of it.
        pen.Flat(Path("M30 80 H70 Q66 94 50 94 Q34 94 30 80 Z"), heat);
        Fangs(pen, 80, 9, 35, 45, 55, 65);
    }

    private static void Mossjaw(IconPen pen, Color color)
    {
        pen.Solid(Path("M50 12 C74 12 90 28 90 50 C94 74 86 92 70 96 L30 96 C14 92 6 74 10 50 C10 28 26 12 50 12 Z"), color, contour: 5.5f, depth: 3.6f);
        // The moss is laid over the top of the head; its ragged lower edge stops above the eyes.
        pen.Solid(Path("M12 44 C8 22 28 8 50 10 C72 8 92 22 88 44 C80 34 74 42 66 34 C58 42 52 32 44 38 C36 32 26 42 12 44 Z"),
            Color.FromHex("C0B030"), contour: 4, depth: 2.6f);
        // The stalk ends at y = 0, under the oval cap, which spans about -4 to 10 and therefore
        // has to be drawn after it.
        pen.Solid(Stroke("M50 12 C50 6 52 4 54 0", 4), Color.FromHex("7A5638"), contour: 3, depth: 0);
        pen.Solid(Oval(56, 3, 15, 7), Color.FromHex("E07828"), contour: 3.5f, depth: 2);
        Eyes(pen, 33, 50, 6, Color.FromHex("FF9028"));
        pen.Flat(Path("M16 66 C34 74 66 74 84 66 C84 84 72 92 50 92 C28 92 16 84 16 66 Z"), Color.FromHex("481C28"));
        // The fangs hang from the upper jaw, while the separate tusks below rise from y = 90 to 62
        // and stand before the mouth.
        Fangs(pen, 70, 10, 30, 42, 58, 70);
        Both(pen, () => pen.Solid(Polygon(new(19, 90), new(33, 92), new(24, 62)), Teeth, contour: 3.5f, depth: 2));
    }

    /// <summary>A bearded head with a tree on it.</summary>
    /// <summary>An old man under a tree that grows from his head, with a collar of leaves.</summary>
    private static void Hill(IconPen pen, Color color)
    {
        var (green, orange, white) = (Color.FromHex("7FA032"), Color.FromHex("EE962C"), Color.FromHex("ECE6D8"));
        // The trunk reaches down to y = 48, where the head drawn later covers it; the three clumps
        // of leaves hide the ends of its branches.
        pen.Solid(Path("M46 48 L47 34 L33 25 L35 21 L48 29 L49 16 L53 16 L53 29 L66 20 L69 24 L54 35 L56 48 Z"), Color.FromHex("6E4A30"),
            contour: 3, depth: 1);
        Leaves(pen, 27, 20, 19, 13, orange, 13);
        Leaves(pen, 73, 20, 19, 13, orange.Darker(0.92f), 13);
        Leaves(pen, 50, 14, 22, 14, green, 15);
        // The collar is a wide clump behind the head. It must come before the face, which covers
        // all but its outer leaves.
        Leaves(pen, 50, 65, 43, 31, green.Darker(0.85f), 25);
        pen.Solid(Path("M50 38 C64 38 73 46 75 58 C77 70 72 82 50 84 C28 82 23 70 25 58 C27 46 36 38 50 38 Z"), color, contour: 3.5f, depth: 2.4f);
        pen.Flat(Stroke("M41 45 Q50 42 59 45 M43 49 Q50 46.5 57 49", 1.3f), color.Darker(0.6f));
        // These eyes are not made with Eyes, since they are narrow slits: a dark lid, a glow and a
        // flat bright shape on top.
        Both(pen, () =>
        {
            pen.Flat(Path("M27 56 L46 63 L44 69 L32 68 Z"), Palette.Night);
            pen.Glow(37.5f, 64, 9, Color.FromHex("FFC030").WithAlpha(0.7f));
            pen.Flat(Path("M30.5 60 L44 65 L41 68 L34 67 Z"), Color.FromHex("FFDC50"));
        });
        // Long strands, which end in points.
        pen.Solid(Path("M24 64 L33 71 Q42 76 50 73 Q58 76 67 71 L76 64 L80 76 L74 77 L76 87 L68 85 L67 94 L59 90 L50 101 L41 90 L33 94 L32 85 L24 87 "
            + "L26 77 L20 76 Z"), white, contour: 3.5f, depth: 2);
        pen.Flat(Stroke("M34 75 L36 86 M43 78 L44 90 M50 81 L50 94 M57 78 L56 90 M66 75 L64 86", 1.5f), white.Darker(0.66f));
        // The halves of the moustache meet at x = 50. The nose is drawn next and hides the upper
        // end of that seam.
        Both(pen, () => pen.Solid(Path("M50 72 C44 70 38 73 29 80 C40 82 48 80 50 76 Z"), white, contour: 2, depth: 1));
        pen.Solid(Path("M50 58 C55 61 58 67 57 71 C55 75 45 75 43 71 C42 67 45 61 50 58 Z"), color.Lighter(0.12f), contour: 2.6f, depth: 1.6f);
        // The brows come last because their long tufts hang over the upper edge of the eyes.
        Both(pen, () => pen.Solid(Path("M49 61 L45 55 Q36 49 27 51 L20 47 L23 54 L19 57 L28 58 Q38 60 46 65 Z"), white, contour: 2.8f, depth: 1.4f));
    }

    /// <summary>A clump of pointed leaves.</summary>
    private static void Leaves(IconPen pen, float x, float y, float width, float height, Color color, int count)
    {
        // Three layers from large to small, each lighter than the one before. The order matters,
        // as the largest would cover the others. Only the outermost has a contour, so the clump
        // reads as one shape.
        Layer(1, color.Darker(0.78f), contour: 3.5f);
        Layer(0.66f, color, contour: 0);
        Layer(0.36f, color.Lighter(0.2f), contour: 0);

        void Layer(float size, Color tone, float contour)
        {
            // Each leaf takes two points: even ones are tips and odd ones the notches between
            // them. A count of 13 gives 26 points.
            var points = new SKPoint[count * 2];
            for (var i = 0; i < points.Length; i++)
            {
                // Every other leaf is shorter, so that the clump does not look like a star.
                var reach = size * (i % 2 == 1 ? 0.74f : i % 4 == 0 ? 1 : 0.9f);
                // A notch is pushed 0.35 of a step towards the next tip, so tip and notch are 1.35
                // steps apart on one side and 0.65 on the other, and the leaves look swept round.
                // Adding size as radians turns each layer differently, so that their tips do not
                // line up.
                var (sin, cos) = MathF.SinCos((i + (i % 2 == 1 ? 0.35f : 0)) * MathF.Tau / points.Length + size);
                // Smaller layers move up and to the left, as if lit from there. For the collar, 43
                // by 31, the layer of size 0.36 moves by 0.64 × 43 × 0.22, about 6, to the left
                // and by about 6 upwards.
                points[i] = new(x - (1 - size) * width * 0.22f + cos * reach * width, y - (1 - size) * height * 0.3f + sin * reach * height);
            }

            // Only the layer of size 1 is above 0.9 and gets depth; the inner ones stay flat.
            pen.Solid(Polygon(points), tone, contour, depth: size > 0.9f ? 1.4f : 0);
        }
    }
}
