/*
 * Turns a box style into a list of Skia strokes and paints them, directly or through a bitmap.
 * Shape rebuilds the strokes from back to front for a size and scale, and must run before Paint
 * has anything to show. Paint asks the plate cache of the interface for a picture when the style
 * is costly to draw, and falls back to the strokes when there is none. Both ways draw the same
 * list, so a new layer only has to be added in Shape.
 */
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A rounded rectangle, the background of panels, slots, buttons and bars.</summary>
public sealed class Box : Graphic
{
    private readonly List<Stroke> strokes = new(6);
    private readonly SKPaint imagePaint = new();
    /// <summary>
    /// The opacity that the stroke paints are set to. NaN differs from every number, so the next
    /// DrawStrokes sets the colours again.
    /// </summary>
    private float lastAlpha = float.NaN;
    private Vector2 shapedSize;
    private float shapedScale;
    private SKImage? image;

    public BoxStyle Style
    {
        get;
        set => Set(ref field, value);
    } = BoxStyle.Empty;

    protected internal override Edges Overflow
    {
        get
        {
            if (Style.Shadow.A <= 0f)
                return default;
            // The blur's sigma is half of ShadowBlur, so this is 3.2 sigma, where the shadow has
            // all but vanished. With a blur of 10 and an offset of (0, 4), the edges are 16 left,
            // 12 above, 16 right and 20 below.
            var reach = Style.ShadowBlur * 1.6f;
            var offset = Style.ShadowOffset;
            return new Edges(
                Math.Max(0f, reach - offset.X), Math.Max(0f, reach - offset.Y), Math.Max(0f, reach + offset.X), Math.Max(0f, reach + offset.Y));
        }
    }

    protected internal override bool IsSharp => true;

    internal override bool IsCover => Style is { Corner: 0f, RimWidth: 0f } && Style.Top == Style.Bottom && Style.Top.A > 0f;

    /// <summary>Fades to another style.</summary>
    public void FadeTo(BoxStyle style, float seconds = 0.12f)
    {
        // This comes before the comparison, so that an older fade cannot carry the box away from a
        // style it already has.
        Host.Current.Tweens.Kill(this);
        if (style == Style)
            return;
        var from = Style;
        var part = 0f;
        // At 1, Mix returns the target style itself, so the fade ends on exactly that style.
        Tween.To(() => part, value => Style = BoxStyle.Mix(from, style, part = value), 1f, seconds).Unscaled().Of(this);
    }

    protected override void Shape(Vector2 size, float scale)
    {
        Clear();
        shapedSize = size;
        shapedScale = scale;
        // Only the reference is dropped, not disposed: the picture comes from the shared plates,
        // where other boxes may find it too.
        image = null;
        var style = Style;
        var whole = new SKRect(0, 0, size.X, size.Y);
        if (whole.Width <= 0f || whole.Height <= 0f)
            return;
        // At most half the shorter side: a box of 100 by 20 with a corner of 50 gets 10.
        var corner = Math.Min(style.Corner, Math.Min(size.X, size.Y) / 2);
        if (style.Shadow.A > 0f)
            AddShadow(style, whole, corner);
        if (style.Top.A > 0f || style.Bottom.A > 0f)
            Add(whole, corner, style.Top, style.Bottom);
        if (style.Light.A > 0f)
            AddLight(style, whole, corner);
        if (style.Grain > 0f)
            AddGrain(whole, corner, style.Grain, scale);
        if (style.InnerShadow.A > 0f)
            AddFade(whole, corner, style.InnerShadow, style.InnerShadowDepth);
        // A line is centred on its path, so half its width of 1.5 is added to start where the rim
        // ends. With an inset of 2 and a rim of 2, the sheen covers 4 to 5.5. It fades out at 35%
        // of the height.
        if (style.Sheen.A > 0f)
            AddRim(whole, corner, 1.5f, style.RimInset + style.RimWidth + 0.75f, style.Sheen, style.Sheen.WithAlpha(0f), 0.35f);
        if (style.RimWidth > 0f && (style.RimTop.A > 0f || style.RimBottom.A > 0f))
            AddRim(whole, corner, style.RimWidth, style.RimInset + style.RimWidth / 2, style.RimTop, style.RimBottom, 1f);
        lastAlpha = float.NaN;
    }

