using System.Collections.Concurrent;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// The registered fonts by name, case-insensitive. Unknown names are looked up among the font files beside the program, such as
/// "OpenSans-Bold".
/// </summary>
public sealed class Fonts
{
    public const string Regular = "OpenSans-Regular";

    private static readonly ConcurrentDictionary<int, FontFace?> Substitutes = new();
    private static readonly Lazy<string[]> Families = new(SystemFamilies);
    private static readonly Lazy<FontFace> Last = new(() => new FontFace("default", SKTypeface.Default));

    private readonly Dictionary<string, FontFace?> files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, FontFace> registered = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Raised when the registered fonts have changed. Texts then update their layout.</summary>
    public event Action? Changed;

    public static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "fonts");

    public void Register(string name, FontFace face)
    {
        registered[name] = face;
        Changed?.Invoke();
    }

    public void Clear()
    {
        registered.Clear();
        Changed?.Invoke();
    }

    /// <summary>The font with this name, or null.</summary>
    public FontFace? Find(string name)
    {
        if (registered.TryGetValue(name, out var own))
            return own;
        if (!files.TryGetValue(name, out var face))
            files[name] = face = FontFace.FromFile(Path.Combine(Folder, name + ".ttf"));
        return face;
    }

    /// <summary>Never null: falls back to the regular font, then to a system font.</summary>
    public FontFace Get(string name) => Find(name) ?? FontFace.FromFile(Path.Combine(Folder, Regular + ".ttf")) ?? Last.Value;

    /// <summary>Whether the font or a substitute can show a character.</summary>
    public bool CanShow(string name, int character) => For(Get(name), character) is not null;

    /// <summary>The font itself, or a system font that has the character.</summary>
    internal static FontFace? For(FontFace face, int character) =>
        face.Covers(character) ? face : Substitutes.GetOrAdd(character, FindSubstitute);

    private static FontFace? FindSubstitute(int character)
    {
        // Texts usually need the same few substitutes.
        foreach (var known in Substitutes.Values)
        {
            if (known is not null && known.Covers(character))
                return known;
        }

        foreach (var family in Families.Value)
        {
            if (SKTypeface.FromFamilyName(family) is not { } typeface)
                continue;
            using var font = new SKFont(typeface);
            if (font.GetGlyph(character) != 0)
                return new FontFace(family, typeface);
        }

        return null;
    }

    /// <summary>Plain sans-serif fonts first. Japanese fonts come before those of other languages with the same characters.</summary>
    private static string[] SystemFamilies() =>
        [.. SKFontManager.Default.GetFontFamilies().OrderByDescending(static name =>
            (name.Contains("Sans", StringComparison.OrdinalIgnoreCase) ? 4 : 0)
            + (name.EndsWith("JP", StringComparison.Ordinal) || name.Contains("Gothic") ? 2 : 0)
            - (name.Contains("Mono", StringComparison.OrdinalIgnoreCase) ? 3 : 0))];
}
