namespace MorvaneWorld.Poi;

public sealed record ToggleTutorialModeSignal(bool InTutorial);

/// <summary>Whether the player may use his senses.</summary>
public sealed record ToggleMorvaneSensesUsabilitySignal(bool IsUsable);

/// <summary>The player sees the map through his senses from now on, or no longer.</summary>
/// <param name="EnableBlend">The camera glides over instead of cutting.</param>
public readonly record struct MorvaneSensesToggledSignal(bool IsEnabled, bool EnableBlend);

/// <summary>He may: his senses open.</summary>
public sealed record MedallionPressAcceptedSignal;

public sealed record ToggleCloudsSignal(bool Enable);
