namespace MorvaneWorld.Poi;

public sealed record ToggleTutorialModeSignal(bool InTutorial);

/// <summary>Whether the player may use his senses.</summary>
public sealed record ToggleMorvaneSensesUsabilitySignal(bool IsUsable);
