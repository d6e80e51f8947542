using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>One person's head: skull, painted features and what grows on it. Colours are hex; lengths are millimetres.</summary>
/// <param name="Hair">Adds hair, beard and hat.</param>
internal sealed record HeadPlan(bool IsFemale, SkinTone Skin, string HairColor, string Iris, Action<HairShaper> Hair)
{
    /// <summary>Width of the jaw, as a factor.</summary>
    public float Jaw { get; init; } = 1;

    /// <summary>How much further the chin reaches down.</summary>
    public float Chin { get; init; }

    /// <summary>Plump above 0, hollow below.</summary>
    public float Cheeks { get; init; }

    /// <summary>Factors of the nose's length and width.</summary>
    public float Nose { get; init; } = 1;

    public float NoseWidth { get; init; } = 1;

    /// <summary>A hump on the bridge of the nose.</summary>
    public float NoseHump { get; init; }

    public float EyeSize { get; init; } = 1;

    /// <summary>How the line through the eye's corners rises outwards.</summary>
    public float EyeSlope { get; init; } = IsFemale ? 0.13f : 0.06f;

    /// <summary>The part of the eye that the lid covers at rest.</summary>
    public float Lid { get; init; } = IsFemale ? 0.08f : 0.11f;

    public float BrowThickness { get; init; } = IsFemale ? 5 : 8;

    public string? BrowColor { get; init; }

    public float Lips { get; init; } = 1;

    /// <summary>These five run from 0 to 1.</summary>
    public float Age { get; init; }

    public float Stubble { get; init; }

    public float Freckles { get; init; }

    public float Scar { get; init; }

    public float Tattoo { get; init; }

    /// <summary>The face at rest; moods are added to it.</summary>
    public Expression Rest { get; init; } = new(Smile: 0.2f);
}
