/*
 * Draws a part of a texture into the element's rectangle, with rounded corners if a radius is set.
 * Shape prepares only the rectangle and the clip outline; Paint looks up the picture on each run,
 * so new camera output needs a repaint but no new bitmap here. OnFollowPicture requests that
 * repaint unless IsStill is set.
 */
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>Shows a texture: a bitmap or the output of a camera. The latter is repainted every frame.</summary>
public sealed class RawImage : Graphic
{
    private readonly SKPaint paint = new() { IsAntialias = true };
    private SKRoundRect? outline;
    private SKRect place;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    public Texture? Texture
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

    /// <summary>The visible part of the texture, from 0 to 1, from its lower left corner.</summary>
    public Rect Part
    {
        get;
        set => Set(ref field, value);
    } = new(0, 0, 1, 1);

    /// <summary>Set this while no camera renders into the texture, so that the image is not repainted every frame.</summary>
    public bool IsStill
    {
        get;
        set => Set(ref field, value);
    }

    public float CornerRadius
    {
        get;
        set => Set(ref field, value);
    }

    protected internal override bool HasNaturalSize => Texture is not null;

    protected internal override float NaturalWidth => Texture?.Width ?? 0f;

    /// <summary>
    /// A texture of 800 by 600 at width 400 gives 300; a texture without width gives 0 instead of
    /// dividing by zero.
    /// </summary>
    protected internal override float NaturalHeight(float width) =>
        Texture is { Width: > 0 } texture ? width * texture.Height / texture.Width : 0f;

    protected internal override void OnFollowPicture()
    {
        if (Texture is RenderTexture && !IsStill)
            Repaint();
    }

    protected override void Shape(Vector2 size, float scale)
    {
        place = new SKRect(0, 0, size.X, size.Y);
        // An outline from an earlier radius may remain, but Paint checks the radius too and then
        // ignores it.
        if (CornerRadius <= 0f)
            return;
        outline ??= new SKRoundRect();
        outline.SetRect(place, CornerRadius, CornerRadius);
    }

    protected override void Paint(SKCanvas canvas, float alpha)
    {
        // Without a texture or a current renderer there is no picture, and nothing is drawn.
        var picture = Texture switch
        {
            Texture2D texture => texture.Image,
            RenderTexture texture => Host.Current.Ui.CurrentRenderer?.ImageOf(texture),
            _ => null,
        };
        if (picture is null)
            return;
        paint.Color = Color.White.WithAlpha(Color.A * alpha).ToSkia();
        // Part counts upwards from the bottom, picture rows downwards from the top, hence the 1 -
        // y. With Y 0.5 and height 0.5, a picture 100 pixels high is read from row 0 to 50, its
        // upper half.
        var part =
            new SKRect(Part.X * picture.Width, (1 - Part.Top) * picture.Height, Part.Right * picture.Width, (1 - Part.Y) * picture.Height);
        if (CornerRadius > 0f)
        {
            canvas.Save();
            canvas.ClipRoundRect(outline!, SKClipOperation.Intersect, antialias: true);
        }

        canvas.DrawImage(picture, part, place, Smooth, paint);
        if (CornerRadius > 0f)
            canvas.Restore();
    }

    protected internal override void OnDestroyed()
    {
        paint.Dispose();
        outline?.Dispose();
    }
}