    protected override void Paint(SKCanvas canvas, float alpha)
    {
        alpha *= Color.A;
        if (IsRich && FindImage() is { } picture)
        {
            var beyond = PixelsBeyond();
            // White leaves the picture's colours as they are, and only the opacity takes effect.
            imagePaint.Color = Color.White.WithAlpha(alpha).ToSkia();
            // The picture is measured in pixels but the canvas in units, hence the divisions. Its
            // corner lies outside the box by the room left for the shadow.
            var corner = new SKPoint(-beyond.X / shapedScale, -beyond.Y / shapedScale);
            var place = new SKRect(corner.X, corner.Y, corner.X + picture.Width / shapedScale, corner.Y + picture.Height / shapedScale);
            canvas.DrawImage(picture, place, State.IsOnPixels ? SKSamplingOptions.Default : Image.Sampling, imagePaint);
            return;
        }

        DrawStrokes(canvas, alpha);
    }

    protected internal override void OnDestroyed()
    {
        Clear();
        imagePaint.Dispose();
    }

    /// <summary>Whether copying a cached bitmap is faster than drawing it.</summary>
    private bool IsRich => strokes.Count > 1 || Style.Shadow.A > 0f || Style.Top != Style.Bottom;

    /// <summary>
    /// A missing picture is not remembered, so each Paint asks again until the plates hold one or
    /// find it worth keeping.
    /// </summary>
    private SKImage? FindImage() => image is null && shapedScale > 0f ? image = FindOrMakeImage() : image;

    private SKImage? FindOrMakeImage()
    {
        var beyond = Overflow;
        var corner = PixelsBeyond();
        var width = (int)(corner.X + MathF.Ceiling((shapedSize.X + beyond.Right) * shapedScale) + 1);
        var height = (int)(corner.Y + MathF.Ceiling((shapedSize.Y + beyond.Bottom) * shapedScale) + 1);
        var images = Host.Current.Ui.Plates;
        if (images.Find(Style, width, height, shapedScale) is { } known)
            return known;
        return !images.IsWorthKeeping(Style, width, height, shapedScale) ? null : images.Make(Style, width, height, shapedScale, canvas =>
        {
            // Moved before scaling, because the corner is already in pixels.
            canvas.Translate(corner.X, corner.Y);
            canvas.Scale(shapedScale);
            // Drawn at full opacity, so that one picture serves any opacity, which Paint applies
            // later.
            DrawStrokes(canvas, 1f);
        });
    }

    /// <summary>Distance by which the shadow extends to the left and above, in whole pixels.</summary>
    private Vector2 PixelsBeyond() => new(MathF.Ceiling(Overflow.Left * shapedScale), MathF.Ceiling(Overflow.Top * shapedScale));

    private void DrawStrokes(SKCanvas canvas, float alpha)
    {
        if (alpha != lastAlpha)
        {
            lastAlpha = alpha;
            // Computed from the stroke's own colour and not from the paint's, so that repeated
            // fades do not add up.
            foreach (var stroke in strokes)
                stroke.Paint.Color = stroke.Color.WithAlpha(stroke.Color.A * alpha).ToSkia();
        }

        foreach (var stroke in strokes)
            canvas.DrawRoundRect(stroke.Outline, stroke.Paint);
    }

