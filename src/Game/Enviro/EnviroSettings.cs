namespace MorvaneWorld.Enviro;

public sealed record EnviroSettings
{
    /// <summary>Preference key for the choice between AR (1) and 3D (0).</summary>
    public const string AR_MODE_KEY = SettingsProperty.AR_MODE;

    /// <summary>Address of the screen effect for a cursed player.</summary>
    public required string EnviroCurseOverlay { get; init; }

    /// <summary>The mechanics in which the curse effect is shown.</summary>
    public required EnviroMechanicType EnableCurseInMechanics { get; init; }

    public required TrackCategory CursedAmbientCategories { get; init; }

    /// <summary>Seconds after which entering is cancelled as failed, while the screen is black.</summary>
    public float LoadTimeout { get; init; } = 30;
}
