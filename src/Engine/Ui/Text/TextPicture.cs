/*
 * Turns the shaped lines of a label into drawing data that can be painted repeatedly without new
 * layout. Build empties the old data, places the lines from top to bottom and splits them into
 * runs, which become blobs, icon places, strokes and link areas. Paint draws these lists, while
 * LinkAt, CaretAt and IndexAt search them, so Build has to come first. Positions are relative to
 * the label's upper left corner. The placed lines hold glyph indices, so the caret methods need
 * the same ShapedText that Build was given.
 */
using System.Runtime.InteropServices;
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>The drawable lines of a label: a text blob per colour, icons and strokes.</summary>
internal sealed class TextPicture
{
    /// <summary>Reused; a builder is empty after building a blob.</summary>
    [ThreadStatic]
    private static SKTextBlobBuilder? builder;

    private readonly List<Blob> blobs = [];
    private readonly List<(SKRect Place, Color? Color)> strokes = [];
    private readonly List<(SKImage Image, SKRect Place, bool IsTinted, Color? Color)> icons = [];
    private readonly List<(SKRect Place, string Link)> links = [];
    /// <summary>
    /// Lines as they were drawn: End leaves out glyphs that gave way to an ellipsis.
    /// </summary>
    private readonly List<PlacedLine> placed = [];
    /// <summary>
    /// Shared by all steps of Paint, so a step that changes the style or colour filter must put it
    /// back.
    /// </summary>
    private readonly SKPaint paint = new() { IsAntialias = true };
    private SKPaint? shadow;
    private TextStyle? style;
    /// <summary>
    /// The size given to Build. Advances and font sizes are stored without it, so they are
    /// multiplied by it wherever a position is computed.
    /// </summary>
    private float factor = 1f;

    /// <summary>The painted area, relative to the label's upper left corner.</summary>
    public SKRect Area { get; private set; }

    /// <summary>How far the lines extend beyond the label.</summary>
    public Edges Beyond { get; private set; }

    /// <summary>
    /// Only the first count lines are drawn. The scale affects nothing but the pixel size requested
    /// for icon images.
    /// </summary>
    public void Build(Label label, ShapedText text, List<TextLine> lines, int count, Vector2 room, float size, float scale)
    {
        Clear();
        style = label.Style;
        factor = size;
        var height = 0f;
        for (var i = 0; i < count; i++)
            height += lines[i].Height * size;
        var top = label.Margins.Top + label.Place switch
        {
            TextPlace.Middle => (room.Y - height) / 2,
            TextPlace.Midline when count > 0 => MidlineTop(text, lines, count, room.Y, height, size),
            TextPlace.Bottom => room.Y - height,
            _ => 0f,
        };
        // Left and right start inverted, so that the first line replaces both through Min and Max.
        // Without lines they stay inverted, and the area collapses to zero width below.
        Area = new SKRect(float.MaxValue, top, float.MinValue, top + height);
        for (var i = 0; i < count; i++)
        {
            var line = lines[i];
            // A line ends in dots if it is the last one shown while others are left out, or if it
            // is more than one unit too wide.
            var isCut = label.Overflowing == TextOverflow.Ellipsis && (i == count - 1 && count < lines.Count || line.Width * size > room.X + 1f);
            AddLine(label, text, line, top, room.X, isCut, scale);
            top += line.Height * size;
        }

        if (Area.Left > Area.Right)
            Area = new SKRect(0, Area.Top, 0, Area.Bottom);
        // The room excludes the margins, but the area is measured from the label's corner. With a
        // room of 200, horizontal margins of 20 and a right end at 230, the text extends 10
        // beyond.
        Beyond = new Edges(
            Math.Max(0f, -Area.Left), Math.Max(0f, -Area.Top), Math.Max(0f, Area.Right - room.X - label.Margins.Horizontal),
            Math.Max(0f, Area.Bottom - room.Y - label.Margins.Vertical));
    }

