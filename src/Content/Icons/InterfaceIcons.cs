/*
 * Maps names to drawing actions for the interface; a caller looks up an action in All and runs it
 * with a pen. Simple icons are lambdas in the table, larger ones are methods below, and some are
 * handed to the other icon classes with a fixed style. Drawings fill the pen's field of 100 × 100,
 * so one can be placed in another by scaling, as the pin on the map and the lock on the shield
 * are. Shapes are painted from back to front, and changing the order of calls uncovers ends that a
 * later shape hides. Paths are made within the actions because the pen disposes them after
 * drawing.
 */
using SkiaSharp;
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of the user interface: destinations, actions and states.</summary>
internal static class InterfaceIcons
{
    private static readonly Color Bone = Palette.Bone;
    private static readonly Color Brass = Palette.Gold;
    private static readonly Color Metal = Color.FromHex("A9B0BC");

    /// <summary>
    /// A missing name has no substitute here, so the indexer throws. The initializer assigns by
    /// key: if a name occurs twice, the later entry replaces the earlier one without an error.
    /// </summary>
    public static readonly Dictionary<string, Action<IconPen>> All = new()
    {
        ["close"] = pen => pen.Solid(Emblems.Get("cross"), Bone, contour: 5),
        ["back"] = pen => pen.Solid(Stroke("M64 12 L26 50 L64 88", 17), Bone, contour: 5),
        ["forward"] = pen => pen.Solid(Stroke("M36 12 L74 50 L36 88", 17), Bone, contour: 5),
        ["up"] = pen => pen.Solid(Stroke("M12 66 L50 28 L88 66", 17), Bone, contour: 5),
        ["down"] = pen => pen.Solid(Stroke("M12 34 L50 72 L88 34", 17), Bone, contour: 5),
        ["menu"] = pen => pen.Solid(Stroke("M16 24 L84 24 M16 50 L84 50 M16 76 L84 76", 13), Bone, contour: 5),
        ["pointer"] = pen => pen.Solid(Path("M6 50 L84 10 L64 50 L84 90 Z"), Palette.EmberLit, contour: 5),
        ["flag"] = pen =>
        {
            pen.Solid(Path("M26 14 C44 2 60 28 92 14 L80 38 L92 60 C62 74 46 48 26 60 Z"), Bone, contour: 5);
            // The pole is 9 wide around x = 22 and reaches 26.5, which just covers the straight
            // edge of the cloth at 26.
            pen.Solid(Stroke("M22 8 L22 94", 9), Palette.EdgeLit, contour: 5);
        },
        ["check"] = pen => pen.Solid(Emblems.Get("check"), Palette.Moss.Lighter(0.1f), contour: 5),
        ["plus"] = pen => pen.Solid(Emblems.Get("plus"), Palette.EmberLit, contour: 5),
        ["minus"] = pen => pen.Solid(Block(8, 38, 84, 24, 5), Bone, contour: 5),
        ["star"] = pen => pen.Solid(Emblems.Get("star"), Brass, contour: 5),
        ["heart"] = pen => pen.Solid(Emblems.Get("heart"), Palette.Blood.Lighter(0.1f), contour: 5),
        ["shield"] = pen => pen.Solid(Emblems.Get("shield"), Metal, contour: 5),
        ["settings"] = pen => pen.Solid(Emblems.Get("gear"), Metal, contour: 5),
        ["search"] = pen =>
        {
            // The handle starts at (62, 62), about 28 from the centre of the lens. The ring covers
            // 24 to 36 and is drawn later, so it hides that end.
            pen.Solid(Stroke("M62 62 L88 88", 15), Color.FromHex("8A6142"), contour: 5);
            // An SVG arc with equal end points draws nothing, so a full circle ends 0.1 beside its
            // start and Z closes the gap.
            pen.Solid(Stroke("M42 12 A30 30 0 1 0 42.1 12 Z", 12), Metal, contour: 5);
            // The radius of 23 stays just within the ring's inner edge at 30 - 6 = 24.
            pen.Flat(Circle(42, 42, 23), Palette.Frost.WithAlpha(0.35f));
        },
        ["map"] = Map,
        ["compass"] = Compass,
        ["journal"] = pen => OtherIcons.Book(pen, new IconStyle(Color.FromHex("9C5A36"), default, "quill", 0)),
        ["bestiary"] = pen => OtherIcons.Book(pen, new IconStyle(Color.FromHex("6E4A5E"), default, "skull", 0)),
        ["alchemy"] = pen => PotionIcons.Potion(pen, new IconStyle(Palette.Moss, default, "leaf", 0)),
        ["character"] = pen => HeadIcons.Draw(pen, "plain_face"),
        ["tasks"] = Tasks,
        ["shop"] = Shop,
        ["social"] = Social,
        ["bag"] = pen => PackIcons.Draw(pen, new IconStyle(Color.FromHex("A9764C"), default, "star", 0), "sack"),
        ["camera"] = Camera,
        ["location"] = Location,
        ["lock"] = pen => Lock(pen, isOpen: false),
        ["unlock"] = pen => Lock(pen, isOpen: true),
        ["timer"] = Timer,
        ["infinity"] = pen => pen.Solid(Stroke("M50 50 C38 28 12 28 12 50 C12 72 38 72 50 50 C62 28 88 28 88 50 C88 72 62 72 50 50", 12), Bone, contour: 5),
        ["question"] = pen => Letter(pen, "M32 34 C32 10 70 10 70 34 C70 50 50 50 50 66", Palette.Gold),
        ["exclamation"] = pen => Letter(pen, "M50 14 L50 62", Palette.Gold),
        ["anvil"] = Anvil,
        ["upgrade"] = pen => pen.Solid(Emblems.Get("arrow"), Palette.Moss.Lighter(0.1f), contour: 5),
        ["weight"] = pen => Weight(pen, Metal),
        ["durability"] = pen => Durability(pen, isBroken: false),
        ["broken"] = pen => Durability(pen, isBroken: true),
        ["bullet"] = pen => pen.Solid(Polygon(new(50, 26), new(74, 50), new(50, 74), new(26, 50)), Palette.Ember, contour: 4),
        ["finish"] = Flag,
        ["level"] = Level,
        ["skillpoint"] = pen => OtherIcons.Medallion(pen, new IconStyle(Palette.Ember, default, "star", 0)),
        ["experience"] = pen =>
        {
            pen.Solid(Emblems.Get("star"), Palette.Frost, contour: 5);
            pen.Flat(Circle(50, 50, 9), Color.White.WithAlpha(0.8f));
        },
        ["sound"] = pen =>
        {
            pen.Solid(Path("M8 36 L28 36 L52 14 L52 86 L28 64 L8 64 Z"), Bone, contour: 5);
            pen.Solid(Stroke("M66 34 C74 44 74 56 66 66 M78 22 C92 38 92 62 78 78", 8), Bone, contour: 4.5f, depth: 1.4f);
        },
        ["privacy"] = pen =>
        {
            pen.Solid(Emblems.Get("shield"), Palette.Frost.Darker(0.9f), contour: 5);
            // The whole lock is reduced to a square of 48 around the centre: 26 + 24 = 50. Its
            // contours shrink with it, from 5.5 to about 2.6.
            pen.Within(26, 26, 48, () => Lock(pen, isOpen: false));
        },
        ["gallery"] = Gallery,
        ["warning"] = pen =>
        {
            pen.Solid(Path("M50 8 L95 88 C95 92 93 93 90 93 L10 93 C7 93 5 92 5 88 Z"), Palette.Gold, contour: 6);
            pen.Flat(Stroke("M50 38 L50 62", 10), Palette.Night);
            pen.Flat(Circle(50, 78, 6), Palette.Night);
        },
        ["download"] = pen =>
        {
            // Within is applied inside the rotation, so its square from y = 20 to 90 ends up at y
            // = 10 to 80. The offset thus leaves room for the tray at the bottom.
            pen.Turned(180, () => pen.Within(15, 20, 70, () => pen.Solid(Emblems.Get("arrow"), Palette.EmberLit, contour: 6)));
            pen.Solid(Stroke("M12 66 L12 90 L88 90 L88 66", 11), Bone, contour: 5);
        },
        ["speed"] = pen => pen.Solid(Emblems.Get("bolt"), Palette.Gold, contour: 5),
        ["delete"] = Bin,
        ["maintenance"] = Hammer,
        ["horse"] = Horseshoe,
        ["fist"] = pen => pen.Solid(Emblems.Get("hand"), Color.FromHex("C99A74"), contour: 5),
    };

