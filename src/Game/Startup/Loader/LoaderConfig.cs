namespace MorvaneWorld.Startup;

/// <summary>Appearance and sound of the loading screen.</summary>
public sealed record LoaderConfig
{
    public required Sprite Logo { get; init; }

    /// <summary>Logos for specific languages, by language code.</summary>
    public IReadOnlyDictionary<string, Sprite> LogosByLanguage { get; init; } = new Dictionary<string, Sprite>();

    /// <summary>Played once per run of the program.</summary>
    public Func<SoundClip>? Sound { get; init; }

    /// <summary>Fade times of the shadow over the picture, in seconds.</summary>
    public float ShadowFadeInTime { get; init; } = 1.5f;

    public float ShadowFadeOutTime { get; init; } = 1.5f;

    public float ShadowFadeInAlpha { get; init; } = 0.6f;

    public Sprite GetLogo(string languageCode) => LogosByLanguage.GetValueOrDefault(languageCode, Logo);
}
