using MorvaneWorld.Analytics;
using MorvaneWorld.Backend;
using MorvaneWorld.Core;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Account;

public interface IAccountDeletionProcessor
{
    /// <summary>Asks the player first.</summary>
    void BeginAccountDeletionProcess();
}

public sealed record AccountDeletionIcons(Sprite AccountDeletion, Sprite Privacy, Sprite Maintenance);

/// <summary>
/// Deletes the player's account with all of its data. Local data is cleared only after the server has confirmed; then the game restarts.
/// </summary>
public sealed class AccountDeletionProcessor(
    AccountDeletionIcons icons,
    IPreGamePopup popup,
    IClientWorker client,
    AnalyticsModule analytics,
    AuthenticationModule authentication,
    IPersistentDataController dataController,
    SignalBus signalBus) : IAccountDeletionProcessor
{
    [Command("DeleteAccount", "Deletes account and all its data.")]
    public void BeginAccountDeletionProcess() => popup.Show(new PreGamePopupContent(
        Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/TITLE"),
        Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/MESSAGE"),
        Texts.Translate("UI/PANELS/SETTINGS/DELETE_ACCOUNT_BUTTON"),
        Delete)
    {
        Icon = icons.AccountDeletion,
        Acknowledgement = Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/UNDERSTAND"),
        DismissText = Texts.Translate("COMMON/CANCEL"),
    });

    private void Delete()
    {
        analytics.ClearAllPendingEvents();
        signalBus.SafeFire(new UniversalEvent(EventNames.AccountDeletion, FireBaseOnly: true));
        analytics.SetHandlingNewEventsActive(false);
        popup.Close();
        signalBus.Subscribe<MethodMessage<AccountDeleteResponse>>(OnAnswer);
        signalBus.Subscribe<AuthenticationResponse>(OnReconnect);
        client.Send(new AccountDeleteRequest());
        signalBus.SafeFire(new BlockInput(this));
    }

    private void OnAnswer(MethodMessage<AccountDeleteResponse> answer) => End(answer.Data.Result);

    /// <summary>If the connection broke before the response, a login refused as unknown proves that the account was deleted.</summary>
    private void OnReconnect(AuthenticationResponse response)
    {
        if (response.ErrCode == AuthenticationResult.ERROR_LOGIN_FAILED)
            End(isDeleted: true);
    }

    private void End(bool isDeleted)
    {
        signalBus.Unsubscribe<MethodMessage<AccountDeleteResponse>>(OnAnswer);
        signalBus.Unsubscribe<AuthenticationResponse>(OnReconnect);
        signalBus.SafeFire(new UnblockInput(this));
        analytics.SetHandlingNewEventsActive(true);
        if (isDeleted)
            ClearLocalData();
        else
            ShowFailure();
    }

    private void ClearLocalData()
    {
        authentication.LogoutSilently();
        analytics.ClearAllDataAndResetAppInstanceId();
        dataController.ClearAllData();
        popup.Show(new PreGamePopupContent(
            Texts.Translate("UI/POPUP/DELETE_ACCOUNT_SUCCESS/TITLE"),
            Texts.Translate("UI/POPUP/DELETE_ACCOUNT_SUCCESS/MESSAGE"),
            Texts.Translate("COMMON/OK"),
            () => signalBus.Fire(new ResetGame()))
        {
            Icon = icons.Privacy,
        });
    }

    private void ShowFailure() => popup.Show(new PreGamePopupContent(
        Texts.Translate("UI/POPUP/SERVER_ERROR/TITLE"),
        Texts.Translate("UI/POPUP/DELETE_ACCOUNT_FAILED/MESSAGE"),
        Texts.Translate("COMMON/CONTINUE"),
        popup.Close)
    {
        Icon = icons.Maintenance,
    });
}

public sealed class AccountDeletionInstaller(AccountDeletionIcons icons) : Installer
{
    public override void Install(Container container) =>
        container.Bind<AccountDeletionProcessor>().As<IAccountDeletionProcessor>().With(icons);
}