    private void AddShadow(BoxStyle style, SKRect whole, float corner)
    {
        // The rectangle is a struct passed by value, so the other layers keep the unshifted one.
        whole.Offset(style.ShadowOffset.X, style.ShadowOffset.Y);
        // The lower limit keeps sigma above zero for a shadow without blur. The paint holds its
        // own reference to the filter, so the wrapper can be disposed here, as with the shaders
        // below.
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Math.Max(0.1f, style.ShadowBlur / 2));
        strokes.Add(new Stroke(new SKRoundRect(whole, corner), new SKPaint { IsAntialias = true, MaskFilter = blur }, style.Shadow));
    }

    private void Add(SKRect rect, float corner, Color top, Color bottom)
    {
        if (top == bottom)
        {
            strokes.Add(new Stroke(new SKRoundRect(rect, corner), new SKPaint { IsAntialias = true }, top));
            return;
        }

        using var shader = Down(rect, top, bottom, 1f);
        // With a shader, only the opacity of the paint's colour counts, so white stands for full
        // strength. Dithering hides bands in the gradient.
        strokes.Add(
            new Stroke(new SKRoundRect(rect, corner), new SKPaint { IsAntialias = true, IsDither = true, Shader = shader }, Color.White));
    }

    private void AddLight(BoxStyle style, SKRect whole, float corner)
    {
        // A box of 100 by 50 gets a radius of 62 around the point (50, 18).
        var radius = Math.Max(whole.Width, whole.Height) * 0.62f;
        using var shader = SKShader.CreateRadialGradient(
            new SKPoint(whole.MidX, whole.Top + whole.Height * 0.36f), radius,
            [style.Light.ToSkia(), style.Light.WithAlpha(0f).ToSkia()], SKShaderTileMode.Clamp);
        strokes.Add(
            new Stroke(new SKRoundRect(whole, corner), new SKPaint { IsAntialias = true, IsDither = true, Shader = shader }, Color.White));
    }

    /// <summary>The grain texture is drawn at screen resolution, independent of the box's size.</summary>
    private void AddGrain(SKRect whole, float corner, float strength, float scale)
    {
        // The inverse scale cancels that of the canvas, so one texel covers one pixel: at scale 2,
        // the tile repeats every 128 units.
        using var shader = SKShader.CreateImage(
            GrainTile.Image, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Nearest),
            SKMatrix.CreateScale(1 / scale, 1 / scale));
        strokes.Add(
            new Stroke(new SKRoundRect(whole, corner), new SKPaint { IsAntialias = true, Shader = shader },
                Color.White.WithAlpha(strength)));
    }

    private void AddFade(SKRect whole, float corner, Color color, float depth)
    {
        // Beyond the depth, clamping continues the transparent end colour, so the rest of the box
        // stays unchanged.
        using var shader = SKShader.CreateLinearGradient(
            new SKPoint(0, whole.Top), new SKPoint(0, whole.Top + depth), [color.ToSkia(), color.WithAlpha(0f).ToSkia()],
            SKShaderTileMode.Clamp);
        strokes.Add(new Stroke(new SKRoundRect(whole, corner), new SKPaint { IsAntialias = true, Shader = shader }, Color.White));
    }

    private void AddRim(SKRect whole, float corner, float width, float inset, Color top, Color bottom, float until)
    {
        // The inset applies to each side, so a box 10 high with an inset of 5 has nothing left and
        // gets no rim.
        whole.Inflate(-inset, -inset);
        if (whole.Width <= 0f || whole.Height <= 0f)
            return;
        using var shader = top == bottom ? null : Down(whole, top, bottom, until);
        var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Shader = shader };
        // Reducing the corner by the inset keeps the rim parallel to the border: 12 with an inset
        // of 3 becomes 9.
        strokes.Add(new Stroke(new SKRoundRect(whole, Math.Max(0f, corner - inset)), paint, shader is null ? top : Color.White));
    }

    private static SKShader Down(SKRect rect, Color top, Color bottom, float until) => SKShader.CreateLinearGradient(
        new SKPoint(0, rect.Top), new SKPoint(0, rect.Top + rect.Height * until), [top.ToSkia(), bottom.ToSkia()], SKShaderTileMode.Clamp);

    private void Clear()
    {
        // Outlines and paints belong to this list alone and hold native memory, so they are
        // disposed before it is emptied.
        foreach (var stroke in strokes)
        {
            stroke.Outline.Dispose();
            stroke.Paint.Dispose();
        }

        strokes.Clear();
    }

    private readonly record struct Stroke(SKRoundRect Outline, SKPaint Paint, Color Color);
}
