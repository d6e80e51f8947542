namespace MorvaneWorld.Ui;

/// <summary>
/// Which typeface stands behind the names that texts use, as in <c>&lt;font="quarn"&gt;</c>. A language may have others; what it does not
/// name stays as it is, and single letters that a typeface lacks are found by the engine.
/// </summary>
/// <param name="Originals">Name in texts, name of the typeface.</param>
/// <param name="ByLanguage">The same for some languages, by code.</param>
public sealed record FontPacks(
    IReadOnlyDictionary<string, string> Originals, IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> ByLanguage)
{
    /// <summary>The decorative one for titles.</summary>
    public const string TitleFont = "quarn";

    /// <summary>Puts those of a language in place.</summary>
    public void Use(Fonts fonts, string languageCode)
    {
        fonts.Clear();
        foreach (var (name, original) in Originals)
        {
            var chosen = ByLanguage.GetValueOrDefault(languageCode)?.GetValueOrDefault(name);
            if (chosen is not null && fonts.Find(chosen) is { } face)
            {
                fonts.Register(name, face);
                continue;
            }

            if (chosen is not null)
                Log.Warning($"There is no typeface \"{chosen}\" for \"{name}\" in \"{languageCode}\".");
            fonts.Register(name, fonts.Get(original));
        }
    }
}
