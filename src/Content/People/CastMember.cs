using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>A character of the story.</summary>
public sealed class CastMember
{
    internal CastMember(string slug, HeadPlan head, Outfit outfit, string stance)
    {
        Slug = slug;
        Head = head;
        Outfit = outfit;
        Stance = stance;
    }

    public string Slug { get; }

    /// <summary>Asset address of the model, which is generated on another thread.</summary>
    public string Address => $"assets/_bundledassets/characters/npcs/{Slug}/{Slug}_hq.prefab";

    /// <summary>Asset address of a picture of their face, which is drawn on request.</summary>
    public string FaceAddress => $"assets/_bundledassets/characters/npcs/{Slug}/{Slug}_face.png";

    /// <summary>1 is an adult with a height of 1.8 metres.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Greater than 1 for children.</summary>
    public float HeadScale { get; init; } = 1;

    /// <summary>What they hold while they are presented.</summary>
    public Hold Thing { get; init; }

    /// <summary>The gesture in answer to a click, and to a player who comes near on the map.</summary>
    public Gesture Taunt { get; init; } = Gesture.Wave;

    /// <summary>Height of the eyes above the feet in metres, for camera positions.</summary>
    public float EyeHeight => float.Lerp(1.59f, HumanSkeleton.EyeHeight, HeadScale) * Scale;

    internal HeadPlan Head { get; }

    internal Outfit Outfit { get; }

    /// <summary>Name of the idle movement.</summary>
    internal string Stance { get; }
}
