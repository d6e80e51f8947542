namespace MorvaneWorld.Ui;

/// <summary>
/// Must be installed before templates are built, because they read their texts immediately. Until the player has chosen a language, the
/// initial one stays.
/// </summary>
public sealed class LanguageInstaller(Texts texts, FontAssetsMasterSettings fonts) : Installer
{
    public override void Install(Container container)
    {
        var store = container.Resolve<IPersistentDataController>();
        var chosen = store.HasKey(SettingsProperty.LANGUAGE) ? store.GetInt(SettingsProperty.LANGUAGE) : -1;
        if (chosen >= 0 && chosen < texts.Languages.Count)
            texts.Choose(texts.Languages[chosen]);
        fonts.Use(Host.Current.Ui.Fonts, texts.Current.Code);
        container.BindModule<LanguageModule>();
    }
}
