/*
 * Turns each connection problem into either a signal for a blocking screen or a popup with one way
 * out, such as quitting, resetting or signing out. A full server is the case with a loop: its
 * popup leads to a sign-in, and a failed sign-in leads back to the popup. The only state is the
 * login subscription, which lasts from the start of an attempt to its result.
 */
using MorvaneWorld.Account;
using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

public sealed record ConnectionIcons(Sprite UpdateRequiredIcon, Sprite WarningIcon);

/// <summary>Explains connection problems before the game has started, when there is no window manager yet.</summary>
public sealed class ConnectionScreens(
    ConnectionIcons icons,
    IPreGamePopup popup,
    ISystemBridge system,
    PrivacyPolicySettings policy,
    AuthenticationModule authentication,
    Texts texts,
    SignalBus signalBus)
    : IConnectionScreens
{
    public void ShowTimeout() => signalBus.SafeFire(new ToggleTimeoutBlockerSignal(true));

    public void HideTimeout() => signalBus.SafeFire(new ToggleTimeoutBlockerSignal(false));

    /// <summary>
    /// A full server gets a popup instead of the blocker, because signing in may help there; its
    /// end time and id are not used.
    /// </summary>
    public void ShowMaintenance(int message, string endTime, string morvaneId)
    {
        if (message == MaintenanceMessage.Full)
            ShowFull();
        else
            signalBus.SafeFire(new ShowMaintenanceBlockerSignal(message, endTime, morvaneId));
    }

    public void ShowUpdateRequired() => popup.Show(UpdateRequest.Content(system, icons.UpdateRequiredIcon));

    public void ShowServerOutdated() => popup.Show(new PreGamePopupContent(
        texts["UI/POPUP/SERVER_OUTDATED/TITLE"], texts["UI/POPUP/SERVER_OUTDATED/INFO"], texts["UI/QUIT/CONFIRM"], Host.Current.Quit)
    {
        Icon = icons.WarningIcon,
    });

    public void ShowOtherWorld() => popup.Show(new PreGamePopupContent(
        texts["UI/POPUP/OTHER_WORLD/TITLE"],
        texts["UI/POPUP/OTHER_WORLD/INFO"],
        texts["UI/POPUP/OTHER_WORLD/ENTER"],
        () => signalBus.Fire(new ResetGame()))
    {
        Icon = icons.WarningIcon,
    });

    public void ShowCorruptedAccount()
    {
        // Tag 0 of the support address becomes the language code in lower case, so "EN" is
        // inserted as "en". The finished address goes both into the text and into Links, and the
        // two must stay equal.
        var address = LocalizationHelper.ReplaceTag(policy.SupportUrl, 0, texts.Current.Code.ToLowerInvariant());
        popup.Show(new PreGamePopupContent(
            texts["UI/POPUP/CORRUPTED_ACCOUNT/TITLE"],
            LocalizationHelper.ReplaceTag(texts["UI/POPUP/CORRUPTED_ACCOUNT/INFO"], 0, $"[0{{{address}}}0]"),
            texts["UI/POPUP/CORRUPTED_ACCOUNT/SIGN_OUT"],
            () => signalBus.Fire(new UserLogoutOutSignal()))
        {
            Icon = icons.WarningIcon,
            Links = [address],
        });
    }

    /// <summary>Whoever has signed out is a new player to the server until they sign in.</summary>
    private void ShowFull() => popup.Show(new PreGamePopupContent(
        texts["UI/POPUP/SERVER_FULL/TITLE"], MaintenanceBlocker.Describe(MaintenanceMessage.Full, endTime: ""), texts["UI/SIGN_IN/ACCOUNT"], SignIn)
    {
        Icon = icons.WarningIcon,
    });

    private void SignIn()
    {
        popup.Close();
        // Subscribed before the login starts, so that a result reported during the call is not
        // missed.
        signalBus.Subscribe<LoginResultSignal>(OnLoginResult);
        authentication.TryToLogin(LoginMethod.Account);
    }

    /// <summary>A player who has signed in is in a new start of the game already.</summary>
    private void OnLoginResult(LoginResultSignal result)
    {
        // Each attempt subscribes anew. Without this, a second attempt would be answered by two
        // handlers, and a failure would show the popup twice.
        signalBus.Unsubscribe<LoginResultSignal>(OnLoginResult);
        if (!result.IsSuccess)
            ShowFull();
    }
}
