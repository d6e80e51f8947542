namespace MorvaneWorld.Account;

/// <summary>Creates the authenticator for a sign-in method or its stored name.</summary>
public sealed class Authenticators(IAccountService accountService)
{
    public IAuthenticator Create(LoginMethod method) => method switch
    {
        LoginMethod.None or LoginMethod.Device => new DeviceAuthenticator(),
        LoginMethod.Account => new AccountAuthenticator(accountService),
        _ => throw new NotImplementedException($"Authenticator factory tried to create undefined authenticator for {method}"),
    };

    /// <summary>An unknown or missing name gives a guest.</summary>
    public IAuthenticator Create(string methodName) =>
        Create(methodName == AccountAuthenticator.AccountLoginMethodName ? LoginMethod.Account : LoginMethod.Device);
}