    private static void Map(IconPen pen)
    {
        pen.Solid(Path("M6 20 L34 10 L66 20 L94 10 L94 82 L66 92 L34 82 L6 92 Z"), Color.FromHex("DCC79A"), contour: 5.5f, depth: 2.6f);
        // Repeats four corners of the sheet, so the shade ends exactly at the folds at x = 34 and
        // 66. Change both paths together.
        pen.Flat(Path("M34 10 L66 20 L66 92 L34 82 Z"), Color.FromHex("A98D5E").WithAlpha(0.45f));
        pen.Flat(Stroke("M16 74 C26 60 34 68 44 56", 4.5f, SKStrokeCap.Butt), Color.FromHex("8C6A44"));
        pen.Flat(Stroke("M70 72 C78 66 84 68 90 60", 6), Color.FromHex("7FA6B8"));
        // Reuses the pin in a square of 38. Its tip (50, 97) lands at 46 + 19 = 65 and 20 + 36.9 ≈
        // 57 on the map.
        pen.Within(46, 20, 38, () => Location(pen));
    }

    private static void Compass(IconPen pen)
    {
        pen.Solid(Circle(50, 50, 45), Brass, contour: 5, depth: 3);
        pen.Solid(Circle(50, 50, 35), Color.FromHex("E6DABE"), contour: 2.5f, depth: -2);
        // Both halves of the needle are drawn upright and turned together, so they stay in line.
        // Their tips are 34 from the centre, just inside the face with its radius of 35.
        pen.Turned(35, () =>
        {
            pen.Solid(Polygon(new(50, 16), new(60, 50), new(40, 50)), Palette.Blood, contour: 3, depth: 1.4f);
            pen.Solid(Polygon(new(50, 84), new(60, 50), new(40, 50)), Color.FromHex("5E6470"), contour: 3, depth: 1.4f);
        });
        pen.Solid(Circle(50, 50, 5), Brass, contour: 2.5f, depth: 1);
    }

