using System.Globalization;
using System.Text.Json;

namespace MorvaneWorld.Ui;

/// <summary>A language of the game: its code, such as "de", and its English name.</summary>
public sealed record Language(string Code, string Name);

/// <summary>
/// All texts of the game by localization key and language. They are stored in data/texts, with a folder per language and a file per
/// feature. For a missing text the key is shown.
/// </summary>
public sealed class Texts
{
    private readonly IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> byLanguage;
    private readonly HashSet<string> missing = [];
    private IReadOnlyDictionary<string, string> texts;

    public Texts(IReadOnlyList<Language> languages, IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> byLanguage)
    {
        Languages = languages;
        this.byLanguage = byLanguage;
        Current = languages[0];
        texts = byLanguage[Current.Code];
    }

    /// <summary>The available languages. The first one is the default.</summary>
    public IReadOnlyList<Language> Languages { get; }

    public Language Current { get; private set; }

    public string this[string term]
    {
        get
        {
            if (texts.TryGetValue(term, out var text) || byLanguage[Languages[0].Code].TryGetValue(term, out text))
                return text;
            lock (missing)
            {
                if (term.Length > 0 && missing.Add(term))
                    Log.Warning($"There is no text for \"{term}\".");
            }

            return term;
        }
    }

    /// <summary>Returns a text in the language of the game that runs on this thread.</summary>
    public static string Translate(string term) =>
        Host.HasCurrent && Host.Current.KeptOnRestart.TryGetValue(typeof(Texts), out var known) ? ((Texts)known)[term] : term;

    /// <summary>The culture for numbers and dates of the game that runs on this thread.</summary>
    public static CultureInfo Culture =>
        Host.HasCurrent && Host.Current.KeptOnRestart.TryGetValue(typeof(Texts), out var known)
            ? CultureInfo.GetCultureInfo(((Texts)known).Current.Code)
            : CultureInfo.InvariantCulture;

    /// <summary>A whole number with the language's separators, such as "1,500".</summary>
    public static string Number(double number) => number.ToString("N0", Culture);

    /// <summary>Some languages write a space before the sign.</summary>
    public static string Percent(float number) => (number / 100).ToString("P0", Culture);

    public bool Knows(string term) => texts.ContainsKey(term);

    public void Choose(Language language)
    {
        Current = language;
        texts = byLanguage[language.Code];
    }

    /// <param name="more">Returns additional keys and texts for a language code.</param>
    public static Texts Read(string folder, Func<string, IEnumerable<(string Term, string Text)>>? more = null)
    {
        var languages = ReadLanguages(folder);
        return new Texts(languages, languages.ToDictionary(
            language => language.Code,
            language => ReadLanguage(Path.Combine(folder, language.Code), more?.Invoke(language.Code) ?? [])));
    }

    public static IReadOnlyList<Language> ReadLanguages(string folder) =>
        JsonSerializer.Deserialize<Language[]>(File.ReadAllBytes(Path.Combine(folder, "languages.json")), JsonSerializerOptions.Web)!;

    private static IReadOnlyDictionary<string, string> ReadLanguage(string folder, IEnumerable<(string Term, string Text)> more)
    {
        var all = more.ToDictionary();
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            foreach (var (term, text) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file))!)
            {
                if (!all.TryAdd(term, text))
                    Log.Warning($"\"{term}\" has two texts; the one in {Path.GetFileName(file)} is not used.");
            }
        }

        return all;
    }
}
