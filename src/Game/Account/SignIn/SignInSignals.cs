namespace MorvaneWorld.Account;

/// <summary>The start-up requests a silent sign-in of the last player.</summary>
public sealed record TryLoginSilentlySignal;

/// <summary>An attempt to sign in has ended.</summary>
public sealed record LoginResultSignal(bool IsSuccess, bool IsSilent);

/// <summary>Opens the sign-in choice.</summary>
public sealed record RequestUserSignInSignal;

public sealed record UserLogoutOutSignal;

public sealed record SuccessfulLogout;
