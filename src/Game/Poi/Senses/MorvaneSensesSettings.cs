using MorvaneWorld.Audio;

namespace MorvaneWorld.Poi;

public sealed record MorvaneSensesSettings
{
    /// <summary>Seconds from the start of the screen effect to the switch.</summary>
    public float TransitionEffectDuration { get; init; } = 1;

    /// <summary>A screen effect with the trigger "Blink".</summary>
    public required string TransitionEffectAddress { get; init; }

    /// <summary>Played on leaving.</summary>
    public IReadOnlyList<IPlayableAudio> ZoomInSfx { get; init; } = [];

    /// <summary>Played on entering.</summary>
    public IReadOnlyList<IPlayableAudio> ZoomOutSfx { get; init; } = [];

    /// <summary>Hangs over the player.</summary>
    public required Template MorvaneSensesParticles { get; init; }

    public required Template MonsterPlate { get; init; }

    public required Template NestPlate { get; init; }

    public required Template QuestPlate { get; init; }

    public required Template Wave { get; init; }
}

/// <summary>Loads the screen that lies over the map in senses mode.</summary>
public interface ISensesScreenLoader
{
    void LoadSenses(Action? onLoaded);
}
