/*
 * Draws a sprite into the element's rectangle, tinted, greyed or partly filled. Property setters
 * request a repaint; Shape then fetches the bitmap and works out the target rectangle, the visible
 * part, the colour filter and the pie shader, and Paint draws from these fields. Shape therefore
 * has to run before Paint after a change of size, scale or style. Natural size is taken from
 * Sprite and not from OverrideSprite, so an override repaints without a new layout.
 */
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

public enum ImageFill
{
    /// <summary>Shows the whole image.</summary>
    Whole,

    /// <summary>Fills from the left.</summary>
    Horizontal,

    /// <summary>Fills from below.</summary>
    Vertical,

    /// <summary>Fills clockwise from the top.</summary>
    Radial,
}

/// <summary>Shows a sprite. Without one it is invisible but still receives the pointer.</summary>
public sealed class Image : Graphic
{
    private readonly SKPaint paint = new() { IsAntialias = true };
    private SKImage? picture;
    private SKColorFilter? tint;
    private SKShader? pie;
    private SKRect place;
    private SKRect visible;
    private bool isExact;

    internal static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Remeasure();
        }
    }

    /// <summary>Overrides <see cref="Sprite"/> while set.</summary>
    public Sprite? OverrideSprite
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Keeps the aspect ratio instead of stretching the image.</summary>
    public bool KeepsAspect
    {
        get;
        set => Set(ref field, value);
    } = true;

    public ImageFill Fill
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The visible part, from 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set => Set(ref field, Math.Clamp(value, 0f, 1f));
    } = 1f;

    /// <summary>Greyscale, for items that are not available.</summary>
    public bool IsGrey
    {
        get;
        set => Set(ref field, value);
    }

    internal override bool IsInvisible => base.IsInvisible || (OverrideSprite ?? Sprite) is null;

    protected internal override bool IsSharp => true;

    protected internal override bool HasNaturalSize => Sprite is not null;

    protected internal override float NaturalWidth => Sprite?.Size.X ?? 0f;

    /// <summary>
    /// With KeepsAspect, a 200 by 100 sprite at width 50 reports 25; without it, the height is 100
    /// whatever the width. The check of the sprite's width prevents a division by zero.
    /// </summary>
    protected internal override float NaturalHeight(float width) =>
        Sprite is not { } sprite ? 0f : KeepsAspect && sprite.Size.X > 0f ? width * sprite.Size.Y / sprite.Size.X : sprite.Size.Y;

    protected override void Shape(Vector2 size, float scale)
    {
        place = new SKRect(0, 0, size.X, size.Y);
        picture = null;
        if ((OverrideSprite ?? Sprite) is { } sprite && size is { X: > 0f, Y: > 0f })
        {
            // Sprites with a border fill the whole rectangle, since the nine-patch does the
            // stretching. The size check keeps FitInto from dividing by zero.
            if (KeepsAspect && sprite.Border == default && sprite.Size is { X: > 0f, Y: > 0f })
                place = FitInto(size, sprite.Size);
            // The bitmap is requested in real pixels: 33.4 units at scale 1.5 are 50.1, rounded to
            // 50. For a vector sprite, OnPixels then narrows the place to 50 / 1.5, about 33.33
            // units, so that one bitmap pixel covers one screen pixel.
            picture = sprite.ImageFor((int)MathF.Round(place.Width * scale), (int)MathF.Round(place.Height * scale));
            isExact = sprite is VectorSprite;
            if (isExact)
                place = OnPixels(place, picture, scale);
        }

        tint?.Dispose();
        tint = picture is null ? null : MakeTint();
        paint.ColorFilter = tint;
        visible = place;
        pie?.Dispose();
        pie = null;
        // In a place 200 wide and 100 high at the origin, an amount of 0.25 moves Right to 50, or
        // Top down to 75. The place itself stays whole, so the image is cut off and not squeezed.
        if (Fill == ImageFill.Horizontal)
            visible.Right = place.Left + place.Width * FillAmount;
        else if (Fill == ImageFill.Vertical)
            visible.Top = place.Bottom - place.Height * FillAmount;
        else if (Fill == ImageFill.Radial && FillAmount < 1f && picture is not null)
            pie = Pie(picture, scale);
        // Assigned even when null, or the shader of an earlier radial fill would stay on the
        // paint.
        paint.Shader = pie;
    }

    protected override void Paint(SKCanvas canvas, float alpha)
    {
        if (picture is null || Color.A * alpha <= 0f || FillAmount <= 0f)
            return;
        // Only opacity goes into the paint's colour, as the tint is in the filter, which leaves
        // alpha unchanged.
        paint.Color = Color.White.WithAlpha(Color.A * alpha).ToSkia();
        if (pie is not null)
        {
            canvas.DrawRect(place, paint);
            return;
        }

        var isCut = visible != place;
        if (isCut)
        {
            canvas.Save();
            canvas.ClipRect(visible, SKClipOperation.Intersect, antialias: true);
        }

        if ((OverrideSprite ?? Sprite)!.Border is { } border && border != default)
            canvas.DrawImageNinePatch(picture,
                new SKRectI((int)border.Left, (int)border.Top, picture.Width - (int)border.Right, picture.Height - (int)border.Bottom),
                place, SKFilterMode.Linear, paint);
        else
            canvas.DrawImage(picture, place, isExact && State.IsOnPixels ? SKSamplingOptions.Default : Sampling, paint);
        if (isCut)
            canvas.Restore();
    }

    protected internal override void OnDestroyed()
    {
        paint.Dispose();
        tint?.Dispose();
        pie?.Dispose();
    }

    internal static SKRect FitInto(Vector2 room, Vector2 size)
    {
        // The smaller factor makes both sides fit: 50 by 50 in a room of 200 by 100 gets factor 2
        // and spans 50 to 150 across and 0 to 100 down.
        var factor = Math.Min(room.X / size.X, room.Y / size.Y);
        var half = size * factor / 2;
        return new SKRect(room.X / 2 - half.X, room.Y / 2 - half.Y, room.X / 2 + half.X, room.Y / 2 + half.Y);
    }

    /// <summary>The nearest position at which the image's pixels match those of the screen.</summary>
    private static SKRect OnPixels(SKRect place, SKImage picture, float scale)
    {
        var left = MathF.Round(place.Left * scale) / scale;
        var top = MathF.Round(place.Top * scale) / scale;
        return new SKRect(left, top, left + picture.Width / scale, top + picture.Height / scale);
    }

    private SKColorFilter? MakeTint()
    {
        var isWhite = Color is { R: 1f, G: 1f, B: 1f };
        if (!IsGrey)
            return isWhite ? null : SKColorFilter.CreateBlendMode(Color.WithAlpha(1f).ToSkia(), SKBlendMode.Modulate);
        // The weights add up to 0.96, so a white pixel becomes 0.96 times Color. Each of the first
        // three rows scales the same grey by one channel of Color; the last keeps alpha.
        const float r = 0.26f, g = 0.6f, b = 0.1f;
        return SKColorFilter.CreateColorMatrix(
        [
            r * Color.R, g * Color.R, b * Color.R, 0, 0,
            r * Color.G, g * Color.G, b * Color.G, 0, 0,
            r * Color.B, g * Color.B, b * Color.B, 0, 0,
            0, 0, 0, 1, 0,
        ]);
    }

    /// <summary>
    /// Returns the picture with a transparent sector. Clipping to a path instead would clear the stencil buffer of the whole window.
    /// </summary>
    private SKShader Pie(SKImage image, float scale)
    {
        var toPlace = SKMatrix.CreateScaleTranslation(place.Width / image.Width, place.Height / image.Height, place.Left, place.Top);
        // A sweep gradient starts at the right and runs clockwise, so a quarter turn back puts its
        // start at the top.
        var fromTop = SKMatrix.CreateRotationDegrees(-90, place.MidX, place.MidY);
        // The edge is about one pixel wide halfway between centre and rim. The stops never coincide, as that would need another shader.
        var soft = Math.Clamp(2 / (MathF.PI * place.Width * scale), 0.001f, 0.1f);
        // These bounds keep the stops rising: end - soft is at least 0.001 and end at most 0.999.
        // Half filled and 100 pixels wide, soft is about 0.0064, so opacity fades out between
        // 0.4936 and 0.5 of the turn.
        var end = Math.Clamp(FillAmount, soft + 0.001f, 0.999f);
        using var whole = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Sampling, toPlace);
        using var sector = SKShader.CreateSweepGradient(new(place.MidX, place.MidY), [SKColors.White, SKColors.White, SKColor.Empty, SKColor.Empty],
            [0, end - soft, end, 1], SKShaderTileMode.Clamp, 0, 360, fromTop);
        return SKShader.CreateCompose(whole, sector, SKBlendMode.DstIn);
    }
}
