using MorvaneWorld.Character;
using MorvaneWorld.Content.Icons;
using SkiaSharp;

namespace MorvaneWorld.Content.Character;

/// <summary>The room in which the character panel shows the avatar.</summary>
internal static class DressingRoom
{
    // The room is drawn in the units of the avatar's picture, with a margin for screens of any aspect ratio.
    private static readonly Vector2 Film = new(1125, 1500);
    private static readonly Vector2 Margin = new(340, 400);
    private static readonly Sprite Picture = new VectorSprite("dressing-room", Film + 2 * Margin, Draw);

    private const int Middle = 562, Floor = 1150;

    /// <summary>The avatar fills the element's height, in front of the room.</summary>
    public static CanvasGroup Stage(out SpinnablePlayer player, out Image room)
    {
        room = Image(Picture).Named("Room").Stretch();
        room.Rect.AnchorMin = -Margin / Film;
        room.Rect.AnchorMax = Vector2.One + Margin / Film;
        room.Rect.Pivot = new Vector2(0.5f, 0.72f);
        room.KeepsAspect = false;
        room.Rect.OffsetMin = Vector2.Zero;
        room.Rect.OffsetMax = Vector2.Zero;
        var picture = Element<RawImage>("Avatar").Stretch();
        // The camera rotates instead of the model, so the direction is reversed.
        player = picture.Object.Add(new SpinnablePlayer { RenTex = picture, Sensitivity = -1.2f, Inertia = 120 });
        var film = Element<CanvasGroup>("Film", room, picture).Pin(Anchor.Center);
        return Element<CanvasGroup>("Stage", film).With(new FitsHeight(film.Rect));
    }

    private static void Draw(SKCanvas canvas)
    {
        canvas.Translate(Margin.X, Margin.Y);
        var pen = new IconPen(canvas);
        var chance = new Chance(3);
        DrawWall(pen, chance);
        DrawWindow(pen, chance);
        DrawFloor(pen, chance);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            DrawCurtain(pen, side);
            DrawCandles(pen, Middle + side * 335);
        }

        using var shade = SKShader.CreateRadialGradient(
            new(Middle, 800), 1150, [SKColors.Transparent, new(8, 7, 10, 70), new(8, 7, 10, 235)], [0.2f, 0.52f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade, IsDither = true };
        canvas.DrawPaint(paint);
    }

    private static void DrawWall(IconPen pen, Chance chance)
    {
        pen.Canvas.DrawColor(new SKColor(0x24, 0x20, 0x21));
        for (var row = -5; row < 10; row++)
        {
            for (var x = -420f + row % 2 * 80; x < 1500; x += 166)
                pen.Flat(IconPen.Block(x, row * 84, 159, 77, 9), Color.FromHex("3C3635").Darker(chance.Range(0.8f, 1.1f)));
        }

        pen.Flat(IconPen.Block(-400, 840, 1900, 320), DressingRoomWoodwork.Oak.Darker(0.5f));
        for (var x = Middle - 990; x < 1500; x += 180)
            pen.Solid(IconPen.Block(x + 18, 884, 144, 214, 4), DressingRoomWoodwork.Oak.Darker(0.5f), contour: 5, depth: -3);
        pen.Solid(IconPen.Block(-400, 826, 1900, 28), DressingRoomWoodwork.Oak.Darker(0.7f), depth: 3);
        pen.Solid(IconPen.Block(-400, Floor - 28, 1900, 30), DressingRoomWoodwork.Oak.Darker(0.55f), depth: 3);
    }

    private static void DrawWindow(IconPen pen, Chance chance)
    {
        const string arch = "M322 800 V330 Q322 90 562 10 Q802 90 802 330 V800 Z";
        var canvas = pen.Canvas;
        pen.Solid(IconPen.Stroke(arch, 64), Color.FromHex("57504C"), contour: 8, depth: 4);
        using var glass = IconPen.Path(arch);
        canvas.Save();
        canvas.ClipPath(glass, antialias: true);
        using var dusk = SKShader.CreateLinearGradient(
            new(0, 0), new(0, 760), [new(0x1B, 0x27, 0x48), new(0x47, 0x58, 0x80), new(0xC9, 0x8A, 0x66)], [0, 0.55f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = dusk, IsDither = true };
        canvas.DrawPaint(paint);
        for (var star = 0; star < 26; star++)
            pen.Flat(IconPen.Circle(chance.Range(322f, 802), chance.Range(20f, 420), chance.Range(1.2f, 2.8f)), Palette.Bone.WithAlpha(0.7f));
        pen.Glow(716, 250, 110, Palette.Bone.WithAlpha(0.3f));
        pen.Emblem("moon", 680, 214, 72, Palette.Bone);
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

    private static void DrawFloor(IconPen pen, Chance chance)
    {
        for (var plank = -10; plank < 10; plank++)
        {
            var near = Middle + plank * 230;
            var far = Middle + plank * 100;
            pen.Solid(
                IconPen.Polygon(new(far, Floor), new(far + 100, Floor), new(near + 230, 1900), new(near, 1900)),
                DressingRoomWoodwork.Oak.Darker(chance.Range(0.5f, 0.66f)), contour: 5, depth: 0);
        }

        pen.Solid(IconPen.Oval(Middle, 1335, 440, 140), Color.FromHex("74302A"), contour: 6, depth: 3);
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

    private static void DrawCurtain(IconPen pen, int side)
    {
        pen.Canvas.Save();
        pen.Canvas.Scale(side, 1, Middle, 0);
        for (var fold = 0; fold < 4; fold++)
        {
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

    private sealed class FitsHeight(RectTransform film) : Component
    {
        protected override void OnUpdate()
        {
            if (film.Height != this.Rect.Height)
                film.Size = new Vector2(this.Rect.Height * Film.X / Film.Y, this.Rect.Height);
        }
    }
}
