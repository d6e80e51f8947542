/*
 * Draws the art of the path's ranks as vector sprites and bundles it into two settings objects,
 * one for the upright path and one for the sideways path. The position of a row in Ranks is the
 * rank's number, and it picks the name, colours and scenery that the drawing methods use. Set
 * makes the sprites of one rank; SidewaysSettings copies those sets and replaces just the wall and
 * the background. Static members are initialised from top to bottom, so the sizes and Ranks have
 * to stay above the settings that read them.
 */
using MorvaneWorld.Character;
using SkiaSharp;

namespace MorvaneWorld.Content.Character;

/// <summary>The art of the six ranks: the portrait frame and the background of their section of the path.</summary>
internal static class RankArt
{
    public static readonly Vector2 LandSize = new(Screen.DefaultWidth, 420);

    /// <summary>
    /// 40 wide and 560 - 150 = 410 high: the wall reaches from the top of the level down to the
    /// road.
    /// </summary>
    private static readonly Vector2 SidewaysWall = new(40, SidewaysLevelTemplate.Height - SidewaysLevelTemplate.RoadTop);
    private static readonly Vector2 SidewaysLand = new(1200, SidewaysLevelTemplate.Height);

    /// <summary>
    /// Order matters: the index also sets the number of leaves, the crown and the scatter of the
    /// scenery. Name becomes part of the sprite names and of the icon key, such as "rank_novice".
    /// </summary>
    private static readonly (string Name, string Metal, string Sky, Action<IconPen, Color> Thing)[] Ranks =
    [
        ("zero", "6F6A66", "2E3036", Tree),
        ("novice", "A8774C", "3C4A3A", Tree),
        ("seasoned", "A9B2BD", "2C4650", Fir),
        ("expert", "D9B15F", "57452E", Tower),
        ("master", "E07A3A", "55302A", Peak),
        ("legend", "9A7FB8", "352C56", Peak),
    ];

    public static MorvanePathUISettings Settings { get; } = new()
    {
        BaseSize = 200,
        UnlockRowSize = 310,
        LootboxSize = 300,
        RankSets = [.. Ranks.Select((_, rank) => Set(rank))],
    };

    /// <summary>Each reward stands beside the last one.</summary>
    public static MorvanePathUISettings SidewaysSettings { get; } = new()
    {
        IsSideways = true,
        BaseSize = 80,
        BarSize = SidewaysWall.X,
        UnlockRowLength = 1,
        UnlockRowSize = 236,
        LootboxSize = 346,
        ProgressSize = 346,
        Level1BottomPadding = 0,
        RankSets =
        [
            .. Settings.RankSets.Select((set, rank) => set with
            {
                Bar = Draw(rank, "wall", SidewaysWall, pen => WallAcross(pen, set.BackgroundColor, Color.FromHex(Ranks[rank].Metal))),
                BackgroundPattern = Draw(rank, "hills", SidewaysLand, pen => Hills(pen, rank, set.BackgroundColor)),
            }),
        ],
    };

    public static PlayerEmblem Emblem(float size)
    {
        // The cut is half of the disc's side, which makes it a circle. Its edge, at 0.37 of the
        // size, lies under the ring that Frame draws from 35.25 to 40.75 around a centre at 50.
        var disc = Box(Plates.Slot with { Corner = size, RimWidth = 0 }).Size(size * 0.74f, size * 0.74f).Cut(size * 0.37f).Pin(Anchor.Center)
            .Holds(Image(null, size * 0.76f).Pin(Anchor.Center, 0, -size * 0.02f).Out(out var head));
        return Element<CanvasGroup>("Emblem", disc, Image(null).Stretch().Out(out var frame)).Size(size, size).Object
            .Add(new PlayerEmblem { HeadImage = head, FrameImage = frame });
    }

