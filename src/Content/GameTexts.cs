using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content;

/// <summary>Loads the texts from the program's folder, and provides the icons used in them.</summary>
public static class GameTexts
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "data", "texts");

    /// <summary>Those of the files, and those that the story's scenes bring along.</summary>
    public static Texts Read() =>
        Texts.Read(Folder, code => StoryScenes.All.SelectMany(scene => scene.Terms).Select(entry => (entry.Term, entry.Text.In(code))));

    /// <summary>Read once for each host; every template then finds them.</summary>
    public static Texts Load()
    {
        var lasting = Host.Current.Lasting;
        if (lasting.TryGetValue(typeof(Texts), out var known))
            return (Texts)known;
        var texts = Read();
        lasting.Add(typeof(Texts), texts);
        Host.Current.Ui.FindIcon = IconBook.Find;
        Lettering.Fonts.Use(Host.Current.Ui.Fonts, texts.Current.Code);
        return texts;
    }
}
