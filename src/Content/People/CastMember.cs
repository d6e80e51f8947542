namespace MorvaneWorld.Content.People;

/// <summary>A person of the story.</summary>
public sealed class CastMember
{
    internal CastMember(string slug, HeadPlan head, Outfit outfit, string stance) => (Slug, Head, Outfit, Stance) = (slug, head, outfit, stance);

    public string Slug { get; }

    /// <summary>The asset address of the model; it is shaped on another thread.</summary>
    public string Address => $"assets/_bundledassets/characters/npcs/{Slug}/{Slug}_hq.prefab";

    /// <summary>1 is an adult of 1.8 metres.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Above 1 for children.</summary>
    public float HeadScale { get; init; } = 1;

    /// <summary>Metres above the feet, for framing.</summary>
    public float EyeHeight => float.Lerp(1.59f, HumanSkeleton.EyeHeight, HeadScale) * Scale;

    internal HeadPlan Head { get; }

    internal Outfit Outfit { get; }

    /// <summary>The name of the movement that they stand in.</summary>
    internal string Stance { get; }
}