    /// <summary>
    /// Each pass covers all blobs before the next begins, so that the shadow or outline of one blob
    /// does not cover the letters of its neighbour.
    /// </summary>
    public void Paint(SKCanvas canvas, Color color, float alpha)
    {
        if (style is { Shadow.A: > 0f } && blobs.Count > 0)
        {
            shadow ??= MakeShadow(style);
            shadow.Color = style.Shadow.WithAlpha(style.Shadow.A * color.A * alpha).ToSkia();
            foreach (var blob in blobs)
                canvas.DrawText(blob.Text, style.ShadowOffset.X, style.ShadowOffset.Y, shadow);
        }

        if (style is { Outline.A: > 0f })
        {
            SetColor(style.Outline, color, alpha);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeJoin = SKStrokeJoin.Round;
            // A stroke is centred on the edge of the letter and its inner half is painted over by
            // the fill, hence the doubling. At width 0.07, size 40 and factor 1, the stroke is 5.6
            // wide and 2.8 of it remains visible.
            paint.StrokeWidth = 2 * style.OutlineWidth * style.Size * factor;
            foreach (var blob in blobs)
                canvas.DrawText(blob.Text, 0, 0, paint);
            paint.Style = SKPaintStyle.Fill;
        }

        foreach (var blob in blobs)
        {
            SetColor(blob.Color, color, alpha);
            canvas.DrawText(blob.Text, 0, 0, paint);
        }

        foreach (var (place, own) in strokes)
        {
            SetColor(own, color, alpha);
            canvas.DrawRect(place, paint);
        }

        foreach (var (image, place, isTinted, own) in icons)
        {
            if (isTinted)
            {
                // SrcIn keeps the shape of the image and replaces its colours. The tint is opaque
                // because the paint's alpha does the fading.
                using var filter = SKColorFilter.CreateBlendMode((own ?? color).WithAlpha(1f).ToSkia(), SKBlendMode.SrcIn);
                paint.ColorFilter = filter;
            }

            paint.Color = Color.White.WithAlpha(color.A * alpha).ToSkia();
            canvas.DrawImage(image, place, Image.Sampling, paint);
            paint.ColorFilter = null;
        }
    }

    public string? LinkAt(float x, float y)
    {
        foreach (var (place, link) in links)
        {
            if (place.Contains(x, y))
                return link;
        }

        return null;
    }

    /// <summary>
    /// Finds the first glyph whose character index is not below the given one. An index equal to
    /// that of the glyph following a line yields the end of that line, not the start of the next.
    /// </summary>
    public (float X, float Top, float Height) CaretAt(int index, ShapedText text)
    {
        foreach (var line in placed)
        {
            var x = line.Left;
            for (var i = line.Start; i < line.End; i++)
            {
                if (text.Glyphs[i].Index >= index)
                    return (x, line.Top, line.Height);
                x += text.Glyphs[i].Advance * factor;
            }

            var isLast = line.End >= text.Glyphs.Count || text.Glyphs[line.End].Index >= index;
            if (isLast)
                return (x, line.Top, line.Height);
        }

        return (Area.Left, Area.Top, placed.Count > 0 ? placed[0].Height : 0f);
    }

    public int IndexAt(float x, float y, ShapedText text)
    {
        if (placed.Count == 0)
            return 0;
        // A point above all lines belongs to the first one, a point below them to the last.
        var line = placed[0];
        foreach (var next in placed)
        {
            if (y >= next.Top)
                line = next;
        }

        var at = line.Left;
        for (var i = line.Start; i < line.End; i++)
        {
            var advance = text.Glyphs[i].Advance * factor;
            // The middle of a glyph decides: for one from 10 to 20, x = 14 gives its own index and
            // x = 16 goes on to the next.
            if (x < at + advance / 2)
                return text.Glyphs[i].Index;
            at += advance;
        }

        return line.End < text.Glyphs.Count ? text.Glyphs[line.End].Index : text.Text.Length;
    }

    /// <summary>
    /// The blobs are native objects owned here and must be disposed before the list forgets them.
    /// The shadow goes too, since its blur belongs to the old style.
    /// </summary>
    public void Clear()
    {
        foreach (var blob in blobs)
            blob.Text.Dispose();
        blobs.Clear();
        strokes.Clear();
        icons.Clear();
        links.Clear();
        placed.Clear();
        shadow?.Dispose();
        shadow = null;
    }

