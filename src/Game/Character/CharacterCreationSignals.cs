namespace MorvaneWorld.Character;

/// <summary>Character creation is on screen.</summary>
public sealed record CharacterCreationReady;

public sealed record CharacterCreationFinished;
