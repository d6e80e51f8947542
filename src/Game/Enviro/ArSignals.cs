using MorvaneWorld.Platform;

namespace MorvaneWorld.Enviro;

/// <summary>The player is shown how to find a floor with his camera.</summary>
public sealed record ArTutorialShow;

public sealed record ArTutorialClosed;

/// <summary>The player's answer to the question for a permission.</summary>
public sealed record UserInputGrantPermission(Permission Permission, bool AgreedToProcess);
