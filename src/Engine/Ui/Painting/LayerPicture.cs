using System.Numerics;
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

    private readonly List<Step> steps = [];
    private readonly List<int> openMasks = [];
    private readonly Damage damage = new();
    private readonly FilledBands filled = new();
    private List<Graphic> graphics = [];
    private List<Graphic> before = [];
    private SKSurface? surface;
    private SurfacePool? spares;
    private SKSizeI surfaceSize;
    private GRContext? graphicsOfSurface;
    private SKSizeI pixels;
    private Vector2 corner;
    private float scale;
    private int round;

    /// <summary>Elements were added, removed or reordered, or their masks or alpha changed.</summary>
    public bool IsStale { get; set; } = true;

    /// <summary>Elements to check before the next painting.</summary>
    public List<Graphic> Changed { get; } = [];

    /// <summary>Number of painted elements, for tests and benchmarks.</summary>
    public int PaintedElements { get; private set; }

    public void Show(in UiFrame frame, float alpha)
    {
        Update(frame.Scale * Host.Current.Ui.UnitSize);
        if (alpha <= 0f || graphics.Count == 0)
        {
            return;
        }

        var onWindow = PlaceOn(frame);
        if (!canvas.KeepsPicture || IsQuicklyPainted)
        {
            Release();
            damage.Clear();
            PaintInto(frame.Canvas, onWindow, new SKRect(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue), alpha);
            frame.Canvas.ResetMatrix();
            return;
        }

        Mend(frame.Graphics);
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

    /// <summary>Releases the bitmap. It is repainted when the canvas is next visible.</summary>
    public void Release()
    {
        if (surface is null)
            return;
        spares!.Give(surface, surfaceSize, graphicsOfSurface);
        surface = null;
    }

    public void Dispose()
    {
        Release();
        foreach (var graphic in graphics)
            Forget(graphic);
        graphics.Clear();
    }

    /// <summary>Sketches may be expensive to draw; all other graphics are cheap.</summary>
    private bool IsQuicklyPainted => graphics.Count <= FewElements && !graphics.Exists(static graphic => graphic is Sketch);

    private static readonly SKSamplingOptions Soft = new(SKFilterMode.Linear);

    [ThreadStatic]
    private static SKPaint? tint;

    private static SKPaint Tint => tint ??= new SKPaint();

    /// <summary>Updates everything that the next painting needs.</summary>
    internal void Update(float newScale)
    {
        var rect = canvas.Rect.Rect;
        var size = new SKSizeI((int)MathF.Ceiling(rect.Width * newScale - 0.01f), (int)MathF.Ceiling(rect.Height * newScale - 0.01f));
        if (newScale != scale || size != pixels)
        {
            Release();
            foreach (var graphic in graphics)
            {
                graphic.State.NeedsShaping |= newScale != scale;
                graphic.State.Queue(graphic);
            }

            (scale, pixels) = (newScale, size);
            IsStale = true;
        }

        corner = new Vector2(rect.X, rect.Top);
        if (IsStale)
            Collect();
        for (var i = 0; i < Changed.Count; i++)
            Refresh(Changed[i]);
        Changed.Clear();
    }

    private void Collect()
    {
        IsStale = false;
        round++;
        (graphics, before) = (before, graphics);
        graphics.Clear();
        steps.Clear();
        var lastIndex = -1;
        Visit(canvas.Rect, 1f, new SKRect(0, 0, pixels.Width, pixels.Height), ref lastIndex);
        foreach (var graphic in before)
        {
            if (graphic.State.Layer != this || graphic.State.Round == round)
                continue;
            damage.Add(Affine.Intersect(graphic.State.Bounds, graphic.State.Clip));
            Forget(graphic);
        }

        before.Clear();
    }

    private void Visit(RectTransform rect, float alpha, SKRect clip, ref int lastIndex)
    {
        if (!rect.Object.ActiveInHierarchy)
            return;
        if (rect != canvas.Rect)
        {
            if (rect.Canvas is { } nested && (nested.IsLayer || !nested.IsActiveAndEnabled))
                return;
            alpha *= rect.CanvasGroup?.Alpha ?? 1f;
        }

        // A mask does not clip the graphic of its own element, whose shadow may extend beyond it.
        if (rect.Graphic is { } graphic)
            Enter(graphic, alpha, clip, ref lastIndex);
        var maskStep = -1;
        if (rect.Mask is { } mask)
        {
            maskStep = steps.Count;
            clip = Cut(mask, rect, clip);
            steps.Add(new Step(null, mask, 0));
        }

        var children = rect.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is RectTransform child)
                Visit(child, alpha, clip, ref lastIndex);
        }

        if (maskStep >= 0)
            steps[maskStep] = steps[maskStep] with { End = steps.Count };
    }

    private void Enter(Graphic graphic, float alpha, SKRect clip, ref int lastIndex)
    {
        var state = graphic.State;
        if (state.Layer != this)
        {
            state.Layer?.Lose(graphic);
            state.Layer = this;
            // It may still be queued in its previous layer.
            state.IsQueued = false;
            state.Index = -1;
            state.Bounds = default;
            state.NeedsPainting = true;
            state.Clip = clip;
            state.Queue(graphic);
        }
        else if (state.Index < lastIndex)
        {
            // Its position in the paint order has changed.
            state.NeedsPainting = true;
            state.Queue(graphic);
        }

        if (state.GroupAlpha != alpha || state.Clip != clip)
        {
            damage.Add(Affine.Intersect(state.Bounds, state.Clip));
            (state.GroupAlpha, state.Clip) = (alpha, clip);
            state.NeedsPainting = true;
            state.Queue(graphic);
        }

        lastIndex = Math.Max(lastIndex, state.Index);
        state.Index = graphics.Count;
        state.Round = round;
        graphics.Add(graphic);
        steps.Add(new Step(graphic, null, 0));
    }

    private SKRect Cut(Mask mask, RectTransform rect, SKRect clip)
    {
        var matrix = Affine.ToPixels(rect.ToLayer, rect.Rect, corner, scale);
        var size = new SKRect(0, 0, rect.Size.X, rect.Size.Y);
        mask.Matrix = matrix;
        mask.Outline ??= new SKRoundRect();
        mask.Outline.SetRect(size, mask.CornerRadius, mask.CornerRadius);
        return mask.Bounds = Affine.Intersect(matrix.Map(size), clip);
    }

    /// <summary>Checks one element for changes, and records the regions to repaint.</summary>
    private void Refresh(Graphic graphic)
    {
        var state = graphic.State;
        state.IsQueued = false;
        if (state.Layer != this)
            return;
        var rect = graphic.Rect;
        var size = rect.Size;
        var matrix = Affine.ToPixels(rect.ToLayer, rect.Rect, corner, scale);
        var bounds = BoundsOf(graphic, matrix, size);
        if (!Affine.Touch(bounds, state.Clip))
        {
            // Elements outside the clip are not prepared. Most rows of a long list are never visible.
            damage.Add(Affine.Intersect(state.Bounds, state.Clip));
            (state.Matrix, state.Bounds, state.NeedsPainting) = (matrix, bounds, true);
            return;
        }

        if (state.NeedsShaping || state.Size != size)
        {
            state.NeedsShaping = false;
            state.NeedsPainting = true;
            state.Size = size;
            try
            {
                graphic.RunShape(size, scale);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"shape of {graphic}");
            }
        }

        if (!state.NeedsPainting && matrix == state.Matrix)
            return;
        bounds = BoundsOf(graphic, matrix, size);
        damage.Add(Affine.Intersect(state.Bounds, state.Clip));
        damage.Add(Affine.Intersect(bounds, state.Clip));
        (state.Matrix, state.Bounds, state.NeedsPainting) = (matrix, bounds, false);
    }

    private static SKRect BoundsOf(Graphic graphic, in SKMatrix matrix, Vector2 size)
    {
        var beyond = graphic.Overflow;
        return matrix.Map(new SKRect(-beyond.Left, -beyond.Top, size.X + beyond.Right, size.Y + beyond.Bottom));
    }

    private void Mend(GRContext? graphicsCard)
    {
        if (surface is null)
        {
            if (pixels.Width <= 0 || pixels.Height <= 0)
                return;
            spares = Host.Current.Ui.SurfacePool;
            (surfaceSize, graphicsOfSurface) = (pixels, graphicsCard);
            surface = spares.Take(pixels, graphicsCard);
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
            PaintInto(target, SKMatrix.Identity, place, 1f);
            target.Restore();
        }

        damage.Clear();
        filled.Reset(pixels.Height);
        foreach (var graphic in graphics)
        {
            if (graphic.State.GroupAlpha > 0f && graphic.Color.A > 0f)
                filled.Add(Affine.Intersect(graphic.State.Bounds, graphic.State.Clip));
        }
    }

    private void PaintInto(SKCanvas target, in SKMatrix onto, SKRect place, float alpha)
    {
        openMasks.Clear();
        for (var i = 0; i < steps.Count; i++)
        {
            Close(target, i);
            var step = steps[i];
            if (step.Mask is { } mask)
            {
                if (!Affine.Touch(mask.Bounds, place))
                {
                    i = step.End - 1;
                    continue;
                }

                target.Save();
                target.SetMatrix(mask.Matrix.Then(onto));
                target.ClipRoundRect(mask.Outline!, SKClipOperation.Intersect, antialias: true);
                openMasks.Add(step.End);
                continue;
            }

            var graphic = step.Graphic!;
            var state = graphic.State;
            if (state.GroupAlpha <= 0f || !Affine.Touch(state.Bounds, place) || !Affine.Touch(state.Bounds, state.Clip))
                continue;
            PaintedElements++;
            var matrix = state.Matrix.Then(onto);
            state.IsOnPixels = graphic.IsSharp && IsNatural(matrix);
            if (state.IsOnPixels)
                (matrix.TransX, matrix.TransY) = (MathF.Round(matrix.TransX), MathF.Round(matrix.TransY));
            target.SetMatrix(matrix);
            try
            {
                graphic.RunPaint(target, state.GroupAlpha * alpha);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"painting of {graphic}");
            }
        }

        Close(target, steps.Count);
    }

    private bool IsNatural(in SKMatrix matrix) =>
        matrix is { SkewX: 0f, SkewY: 0f } && MathF.Abs(matrix.ScaleX - scale) < 1e-4f && MathF.Abs(matrix.ScaleY - scale) < 1e-4f;

    private void Close(SKCanvas target, int at)
    {
        while (openMasks.Count > 0 && openMasks[^1] <= at)
        {
            target.Restore();
            openMasks.RemoveAt(openMasks.Count - 1);
        }
    }

    /// <summary>The transformation from the bitmap to the window, in pixels.</summary>
    private SKMatrix PlaceOn(in UiFrame frame)
    {
        var world = canvas.Rect.World;
        var toScreen = new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
        var matrix = Affine.ToPixels(toScreen, canvas.Rect.Rect, new Vector2(0, Host.Current.Screen.Height), frame.Scale);
        matrix = Affine.Matrix(1 / scale, 0, 0, 0, 1 / scale, 0).Then(matrix);
        var shift = Vector2.Zero;
        for (var at = canvas.Rect; at is not null; at = at.ParentRect)
            shift += at.Shift;
        matrix.TransX += frame.View.Left + shift.X * scale;
        matrix.TransY += frame.View.Top - shift.Y * scale;
        if (MathF.Abs(matrix.ScaleX - 1) < 1e-4f && MathF.Abs(matrix.ScaleY - 1) < 1e-4f && matrix is { SkewX: 0f, SkewY: 0f })
            matrix = Affine.Matrix(1, 0, MathF.Round(matrix.TransX), 0, 1, MathF.Round(matrix.TransY));
        return matrix;
    }

    private void Lose(Graphic graphic) => damage.Add(Affine.Intersect(graphic.State.Bounds, graphic.State.Clip));

    private static void Forget(Graphic graphic)
    {
        graphic.State.Layer = null;
        graphic.State.IsQueued = false;
        graphic.State.Bounds = default;
    }

    /// <summary>One step of painting: a graphic, or a mask that clips all steps up to <paramref name="End"/>.</summary>
    private readonly record struct Step(Graphic? Graphic, Mask? Mask, int End);
}
