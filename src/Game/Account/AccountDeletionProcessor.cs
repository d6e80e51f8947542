/*
 * Runs the deletion of an account from the question to the restart. BeginAccountDeletionProcess
 * shows a popup whose accept button calls Delete; that sends the request and then waits for one of
 * two signals, the server's answer or a refused login after a reconnect. Both lead to End, which
 * takes back what Delete set up and goes on to ClearLocalData or ShowFailure.
 */
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Account;

public interface IAccountDeletionProcessor
{
    /// <summary>Asks the player first.</summary>
    void BeginAccountDeletionProcess();
}

/// <summary>
/// Deletes the player's account with all of its data. Local data is cleared only after the server has confirmed; then the game restarts.
/// </summary>
public sealed class AccountDeletionProcessor(
    PopupTemplateReferenceKeeper icons,
    IClientWorker client,
    UnansweredRequests unanswered,
    AnalyticsModule analytics,
    AuthenticationModule authentication,
    IPersistentDataController dataController,
    SignalBus signalBus) : IAccountDeletionProcessor
{
    /// <summary>
    /// Null before the first question; each new question replaces it. CloseQuestion needs this same
    /// instance to tell which window to close.
    /// </summary>
    private PopupTemplateContent? preDeletionPopupContent;

    [Command("DeleteAccount", "Deletes account and all its data.")]
    public void BeginAccountDeletionProcess()
    {
        // AcceptButton is added twice on purpose, once with its label and once with its action.
        preDeletionPopupContent = new CrucialDecisionPopupTemplateWindow.Content()
            .Add(PopupProperty.MainIcon, icons.AccountDeletion)
            .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/TITLE"))
            .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/MESSAGE"))
            .Add(PopupProperty.Toggle, Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/UNDERSTAND"))
            .Add(PopupProperty.CancelButton, CloseQuestion)
            .Add(PopupProperty.AcceptButton, Texts.Translate("UI/PANELS/SETTINGS/DELETE_ACCOUNT_BUTTON"))
            .Add(PopupProperty.AcceptButton, Delete);
        signalBus.Fire(new ShowWindow(preDeletionPopupContent, hideCurrentWindow: true));
    }

    private void Delete()
    {
        // The order matters: clearing after the deletion event could drop that event too, and
        // switching the handling off before it could keep it from being recorded.
        analytics.ClearAllPendingEvents();
        signalBus.SafeFire(new UniversalEvent(EventNames.AccountDeletion, FireBaseOnly: true));
        analytics.SetHandlingNewEventsActive(false);
        // Both handlers are in place before the request goes out, so an early answer is not
        // missed.
        signalBus.Subscribe<MethodMessage<AccountDeleteResponse>>(OnAnswer);
        signalBus.Subscribe<AuthenticationResponse>(OnReconnect);
        client.Send(new AccountDeleteRequest());
        signalBus.SafeFire(new BlockInput(this));
    }

    private void OnAnswer(MethodMessage<AccountDeleteResponse> answer) => End(answer.Data.Result);

    /// <summary>If the connection broke before the response, a login refused as unknown proves that the account was deleted.</summary>
    private void OnReconnect(AuthenticationResponse response)
    {
        // Any other code leaves both subscriptions in place, and the wait for the deletion answer
        // goes on.
        if (response.ErrCode == AuthenticationResult.ERROR_LOGIN_FAILED)
            End(isDeleted: true);
    }

    private void End(bool isDeleted)
    {
        // Whichever signal comes first ends the wait for both. If a handler stayed subscribed, a
        // later login refusal would run End again and clear the data a second time.
        signalBus.Unsubscribe<MethodMessage<AccountDeleteResponse>>(OnAnswer);
        signalBus.Unsubscribe<AuthenticationResponse>(OnReconnect);
        CloseQuestion();
        signalBus.SafeFire(new UnblockInput(this));
        analytics.SetHandlingNewEventsActive(true);
        if (isDeleted)
            ClearLocalData();
        else
            ShowFailure();
    }

    private void ClearLocalData()
    {
        // Uses LogoutSilently because Logout can fire ResetGame itself, which would restart the
        // game before the player has read the message.
        unanswered.OnPlayerDeleted();
        authentication.LogoutSilently();
        analytics.ClearAllDataAndResetAppInstanceId();
        dataController.ClearAllData();
        // The settings belong to the person at this machine, but the next player is asked for their own consent. A refusal stays.
        if (dataController.GetKey(SettingsProperty.ANALYTICS, out bool isAllowed) && isAllowed)
            dataController.ClearKey(SettingsProperty.ANALYTICS);
        // The account is gone, so the game restarts however the message is closed.
        Tell("DELETE_ACCOUNT_SUCCESS/TITLE", "DELETE_ACCOUNT_SUCCESS/MESSAGE", "COMMON/OK", icons.PrivacyIcon,
            () => signalBus.Fire(new ResetGame()));
    }

    /// <summary>
    /// The account stays, so closing the message restarts nothing. Up to here only the pending
    /// analytics events have been dropped.
    /// </summary>
    private void ShowFailure() =>
        Tell("SERVER_ERROR/TITLE", "DELETE_ACCOUNT_FAILED/MESSAGE", "COMMON/CONTINUE", icons.Maintenance, onClose: null);

    /// <summary>
    /// Header and text are keys below "UI/POPUP/", while button is a full key: "SERVER_ERROR/TITLE"
    /// becomes "UI/POPUP/SERVER_ERROR/TITLE", but "COMMON/OK" is used as it is.
    /// </summary>
    private void Tell(string header, string text, string button, Sprite icon, Action? onClose)
    {
        var content = new ImageDescriptionOneButtonPopupTemplateWindow.Content();
        content.Add(PopupProperty.MainIcon, icon)
            .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/" + header))
            .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/" + text))
            .Add(PopupProperty.AcceptButton, Texts.Translate(button))
            .Add(PopupProperty.AcceptButton, () => signalBus.Fire(new CloseWindow(content)))
            .SetOnCloseAction(onClose);
        signalBus.Fire(new ShowWindow(content, hideCurrentWindow: true));
    }

    /// <summary>
    /// Serves the cancel button and End. Delete does not call it, so after accepting it is End that
    /// closes the question.
    /// </summary>
    private void CloseQuestion()
    {
        if (preDeletionPopupContent is not null)
            signalBus.Fire(new CloseWindow(preDeletionPopupContent));
    }
}

public sealed class AccountDeletionInstaller : Installer
{
    public override void Install(Container container) => container.Bind<AccountDeletionProcessor>().As<IAccountDeletionProcessor>();
}
