namespace MorvaneWorld.Character;

/// <summary>The character creation window is visible.</summary>
public sealed record CharacterCreationReady;

public sealed record CharacterCreationFinished;
