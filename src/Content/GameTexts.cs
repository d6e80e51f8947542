using MorvaneWorld.Content.Icons;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content;

/// <summary>The texts beside the program, and the icons that stand in them.</summary>
public static class GameTexts
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "data", "texts");

    /// <summary>Read once for each host; every template then finds them.</summary>
    public static Texts Load()
    {
        var lasting = Host.Current.Lasting;
        if (lasting.TryGetValue(typeof(Texts), out var known))
            return (Texts)known;
        var texts = Texts.Read(Folder);
        lasting.Add(typeof(Texts), texts);
        Host.Current.Ui.FindIcon = IconBook.Find;
        Lettering.Fonts.Use(Host.Current.Ui.Fonts, texts.Current.Code);
        return texts;
    }
}
