using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>The visible elements of one canvas in paint order, and the regions in which they have changed since the last painting.</summary>
internal sealed class PaintList(UiCanvas canvas)
{
    private readonly List<Step> steps = [];
    private readonly List<int> openMasks = [];
    private List<Graphic> graphics = [];
    private List<Graphic> before = [];
    private Vector2 corner;
    private int round;

    /// <summary>Elements were added, removed or reordered, or their masks or alpha changed.</summary>
    public bool IsStale { get; set; } = true;

    /// <summary>Elements to check before the next painting.</summary>
    public List<Graphic> Changed { get; } = [];

    public List<Graphic> Graphics => graphics;

    public Damage Damage { get; } = new();

    /// <summary>Real pixels per unit.</summary>
    public float Scale { get; private set; }

    /// <summary>Size of the canvas in real pixels.</summary>
    public SKSizeI Pixels { get; private set; }

    /// <summary>Number of painted elements, for tests and benchmarks.</summary>
    public int PaintedElements { get; private set; }

    /// <summary>Prepares everything for the next painting.</summary>
    /// <returns>Whether the size in pixels has changed, so that everything must be repainted.</returns>
    public bool Update(float scale)
    {
        var rect = canvas.Rect.Rect;
        var size = new SKSizeI((int)MathF.Ceiling(rect.Width * scale - 0.01f), (int)MathF.Ceiling(rect.Height * scale - 0.01f));
        var isResized = scale != Scale || size != Pixels;
        if (isResized)
        {
            foreach (var graphic in graphics)
            {
                graphic.State.NeedsShaping |= scale != Scale;
                graphic.State.Queue(graphic);
            }

            Scale = scale;
            Pixels = size;
            IsStale = true;
        }

        corner = new Vector2(rect.X, rect.Top);
        if (IsStale)
            Collect();
        for (var i = 0; i < Changed.Count; i++)
            Refresh(Changed[i]);
        Changed.Clear();
        return isResized;
    }

    /// <summary>Paints all elements that touch a region.</summary>
    /// <param name="onto">The transformation from the canvas's pixels to the target.</param>
    public void Paint(SKCanvas target, in SKMatrix onto, SKRect place, float alpha)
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
            {
                matrix.TransX = MathF.Round(matrix.TransX);
                matrix.TransY = MathF.Round(matrix.TransY);
            }

