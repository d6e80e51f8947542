using MorvaneWorld.Core;
using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.Ui;

/// <summary>Knows which languages there are, and changes to another: the game then boots anew.</summary>
public sealed class LanguageModule(Texts texts, IGameSettingsProvider settings, SignalBus signalBus) : IModule
{
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.LanguageModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/LANGUAGES";

    public IReadOnlyList<string> AvailableLanguages => [.. texts.Languages.Select(language => language.Name)];

    /// <summary>In the same order as the names.</summary>
    public IReadOnlyList<string> AvailableLanguagesCodes => [.. texts.Languages.Select(language => language.Code)];

    public string CurrentLanguageCode => texts.Current.Code;

    public void InitializeModule()
    {
        // A change of account clears the settings, but the language must stay.
        if (texts.IsChosen && settings.Language().Get() < 0)
            settings.Language().Set(texts.Languages.ToList().IndexOf(texts.Current));
        Initialized = true;
    }

    /// <param name="language">Its name, as <see cref="AvailableLanguages"/> has it.</param>
    public void OnLanguageChange(string language)
    {
        var index = texts.Languages.ToList().FindIndex(known => known.Name == language);
        if (index < 0)
            return;
        settings.Language().Set(index);
        signalBus.Fire(new ResetGame());
    }
}
