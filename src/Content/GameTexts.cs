using MorvaneWorld.Content.Story;

namespace MorvaneWorld.Content;

/// <summary>Loads the texts from the program's folder, and provides the icons used in them.</summary>
public static class GameTexts
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "data", "texts");

    /// <summary>Reads the texts of the files, and adds those defined by the story's scenes.</summary>
    public static Texts Read() =>
        Texts.Read(Folder, code => StoryScenes.All.SelectMany(scene => scene.Terms).Select(entry => (entry.Term, entry.Text.In(code))));

    /// <summary>The codes of all languages, such as "de".</summary>
    public static IEnumerable<string> LanguageCodes => Texts.ReadLanguages(Folder).Select(language => language.Code);

    /// <summary>Reads the texts once per host, and sets them as the current texts for all templates.</summary>
    /// <param name="languageCode">The language if it is the first call. Null for the default.</param>
    public static Texts Load(string? languageCode = null)
    {
        var lasting = Host.Current.KeptOnRestart;
        if (lasting.TryGetValue(typeof(Texts), out var known))
            return (Texts)known;
        var texts = Read();
        if (texts.Languages.FirstOrDefault(language => language.Code == languageCode) is { } chosen)
            texts.Choose(chosen);
        lasting.Add(typeof(Texts), texts);
        Host.Current.Ui.FindIcon = IconBook.Find;
        Lettering.Fonts.Use(Host.Current.Ui.Fonts, texts.Current.Code);
        return texts;
    }
}
