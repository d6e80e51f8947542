namespace MorvaneWorld.Account;

public enum LoginMethod
{
    None = 0,
    Device = 1,
    Account = 3,
}

/// <summary>A sign-in method.</summary>
public interface IAuthenticator
{
    LoginMethod GetMethod { get; }

    /// <summary>Under which the method is remembered.</summary>
    string GetMethodName { get; }

    /// <summary>Calls exactly one of the two, at once or later; none when the attempt is dropped meanwhile.</summary>
    void Login(Action<AuthenticationData> onSuccess, Action<string> onFailure);

    void Logout();

    /// <summary>Drops the attempt on its way.</summary>
    void DisposeOldSession();
}
