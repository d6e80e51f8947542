namespace MorvaneWorld.Account;

/// <param name="ShowLoginWindowOnAppRunCount">Guests are offered to sign in at every so many game starts; 0 = never.</param>
public sealed record AuthenticationSettings(int ShowLoginWindowOnAppRunCount);
