using System.Security.Cryptography;
using System.Text;
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Account;

/// <summary>
/// Manages the signed-in account. Signs the last player in silently at every start; a later change of account restarts the game.
/// </summary>
public sealed class AuthenticationModule(
    AuthenticationSettings settings,
    Authenticators authenticators,
    IPersistentDataController dataController,
    DeviceId deviceId,
    IPreGameLoginView preGameView,
    SignalBus signalBus) : IModule, IApplicationSuspended, IPlayerIdentity
{
    private const string UndefinedLoginMethodName = "n/a";

    /// <summary>Immutable and replaced as a whole, because the connection's thread reads it.</summary>
    private volatile AuthenticationData authenticationData = new();
    private volatile string morvaneId = "";
    private IAuthenticator? currentAuthenticator;
    private IAuthenticator? pendingAuthenticator;
    private LoginWindowAdapter loginWindow = null!;
    private bool resetGameOnStateChanged;
    private bool gameStarted;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.AuthenticationModule;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/AUTHENTICATION_MODULE";

    public string GetDeviceId() => deviceId.Value;

    /// <summary>Empty for a guest.</summary>
    public string? GetAccountId() => authenticationData.AccountID;

    public string GetPlayerId() => authenticationData is { HasAccount: true, AccountID: { } account } ? account : deviceId.Value;

    public string? GetUserEmail() => authenticationData.Email;

    public bool IsSignedIn() => authenticationData.HasAccount;

    /// <summary>The player's public id, which support asks for. Empty until the server has sent it.</summary>
    public string GetMorvaneId() => morvaneId;

    public void InitializeModule()
    {
        authenticationData = new AuthenticationData(
            dataController.GetString(SettingsProperty.ACCOUNT_ID), dataController.GetString(SettingsProperty.USER_MAIL));
        currentAuthenticator = authenticators.Create(dataController.GetString(SettingsProperty.LOGIN_METHOD));
        signalBus.Subscribe<UserLogoutOutSignal>(Logout);
        signalBus.Subscribe<RequestUserSignInSignal>(() => loginWindow.Show(gameStarted));
        signalBus.Subscribe<TryLoginSilentlySignal>(LoginSilently);
        signalBus.Subscribe<ConnectionInfoChanged>(OnConnected);
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        preGameView.Chosen += TryToLogin;
        loginWindow = new LoginWindowAdapter(signalBus, preGameView);
        signalBus.SafeFire(new PlayerIdAssigned(HashedPlayerId()));
        Initialized = true;
    }

    /// <summary>The player wants to sign in by this method.</summary>
    public void TryToLogin(LoginMethod method)
    {
        if (currentAuthenticator is null || (method == LoginMethod.Device && currentAuthenticator.GetMethod == LoginMethod.Device))
            return;
        pendingAuthenticator?.DisposeOldSession();
        if (pendingAuthenticator?.GetMethod != method)
            pendingAuthenticator = authenticators.Create(method);
        var authenticator = pendingAuthenticator!;
        signalBus.Fire(new BlockInput(this));
        authenticator.Login(
            account =>
            {
                signalBus.SafeFire(new ClearData());
                HandleLogin(account, authenticator, isSilent: false);
            },
            _ => OnFailureLogin(isSilent: false));
    }

    public void Logout()
    {
        LeaveAccount();
        signalBus.SafeFire(new SuccessfulLogout());
        dataController.SaveKey(SettingsProperty.USER_MAIL, "");
        dataController.SaveKey(SettingsProperty.LOGIN_METHOD, UndefinedLoginMethodName);
        if (resetGameOnStateChanged)
            signalBus.Fire(new ResetGame());
    }

    /// <summary>For a deleted account. The caller restarts the game after the player has read the confirmation.</summary>
    public void LogoutSilently()
    {
        LeaveAccount();
        signalBus.SafeFire(new SuccessfulLogout());
    }

    /// <summary>The account service may have opened its own window; input must not stay blocked when the player returns.</summary>
    public void OnApplicationSuspended()
    {
        if (pendingAuthenticator is not null)
            signalBus.SafeFire(new UnblockInput(this));
    }

    /// <summary>For analytics. The prefix makes this hash different from the one that the server stores for the same secret.</summary>
    private string HashedPlayerId() => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes("player:" + GetPlayerId())), 0, 16);

    private void LoginSilently()
    {
        signalBus.Fire(new BlockInput(this));
        if (currentAuthenticator!.GetMethod == LoginMethod.Device)
            currentAuthenticator.Login(
                account => HandleLogin(account, currentAuthenticator, isSilent: true), _ => OnFailureLogin(isSilent: true));
        else if (authenticationData.HasAccount)
            HandleLogin(authenticationData, currentAuthenticator, isSilent: true);
        else
            OnFailureLogin(isSilent: true);
    }

    private void HandleLogin(AuthenticationData account, IAuthenticator authenticator, bool isSilent)
    {
        authenticationData = account;
        currentAuthenticator = authenticator;
        pendingAuthenticator = null;
        dataController.SaveKey(SettingsProperty.LOGIN_METHOD, authenticator.GetMethodName);
        dataController.SaveKey(SettingsProperty.ACCOUNT_ID, account.AccountID);
        dataController.SaveKey(SettingsProperty.USER_MAIL, account.Email);
        signalBus.SafeFire(new LoginResultSignal(true, isSilent));
        signalBus.SafeFire(new PlayerIdAssigned(HashedPlayerId()));
        signalBus.Fire(new UnblockInput(this));
        // The first sign-in of a run belongs to the start-up; any other means that another player plays now.
        if (resetGameOnStateChanged)
            signalBus.Fire(new ResetGame());
        resetGameOnStateChanged = true;
    }

    private void OnFailureLogin(bool isSilent)
    {
        pendingAuthenticator = null;
        signalBus.Fire(new UnblockInput(this));
        signalBus.SafeFire(new LoginResultSignal(false, isSilent));
    }

    private void LeaveAccount()
    {
        currentAuthenticator?.Logout();
        signalBus.SafeFire(new ClearData());
        authenticationData = new AuthenticationData("", "");
        currentAuthenticator = null;
    }

    /// <summary>The log is what players send to support. This id is public.</summary>
    private void OnConnected(ConnectionInfoChanged connection)
    {
        morvaneId = connection.MorvaneId;
        if (morvaneId.Length > 0)
            Log.Info("MorvaneId: " + morvaneId);
    }

    /// <summary>Offers guests an account from time to time.</summary>
    private void OnGameStarted()
    {
        gameStarted = true;
        if (IsSignedIn())
            return;
        var count = dataController.GetInt(SettingsProperty.LOGIN_COUNT);
        var every = settings.ShowLoginWindowOnAppRunCount;
        var isTime = every > 0 && count % every == every - 1;
        if (isTime)
            loginWindow.Show(gameStarted: true);
        dataController.SaveKey(SettingsProperty.LOGIN_COUNT, isTime ? 0 : count + 1);
    }
}
