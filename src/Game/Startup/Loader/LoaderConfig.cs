namespace MorvaneWorld.Startup;

/// <summary>How the loading screen looks and sounds.</summary>
public sealed record LoaderConfig
{
    public required Sprite Logo { get; init; }

    /// <summary>Logos of their own for some languages, by code.</summary>
    public IReadOnlyDictionary<string, Sprite> LogosByLanguage { get; init; } = new Dictionary<string, Sprite>();

    /// <summary>Heard once, at the first start of the program.</summary>
    public Func<SoundClip>? Sound { get; init; }

    /// <summary>Seconds in which the shadow over the picture comes, and goes again.</summary>
    public float ShadowFadeInTime { get; init; } = 1.5f;

    public float ShadowFadeOutTime { get; init; } = 1.5f;

    public float ShadowFadeInAlpha { get; init; } = 0.6f;

    public Sprite GetLogo(string languageCode) => LogosByLanguage.GetValueOrDefault(languageCode, Logo);
}
