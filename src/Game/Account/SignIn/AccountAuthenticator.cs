namespace MorvaneWorld.Account;

/// <summary>The external service that manages accounts.</summary>
public interface IAccountService
{
    /// <summary>Asks the player who they are. Cancelled when they change their mind.</summary>
    Task<AuthenticationData> SignIn(CancellationToken cancellation);
}

/// <summary>Signs in with an account stored on this device.</summary>
public sealed class AccountAuthenticator(IAccountService service) : IAuthenticator
{
    /// <summary>Stored on players' devices since the first version.</summary>
    public const string AccountLoginMethodName = "google";

    private CancellationTokenSource? session;

    public LoginMethod GetMethod => LoginMethod.Account;

    public string GetMethodName => AccountLoginMethodName;

    public async void Login(Action<AuthenticationData> onSuccess, Action<string> onFailure)
    {
        DisposeOldSession();
        var own = session = new CancellationTokenSource();
        AuthenticationData? data = null;
        var problem = "";
        try
        {
            data = await service.SignIn(own.Token);
        }
        catch (Exception exception)
        {
            problem = exception.Message;
        }

        if (own.IsCancellationRequested)
            return;
        // An exception in a callback is not a failed sign-in, and must not escape this async void method.
        Guard.Run(
            () =>
            {
                if (data is { HasAccount: true })
                    onSuccess(data);
                else
                    onFailure(problem);
            },
            "the end of a sign-in");
    }

    public void Logout()
    {
    }

    public void DisposeOldSession() => session?.Cancel();
}