    /// <summary>
    /// The sky colour goes into the set as well, because SidewaysSettings reads it back as
    /// BackgroundColor to tint its own wall and hills.
    /// </summary>
    private static MorvanePathRankSpritesSet Set(int rank)
    {
        var name = Ranks[rank].Name;
        var metal = Color.FromHex(Ranks[rank].Metal);
        var sky = Color.FromHex(Ranks[rank].Sky);
        return new(
            Draw(rank, "frame", new Vector2(IconPen.Field), pen => Frame(pen, rank, metal)),
            Draw(rank, "bar", new Vector2(Screen.DefaultWidth, 40), pen => Wall(pen, sky, metal)),
            IconBook.Get("rank_" + name),
            Draw(rank, "land", LandSize, pen => Land(pen, rank, sky)),
            sky);
    }

    private static VectorSprite Draw(int rank, string part, Vector2 size, Action<IconPen> draw) =>
        new($"rank-{Ranks[rank].Name}-{part}", size, canvas => draw(new IconPen(canvas)));

    // Each rank adds a pair of leaves to the wreath.
    private static void Frame(IconPen pen, int rank, Color metal)
    {
        // Rank 2 draws five leaves, from -54 to 54 degrees. Rank 5 draws eleven, up to 135 degrees
        // each way, which leaves the top free for the crown. Without the test for rank 0, the
        // single leaf at angle 0 would be drawn.
        for (var leaf = -rank; leaf <= rank && rank > 0; leaf++)
            pen.Turned(leaf * 27, () => pen.Solid(IconPen.Path("M50 99 Q38 90 50 82 Q62 90 50 99 Z"), metal, contour: 2, depth: 1));
        // Two half circles, because an arc that ends where it starts draws nothing. Drawn after
        // the leaves to cover their inner tips.
        pen.Solid(IconPen.Stroke("M12 50 A38 38 0 1 1 88 50 A38 38 0 1 1 12 50", 5.5f), metal, contour: 2, depth: 1.2f);
        if (rank >= 4)
            pen.Solid(IconPen.Path("M39 14 L36 3 L44 8 L50 1 L56 8 L64 3 L61 14 Z"), metal.Lighter(0.2f), contour: 2, depth: 1);
    }

    // The wall of a terrace, with a gate for the road.
    private static void Wall(IconPen pen, Color sky, Color metal)
    {
        // Stones are 82 wide at a distance of 84, which leaves a joint of 2. The innermost ones
        // end at 494 and begin at 631, so the gate is 137 wide around the middle at 562.5.
        for (var stone = 0; stone < 6; stone++)
        {
            foreach (var x in (ReadOnlySpan<float>)[412 - stone * 84, 631 + stone * 84])
                pen.Solid(IconPen.Block(x, 3, 82, 34, 7), Color.Lerp(sky, Palette.Steel, 0.5f).Darker(stone % 2 == 0 ? 0.9f : 0.75f), 3, 2);
        }

        pen.Solid(IconPen.Circle(470, 20, 10), metal, contour: 3, depth: 2);
        pen.Solid(IconPen.Circle(655, 20, 10), metal, contour: 3, depth: 2);
    }

    /// <summary>The same wall beside a road that runs from left to right. It ends at the road.</summary>
    private static void WallAcross(IconPen pen, Color sky, Color metal)
    {
        const float stone = 62;
        // Rows are laid upwards from the road, so that a whole stone stands there. With a height
        // of 410 the seventh row starts at -23 and is cut off by the upper edge.
        for (var (row, bottom) = (0, SidewaysWall.Y); bottom > 0; row++, bottom -= stone)
            pen.Solid(IconPen.Block(3, bottom - stone + 1, 34, stone - 2, 7),
                Color.Lerp(sky, Palette.Steel, 0.5f).Darker(row % 2 == 0 ? 0.9f : 0.75f), 3, 2);
        pen.Solid(IconPen.Circle(20, SidewaysWall.Y - 22, 10), metal, contour: 3, depth: 2);
    }

