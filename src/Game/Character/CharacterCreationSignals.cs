namespace MorvaneWorld.Character;

/// <summary>The player chooses who they are.</summary>
public sealed record CharacterCreationReady;

public sealed record CharacterCreationFinished;
