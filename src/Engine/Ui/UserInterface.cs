using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// The user interface: all canvases, their layout, pointer and keyboard input, and painting. One unit is a pixel of a screen 1125 pixels
/// wide.
/// </summary>
public sealed class UserInterface : IUiPainter
{
    /// <summary>
    /// How often a layout is corrected in one frame by what waits for it. An element that gets another size often arranges its own content
    /// anew, and players would see each step of it for a frame.
    /// </summary>
    private const int LayoutRounds = 4;

    private readonly Host host;
    private readonly List<UiCanvas> layers = [];
    private readonly List<RectTransform> marked = [];
    private List<Action> afterLayout = [];
    private List<Action> runningAfterLayout = [];
    private readonly InterfaceWarmUp warmUp = new();
    private bool isSorted = true;

    internal UserInterface(Host host)
    {
        this.host = host;
        Pointer = new PointerInput(this);
        Focus = new Focus(this);
        host.Screen.Resized += OnScreenResized;
        Fonts.Changed += OnFontsChanged;
    }

    public PointerInput Pointer { get; }

    /// <summary>The keyboard focus.</summary>
    public Focus Focus { get; }

    public Fonts Fonts { get; } = new();

    /// <summary>Finds the icons that texts reference by name.</summary>
    public Func<string, Sprite?> FindIcon { get; set; } = static _ => null;

    /// <summary>Size of one canvas unit in pixels of the game's screen; 1 at the default resolution.</summary>
    public float UnitSize => host.Screen.Width / (float)Screen.DefaultWidth;

    /// <summary>Size of one canvas unit in real pixels, as of the last painting.</summary>
    public float PixelSize { get; private set; } = 1f;

    internal PlateImages Plates { get; } = new();

    internal SurfacePool SurfacePool { get; } = new();

    /// <summary>Canvases that are cached as bitmaps, from back to front.</summary>
    internal List<UiCanvas> Layers
    {
        get
        {
            if (!isSorted)
            {
                isSorted = true;
                layers.Sort(Compare);
            }

            return layers;
        }
    }

    /// <summary>Updates the layout immediately instead of at the end of the frame.</summary>
    public void RebuildNow()
    {
        // Updating one branch may mark others. The limit stops layouts that mark each other endlessly.
        for (var i = 0; i < marked.Count && i < 100_000; i++)
        {
            if (marked[i] is { NeedsArranging: true, Object: { IsDestroyed: false, ActiveInHierarchy: true } } rect)
                ArrangeBranch(rect);
        }

        marked.Clear();
    }

    /// <summary>Calls back once, after the layout of this frame.</summary>
    public void AfterLayout(Action action) => afterLayout.Add(action);

    /// <summary>All elements at a screen position, the front one first. They carry the layer of their object.</summary>
    public void HitTest(Vector2 point, List<RectTransform> hits)
    {
        hits.Clear();
        var all = Layers;
        for (var i = all.Count - 1; i >= 0; i--)
        {
            if (!IsShown(all[i].Rect, out _) || !all[i].TakesPointer)
                continue;
            HitTest(all[i].Rect, PointOn(all[i], point), hits, all[i].Rect);
        }
    }

    /// <summary>Whether a click on the middle of the element would reach something in front of it, such as a fade or a question.</summary>
    public bool IsCovered(RectTransform element)
    {
        var hits = new List<RectTransform>();
        HitTest(element.ScreenRect.Center, hits);
        if (hits is not [var front, ..])
            return false;
        for (var at = front; at is not null; at = at.ParentRect)
        {
            if (at == element)
                return false;
        }

        return LayerOf(front) > LayerOf(element) || hits.Contains(element);
    }

    public bool NeedsWarmUp => warmUp.IsNeeded;

    /// <summary>Has the next frame compile the shaders of all elements below this one, so that none stalls a later frame.</summary>
    public void WarmUp(RectTransform root) => warmUp.Add(root);

    public void WarmUp(in UiFrame frame) => warmUp.Paint(frame, frame.Scale * UnitSize);

    /// <summary>Paints all canvases, in their order.</summary>
    public void Paint(in UiFrame frame)
    {
        CurrentRenderer = frame.Renderer;
        PixelSize = frame.Scale * UnitSize;
        foreach (var canvas in Layers)
        {
            if (!IsShown(canvas.Rect, out var alpha))
                continue;
            var beside = canvas.Beside * frame.Scale;
            if (float.IsPositiveInfinity(beside))
            {
                canvas.Picture.Show(frame, alpha);
                continue;
            }

            var view = beside > 0 ? Widened(frame, beside) : frame.View;
            frame.Canvas.Save();
            frame.Canvas.ClipRect(view);
            canvas.Picture.Show(frame, alpha);
            frame.Canvas.Restore();
            canvas.Picture.ShowBeside(frame, view, alpha);
        }

        CurrentRenderer = null;
    }

    /// <summary>Releases GPU resources before the context is destroyed. They are recreated by the next painting.</summary>
    public void ReleasePictures()
    {
        foreach (var canvas in layers)
            canvas.Picture.Release();
        SurfacePool.Clear();
    }

    /// <summary>The current renderer, set only while painting.</summary>
    internal IRenderer? CurrentRenderer { get; private set; }

    internal void ReadInput()
    {
        Pointer.Read(host.Input);
        Focus.Read(host.Input);
    }

    internal void Layout()
    {
        RebuildNow();
        for (var round = 0; afterLayout.Count > 0 && round < LayoutRounds; round++)
        {
            (afterLayout, runningAfterLayout) = (runningAfterLayout, afterLayout);
            foreach (var action in runningAfterLayout)
                Guard.Run(action, "after layout");
            runningAfterLayout.Clear();
            RebuildNow();
        }
    }

