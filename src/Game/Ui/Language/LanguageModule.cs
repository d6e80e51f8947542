namespace MorvaneWorld.Ui;

/// <summary>Lists the available languages and changes the language, which restarts the game.</summary>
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

    public void InitializeModule() => Initialized = true;

    /// <param name="language">A name from <see cref="AvailableLanguages"/>.</param>
    public void OnLanguageChange(string language)
    {
        var index = texts.Languages.ToList().FindIndex(known => known.Name == language);
        if (index < 0)
            return;
        settings.Language().Set(index);
        signalBus.Fire(new ResetGame());
    }
}
