/*
 * Supplies the simple silhouettes that the icons use as signs, as vector paths without colour. Get
 * is the entry: it builds a few regular shapes by calculation or from short outlines in its
 * switch, and parses the rest from the path texts in Drawn. The calculated shapes place their
 * corners with At, which measures angles clockwise from the top, and combine their parts with path
 * operations. Names lists what Get accepts and has to be kept in step with it by hand.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Icons;

/// <summary>Single-colour shapes in a field of 100 × 100, by name.</summary>
public static class Emblems
{
    /// <summary>
    /// Path data in SVG notation, with y growing downwards. A round part is an arc whose end lies
    /// 0.1 beside its start, such as 33 to 33.1, because an arc between two equal points is not
    /// drawn at all. The skull's outline and its eye sockets run the same way round, so under a
    /// nonzero winding fill the sockets would be filled in; a new outline with holes needs the same
    /// care.
    /// </summary>
    private static readonly Dictionary<string, string> Drawn = new()
    {
        ["flame"] =
            "M50 4 C56 26 82 38 82 64 C82 84 67 96 50 96 C33 96 18 84 18 64 C18 48 30 42 33 24 C41 32 45 36 46 42 C52 30 49 16 50 4 Z M50 88 C60 88 66 81 66 72 C66 62 55 58 51 48 C48 58 35 62 35 73 C35 82 41 88 50 88 Z",
        ["drop"] = "M50 4 C62 28 82 44 82 66 C82 84 67 96 50 96 C33 96 18 84 18 66 C18 44 38 28 50 4 Z",
        ["leaf"] = "M92 8 C95 52 80 86 42 86 C33 86 27 83 22 79 L10 92 L5 87 L18 73 C8 40 44 10 92 8 Z M28 73 C46 50 58 38 76 26 C56 34 40 46 25 69 Z",
        ["skull"] =
            "M50 6 C25 6 8 23 8 46 C8 60 15 69 26 75 L27 92 L73 92 L74 75 C85 69 92 60 92 46 C92 23 75 6 50 6 Z M33 38 A11 12 0 1 0 33.1 38 Z M67 38 A11 12 0 1 0 67.1 38 Z M50 60 L43 73 L57 73 Z",
        ["moon"] = "M60 6 A45 45 0 1 0 94 64 A37 37 0 1 1 60 6 Z",
        ["eye"] =
            "M3 50 C20 24 35 17 50 17 C65 17 80 24 97 50 C80 76 65 83 50 83 C35 83 20 76 3 50 Z M50 28 A22 22 0 1 0 50.1 28 Z M50 40 A10 10 0 1 1 49.9 40 Z",
        ["bolt"] = "M62 3 L20 57 L45 57 L36 97 L82 40 L56 40 Z",
        ["horns"] = "M12 6 C4 40 20 58 38 62 L40 82 C43 95 57 95 60 82 L62 62 C80 58 96 40 88 6 C82 28 72 36 50 36 C28 36 18 28 12 6 Z",
        ["fang"] = "M24 8 C46 18 68 17 88 9 C82 52 64 80 32 95 C44 66 40 34 24 8 Z",
        ["heart"] = "M50 92 C20 68 6 52 6 34 C6 20 17 10 30 10 C40 10 46 16 50 24 C54 16 60 10 70 10 C83 10 94 20 94 34 C94 52 80 68 50 92 Z",
        ["shield"] = "M50 4 L90 17 C91 54 79 80 50 96 C21 80 9 54 10 17 Z M50 15 L50 84 C70 71 79 51 80 25 Z",
        ["bell"] =
            "M50 5 C57 5 60 10 60 15 C75 21 79 36 79 52 C79 65 85 71 92 78 L8 78 C15 71 21 65 21 52 C21 36 25 21 40 15 C40 10 43 5 50 5 Z M37 84 L63 84 C61 98 39 98 37 84 Z",
        ["crown"] = "M7 26 L29 50 L50 14 L71 50 L93 26 L84 72 L16 72 Z M16 79 L84 79 L84 90 L16 90 Z",
        ["hourglass"] =
            "M17 6 L83 6 L83 16 L78 16 C78 36 60 42 57 50 C60 58 78 64 78 84 L83 84 L83 94 L17 94 L17 84 L22 84 C22 64 40 58 43 50 C40 42 22 36 22 16 L17 16 Z",
        ["book"] = "M5 16 C22 10 39 13 48 23 L48 88 C39 78 22 75 5 81 Z M95 16 C78 10 61 13 52 23 L52 88 C61 78 78 75 95 81 Z",
        ["feather"] = "M92 6 C60 8 34 28 24 62 L10 90 L17 94 L30 70 C68 66 92 40 92 6 Z M74 25 C56 36 42 50 34 64 C52 54 64 42 74 25 Z",
        ["hand"] =
            "M26 50 L26 22 C26 14 37 14 37 22 L37 44 L41 44 L41 12 C41 4 52 4 52 12 L52 44 L56 44 L56 16 C56 8 67 8 67 16 L67 48 L71 48 L71 28 C71 20 82 20 82 28 L82 64 C82 84 70 96 52 96 C34 96 28 84 20 72 L9 55 C5 47 14 42 20 48 L26 56 Z",
        ["fist"] =
            "M8 24 A9 9 0 0 1 26 24 L26 45 A9 9 0 0 1 8 45 Z M30 24 A9 9 0 0 1 48 24 L48 45 A9 9 0 0 1 30 45 Z M52 24 A9 9 0 0 1 70 24 L70 45 A9 9 0 0 1 52 45 Z M74 24 A9 9 0 0 1 92 24 L92 45 A9 9 0 0 1 74 45 Z M17 60 L66 60 A9 9 0 0 1 66 78 L17 78 A9 9 0 0 1 17 60 Z M22 84 L68 84 C78 84 82 76 82 60 L92 60 C93 82 86 96 70 96 L36 96 C29 96 25 90 22 84 Z",
        ["candle"] =
            "M50 2 C56 12 62 17 62 25 C62 33 56 37 50 37 C44 37 38 33 38 25 C38 17 44 12 50 2 Z M35 42 L65 42 L65 82 L35 82 Z M18 86 L82 86 C80 96 70 97 50 97 C30 97 20 96 18 86 Z",
        ["mushroom"] =
            "M6 52 C6 24 26 8 50 8 C74 8 94 24 94 52 C94 60 82 62 64 62 L66 84 C67 96 33 96 34 84 L36 62 C18 62 6 60 6 52 Z M34 26 A8 7 0 1 0 34.1 26 Z M64 34 A9 7 0 1 0 64.1 34 Z",
        ["mountain"] = "M3 90 L36 22 L52 52 L64 34 L97 90 Z M36 22 L24 47 L34 42 L40 50 L48 45 Z",
        ["spiral"] =
            "M50 96 C22 96 5 76 5 51 C5 24 26 5 51 5 C76 5 93 24 93 47 C93 69 76 82 57 82 C38 82 27 69 27 54 C27 39 38 29 51 29 C63 29 71 38 71 48 L61 48 C61 43 57 39 51 39 C43 39 37 45 37 54 C37 64 45 72 57 72 C72 72 83 62 83 47 C83 29 70 15 51 15 C31 15 15 30 15 51 C15 71 29 86 50 86 Z",
        ["wind"] =
            "M4 34 L56 34 C72 34 72 12 57 12 C49 12 45 17 45 23 L35 23 C35 11 44 2 57 2 C84 2 84 44 56 44 L4 44 Z M4 52 L76 52 C98 52 98 86 76 86 C64 86 58 78 58 70 L68 70 C68 74 71 77 76 77 C87 77 87 62 76 62 L4 62 Z M4 70 L42 70 C58 70 58 96 42 96 C33 96 28 90 28 84 L37 84 C37 86 39 88 42 88 C48 88 48 79 42 79 L4 79 Z",
        ["sword"] = "M94 4 L94 22 L46 70 L56 80 L48 88 L36 76 L18 94 L6 82 L24 64 L12 52 L20 44 L30 54 L78 6 Z",
        ["bomb"] = "M42 28 A34 34 0 1 0 42.1 28 Z M58 24 L68 14 L76 22 L66 32 Z M74 12 C80 2 92 4 96 12 L90 15 C87 10 83 10 80 16 Z",
        ["paw"] =
            "M50 46 C66 46 82 66 80 80 C78 94 62 90 50 88 C38 90 22 94 20 80 C18 66 34 46 50 46 Z M14 34 A9 13 0 1 0 14.1 34 Z M86 34 A9 13 0 1 0 86.1 34 Z M36 8 A10 15 0 1 0 36.1 8 Z M64 8 A10 15 0 1 0 64.1 8 Z",
        ["bone"] =
            "M24 6 C34 6 40 14 38 24 L76 62 C86 60 94 66 94 76 C94 82 90 86 86 86 C86 90 82 94 76 94 C66 94 60 86 62 76 L24 38 C14 40 6 34 6 24 C6 18 10 14 14 14 C14 10 18 6 24 6 Z",
        ["key"] = "M28 26 A24 24 0 1 0 28.1 26 Z M28 40 A10 10 0 1 1 27.9 40 Z M48 43 L96 43 L96 72 L84 72 L84 57 L76 57 L76 68 L65 68 L65 57 L48 57 Z",
        ["spider"] =
            "M50 40 C64 40 70 52 70 64 C70 80 62 92 50 92 C38 92 30 80 30 64 C30 52 36 40 50 40 Z M50 16 A11 11 0 1 0 50.1 16 Z M40 30 L16 22 L10 4 L4 6 L11 27 L36 38 Z M60 30 L84 22 L90 4 L96 6 L89 27 L64 38 Z M32 48 L10 46 L2 62 L8 64 L14 52 L31 54 Z M68 48 L90 46 L98 62 L92 64 L86 52 L69 54 Z M30 66 L12 74 L8 94 L14 95 L18 79 L32 73 Z M70 66 L88 74 L92 94 L86 95 L82 79 L68 73 Z",
        ["pouch"] = "M34 32 C8 46 4 70 12 86 C24 98 76 98 88 86 C96 70 92 46 66 32 Z M28 6 C38 14 62 14 72 6 L66 25 L34 25 Z",
        ["quill"] = "M94 4 C70 6 40 30 30 58 L40 68 C70 60 92 34 94 4 Z M26 62 L8 92 L38 74 Z",
    };

    /// <summary>
    /// The literal names repeat the cases of Get's switch. A shape added there stays out of this
    /// list until it is added here too, while a new entry in Drawn appears by itself.
    /// </summary>
    public static IEnumerable<string> Names => Drawn.Keys.Concat(["star", "sun", "gear", "snow", "swipe", "plus", "arrow", "check", "cross"]);

    /// <summary>
    /// The switch is tried before Drawn, so an entry in Drawn under one of these names would never
    /// be used. Names are case-sensitive, and an unknown one throws a KeyNotFoundException from the
    /// lookup in the last case.
    /// </summary>
    public static SKPath Get(string name) => name switch
    {
        "star" => Rays(5, 47, 20),
        "sun" => Rays(12, 48, 30),
        "gear" => Gear(),
        "snow" => Snow(),
        "swipe" => Swipe(),
        "plus" => IconPen.Path("M38 8 L62 8 L62 38 L92 38 L92 62 L62 62 L62 92 L38 92 L38 62 L8 62 L8 38 L38 38 Z"),
        "arrow" => IconPen.Path("M50 6 L92 52 L66 52 L66 94 L34 94 L34 52 L8 52 Z"),
        "check" => IconPen.Path("M8 54 L24 38 L42 56 L78 16 L94 31 L43 88 Z"),
        "cross" => IconPen.Path("M22 8 L50 36 L78 8 L92 22 L64 50 L92 78 L78 92 L50 64 L22 92 L8 78 L36 50 L8 22 Z"),
        _ => IconPen.Path(Drawn[name]),
    };

    /// <summary>
    /// Makes a star of 2 × count corners that alternate between the outer and the inner radius,
    /// beginning with a tip straight up. For the star (5, 47, 20) the step is 36 degrees: corner 0
    /// is at (50, 3) and corner 1 at about (61.8, 33.8). Swapping the radii would point a notch
    /// upwards instead.
    /// </summary>
    private static SKPath Rays(int count, float outer, float inner) => IconPen.Polygon(
        [.. Enumerable.Range(0, count * 2).Select(i => At(i * MathF.PI / count, i % 2 == 0 ? outer : inner))]);

    private static SKPath Gear()
    {
        // Eight teeth stand 45 degrees apart, the first one at the top.
        const int teeth = 8;
        var points = new List<SKPoint>();
        for (var i = 0; i < teeth; i++)
        {
            // Each tooth adds four corners in clockwise order: up its left flank from radius 36 to
            // 48, along the top, and down the right flank. It is 0.56 radians wide at the foot and
            // 0.4 at the top. As the teeth are about 0.785 apart, some 0.225 of the rim stays
            // between two of them; a foot half-width above about 0.39 would make neighbours
            // overlap.
            var middle = i * 2 * MathF.PI / teeth;
            points.AddRange([At(middle - 0.28f, 36), At(middle - 0.2f, 48), At(middle + 0.2f, 48), At(middle + 0.28f, 36)]);
        }

        using var body = IconPen.Polygon([.. points]);
        using var hole = IconPen.Circle(50, 50, 16);
        // Op returns a new path, so the body and the hole can be disposed on leaving the method.
        return body.Op(hole, SKPathOp.Difference);
    }

    /// <summary>The hand, with lines of its movement.</summary>
    private static SKPath Swipe()
    {
        // The hand is transformed in place and then disposed, which relies on IconPen.Path handing
        // out a path of its own for each call. A shared one would spoil the plain "hand" emblem.
        using var hand = IconPen.Path(Drawn["hand"]);
        using var lines = IconPen.Path("M6 24 L30 24 L30 32 L6 32 Z M0 46 L24 46 L24 54 L0 54 Z M8 68 L30 68 L30 76 L8 76 Z");
        // Narrows the hand and moves it right to make room for the lines, which end at x = 30. The
        // thumb's corner at x = 9, for example, goes to 0.8 × 9 + 24 = 31.2.
        hand.Transform(SKMatrix.CreateScaleTranslation(0.8f, 0.94f, 24, 2));
        return hand.Op(lines, SKPathOp.Union);
    }

    private static SKPath Snow()
    {
        var result = new SKPath();
        // One arm runs through the centre from y = 4 to y = 96 and so makes two opposite points.
        // Three arms turned by 0, 60 and 120 degrees give all six.
        for (var i = 0; i < 3; i++)
        {
            using var arm = IconPen.Path(
                "M46 4 L54 4 L54 12 L64 4 L69 9 L54 24 L54 76 L69 91 L64 96 L54 88 L54 96 L46 96 L46 88 L36 96 L31 91 L46 76 L46 24 L31 9 L36 4 L46 12 Z");
            using var turned = IconPen.Shape(builder => builder.AddPath(arm, SKMatrix.CreateRotationDegrees(i * 60, 50, 50)));
            // The arms are united rather than just collected, so that a contour follows the
            // outside of the flake and does not cross its centre.
            result = result.Op(turned, SKPathOp.Union);
        }

        return result;
    }

    /// <summary>
    /// Angle in radians, clockwise from the top, around the centre (50, 50). Sine drives x and the
    /// cosine is subtracted because y grows downwards: At(π / 2, 50) is (100, 50).
    /// </summary>
    private static SKPoint At(float angle, float radius) => new(50 + MathF.Sin(angle) * radius, 50 - MathF.Cos(angle) * radius);
}