    internal void Add(UiCanvas canvas)
    {
        layers.Add(canvas);
        Pointer.OnShown(canvas);
        isSorted = false;
    }

    internal void Remove(UiCanvas canvas) => layers.Remove(canvas);

    internal void SortLayers() => isSorted = false;

    internal void Arrange(RectTransform rect) => marked.Add(rect);

    /// <summary>Marks a branch whose elements were added, removed or changed.</summary>
    internal void MarkStructure(RectTransform rect)
    {
        for (var at = rect; at is not null; at = at.ParentRect)
        {
            if (at.Canvas is not { IsLayer: true } canvas)
                continue;
            canvas.Picture.MarkStale();
            return;
        }
    }

    /// <summary>Whether no canvas at or above an element is disabled, and the combined alpha of the groups there.</summary>
    public static bool IsShown(RectTransform element, out float alpha)
    {
        alpha = 1f;
        for (var at = element; at is not null; at = at.ParentRect)
        {
            if (at.Canvas is { IsActiveAndEnabled: false })
                return false;
            alpha *= at.CanvasGroup?.Alpha ?? 1f;
        }

        return true;
    }

    private static void ArrangeBranch(RectTransform rect)
    {
        rect.NeedsArranging = false;
        rect.Fitter?.Fit();
        if (rect.Group is { } group)
            group.Arrange();
        rect.NeedsArranging = false;
        for (var i = 0; i < rect.Children.Count; i++)
        {
            if (rect.Children[i] is RectTransform { NeedsArranging: true, Object.ActiveSelf: true } child)
                ArrangeBranch(child);
        }
    }

    /// <summary>
    /// Beside a canvas the pointer meets what is as wide as the canvas, so that it does not pass a window that blocks it. It then has two
    /// points, at the left and right edge.
    /// </summary>
    private HitPoint PointOn(UiCanvas canvas, Vector2 point)
    {
        var width = host.Screen.Width;
        if (point.X >= 0 && point.X < width)
            return new(point, point);
        var beside = canvas.Beside;
        if (point.X >= -beside && point.X < width + beside)
            return new(point, point);
        return new(point with { X = 1 - beside }, point with { X = width + beside - 1 });
    }

    /// <summary>The area of a canvas that reaches beside the screen. Rounded as its picture is.</summary>
    private static SKRectI Widened(in UiFrame frame, float beside)
    {
        var left = (int)MathF.Round(frame.View.Left - beside);
        var width = (int)(Host.Current.Screen.Width * frame.Scale + 2 * beside);
        return frame.View with { Left = left, Right = left + width };
    }

    /// <summary>The index of the layer that contains the element.</summary>
    private int LayerOf(RectTransform element)
    {
        var at = element;
        while (at is { Canvas: not { IsLayer: true } })
            at = at.ParentRect;
        return at is null ? -1 : Layers.IndexOf(at.Canvas!);
    }

    private static void HitTest(RectTransform rect, in HitPoint point, List<RectTransform> hits, RectTransform root)
    {
        if (!rect.Object.ActiveInHierarchy || rect.CanvasGroup is { BlocksPointer: false })
            return;
        if (rect != root && rect.Canvas is { } nested && (nested.IsLayer || !nested.IsActiveAndEnabled || !nested.TakesPointer))
            return;
        if (rect.Mask is null || IsInside(rect, point))
        {
            for (var i = rect.Children.Count - 1; i >= 0; i--)
            {
                if (rect.Children[i] is RectTransform child)
                    HitTest(child, point, hits, root);
            }
        }

        if (rect.Graphic is { TakesPointer: true } && IsInside(rect, point))
            hits.Add(rect);
    }

    private static bool IsInside(RectTransform rect, in HitPoint point) =>
        IsInside(rect, point.Position) && (point.Second == point.Position || IsInside(rect, point.Second));

    private static bool IsInside(RectTransform rect, Vector2 point) =>
        rect.FromScreen(point) is { } local && rect.Rect.Contains(local) && (rect.Graphic?.IsHit(local) ?? true);

    /// <summary>Sorts by order, then by position in the tree: parents first, later siblings in front of earlier ones.</summary>
    private static int Compare(UiCanvas a, UiCanvas b)
    {
        var order = (a.Order ?? 0).CompareTo(b.Order ?? 0);
        if (order != 0 || a == b)
            return order;
        int depthA = Depth(a.Transform), depthB = Depth(b.Transform);
        Transform atA = a.Transform, atB = b.Transform;
        for (var i = depthA; i > depthB; i--)
            atA = atA.Parent!;
        for (var i = depthB; i > depthA; i--)
            atB = atB.Parent!;
        if (atA == atB)
            return depthA.CompareTo(depthB);
        while (atA.Parent != atB.Parent)
        {
            atA = atA.Parent!;
            atB = atB.Parent!;
        }

        return atA.Parent is null ? atA.Object.Id.CompareTo(atB.Object.Id) : atA.SiblingIndex.CompareTo(atB.SiblingIndex);
    }

    private static int Depth(Transform transform)
    {
        var depth = 0;
        for (var at = transform.Parent; at is not null; at = at.Parent)
            depth++;
        return depth;
    }

    private void OnFontsChanged()
    {
        foreach (var canvas in layers)
        {
            foreach (var label in canvas.Object.GetComponentsInChildren<Label>())
                label.OnFontsChanged();
        }
    }

    private void OnScreenResized()
    {
        foreach (var canvas in layers)
            canvas.FitArea();
    }

    /// <summary>An element is hit if both points are inside.</summary>
    private readonly record struct HitPoint(Vector2 Position, Vector2 Second);
}
