/*
 * Draws the room behind the avatar as vector pictures and stacks them with the avatar's picture.
 * Stage builds the elements; Part wraps a slice of the scene's width in a sprite whose callback
 * runs Draw, which paints from back to front in the film's coordinates. A narrow room and a hall
 * in three slices are both built, and Walls switches between them. FitsHeight sizes the film from
 * the height of the stage, and the pictures follow because their anchors are fractions of the
 * film.
 */
using MorvaneWorld.Character;
using SkiaSharp;

namespace MorvaneWorld.Content.Character;

/// <summary>The room in which the character panel shows the avatar.</summary>
internal static class DressingRoom
{
    /// <summary>The colour into which the walls fade.</summary>
    public static readonly Color Darkness = Color.FromHex("08070A");

    // The room is drawn in the units of the avatar's picture, with a margin for screens of any aspect ratio.
    private static readonly Vector2 Film = new(1125, 1500);
    private static readonly Vector2 Margin = new(340, 400);

    /// <summary>The avatar's face in the picture. The room is scaled around it.</summary>
    private static readonly Vector2 Face = new(0.5f, 0.837f);

    /// <summary>
    /// Middle is half the film's width, rounded down, and the axis for mirrored shapes. The
    /// window's path contains 562 as a literal, so it does not follow a change of Middle. y grows
    /// downwards.
    /// </summary>
    private const int Middle = 562, Floor = 1150;

    /// <summary>Distance between the windows of the hall, and half the width of the hall.</summary>
    private const int BetweenWindows = 1500, HallReach = 2560;

    /// <summary>The avatar fills the element's height, in front of the room.</summary>
    public static CanvasGroup Stage(out SpinnablePlayer player, out Walls walls)
    {
        var picture = Element<RawImage>("Avatar").Stretch();
        // The camera rotates instead of the model, so the direction is reversed.
        player = picture.Object.Add(new SpinnablePlayer { RenTex = picture, Sensitivity = -1.2f, Inertia = 120 });
        var room = Part("dressing-room", -Margin.X, Film.X + Margin.X, isHall: false);
        // In parts, because a single picture would be too coarse. They overlap a little, which hides the seams.
        const int parts = 3, width = 2 * HallReach / parts, overlap = 2;
        // Integer division makes a slice 1706 wide, so the slices start at -1998, -292 and 1414.
        // The last one ends at 1414 + 1706 + 2 = 3122, which is Middle + HallReach: the overlap
        // also makes up for the rounding.
        var hall = Element<CanvasGroup>("Hall").Holds(Enumerable.Range(0, parts).Select(part => Middle - HallReach + part * width)
            .Select((left, part) => Part($"dressing-hall-{part}", left, left + width + overlap, isHall: true))).Stretch().Off();
        var both = Element<CanvasGroup>("Room", room, hall).Stretch();
        both.Rect.Pivot = Face;
        // Sits on the parent of both versions, so scaling it moves whichever is shown and leaves
        // the avatar as it is.
        walls = both.Object.Add(new Walls(room.Object, hall.Object));
        var film = Element<CanvasGroup>("Film", both, picture).Pin(Anchor.Center);
        return Element<CanvasGroup>("Stage", film).With(new FitsHeight(film.Rect));
    }

    /// <summary>A picture of the room between two positions of its width.</summary>
    private static Image Part(string name, float left, float right, bool isHall)
    {
        var part = Image(new VectorSprite(name, new(right - left, Film.Y + 2 * Margin.Y), canvas =>
        {
            // Brings the slice's upper left corner, (left, -400), to the canvas origin. What lies
            // beyond the slice falls outside the picture.
            canvas.Translate(-left, Margin.Y);
            Draw(canvas, isHall);
        })).Named(name);
        part.KeepsAspect = false;
        // Anchors may lie outside 0 to 1: the room runs from -340 / 1125 = -0.30 to 1465 / 1125 =
        // 1.30 of the film's width. With offsets of zero, the picture grows and shrinks with the
        // film.
        part.Rect.AnchorMin = new Vector2(left, -Margin.Y) / Film;
        part.Rect.AnchorMax = new Vector2(right, Film.Y + Margin.Y) / Film;
        part.Rect.OffsetMin = Vector2.Zero;
        part.Rect.OffsetMax = Vector2.Zero;
        return part;
    }