    private static void Land(IconPen pen, int rank, Color sky)
    {
        // Created anew for each drawing from a number fixed by the rank, so that a redraw starts
        // from the same state.
        var chance = new Chance(rank + 1);
        DrawHaze(pen, sky, LandSize.Y);
        for (var row = 0; row < 3; row++)
        {
            var color = sky.Darker(0.95f - row * 0.22f);
            // Ground lines at 270, 325 and 380. Each later row is painted over the feet of the one
            // behind it.
            var ground = 270 + row * 55;
            pen.Flat(IconPen.Path($"M0 {ground - 20} Q280 {ground - 50} 562 {ground + 30} Q850 {ground - 60} 1125 {ground - 10} V420 H0 Z"),
                color);
            for (var x = chance.Range(0f, 80); x < LandSize.X; x += chance.Range(90f, 190))
            {
                // Taken before the test below, so that a skipped place uses up the same random
                // values and a change of the clearing does not move the other things.
                var size = chance.Range(120f, 190) + row * 20;
                // Keeps the middle clear, 170 to each side in the first row and 310 in the last. A
                // square of 190 in the first row still leaves 75 beside the middle.
                if (Math.Abs(x - 562) > 170 + row * 70)
                    pen.Within(x - size / 2, ground - size, size, () => Ranks[rank].Thing(pen, color));
            }
        }
    }

    /// <summary>Both ends have the same height, so that neighbouring levels join.</summary>
    private static void Hills(IconPen pen, int rank, Color sky)
    {
        var chance = new Chance(rank + 11);
        var (width, height) = (SidewaysLand.X, SidewaysLand.Y);
        DrawHaze(pen, sky, height);
        for (var row = 0; row < 3; row++)
        {
            var color = sky.Darker(0.95f - row * 0.2f);
            var ground = height * (0.5f + row * 0.15f);
            // The curve rises 35 above the ground line at a quarter of the width and falls 35
            // below it at three quarters. The slope is the same at both ends too, so the joint
            // shows no kink.
            pen.Flat(
                IconPen.Path($"M0 {ground} Q{width / 4} {ground - 70} {width / 2} {ground} "
                    + $"Q{width * 3 / 4} {ground + 70} {width} {ground} V{height} H0 Z"),
                color);
            for (var x = chance.Range(60f, 120); x < width - 100; x += chance.Range(110f, 210))
            {
                var size = chance.Range(130f, 200) + row * 20;
                // Sunk by 20 into the hill, which has the same colour and so hides the overlap.
                pen.Within(x - size / 2, ground - size + 20, size, () => Ranks[rank].Thing(pen, color));
            }
        }
    }

    private static void DrawHaze(IconPen pen, Color sky, float height)
    {
        // One colour at both ends, with alpha running from 0 at the top to full at the bottom. It
        // fills the whole canvas, so it has to come before the ground.
        using var haze = SKShader.CreateLinearGradient(
            new(0, 0), new(0, height), [sky.Lighter(0.3f).WithAlpha(0).ToSkia(), sky.Lighter(0.3f).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = haze, IsDither = true };
        pen.Canvas.DrawPaint(paint);
    }

    private static void Tree(IconPen pen, Color color) =>
        pen.Flat(IconPen.Path("M46 100 V74 Q18 78 22 54 Q14 34 34 28 Q40 8 58 16 Q78 14 76 36 Q92 48 78 64 Q74 78 54 74 V100 Z"), color);

    private static void Fir(IconPen pen, Color color) =>
        pen.Flat(IconPen.Path("M47 100 V88 H22 L38 62 H28 L43 36 H36 L50 2 L64 36 H57 L72 62 H62 L78 88 H53 V100 Z"), color);

    private static void Tower(IconPen pen, Color color) => pen.Flat(
        IconPen.Path("M10 100 L20 78 L34 82 V34 H30 V16 H38 V22 H46 V16 H54 V24 L64 36 V74 L78 70 L90 100 Z M45 42 H53 V56 H45 Z"), color);

    /// <summary>
    /// Wider than its square, from -25 to 125, so that neighbouring peaks run together into a
    /// range.
    /// </summary>
    private static void Peak(IconPen pen, Color color) =>
        pen.Flat(IconPen.Path("M-25 100 L16 48 L26 56 L50 4 L68 44 L76 38 L125 100 Z"), color);
}
