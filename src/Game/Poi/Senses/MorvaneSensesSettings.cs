namespace MorvaneWorld.Poi;

public sealed record MorvaneSensesSettings
{
    /// <summary>Seconds from the start of the screen effect until the map changes.</summary>
    public float TransitionEffectDuration { get; init; } = 1;

    /// <summary>A screen effect. Needs the trigger "Blink".</summary>
    public required string TransitionEffectAddress { get; init; }

    /// <summary>Played when leaving.</summary>
    public IReadOnlyList<IPlayableAudio> ZoomInSfx { get; init; } = [];

    /// <summary>Played when entering.</summary>
    public IReadOnlyList<IPlayableAudio> ZoomOutSfx { get; init; } = [];

    /// <summary>Attached to the player.</summary>
    public required Template MorvaneSensesParticles { get; init; }

    public required Template MonsterPlate { get; init; }

    public required Template NestPlate { get; init; }

    public required Template QuestPlate { get; init; }

    public required Template Wave { get; init; }
}

/// <summary>Loads the UI of senses mode.</summary>
public interface ISensesScreenLoader
{
    void LoadSenses(Action? onLoaded);
}
