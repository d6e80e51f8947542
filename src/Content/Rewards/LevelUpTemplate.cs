/*
 * Builds the level-up window from a picture column, with the level on a shield, and a growth
 * column, with the list of rewards and the button. WindowFrames.Announcement joins both in a
 * canvas. Level, skills and list start empty and are handed to LevelUpWindow, while the fixed
 * texts are translated here. The shield is drawn in code by DrawShield.
 */
using MorvaneWorld.Content.Items;
using MorvaneWorld.Rewards;
using SkiaSharp;

namespace MorvaneWorld.Content.Rewards;

/// <summary>The window of a new level, with the statistics and skills that it brings.</summary>
internal static class LevelUpTemplate
{
    public static SceneObject Build()
    {
        var list = Scroll(14).FadesBelow();
        var area = Column(Gap, Section(Texts.Translate("UI/LEVEL_UP/GROWN")), list);
        var picture = Column(
            Gap,
            Stack(
                RewardRays(760, Palette.Ember),
                Sketch("Shield", DrawShield).Size(360, 400),
                Label("", Lettering.Number with { Size = 170, Color = Palette.Bone }).Centered().Out(out var level)).Height(430),
            Name(Texts.Translate("UI/LEVEL_UP/TITLE")),
            Text(Texts.Translate("UI/LEVEL_UP/MESSAGE")).Centered().In(Palette.Ash),
            Text("").Centered().In(Palette.Ash).Width(825).Out(out var skills));
        var growth = Column(Gap, area, Space(0), PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var next));
        // ShowRewards is passed by name as the step to run once the window is shown. With nameof,
        // a rename that misses this place fails to compile.
        var canvas = WindowFrames.Announcement("LevelUp", nameof(LevelUpWindow.ShowRewards), picture, growth, next);
        // The height helper, the animated list and the window's ItemsRoot must all refer to this
        // one list, or rows would be added to one list and measured or animated in another.
        var listHeight = new ListHeight { List = list, Around = 640 };
        var rewards = new RewardsAnimatedList { Scroll = list };
        return canvas.With(rewards).With(listHeight).With(new LevelUpWindow
        {
            Canvas = canvas,
            BackButton = next,
            ItemsArea = area.Object,
            ItemsRoot = list.Content!,
            LevelText = level,
            SkillsText = skills,
            Rewards = rewards,
            ListHeight = listHeight,
            Row = SlotTemplates.Reward,
            OnOpenAudioTags = [AudioEventTag.LevelUp],
            PlayOnlyOnce = true,
        }).Object;
    }

    /// <summary>The background of the level's number, like hot iron.</summary>
    private static void DrawShield(SKCanvas canvas, Vector2 size)
    {
        var width = size.X;
        var height = size.Y;
        using var builder = new SKPathBuilder();
        // A hexagon with points at top and bottom. At 360 by 400 its right side runs from (348,
        // 100) to (348, 300). The inset leaves room for the strokes.
        builder.AddPoly([new(width / 2, 6), new(width - 12, height * 0.25f), new(width - 12, height * 0.75f), new(width / 2, height - 6),
            new(12, height * 0.75f), new(12, height * 0.25f)], true);
        using var plate = builder.Detach();
        using var rounding = SKPathEffect.CreateCorner(18);
        using var heat = SKShader.CreateLinearGradient(
            new(0, 0), new(0, height), [Palette.EmberLit.ToSkia(), Palette.EmberDeep.ToSkia(), Palette.EmberDeep.Darker(0.6f).ToSkia()],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, PathEffect = rounding, Shader = heat };
        canvas.DrawPath(plate, paint);
        // A shader takes precedence over the colour, so the outlines below would keep the gradient
        // without this. The rounding stays for all of them.
        paint.Shader = null;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 12;
        paint.Color = Palette.Night.ToSkia();
        canvas.DrawPath(plate, paint);
        // Gold of 5 over dark of 12 leaves a dark edge of 3.5 on either side.
        paint.StrokeWidth = 5;
        paint.Color = Palette.Gold.ToSkia();
        canvas.DrawPath(plate, paint);
        // 0.06 + 0.88 + 0.06 = 1, so the smaller inner outline stays centred. This must be the
        // last drawing, as the canvas is not restored here.
        canvas.Translate(width * 0.06f, height * 0.06f);
        canvas.Scale(0.88f);
        paint.StrokeWidth = 3;
        paint.Color = Palette.Gold.WithAlpha(0.5f).ToSkia();
        canvas.DrawPath(plate, paint);
    }
}
