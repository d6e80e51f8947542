using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A graphic drawn by a delegate. The drawing is recorded once per size and style, and replayed.</summary>
public sealed class Sketch : Graphic
{
    private SKPicture? picture;
    private SKPaint? faint;

    /// <summary>Draws into a rectangle of this size, the upper left corner at (0, 0).</summary>
    public Action<SKCanvas, Vector2>? Draw
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    }

    /// <summary>How far it paints beyond its rectangle.</summary>
    public Edges Beyond { get; init; }

    protected internal override Edges Overflow => Beyond;

    /// <summary>Call it when the data that the delegate draws has changed.</summary>
    public void Redraw() => Repaint();

    protected override void Shape(Vector2 size, float scale)
    {
        picture?.Dispose();
        picture = null;
        if (Draw is null)
            return;
        using var recorder = new SKPictureRecorder();
        Draw(recorder.BeginRecording(new SKRect(-Beyond.Left, -Beyond.Top, size.X + Beyond.Right, size.Y + Beyond.Bottom)), size);
        picture = recorder.EndRecording();
    }

    protected override void Paint(SKCanvas canvas, float alpha)
    {
        if (picture is null)
            return;
        alpha *= Color.A;
        if (alpha >= 0.999f)
        {
            canvas.DrawPicture(picture);
            return;
        }

        faint ??= new SKPaint();
        faint.Color = new SKColor(255, 255, 255, (byte)(alpha * 255));
        canvas.DrawPicture(picture, faint);
    }

    protected internal override void OnDestroyed()
    {
        picture?.Dispose();
        faint?.Dispose();
    }
}
