/*
 * Offers the language codes as options under their translated names and hands the confirmed one to
 * LanguageModule, which stores it and fires the reset.
 */
namespace MorvaneWorld.Ui;

/// <summary>Selects the language of the game, which restarts it.</summary>
public sealed class LanguageSelector : OptionSelector<string>
{
    [Inject] private LanguageModule languages = null!;

    protected override string NameOf(string option) => LocalizationHelper.GetLocalizedLanguageName(option);

    protected override void OnConfirmed()
    {
        var codes = languages.AvailableLanguagesCodes;
        for (var i = 0; i < codes.Count; i++)
        {
            // OnLanguageChange expects a name, not a code; both lists share one order, so the
            // index converts between them.
            if (codes[i] == Hovered)
                languages.OnLanguageChange(languages.AvailableLanguages[i]);
        }
    }

    private void Construct() => Set(languages.AvailableLanguagesCodes, languages.CurrentLanguageCode);
}
