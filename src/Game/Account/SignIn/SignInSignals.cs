namespace MorvaneWorld.Account;

/// <summary>The start-up asks for the player of last time.</summary>
public sealed record TryLoginSilentlySignal;

/// <summary>An attempt to sign in has ended.</summary>
public sealed record LoginResultSignal(bool IsSuccess, bool IsSilent);

/// <summary>Nobody is signed in: the player has to choose.</summary>
public sealed record RequestUserSignInSignal;

public sealed record UserLogoutOutSignal;

public sealed record SuccessfulLogout;