    private static float MidlineTop(ShapedText text, List<TextLine> lines, int count, float room, float height, float size)
    {
        if (text.Glyphs.Count == 0)
            return (room - height) / 2;
        var span = text.Glyphs[0].Span;
        // The height from the capitals of the first line to the baseline of the last.
        var above = lines[0].Ascent * size - span.Face.CapHeight * span.Size * size;
        // With height 50, ascent 38, capitals 28 and descent 12, above is 10 and written is 28. In
        // a room of 100 the top becomes 26, which puts the capitals at 36 and the baseline at 64,
        // equally far from both edges.
        var written = height - above - lines[count - 1].Descent * size;
        return (room - written) / 2 - above;
    }

    private void AddLine(Label label, ShapedText text, TextLine line, float top, float room, bool isCut, float scale)
    {
        var end = line.End;
        var width = line.Width * factor;
        var dots = default(Glyph);
        if (isCut)
            (end, width, dots) = MakeRoomForDots(text, line, room);
        var left = label.Margins.Left + label.Align switch
        {
            TextAlign.Center => (room - width) / 2,
            TextAlign.Right => room - width,
            _ => 0f,
        };
        Area = new SKRect(Math.Min(Area.Left, left), Area.Top, Math.Max(Area.Right, left + width), Area.Bottom);
        placed.Add(new PlacedLine(line.Start, end, left, top, line.Height * factor));
        var pen = new Pen(left, top + line.Ascent * factor);
        builder ??= new SKTextBlobBuilder();
        var runStart = line.Start;
        for (var i = line.Start; i < end; i++)
        {
            // A run ends where the span or the face changes. Spans are compared by reference
            // because records compare by value: equal icons with spans of their own would
            // otherwise merge, and AddRun draws one icon per run.
            if (i + 1 < end && ReferenceEquals(text.Glyphs[i + 1].Span, text.Glyphs[i].Span) && text.Glyphs[i + 1].Face == text.Glyphs[i].Face)
                continue;
            AddRun(builder, label, text, runStart, i + 1, ref pen, left + width, top, line.Height * factor, scale);
            runStart = i + 1;
        }

        // The dots follow the last run without changing the pen's colour, so they share its blob.
        if (isCut && dots.Face is not null)
            AddGlyphs(builder, [dots], ref pen);
        Finish(builder, pen.Color);
    }

    private (int End, float Width, Glyph Dots) MakeRoomForDots(ShapedText text, TextLine line, float room)
    {
        var model = text.Glyphs[Math.Max(line.Start, line.End - 1)];
        var font = model.Face.InSize(model.Span.Size);
        var id = font.GetGlyph('…');
        var advance = font.MeasureText("…");
        var width = 0f;
        var end = line.Start;
        // Widths are unscaled until compared. With advances of 10, dots of 12, a room of 50 and
        // factor 1, three glyphs fit (42), while a fourth would need 52.
        while (end < line.End && (width + text.Glyphs[end].Advance + advance) * factor <= room + 0.5f)
            width += text.Glyphs[end++].Advance;
        // Spaces, commas and full stops before the dots are dropped. If nothing is left, the dots
        // stand alone.
        while (end > line.Start && text.Text[text.Glyphs[end - 1].Index] is ' ' or ',' or '.')
            width -= text.Glyphs[--end].Advance;
        return (end, (width + advance) * factor, model with { Id = id, Advance = advance, OffsetX = 0, OffsetY = 0 });
    }

