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

    /// <summary>The name under which the method is stored.</summary>
    string GetMethodName { get; }

    /// <summary>Calls exactly one of the two, immediately or later, or none if the attempt is cancelled.</summary>
    void Login(Action<AuthenticationData> onSuccess, Action<string> onFailure);

    void Logout();

    /// <summary>Cancels a running attempt.</summary>
    void DisposeOldSession();
}
