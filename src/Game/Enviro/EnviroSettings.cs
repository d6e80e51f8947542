using MorvaneWorld.Audio;
using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.Enviro;

public sealed record EnviroSettings
{
    /// <summary>Preference key of the player's choice between AR (1) and 3D (0).</summary>
    public const string AR_MODE_KEY = "ar";

    /// <summary>Address of the screen effect of a cursed player.</summary>
    public required string EnviroCurseOverlay { get; init; }

    /// <summary>The mechanics in which the curse is seen and heard.</summary>
    public required EnviroMechanicType EnableCurseInMechanics { get; init; }

    public required TrackCategory CursedAmbientCategories { get; init; }

    /// <summary>Seconds that the screen may stay black while entering, before the entry counts as failed.</summary>
    public float LoadTimeout { get; init; } = 30;
}