    /// <summary>
    /// Serves as an icon of its own and as the pin on the map, so a change here shows in both.
    /// </summary>
    private static void Location(IconPen pen)
    {
        pen.Solid(Path("M50 4 C74 4 88 20 88 42 C88 64 66 76 50 97 C34 76 12 64 12 42 C12 20 26 4 50 4 Z"), Palette.Ember, contour: 6, depth: 3.4f);
        pen.Solid(Circle(50, 40, 15), Bone, contour: 4, depth: 1.8f);
    }

    private static void Tasks(IconPen pen)
    {
        pen.Solid(Block(14, 12, 72, 82, 7), Color.FromHex("8A6142"), contour: 5.5f, depth: 2.6f);
        pen.Solid(Block(22, 22, 56, 64, 3), Color.FromHex("E6D6B0"), contour: 2.5f, depth: 1.6f);
        pen.Solid(Block(34, 5, 32, 16, 5), Metal, contour: 4.5f, depth: 2);
        foreach (var y in (ReadOnlySpan<float>)[36, 53, 70])
        {
            pen.Within(26, y - 8, 14, () => pen.Flat(Emblems.Get("check"), Palette.Moss.Darker(0.7f)));
            pen.Flat(Block(45, y - 3, 27, 5, 2.5f), Color.FromHex("9C8258"));
        }
    }

    private static void Shop(IconPen pen)
    {
        pen.Solid(Block(12, 40, 76, 52, 3), Color.FromHex("8A6142"), contour: 5.5f, depth: 2.6f);
        pen.Solid(Block(22, 54, 24, 38, 2), Color.FromHex("4A3226"), contour: 3, depth: 0);
        pen.Solid(Block(54, 54, 26, 20, 2), Color.FromHex("F2C46A"), contour: 3, depth: 1.4f);
        // Five strips in turn, starting and ending with the ember colour. They begin 17 apart,
        // from x = 8 to 76, and are 16.6 wide, twice the arc's radius of 8.3, so each ends in a
        // half oval. The last reaches 92.6, so the awning juts out over the wall, which spans 12
        // to 88.
        for (var i = 0; i < 5; i++)
            pen.Solid(Path($"M{8 + i * 17} 10 L{24.6f + i * 17} 10 L{24.6f + i * 17} 38 A8.3 9 0 0 1 {8 + i * 17} 38 Z"),
                i % 2 == 0 ? Palette.Ember : Bone, contour: 3.5f, depth: 1.8f);
    }

    private static void Social(IconPen pen)
    {
        // Draws shoulders and then the head over them, in a square with (x, y) as upper left
        // corner. The contour of 8 is scaled as well and comes to 4.3 at size 54 and 5.3 at 66.
        void Person(float x, float y, float size, Color color) => pen.Within(x, y, size, () =>
        {
            pen.Solid(Path("M6 98 C6 66 26 56 50 56 C74 56 94 66 94 98 Z"), color, contour: 8, depth: 4);
            pen.Solid(Circle(50, 30, 24), Color.FromHex("DDB08A"), contour: 8, depth: 4);
        });
        Person(2, 12, 54, Palette.Frost.Darker(0.85f));
        Person(44, 12, 54, Palette.Moss.Darker(0.9f));
        // The largest figure is last and therefore stands in front of the other two.
        Person(18, 28, 66, Palette.Ember);
    }

