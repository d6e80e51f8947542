using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// The cached bitmap of one canvas, in real pixels. Only damaged regions are repainted; moving, scaling and fading the canvas reuses the
/// bitmap. A canvas with little content is painted directly to the screen.
/// </summary>
internal sealed class LayerPicture(UiCanvas canvas) : IDisposable
{
    /// <summary>Repainting up to this many elements is faster than copying a screen-sized bitmap.</summary>
    private const int FewElements = 5;

    /// <summary>The same for a canvas that changes in every frame: its bitmap would be repainted before it is copied.</summary>
    private const int FewChangingElements = 16;

    /// <summary>Frames in a row with changes, or without, after which a canvas counts as changing, or as still.</summary>
    private const int SteadyFrames = 4;

    private static readonly SKSamplingOptions Soft = new(SKFilterMode.Linear);

    [ThreadStatic]
    private static SKPaint? tint;

    private readonly PaintList elements = new(canvas);
    private readonly FilledBands filled = new();
    private SKSurface? surface;
    private SurfacePool? spares;
    private SKSizeI surfaceSize;
    private GRContext? graphicsOfSurface;
    private int steadyFrames;
    private bool isChanging;

    /// <summary>Number of painted elements, for tests and benchmarks.</summary>
    public int PaintedElements => elements.PaintedElements;

    private static SKPaint Tint => tint ??= new SKPaint();

    /// <summary>Call this when elements were added, removed or reordered, or their masks or alpha changed.</summary>
    public void MarkStale() => elements.IsStale = true;

    public void Show(in UiFrame frame, float alpha)
    {
        if (elements.Update(frame.Scale * Host.Current.Ui.UnitSize))
            Release();
        if (alpha <= 0f || elements.Graphics.Count == 0)
            return;

        NoteChanges(elements.Damage.Places.Count > 0);
        var onWindow = PlaceOn(frame);
        if (!canvas.IsCached || IsQuicklyPainted(alpha))
        {
            Release();
            elements.Damage.Clear();
            elements.Paint(frame.Canvas, onWindow, new SKRect(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue), alpha);
            frame.Canvas.ResetMatrix();
            return;
        }

        Repaint(frame.Graphics);
        if (surface is null)
            return;
        var isStraight = onWindow is { ScaleX: 1f, ScaleY: 1f, SkewX: 0f, SkewY: 0f };
        Tint.Color = new SKColor(255, 255, 255, (byte)(alpha * 255 + 0.5f));
        foreach (var part in isStraight ? filled.Bands : [filled.Union])
        {
            if (part.IsEmpty)
                continue;
            frame.Canvas.Save();
            frame.Canvas.SetMatrix(onWindow);
            frame.Canvas.ClipRect(part);
            surface.Draw(frame.Canvas, 0, 0, isStraight ? SKSamplingOptions.Default : Soft, Tint);
            frame.Canvas.Restore();
        }
    }

    /// <summary>Continues the backgrounds of a canvas in the areas beside it. Call it after <see cref="Show"/>.</summary>
    /// <param name="view">The area of the canvas in the window.</param>
    public void ShowBeside(in UiFrame frame, SKRectI view, float alpha)
    {
        var window = frame.Canvas.DeviceClipBounds;
        if (alpha <= 0f || window.Width <= view.Width || !elements.HasBackgrounds)
            return;
        var onWindow = PlaceOn(frame);
        elements.PaintBeside(frame.Canvas, onWindow, view, window, window with { Right = view.Left }, alpha);
        elements.PaintBeside(frame.Canvas, onWindow, view, window, window with { Left = view.Right }, alpha);
    }

    /// <summary>Releases the bitmap. It is repainted when the canvas is next visible.</summary>
    public void Release()
    {
        if (surface is null)
            return;
        spares!.Return(surface, surfaceSize, graphicsOfSurface);
        surface = null;
    }

    public void Dispose()
    {
        Release();
        elements.Clear();
    }

    /// <summary>Sketches may be expensive to draw; all other graphics are cheap.</summary>
    private bool IsQuicklyPainted(float alpha) =>
        // If many elements faded one by one, those behind would show through.
        elements.Graphics.Count <= (isChanging && alpha >= 1f ? FewChangingElements : FewElements)
        && !elements.Graphics.Exists(static graphic => graphic is Sketch);

    private void NoteChanges(bool hasChanged)
    {
        steadyFrames = hasChanged == isChanging ? 0 : steadyFrames + 1;
        if (steadyFrames < SteadyFrames)
            return;
        isChanging = hasChanged;
        steadyFrames = 0;
    }

    /// <summary>Repaints the damaged regions, or creates and paints the whole bitmap.</summary>
    private void Repaint(GRContext? graphicsCard)
    {
        var damage = elements.Damage;
        var pixels = elements.Pixels;
        if (surface is null)
        {
            if (pixels.Width <= 0 || pixels.Height <= 0)
                return;
            spares = Host.Current.Ui.SurfacePool;
            surfaceSize = pixels;
            graphicsOfSurface = graphicsCard;
            surface = spares.Rent(pixels, graphicsCard);
            if (surface is null)
                return;
            damage.Clear();
            damage.Add(new SKRect(0, 0, pixels.Width, pixels.Height));
        }

        if (damage.Places.Count == 0)
            return;
        var target = surface.Canvas;
        foreach (var place in damage.Places)
        {
            target.Save();
            target.ResetMatrix();
            target.ClipRect(place);
            target.Clear(SKColor.Empty);
            elements.Paint(target, SKMatrix.Identity, place, 1f);
            target.Restore();
        }

        damage.Clear();
        filled.Reset(pixels);
        foreach (var graphic in elements.Graphics)
        {
            if (graphic.State.GroupAlpha > 0f && !graphic.IsInvisible)
                filled.Add(Affine.Intersect(graphic.State.Bounds, graphic.State.Clip));
        }
    }

    /// <summary>The transformation from the bitmap to the window, in pixels.</summary>
    private SKMatrix PlaceOn(in UiFrame frame)
    {
        var world = canvas.Rect.World;
        var toScreen = new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
        var matrix = Affine.ToPixels(toScreen, canvas.Rect.Rect, new Vector2(0, Host.Current.Screen.Height), frame.Scale);
        matrix = Affine.Matrix(1 / elements.Scale, 0, 0, 0, 1 / elements.Scale, 0).Then(matrix);
        var shift = Vector2.Zero;
        for (var at = canvas.Rect; at is not null; at = at.ParentRect)
            shift += at.Shift;
        matrix.TransX += frame.View.Left + shift.X * elements.Scale;
        matrix.TransY += frame.View.Top - shift.Y * elements.Scale;
        if (MathF.Abs(matrix.ScaleX - 1) < 1e-4f && MathF.Abs(matrix.ScaleY - 1) < 1e-4f && matrix is { SkewX: 0f, SkewY: 0f })
            matrix = Affine.Matrix(1, 0, MathF.Round(matrix.TransX), 0, 1, MathF.Round(matrix.TransY));
        return matrix;
    }
}
