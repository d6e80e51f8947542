using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A typeface in one weight, with its shaper. Cached for the life of the process.</summary>
public sealed class FontFace
{
    private const int KeptSizes = 48;

    /// <summary>Typefaces are shared by all games of the process, sized fonts only within a thread.</summary>
    [ThreadStatic]
    private static List<(FontFace Face, SKFont Font)>? sizes;

    private static readonly ConcurrentDictionary<string, FontFace?> Files = new(StringComparer.OrdinalIgnoreCase);

    private readonly ConcurrentDictionary<int, bool> covered = new();
    private readonly Lazy<Font> shaping;
    private readonly string? file;

    public FontFace(string name, SKTypeface typeface, string? file = null)
    {
        Name = name;
        Typeface = typeface;
        this.file = file;
        shaping = new Lazy<Font>(MakeShapingFont);
        using var font = new SKFont(typeface, 1000);
        var metrics = font.Metrics;
        Ascent = -metrics.Ascent / 1000;
        Descent = metrics.Descent / 1000;
        CapHeight = metrics.CapHeight > 0 ? metrics.CapHeight / 1000 : 0.7f;
        UnderlineAt = metrics.UnderlinePosition is { } at && at > 0 ? at / 1000 : 0.1f;
    }

    public string Name { get; }

    public SKTypeface Typeface { get; }

    /// <summary>Distance above the baseline for a font size of 1, like the other measures.</summary>
    public float Ascent { get; }

    public float Descent { get; }

    public float CapHeight { get; }

    public float UnderlineAt { get; }

    /// <summary>The bold variant of the typeface; itself if there is none.</summary>
    public FontFace Bold
    {
        get
        {
            if (field is not null)
                return field;
            var cut = file?.LastIndexOf('-') ?? -1;
            return field = cut < 0 ? this : FromFile(file![..cut] + "-Bold.ttf") ?? this;
        }
    }

    /// <summary>The font for shaping, with sizes in units of the typeface.</summary>
    internal Font Shaping => shaping.Value;

    internal float UnitsPerEm => Typeface.UnitsPerEm > 0 ? Typeface.UnitsPerEm : 1000;

    /// <summary>The font in a size, for drawing. The most recent sizes are cached.</summary>
    internal SKFont InSize(float size)
    {
        sizes ??= [];
        for (var i = sizes.Count - 1; i >= 0; i--)
        {
            if (sizes[i].Face == this && sizes[i].Font.Size == size)
                return sizes[i].Font;
        }

        if (sizes.Count == KeptSizes)
        {
            sizes[0].Font.Dispose();
            sizes.RemoveAt(0);
        }

        var font =
            new SKFont(Typeface,
                size)
            { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
        sizes.Add((this, font));
        return font;
    }

    public bool Covers(int character) => covered.GetOrAdd(character, static (c, face) =>
    {
        using var font = new SKFont(face.Typeface);
        return font.GetGlyph(c) != 0;
    }, this);

    public static FontFace? FromFile(string path) => Files.GetOrAdd(path, static path =>
    {
        if (!File.Exists(path) || SKTypeface.FromFile(path) is not { } typeface)
            return null;
        return new FontFace(Path.GetFileNameWithoutExtension(path), typeface, path);
    });

    public override string ToString() => Name;

    private Font MakeShapingFont()
    {
        using var stream = Typeface.OpenStream(out var index);
        var bytes = new byte[stream.Length];
        stream.Read(bytes, bytes.Length);
        var memory = GCHandle.Alloc(bytes, GCHandleType.Pinned);
        using var blob = new Blob(memory.AddrOfPinnedObject(), bytes.Length, MemoryMode.ReadOnly, memory.Free);
        using var face = new Face(blob, index);
        var font = new Font(face);
        font.SetScale((int)UnitsPerEm, (int)UnitsPerEm);
        font.SetFunctionsOpenType();
        return font;
    }
}