    private static void Draw(SKCanvas canvas, bool isHall)
    {
        var pen = new IconPen(canvas);
        // Every slice of the hall paints the whole hall with a Chance made from the same number,
        // so bricks and planks match at the seams. That holds only while the random draws do not
        // depend on the slice.
        var chance = new Chance(3);
        var reach = isHall ? HallReach : 0;
        DrawWall(pen, chance, reach);
        DrawWindow(pen, chance, hasMoon: true);
        DrawFloor(pen, chance, reach);
        DrawRug(pen);
        DrawCurtains(pen);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            DrawCandles(pen, Middle + side * 335);
            if (!isHall)
                continue;
            DrawBanner(pen, Middle + side * BetweenWindows / 2, side < 0 ? "sword" : "paw");
            // A canvas applies the later Scale to the drawing first: the window is mirrored about
            // its own middle, then moved so that its middle is at 2062 or -938.
            canvas.Save();
            // Mirrored, so that the towns behind the windows differ.
            canvas.Translate(side * BetweenWindows, 0);
            canvas.Scale(-1, 1, Middle, 0);
            DrawWindow(pen, chance, hasMoon: false);
            DrawCurtains(pen);
            canvas.Restore();
        }

        // In the hall, the light reaches further to the sides than up and down.
        using var shade = SKShader.CreateRadialGradient(
            new(Middle, 800), 1150, [SKColors.Transparent, new(8, 7, 10, 70), new(8, 7, 10, 235)], [0.2f, 0.52f, 1], SKShaderTileMode.Clamp,
            isHall ? SKMatrix.CreateScale(2.1f, 1.25f, Middle, 800) : SKMatrix.Identity);
        using var paint = new SKPaint { Shader = shade, IsDither = true };
        // Painted last, over the whole scene. The gradient ends in the numbers of Darkness, 8, 7,
        // 10, so the two have to change together.
        canvas.DrawPaint(paint);
    }

    /// <param name="reach">How far wall and floor of a hall extend from the middle. 0 for the room.</param>
    private static void DrawWall(IconPen pen, Chance chance, int reach)
    {
        // Whole bricks and panels more than in the room.
        var more = (int)MathF.Ceiling(reach / 498f);
        // 498 is three bricks of 166, so the hall's bricks stay on the room's grid. The hall has
        // more = 6, from 2560 / 498 = 5.14, and runs from -3388 to 4488.
        var left = -400 - more * 498;
        var right = 1500 + more * 498;
        pen.Canvas.DrawColor(new SKColor(0x24, 0x20, 0x21));
        for (var row = -5; row < 10; row++)
        {
            // Odd rows are shifted by about half a brick. For negative odd rows the remainder is
            // -1, so these shift to the left.
            for (var x = left - 20f + row % 2 * 80; x < right; x += 166)
                pen.Flat(IconPen.Block(x, row * 84, 159, 77, 9), Color.FromHex("3C3635").Darker(chance.Range(0.8f, 1.1f)));
        }

        pen.Flat(IconPen.Block(left, 840, right - left, 320), DressingRoomWoodwork.Oak.Darker(0.5f));
        for (var x = Middle - 990 - (more * 3 * 180); x < right; x += 180)
            pen.Solid(IconPen.Block(x + 18, 884, 144, 214, 4), DressingRoomWoodwork.Oak.Darker(0.5f), contour: 5, depth: -3);
        pen.Solid(IconPen.Block(left, 826, right - left, 28), DressingRoomWoodwork.Oak.Darker(0.7f), depth: 3);
        pen.Solid(IconPen.Block(left, Floor - 28, right - left, 30), DressingRoomWoodwork.Oak.Darker(0.55f), depth: 3);
    }

    private static void DrawWindow(IconPen pen, Chance chance, bool hasMoon)
    {
        const string arch = "M322 800 V330 Q322 90 562 10 Q802 90 802 330 V800 Z";
        var canvas = pen.Canvas;
        // Half of the stroke's 64 units lie inside the arch, where the sky covers them, so the
        // frame shows 32.
        pen.Solid(IconPen.Stroke(arch, 64), Color.FromHex("57504C"), contour: 8, depth: 4);
        using var glass = IconPen.Path(arch);
        canvas.Save();
        // Up to Restore, the drawing is cut to the arch, so sky, hills and lattice may run past
        // it. The sill follows after Restore because it is wider.
        canvas.ClipPath(glass, antialias: true);
        using var dusk = SKShader.CreateLinearGradient(
            new(0, 0), new(0, 760), [new(0x1B, 0x27, 0x48), new(0x47, 0x58, 0x80), new(0xC9, 0x8A, 0x66)], [0, 0.55f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = dusk, IsDither = true };
        canvas.DrawPaint(paint);
        // The stars take numbers from the Chance that DrawFloor uses later, so another count of
        // stars also changes the shades of the planks.
        for (var star = 0; star < 26; star++)
            pen.Flat(IconPen.Circle(chance.Range(322f, 802), chance.Range(20f, 420), chance.Range(1.2f, 2.8f)), Palette.Bone.WithAlpha(0.7f));
        if (hasMoon)
        {
            pen.Glow(716, 250, 110, Palette.Bone.WithAlpha(0.3f));
            pen.Emblem("moon", 680, 214, 72, Palette.Bone);
        }

        pen.Flat(IconPen.Path("M320 690 Q420 620 540 680 T804 650 V800 H320 Z"), Color.FromHex("4A4560"));
        pen.Flat(
            IconPen.Path("M320 740 L356 700 L392 740 V716 H408 V750 L450 712 L500 760 H660 L700 716 L722 738 V660 "
                + "L744 600 L766 660 V750 H804 V800 H320 Z"),
            Color.FromHex("262638"));
        for (var x = -500; x < 900; x += 96)
            pen.Flat(IconPen.Stroke($"M{x} 0 l560 840 M{x + 820} 0 l-560 840", 3), Palette.Night.WithAlpha(0.3f));
        canvas.Restore();
        pen.Solid(IconPen.Block(270, 796, 584, 44, 6), Color.FromHex("625953"), contour: 6, depth: 4);
    }

    private static void DrawFloor(IconPen pen, Chance chance, int reach)
    {
        // A plank is 100 wide at the wall, so the hall needs 2560 / 100 + 1 = 26 on either side to
        // pass its edge. The room's 10 reach 1000.
        var planks = Math.Max(10, reach / 100 + 1);
        for (var plank = -planks; plank < planks; plank++)
        {
            var near = Middle + plank * 230;
            var far = Middle + plank * 100;
            pen.Solid(
                IconPen.Polygon(new(far, Floor), new(far + 100, Floor), new(near + 230, 1900), new(near, 1900)),
                DressingRoomWoodwork.Oak.Darker(chance.Range(0.5f, 0.66f)), contour: 5, depth: 0);
        }
    }

    private static void DrawRug(IconPen pen)
    {
        pen.Solid(IconPen.Oval(Middle, 1335, 440, 140), Color.FromHex("74302A"), contour: 6, depth: 3);
        // Each oval covers the inside of the one before, so the gold remains only as a ring 8
        // units wide, from 396 to 404.
        pen.Flat(IconPen.Oval(Middle, 1333, 404, 123), Palette.Gold.Darker(0.62f));
        pen.Flat(IconPen.Oval(Middle, 1333, 396, 119), Color.FromHex("3A2428"));
        pen.Flat(IconPen.Oval(Middle, 1330, 322, 90), Color.FromHex("7C382E"));
        for (var knot = 0; knot < 28; knot++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * knot / 28);
            var x = Middle + cos * 359;
            var y = 1331 + sin * 104;
            pen.Flat(IconPen.Polygon(new(x - 17, y), new(x, y - 8), new(x + 17, y), new(x, y + 8)), Palette.Gold.Darker(0.66f));
        }
    }

    private static void DrawCurtains(IconPen pen)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            pen.Canvas.Save();
            pen.Canvas.Scale(side, 1, Middle, 0);
            for (var fold = 0; fold < 4; fold++)
            {
                // At the top the folds are 62 wide and 58 apart, so each overlaps the last by 4.
                // At the tie they are 14 apart, which gathers the curtain.
                var top = 720 + fold * 58;
                var tie = 868 + fold * 14;
                pen.Solid(
                    IconPen.Path($"M{top} -400 V-60 C{top} 260 {tie - 30} 440 {tie} 540 L{tie - 26 + fold * 14} 812 h34 "
                        + $"L{tie + 18} 540 L{top + 62} -60 V-400 Z"),
                    Color.FromHex("5E2624").Darker(fold % 2 == 0 ? 1 : 0.76f), contour: 4, depth: 3);
            }

            pen.Solid(IconPen.Block(858, 528, 80, 20, 10), Palette.Gold.Darker(0.7f));
            pen.Canvas.Restore();
        }
    }

    /// <summary>Hangs on the wall of the hall between two windows.</summary>
    private static void DrawBanner(IconPen pen, int x, string emblem)
    {
        pen.Solid(IconPen.Block(x - 150, 96, 300, 16, 8), Palette.Iron, depth: 2);
        pen.Solid(IconPen.Path($"M{x - 124} 108 H{x + 124} V640 L{x} 730 L{x - 124} 640 Z"), Color.FromHex("26404A"), contour: 6, depth: 4);
        pen.Flat(IconPen.Stroke($"M{x - 102} 128 V628 L{x} 702 L{x + 102} 628 V128", 6), Palette.Gold.Darker(0.62f));
        pen.Emblem(emblem, x - 75, 290, 150, Palette.Gold.Darker(0.72f));
    }

    private static void DrawCandles(IconPen pen, int x)
    {
        pen.Glow(x, 900, 300, Palette.EmberLit.WithAlpha(0.3f));
        pen.Solid(IconPen.Stroke($"M{x} 960 V1190 l-36 26 M{x} 1190 l36 26 M{x - 44} 972 q0 50 44 50 q44 0 44 -50", 9), Palette.Iron, depth: 2);
        for (var arm = -1; arm <= 1; arm++)
        {
            var at = x + arm * 44;
            var top = arm == 0 ? 896 : 920;
            pen.Solid(IconPen.Block(at - 9, top, 18, 58, 4), Palette.Bone, contour: 2, depth: 2);
            pen.Glow(at, top - 16, 52, Palette.EmberLit.WithAlpha(0.7f));
            pen.Flat(IconPen.Path($"M{at} {top - 38} q16 26 0 35 q-16 -9 0 -35 Z"), Color.FromHex("FFE9B0"));
        }
    }

    private sealed class FitsHeight(RectTransform film) : WindowLayout
    {
        /// <summary>
        /// A height of 1200 gives a film of 900 by 1200. The stage's width plays no part, so the
        /// film can be wider or narrower than the stage.
        /// </summary>
        protected override void Arrange() => film.Size = new Vector2(this.Rect.Height * Film.X / Film.Y, this.Rect.Height);
    }

    /// <summary>The room behind the avatar. Scale it to follow the movements of the camera.</summary>
    internal sealed class Walls(SceneObject room, SceneObject hall) : Component
    {
        /// <summary>Whether the room continues to both sides, for a screen that fills a wide window.</summary>
        public void ShowHall(bool isShown)
        {
            room.ActiveSelf = !isShown;
            hall.ActiveSelf = isShown;
        }
    }
}
