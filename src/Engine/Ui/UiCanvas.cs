namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// The root of a tree of interface elements. Disabling it hides them, while their updates, routines and animations continue.
/// <para>A canvas with an order is cached as a bitmap, so that it can move, scale and fade without being repainted. Without an order it is
/// part of the canvas above it.</para>
/// </summary>
public sealed class UiCanvas : Component
{
    private const float LandscapeAspect = 16f / 9;

    /// <summary>Of a canvas with an <see cref="ExtraWidth"/>, in screens, on both sides together. Narrower where its columns need the room.</summary>
    private const float SideMargin = 0.18f, MinSideMargin = 0.08f;

    private LayerPicture? picture;
    private bool fillsScreen;

    /// <summary>
    /// The position among all canvases, independent of the hierarchy; the highest is in front. With equal orders, the later one in the tree
    /// is in front.
    /// </summary>
    public int? Order
    {
        get;
        set
        {
            if (field == value)
                return;
            if (!IsActiveAndEnabled)
            {
                field = value;
                return;
            }

            var wasLayer = IsLayer;
            field = value;
            if (wasLayer == IsLayer)
            {
                Host.Current.Ui.SortLayers();
                return;
            }

            Rect.ForgetLayer();
            Register();
        }
    }

    /// <summary>
    /// What the canvas fills. Others than the screen need an order, anchors that stretch, and a parent that fills the screen or the area of
    /// the canvas above. Never use them for a parent of panels and windows, which are made for the screen.
    /// </summary>
    public CanvasArea Area
    {
        get;
        set => SetArea(ref field, value);
    }

    /// <summary>
    /// How many screens wide it is, if a wide window has room for all of them; otherwise it is one screen wide. Only for a canvas whose
    /// anchors stretch over the screen.
    /// </summary>
    public int Columns
    {
        get;
        set => SetArea(ref field, value);
    } = 1;

    /// <summary>How many screens wide it is where the window has room for more than its <see cref="Columns"/>.</summary>
    public int MaxColumns
    {
        get;
        set => SetArea(ref field, value);
    }

    /// <summary>How much wider than its columns it may become, in screens. It leaves a narrow margin at the sides of the window.</summary>
    public float ExtraWidth
    {
        get;
        set => SetArea(ref field, value);
    }

    /// <summary>Its width in this window, in screens.</summary>
    public float ShownWidth
    {
        get
        {
            if (ShownColumns == 1 || ExtraWidth == 0)
                return ShownColumns;
            var room = Host.Current.Screen.Widening;
            return Math.Clamp(room - SideMargin, Math.Min(ShownColumns, room - MinSideMargin), ShownColumns + ExtraWidth);
        }
    }

    /// <summary>How many screens wide it is in this window. Depends on the window alone, not on the layout.</summary>
    public int ShownColumns
    {
        get
        {
            var room = Host.Current.Screen.IsWide ? Host.Current.Screen.Widening : 1;
            return MaxColumns > Columns && MaxColumns <= room ? MaxColumns : Columns <= room ? Columns : 1;
        }
    }

    /// <summary>If false, the canvas ignores the pointer.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Set to false for content that changes completely every frame. It is then painted directly to the screen.</summary>
    public bool IsCached { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Whether it has a bitmap of its own.</summary>
    internal bool IsLayer => Order is not null || Transform.Parent is null;

    /// <summary>Number of elements painted so far, for tests and benchmarks.</summary>
    public int PaintedElements => picture?.PaintedElements ?? 0;

    internal LayerPicture Picture => picture ??= new LayerPicture(this);

    /// <summary>
    /// How far this canvas, or one above it, reaches beside the screen on each side, in pixels of the screen. It is clipped there, and what
    /// is as wide as the canvas covers the rest of the window. Infinite if it is laid out over the window.
    /// </summary>
    internal float Beside
    {
        get
        {
            var most = 0f;
            for (var at = Rect; at is not null; at = at.ParentRect)
            {
                if (at.Canvas is { Area: not CanvasArea.Screen })
                    return float.PositiveInfinity;
                if (at.Canvas is { } canvas)
                    most = Math.Max(most, canvas.BesideOfColumns);
            }

            return most;
        }
    }

    private float BesideOfColumns => (ShownWidth - 1) * Host.Current.Screen.Width / 2f;

    /// <summary>How far its area reaches beside the screen, in pixels of the screen.</summary>
    private float BesideOfArea
    {
        get
        {
            var screen = Host.Current.Screen;
            return Area switch
            {
                CanvasArea.Window => screen.Beside,
                CanvasArea.Landscape => Math.Clamp((screen.Height * LandscapeAspect - screen.Width) / 2, 0, screen.Beside),
                _ => BesideOfColumns,
            };
        }
    }

    /// <summary>The same of the closest canvas above that has an area of its own.</summary>
    private float BesideOfParent
    {
        get
        {
            for (var at = Rect.ParentRect; at is not null; at = at.ParentRect)
            {
                if (at.Canvas is { BesideOfArea: > 0 and var beside })
                    return beside;
            }

            return 0;
        }
    }

    /// <summary>Also needed for a canvas that starts disabled, so that its elements are hidden.</summary>
    protected internal override void OnCreated()
    {
        Rect.Canvas = this;
        Rect.ForgetLayer();
    }

    protected internal override void OnEnabled()
    {
        FitArea();
        Register();
    }

    protected internal override void OnDisabled()
    {
        Host.Current.Ui.Remove(this);
        picture?.Release();
        Host.Current.Ui.MarkStructure(Rect);
    }

    protected internal override void OnDestroyed()
    {
        Rect.Canvas = null;
        picture?.Dispose();
    }

    /// <summary>A root canvas fills the whole screen. Below a parent it follows its anchors.</summary>
    internal void OnReparented()
    {
        if (fillsScreen && Transform.Parent is not null)
        {
            fillsScreen = false;
            Rect.LocalScale = Vector3.One;
            Rect.Stretch();
        }

        FitArea();
        if (IsActiveAndEnabled)
            Register();
    }

    /// <summary>Updates position and size after a change of the window.</summary>
    internal void FitArea()
    {
        var screen = Host.Current.Screen;
        var scale = Host.Current.Ui.UnitSize;
        var beside = BesideOfArea;
        if (Transform.Parent is null)
        {
            fillsScreen = true;
            var size = screen.Size + new Vector2(2 * beside, 0);
            Rect.LocalScale = new Vector3(scale, scale, 1f);
            Rect.SizeDelta = size / scale;
            Rect.LocalPosition = new Vector3(Rect.Pivot * size - new Vector2(beside, 0), 0f);
        }
        else if (Area != CanvasArea.Screen || Columns > 1 || MaxColumns > 1)
        {
            FitSides((beside - BesideOfParent) / scale);
        }
    }

    private void SetArea<T>(ref T area, T value)
    {
        if (EqualityComparer<T>.Default.Equals(area, value))
            return;
        area = value;
        // While its template is built, it has no parent yet.
        if (!WasCreated)
            return;
        if (Transform.Parent is not null)
            FitSides(0);
        FitArea();
    }

    private void FitSides(float beside)
    {
        Rect.OffsetMin = Rect.OffsetMin with { X = -beside };
        Rect.OffsetMax = Rect.OffsetMax with { X = beside };
    }

    private void Register()
    {
        var ui = Host.Current.Ui;
        ui.Remove(this);
        if (IsLayer)
        {
            ui.Add(this);
            Picture.MarkStale();
        }

        ui.MarkStructure(Rect);
        if (Rect.ParentRect is { } parent)
            ui.MarkStructure(parent);
    }
}