    private static void Camera(IconPen pen)
    {
        // The top piece comes first and reaches to y = 26, so that the body, which starts at 24,
        // covers its lower edge.
        pen.Solid(Path("M32 26 L38 14 L62 14 L68 26 Z"), Color.FromHex("5A5E6A"), contour: 5, depth: 2);
        pen.Solid(Block(6, 24, 88, 62, 9), Color.FromHex("6E7380"), contour: 5.5f, depth: 3);
        pen.Solid(Circle(50, 55, 23), Metal, contour: 4, depth: 2.2f);
        pen.Solid(Circle(50, 55, 16), Color.FromHex("2E4656"), contour: 2.5f, depth: -2);
        pen.Flat(Circle(44, 49, 5), Color.White.WithAlpha(0.8f));
    }

    private static void Lock(IconPen pen, bool isOpen)
    {
        // Drawn before the body, whose top at y = 44 hides the legs that end at 46. In the open
        // form the right leg stops at 26 and leaves a gap of 18 above the body.
        pen.Solid(Stroke(isOpen ? "M32 46 L32 30 C32 4 68 4 68 26" : "M30 46 L30 32 C30 6 70 6 70 32 L70 46", 11), Metal, contour: 5, depth: 2);
        pen.Solid(Block(16, 44, 68, 50, 8), Brass, contour: 5.5f, depth: 3);
        pen.Flat(Path("M50 56 A7 7 0 1 0 50.1 56 Z M47 66 L53 66 L56 82 L44 82 Z"), Palette.Night);
    }

    private static void Timer(IconPen pen)
    {
        pen.Within(6, 4, 88, () =>
        {
            pen.Solid(Path("M24 14 C24 38 44 42 45 50 C44 58 24 62 24 86 L76 86 C76 62 56 58 55 50 C56 42 76 38 76 14 Z"),
                Color.FromHex("8FA6B4"), contour: 5, depth: 2.6f);
            // Two areas in one path: the sand above the neck and the heap below it. Both keep
            // clear of the glass so that its edge remains visible.
            pen.Flat(Path("M34 30 L66 30 C62 40 54 44 50 48 C46 44 38 40 34 30 Z M50 58 C54 66 66 72 68 84 L32 84 C34 72 46 66 50 58 Z"), Palette.Gold);
            // The two caps follow the glass and cover its open ends at y = 14 and 86.
            pen.Solid(Block(14, 4, 72, 13, 5), Color.FromHex("A9764C"), contour: 5, depth: 2);
            pen.Solid(Block(14, 83, 72, 13, 5), Color.FromHex("A9764C"), contour: 5, depth: 2);
        });
    }

    /// <summary>
    /// The line is only the upper part; the dot is the same for both signs. The question mark ends
    /// at y = 66 and with its round end at 74.5, which leaves 3 before the dot at 77.5. A longer
    /// line would run into it.
    /// </summary>
    private static void Letter(IconPen pen, string line, Color color)
    {
        pen.Solid(Stroke(line, 17), color, contour: 5.5f, depth: 2.8f);
        pen.Solid(Circle(50, 87, 9.5f), color, contour: 5.5f, depth: 2.4f);
    }

    private static void Anvil(IconPen pen)
    {
        pen.Solid(Path("M4 30 L24 30 L24 22 L94 22 C92 40 78 46 66 48 L64 62 L80 74 L80 88 L22 88 L22 74 L38 62 L36 50 C20 50 8 44 4 30 Z"),
            Color.FromHex("7C828E"), contour: 5.5f, depth: 3.4f);
        // Sits above the right half of the anvil and overlaps its top at y = 22 by up to 4, so it
        // has to be drawn second.
        pen.Within(52, 0, 26, () => pen.Flat(Emblems.Get("star"), Palette.EmberLit));
    }

    private static void Weight(IconPen pen, Color color)
    {
        // A ring around (50, 23), made with the same small gap as the magnifier's. Its lowest
        // point at y = 36 meets the upper edge of the weight, which is drawn over it.
        pen.Solid(Stroke("M50 10 A13 13 0 1 0 50.1 10 Z", 8), color, contour: 5, depth: 1.8f);
        pen.Solid(Path("M26 36 L74 36 L90 92 L10 92 Z"), color, contour: 5.5f, depth: 3.2f);
    }

