using MorvaneWorld.Combat;
using SkiaSharp;

namespace MorvaneWorld.Content.Combat;

/// <summary>The three signs: a zigzag pushes the monster back, a triangle burns it, a circle shields the player.</summary>
public static class SignAssets
{
    /// <summary>
    /// Must be the same for all signs: the first sign that requires a higher score than the drawing's prevents later ones from being
    /// checked.
    /// </summary>
    private const float RequiredScore = 0.75f;

    private const string ShieldEffect = AssetsPaths.ROOT + "/vfx/screen_effects/screen_effect_tessel_loop.prefab";

    // Points in the unit square, y upwards. Closed shapes can be started at any point, and all can be drawn in either direction.
    private static readonly GestureLine Zigzag = new([new(0, 1), new(1, 1), new(0, 0), new(1, 0)]);
    private static readonly GestureLine Triangle = new([new(0, 0), new(0.5f, 1), new(1, 0)], ClosedLine: true);

    private static readonly GestureLine Circle = new(
        [.. Enumerable.Range(0, 36).Select(i => MathF.SinCos(i * MathF.Tau / 36)).Select(at => new Vector2(1 + at.Sin, 1 + at.Cos) / 2)],
        ClosedLine: true);

    public static SignsSettings Settings => new() { DrawingRendererPrefab = SignStrokeTemplate.Build };

    public static IReadOnlyList<ScriptableSign> All =>
    [
        new ScriptableVorthSign
        {
            Slug = "vorth", TranslationPath = "UI/SIGNS/VORTH", RequiredScore = RequiredScore, GestureList = Patterns("vorth", Zigzag),
            Icon = Icon(Zigzag, Palette.Frost, "wind"), TriggerVfxPrefab = SignEffects.Push,
        },
        new ScriptablePyrraSign
        {
            Slug = "pyrra", TranslationPath = "UI/SIGNS/PYRRA", RequiredScore = RequiredScore, GestureList = Patterns("pyrra", Triangle),
            Icon = Icon(Triangle, Palette.Ember, "flame"), TriggerVfxPrefab = SignEffects.Fire,
        },
        new ScriptableTesselSign
        {
            Slug = "tessel", TranslationPath = "UI/SIGNS/TESSEL", RequiredScore = RequiredScore, GestureList = Patterns("tessel", Circle),
            Icon = Icon(Circle, Palette.Gold, "shield"), TriggerVfxPrefab = SignEffects.ShieldRises,
            EndVfxPrefab = SignEffects.ShieldBreaks, ScreenEffectPath = ShieldEffect,
        },
    ];

    public static void AddTo(AssetTable table)
    {
        foreach (var sign in All)
            table.Add(AssetsPaths.GetPathForScriptableSign(sign.Slug), () => sign);
        table.AddTemplate(ShieldEffect, ShieldScreenEffect.Build);
    }

    private static GesturePattern[] Patterns(string slug, GestureLine shape) => [new(slug, new GestureData(shape))];

    /// <summary>Draws the shape that is recognised, with a badge for the sign's effect.</summary>
    private static VectorSprite Icon(GestureLine shape, Color color, string emblem) => new($"sign_{emblem}", new(IconPen.Field), canvas =>
    {
        var pen = new IconPen(canvas);
        using var line = IconPen.Shape(path =>
            path.AddPoly([.. shape.Points.Select(p => new SKPoint(18 + p.X * 64, 78 - p.Y * 64))], shape.ClosedLine));
        pen.Glow(50, 48, 50, color.WithAlpha(0.4f));
        pen.Solid(IconPen.Stroke(line.ToSvgPathData(), 8), color.Lighter(0.25f), contour: 4, depth: 1.4f);
        pen.Solid(IconPen.Circle(82, 82, 15), Palette.Iron, contour: 4, depth: 1);
        pen.Emblem(emblem, 71.5f, 71.5f, 21, color.Lighter(0.35f));
    });
}
