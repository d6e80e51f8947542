/*
 * Signs a guest in with no exchange of its own: Login reports success before it returns, with a
 * default AuthenticationData, and leaves the failure callback unused.
 */
namespace MorvaneWorld.Account;

/// <summary>A guest account that exists only on this device.</summary>
public sealed class DeviceAuthenticator : IAuthenticator
{
    public const string DeviceLoginMethodName = "local";

    public LoginMethod GetMethod => LoginMethod.Device;

    public string GetMethodName => DeviceLoginMethodName;

    public void Login(Action<AuthenticationData> onSuccess, Action<string> onFailure) => onSuccess(new AuthenticationData());

    public void Logout()
    {
    }

    public void DisposeOldSession()
    {
    }
}