    /// <summary>
    /// One shield for both states: the broken one changes colour and gets a dark crack from top to
    /// bottom, so the difference does not rest on colour alone.
    /// </summary>
    private static void Durability(IconPen pen, bool isBroken)
    {
        pen.Solid(Emblems.Get("shield"), isBroken ? Palette.Blood : Metal, contour: 5.5f, depth: 3);
        if (isBroken)
            pen.Flat(Path("M56 6 L42 36 L56 48 L40 92 L50 96 L66 46 L52 34 L66 8 Z"), Palette.Night);
    }

    /// <summary>
    /// Used for "finish" only; "flag" is a separate drawing in the table, so the two can change
    /// independently.
    /// </summary>
    private static void Flag(IconPen pen)
    {
        pen.Solid(Path("M26 10 C44 2 60 20 90 10 L84 34 L90 56 C60 66 44 48 26 56 Z"), Palette.Ember, contour: 5.5f, depth: 3);
        pen.Solid(Block(16, 4, 10, 92, 4), Color.FromHex("8A6142"), contour: 5, depth: 2);
    }

    private static void Level(IconPen pen)
    {
        // A nearly regular hexagon around (50, 50) with a radius of 47: the sides lie at 50 ± 41,
        // as 47 × cos 30° ≈ 41.
        pen.Solid(Polygon(new(50, 3), new(91, 26), new(91, 74), new(50, 97), new(9, 74), new(9, 26)), Palette.Ember, contour: 5.5f, depth: 3.4f);
        pen.Solid(Stroke("M30 46 L50 28 L70 46 M30 68 L50 50 L70 68", 9), Bone, contour: 3.5f, depth: 1.6f);
    }

    private static void Gallery(IconPen pen)
    {
        pen.Solid(Block(6, 14, 88, 72, 7), Color.FromHex("A9764C"), contour: 5.5f, depth: 3);
        pen.Solid(Block(16, 24, 68, 52, 2), Color.FromHex("7FA6B8"), contour: 2.5f, depth: 0);
        // The foot of the hills matches the lower corners of the picture, x = 16 to 84 at y = 76.
        // If the picture is resized, these points must follow.
        pen.Flat(Path("M16 76 L38 46 L52 62 L62 52 L84 76 Z"), Color.FromHex("5A7348"));
        pen.Flat(Circle(68, 38, 7), Color.FromHex("F6D98A"));
    }

    private static void Bin(IconPen pen)
    {
        pen.Solid(Path("M20 30 L80 30 L74 94 L26 94 Z"), Palette.Blood, contour: 5.5f, depth: 3);
        pen.Flat(Stroke("M38 44 L41 82 M50 44 L50 82 M62 44 L59 82", 5), Palette.Night.WithAlpha(0.5f));
        // The lid ends at y = 30, where the bin begins, and the handle ends at 17, where the lid
        // begins. Moving one part means moving its neighbours.
        pen.Solid(Block(12, 17, 76, 13, 5), Palette.Blood.Lighter(0.14f), contour: 5, depth: 2);
        pen.Solid(Block(38, 6, 24, 11, 4), Palette.Blood.Lighter(0.14f), contour: 4.5f, depth: 1.8f);
    }

    /// <summary>
    /// The parts are given upright and tilted together by 40 degrees. The head comes second, since
    /// the handle begins at y = 30 and the head reaches down to 34.
    /// </summary>
    private static void Hammer(IconPen pen) => pen.Turned(40, () =>
    {
        pen.Solid(Block(44, 30, 12, 68, 5), Color.FromHex("8A6142"), contour: 5, depth: 2);
        pen.Solid(Path("M20 8 L74 8 L88 20 L74 34 L20 34 Z"), Metal, contour: 5.5f, depth: 3);
    });

    private static void Horseshoe(IconPen pen)
    {
        pen.Solid(Path("M14 92 C-2 36 18 6 50 6 C82 6 102 36 86 92 L64 92 C78 46 68 28 50 28 C32 28 22 46 36 92 Z"), Metal, contour: 5.5f, depth: 3.2f);
        // Three pairs mirrored at x = 50, such as 17 and 83. The nail holes are dark dots on the
        // metal, not openings in its path, so the background does not show through.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(17, 62), (20, 38), (34, 19), (66, 19), (80, 38), (83, 62)])
            pen.Flat(Circle(x, y, 3), Palette.Night);
    }
}
