namespace MorvaneWorld.Ui;

/// <summary>
/// Maps the font names used in texts, as in <c>&lt;font="quarn"&gt;</c>, to typefaces. Languages can replace some of them. Characters that
/// a typeface lacks are substituted by the engine.
/// </summary>
/// <param name="OriginalFontAssets">Typefaces by the font name in texts.</param>
/// <param name="ByLanguage">Typefaces that differ, by language code. They can also replace the fonts of text styles.</param>
public sealed record FontAssetsMasterSettings(
    IReadOnlyDictionary<string, string> OriginalFontAssets, IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> ByLanguage)
{
    /// <summary>The decorative font for titles.</summary>
    public const string TitleFont = "quarn";

    /// <summary>Registers the fonts of a language.</summary>
    public void Use(Fonts fonts, string languageCode)
    {
        fonts.Clear();
        foreach (var (name, original) in OriginalFontAssets)
            fonts.Register(name, fonts.Get(original));
        foreach (var (name, chosen) in ByLanguage.GetValueOrDefault(languageCode) ?? new Dictionary<string, string>())
        {
            if (fonts.Find(chosen) is { } face)
                fonts.Register(name, face);
            else
                Log.Warning($"There is no typeface \"{chosen}\" for \"{name}\" in \"{languageCode}\".");
        }
    }
}
