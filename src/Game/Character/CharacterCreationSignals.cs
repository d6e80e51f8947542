namespace MorvaneWorld.Character;

/// <summary>The player chooses who he is.</summary>
public sealed record CharacterCreationReady;

public sealed record CharacterCreationFinished;