            target.SetMatrix(matrix);
            RunPaint(graphic, target, state.GroupAlpha * alpha);
        }

        Close(target, steps.Count);
    }

    /// <summary>Whether any element might be painted beside the canvas.</summary>
    public bool HasBackgrounds => graphics.Exists(static graphic => graphic.Beside != BesideScreen.Nothing || graphic.IsCover);

    /// <summary>Paints what continues beside the canvas.</summary>
    /// <param name="screen">The area of the canvas.</param>
    /// <param name="side">The part of the window to paint.</param>
    public void PaintBeside(SKCanvas target, in SKMatrix onto, SKRectI screen, SKRectI window, SKRectI side, float alpha)
    {
        target.Save();
        target.ClipRect(side);
        foreach (var graphic in graphics)
        {
            var state = graphic.State;
            // Elements in a narrower mask end there.
            if (state.GroupAlpha <= 0f || graphic is { Beside: BesideScreen.Nothing, IsCover: false } || state.Clip.Width < screen.Width - 1)
                continue;
            var matrix = state.Matrix.Then(onto);
            var place = BoundsOf(graphic, matrix, state.Size);
            state.IsOnPixels = false;
            if (graphic.Beside == BesideScreen.Continued)
            {
                if (!Affine.Touch(place, side))
                    continue;
                target.SetMatrix(matrix);
                RunPaint(graphic, target, state.GroupAlpha * alpha);
            }
            else if (IsStretched(graphic, place, screen))
            {
                // A pixel wider on both sides, for smooth edges. While it slides in, it is fainter.
                target.SetMatrix(Affine.Matrix((window.Width + 2) / state.Size.X, 0, window.Left - 1, 0, matrix.ScaleY, matrix.TransY));
                var covered = Math.Min(place.Right, screen.Right) - Math.Max(place.Left, screen.Left);
                RunPaint(graphic, target, state.GroupAlpha * alpha * Math.Clamp(covered / (screen.Width - 1), 0, 1));
            }
        }

        target.Restore();
    }

    public void Clear()
    {
        foreach (var graphic in graphics)
        {
            // Others have moved to another canvas since this one was last painted.
            if (graphic.State.List == this)
                Reset(graphic);
        }

        graphics.Clear();
    }

    private void Collect()
    {
        IsStale = false;
        round++;
        (graphics, before) = (before, graphics);
        graphics.Clear();
        steps.Clear();
        var lastIndex = -1;
        Visit(canvas.Rect, 1f, new SKRect(0, 0, Pixels.Width, Pixels.Height), ref lastIndex);
        foreach (var graphic in before)
        {
            if (graphic.State.List != this || graphic.State.Round == round)
                continue;
            Damage.Add(Affine.Intersect(graphic.State.Bounds, graphic.State.Clip));
            Reset(graphic);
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
            clip = ClipTo(mask, rect, clip);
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
        if (state.List != this)
        {
            state.List?.OnMovedAway(graphic);
            state.List = this;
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
            Damage.Add(Affine.Intersect(state.Bounds, state.Clip));
            state.GroupAlpha = alpha;
            state.Clip = clip;
            state.NeedsPainting = true;
            state.Queue(graphic);
        }

        lastIndex = Math.Max(lastIndex, state.Index);
        state.Index = graphics.Count;
        state.Round = round;
        graphics.Add(graphic);
        steps.Add(new Step(graphic, null, 0));
    }

    private SKRect ClipTo(Mask mask, RectTransform rect, SKRect clip)
    {
        var matrix = Affine.ToPixels(rect.ToLayer, rect.Rect, corner, Scale);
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
        if (state.List != this)
            return;
        var rect = graphic.Rect;
        var size = rect.Size;
        var matrix = Affine.ToPixels(rect.ToLayer, rect.Rect, corner, Scale);
        var bounds = BoundsOf(graphic, matrix, size);
        if (!Affine.Touch(bounds, state.Clip) && graphic.Beside != BesideScreen.Continued)
        {
            // Elements outside the clip are not prepared. Most rows of a long list are never visible.
            Damage.Add(Affine.Intersect(state.Bounds, state.Clip));
            state.Matrix = matrix;
            state.Bounds = bounds;
            state.NeedsPainting = true;
            return;
        }

        if (state.NeedsShaping || state.Size != size)
        {
            state.NeedsShaping = false;
            state.NeedsPainting = true;
            state.Size = size;
            try
            {
                graphic.RunShape(size, Scale);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"shape of {graphic}");
            }
        }

        if (!state.NeedsPainting && matrix == state.Matrix)
            return;
        bounds = BoundsOf(graphic, matrix, size);
        Damage.Add(Affine.Intersect(state.Bounds, state.Clip));
        Damage.Add(Affine.Intersect(bounds, state.Clip));
        state.Matrix = matrix;
        state.Bounds = bounds;
        state.NeedsPainting = false;
    }

    /// <summary>Compares with the edges of the canvas, not of the screen, because the canvas moves while its window appears.</summary>
    private bool IsStretched(Graphic graphic, SKRect place, SKRectI screen) => place.Width >= screen.Width - 1
        && (place.Height >= screen.Height - 1
            || graphic.Beside == BesideScreen.Stretched && (graphic.State.Bounds.Top <= 1 || graphic.State.Bounds.Bottom >= Pixels.Height - 1));

    private static void RunPaint(Graphic graphic, SKCanvas target, float alpha)
    {
        try
        {
            graphic.RunPaint(target, alpha);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"painting of {graphic}");
        }
    }

    private static SKRect BoundsOf(Graphic graphic, in SKMatrix matrix, Vector2 size)
    {
        var beyond = graphic.Overflow;
        return matrix.Map(new SKRect(-beyond.Left, -beyond.Top, size.X + beyond.Right, size.Y + beyond.Bottom));
    }

    private bool IsNatural(in SKMatrix matrix) =>
        matrix is { SkewX: 0f, SkewY: 0f } && MathF.Abs(matrix.ScaleX - Scale) < 1e-4f && MathF.Abs(matrix.ScaleY - Scale) < 1e-4f;

    private void Close(SKCanvas target, int at)
    {
        while (openMasks.Count > 0 && openMasks[^1] <= at)
        {
            target.Restore();
            openMasks.RemoveAt(openMasks.Count - 1);
        }
    }

    /// <summary>Called when the element has moved to another canvas.</summary>
    private void OnMovedAway(Graphic graphic) => Damage.Add(Affine.Intersect(graphic.State.Bounds, graphic.State.Clip));

    private static void Reset(Graphic graphic)
    {
        graphic.State.List = null;
        graphic.State.IsQueued = false;
        graphic.State.Bounds = default;
    }

    /// <summary>One step of painting: a graphic, or a mask that clips all steps up to <paramref name="End"/>.</summary>
    private readonly record struct Step(Graphic? Graphic, Mask? Mask, int End);
}
