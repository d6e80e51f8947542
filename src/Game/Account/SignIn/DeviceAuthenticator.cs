namespace MorvaneWorld.Account;

/// <summary>A guest account that exists only on this device.</summary>
public sealed class DeviceAuthenticator : IAuthenticator
{
    public const string Name = "local";

    public LoginMethod GetMethod => LoginMethod.Device;

    public string GetMethodName => Name;

    public void Login(Action<AuthenticationData> onSuccess, Action<string> onFailure) => onSuccess(new AuthenticationData());

    public void Logout()
    {
    }

    public void DisposeOldSession()
    {
    }
}
