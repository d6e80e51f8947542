using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>The definition of a head: skull, painted features and hair. Colours are hex strings; lengths are in millimetres.</summary>
/// <param name="Hair">Adds hair, beard and hat.</param>
internal sealed record HeadPlan(bool IsFemale, SkinTone Skin, string HairColor, string Iris, Action<HairShaper> Hair)
{
    /// <summary>Factor of the jaw's width.</summary>
    public float Jaw { get; init; } = 1;

    /// <summary>Additional length of the chin.</summary>
    public float Chin { get; init; }

    /// <summary>Positive values are full, negative ones hollow.</summary>
    public float Cheeks { get; init; }

    /// <summary>Factor of the nose's length. The next one is that of its width.</summary>
    public float Nose { get; init; } = 1;

    public float NoseWidth { get; init; } = 1;

    /// <summary>Height of a hump on the bridge of the nose.</summary>
    public float NoseHump { get; init; }

    public float EyeSize { get; init; } = 1;

    /// <summary>Slope of the line through the corners of the eye, rising outwards.</summary>
    public float EyeSlope { get; init; } = IsFemale ? 0.13f : 0.06f;

    /// <summary>Fraction of the eye that the lid covers by default.</summary>
    public float Lid { get; init; } = IsFemale ? 0.08f : 0.11f;

    public float BrowThickness { get; init; } = IsFemale ? 5 : 8;

    public string? BrowColor { get; init; }

    public float Lips { get; init; } = 1;

    /// <summary>The following five values range from 0 to 1.</summary>
    public float Age { get; init; }

    public float Stubble { get; init; }

    public float Freckles { get; init; }

    public float Scar { get; init; }

    public float Tattoo { get; init; }

    /// <summary>The neutral expression, to which moods are added.</summary>
    public Expression Rest { get; init; } = new(Smile: 0.2f);
}
