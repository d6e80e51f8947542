using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// Paints elements before they are shown. A driver compiles a shader when it first draws with it, and for the kind of surface that it
/// draws on; an element that appears in a fight would stall it.
/// </summary>
internal sealed class InterfaceWarmUp
{
    // Clipped images, transparency, filtering of moving elements and cached plates may each need another shader.
    private static readonly (float Part, float Alpha, bool IsMoving)[] Ways =
        [(1f, 1f, false), (1f, 0.5f, true), (0.3f, 1f, true), (0.7f, 0.5f, false), (0.7f, 1f, true), (0.55f, 1f, false)];

    private readonly List<Graphic> waiting = [];

    public bool IsNeeded => waiting.Count > 0;

    /// <summary>Adds all elements below a root, inactive ones included.</summary>
    public void Add(RectTransform root) => waiting.AddRange(root.Object.GetComponentsInChildren<Graphic>(includeInactive: true));

    /// <summary>Paints over the whole frame, which must be cleared afterwards.</summary>
    public void Paint(in UiFrame frame, float scale)
    {
        // Canvases with few elements are painted directly to the screen, all others into a bitmap. The shaders differ.
        var info = new SKImageInfo(frame.View.Width, frame.View.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var picture = frame.Graphics is null ? SKSurface.Create(info) : SKSurface.Create(frame.Graphics, true, info);
        foreach (var graphic in waiting.Where(graphic => !graphic.Object.IsDestroyed))
        {
            PaintBoth(graphic, frame.Canvas);
            if (graphic is not Box box || box.Object.GetComponent<Control>() is not { Look: { } look } control)
                continue;
            var style = box.Style;
            look(ControlState.Disabled, true);
            var disabled = box.Style;
            PaintBoth(box, frame.Canvas);
            // A box is cached as a bitmap only when its style is painted again, so a mixed style also covers the uncached case.
            box.Style = BoxStyle.Mix(style, disabled, 0.5f);
            Paint(box, scale, frame.Canvas);
            box.Style = BoxStyle.Mix(style, disabled, 0.6f);
            if (picture is not null)
                Paint(box, scale, picture.Canvas);
            look(control.State, true);
        }

        waiting.Clear();

        void PaintBoth(Graphic graphic, SKCanvas screen)
        {
            Paint(graphic, scale, screen);
            if (picture is not null)
                Paint(graphic, scale, picture.Canvas);
        }
    }

    private static void Paint(Graphic graphic, float scale, SKCanvas canvas)
    {
        // Elements that have not been laid out yet have no size.
        var size = graphic.Rect.Size is { X: > 0, Y: > 0 } known ? known : new(120);
        var image = graphic as Image;
        var amount = image?.FillAmount ?? 1f;
        foreach (var (part, alpha, isMoving) in Ways)
        {
            image?.FillAmount = part;
            graphic.State.IsOnPixels = !isMoving && graphic.IsSharp;
            canvas.SetMatrix(SKMatrix.CreateScale(scale, scale).PreConcat(SKMatrix.CreateTranslation(graphic.Overflow.Left, graphic.Overflow.Top)));
            if (isMoving)
                canvas.Scale(0.93f);
            Guard.Run(
                () =>
                {
                    graphic.RunShape(size, scale);
                    graphic.RunPaint(canvas, alpha);
                },
                "warm-up");
        }

        canvas.ResetMatrix();
        image?.FillAmount = amount;
        graphic.State.NeedsShaping = true;
        graphic.State.Queue(graphic);
    }
}