    /// <param name="right">The end of the line without its trailing spaces, which get no underline.</param>
    private void AddRun(
        SKTextBlobBuilder builder, Label label, ShapedText text, int start, int end, ref Pen pen, float right, float top, float height,
        float scale)
    {
        var span = text.Glyphs[start].Span;
        // A blob is painted in one colour, so the glyphs collected so far must be finished before
        // the colour changes.
        if (pen.HasGlyphs && pen.Color != span.Color)
        {
            Finish(builder, pen.Color);
            pen.HasGlyphs = false;
        }

        pen.Color = span.Color;
        var from = pen.X;
        if (span.Icon is { } icon)
        {
            var size = span.Size * factor;
            var width = text.Glyphs[start].Advance * factor - size * 0.08f;
            var bottom = pen.Y + size * (ShapedText.IconDrop - span.Rise);
            var place = new SKRect(pen.X, bottom - size * ShapedText.IconHeight, pen.X + width, bottom);
            // A hidden icon still moves the pen, whereas hidden glyphs do not.
            if (text.Glyphs[start].Index < label.VisibleCharacters)
                icons.Add((icon.ImageFor((int)MathF.Round(place.Width * scale), (int)MathF.Round(place.Height * scale)), place,
                    span.IsTinted, span.Color));
            pen.X += text.Glyphs[start].Advance * factor;
        }
        else
        {
            var glyphs = CollectionsMarshal.AsSpan(text.Glyphs)[start..end];
            var shown = glyphs.Length;
            // Hidden glyphs are cut from the end of the run. The pen stops at the last one shown,
            // so underlines and link areas grow with the visible text.
            while (shown > 0 && glyphs[shown - 1].Index >= label.VisibleCharacters)
                shown--;
            AddGlyphs(builder, glyphs[..shown], ref pen);
        }

        // Limits the stroke to the end of the line, but never to less than its start: from 105
        // with the right end at 100, it gets zero width instead of a negative one.
        var to = Math.Max(from, Math.Min(pen.X, right));
        var line = Math.Max(2f, span.Size * factor * 0.06f);
        if (span.IsUnderlined)
            AddStroke(from, to, pen.Y + span.Face.UnderlineAt * span.Size * factor, line, span.Color);
        if (span.IsStruck)
            AddStroke(from, to, pen.Y - span.Face.CapHeight * span.Size * factor * 0.42f, line, span.Color);
        if (span.Link is { } link)
            links.Add((new SKRect(from, top, pen.X, top + height), link));
    }

    private void AddStroke(float from, float to, float y, float width, Color? color) => strokes.Add((new SKRect(from, y, to, y + width), color));

    private void AddGlyphs(SKTextBlobBuilder builder, ReadOnlySpan<Glyph> glyphs, ref Pen pen)
    {
        if (glyphs.IsEmpty)
            return;
        var span = glyphs[0].Span;
        var run = builder.AllocateRawPositionedRun(glyphs[0].Face.InSize(span.Size * factor), glyphs.Length);
        var rise = span.Rise * span.Size * factor;
        for (var i = 0; i < glyphs.Length; i++)
        {
            run.Glyphs[i] = glyphs[i].Id;
            // Y grows downwards, so a rise and a glyph's offset are subtracted.
            run.Positions[i] = new SKPoint(pen.X + glyphs[i].OffsetX * factor, pen.Y - rise - glyphs[i].OffsetY * factor);
            pen.X += glyphs[i].Advance * factor;
        }

        pen.HasGlyphs = true;
    }

    /// <summary>
    /// Build returns null if the builder holds no runs, as for a line of icons only.
    /// </summary>
    private void Finish(SKTextBlobBuilder builder, Color? color)
    {
        if (builder.Build() is { } blob)
            blobs.Add(new Blob(blob, color));
    }

    private void SetColor(Color? own, Color color, float alpha)
    {
        // The alpha of the whole text must count once. At 0.5 it stays 0.5 without an own colour,
        // and an own alpha of 0.8 gives 0.4.
        var shown = own ?? color;
        paint.Color = shown.WithAlpha((own is null ? 1f : color.A) * shown.A * alpha).ToSkia();
    }

    private static SKPaint MakeShadow(TextStyle style)
    {
        // The blur needs a sigma above zero, so a style without blur still gets 0.1.
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Math.Max(0.1f, style.ShadowBlur / 2));
        return new SKPaint { IsAntialias = true, MaskFilter = blur };
    }

    private readonly record struct Blob(SKTextBlob Text, Color? Color);

    private readonly record struct PlacedLine(int Start, int End, float Left, float Top, float Height);

    /// <summary>
    /// Passed by reference, since the runs of a line continue where the previous one moved X. Y
    /// stays on the baseline.
    /// </summary>
    private struct Pen(float x, float y)
    {
        public float X = x;
        public readonly float Y = y;
        public Color? Color;
        public bool HasGlyphs;
    }
}
