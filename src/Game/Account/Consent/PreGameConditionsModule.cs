/*
 * Holds back the start in three steps: the tracking permission, the accepted policy, then a
 * working network, which alone sets Initialized. The module keeps listening afterwards: when
 * PostLoadingConditionsModule reports the date of the terms, it asks again if they are newer and
 * replies with PostUpdatePrivacyPolicyAcquiredSignal. Both phases share the popup and the stored
 * keys PRIVACY_POLICY and PRIVACY_POLICY_DATE.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Account;

/// <param name="PrivacyIcon">For the popup that asks to accept the policy.</param>
/// <param name="UpdateRequiredIcon">For messages about a missing network.</param>
public sealed record PreGameIcons(Sprite PrivacyIcon, Sprite UpdateRequiredIcon);

/// <summary>Delays the start until the player has accepted the privacy policy and the network is available.</summary>
public sealed class PreGameConditionsModule(
    PreGameIcons icons,
    PrivacyPolicySettings policy,
    IPreGamePopup popup,
    SettingsModule settings,
    IPersistentDataController dataController,
    IConnectionTester connectionTester,
    IPermissionProvider permissions,
    SignalBus signalBus) : IModule
{
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.PreGameConditionsModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/PRIVACY_POLICY";

    private static long Now => Host.Current.Clock.UtcNow.ToUnixTimeSeconds();

    public void InitializeModule()
    {
        // PostLoadingConditionsModule becomes initialized only through the reply to this signal,
        // so each path of the handler has to end in that reply.
        signalBus.Subscribe<PrivacyPolicyUpdatedSignal>(OnPrivacyPolicyUpdated);
        // A decision already made is not asked for again. Granted or denied, the start goes on;
        // the answer is not used here.
        if (permissions.GetPermissionState(Permission.AppTracking) is PermissionState.Granted or PermissionState.Denied)
            CheckPolicy();
        else
            permissions.GetPermission(Permission.AppTracking, _ => CheckPolicy());
    }

    /// <summary>Stores that the player has accepted the policy, with the current time.</summary>
    public static void Accept(IPersistentDataController dataController)
    {
        // Any value but 0 counts as accepted in CheckPolicy. The method is static so that
        // PreGameConditionsInstaller can store an acceptance without showing the popup.
        dataController.SaveKey(SettingsProperty.PRIVACY_POLICY, 1);
        dataController.SaveKey(SettingsProperty.PRIVACY_POLICY_DATE, Now);
    }

    public void Hide()
    {
    }

    public void Resume()
    {
    }

    private void CheckPolicy()
    {
        if (dataController.GetInt(SettingsProperty.PRIVACY_POLICY) != 0)
        {
            CheckNetworkAvailability();
            return;
        }

        AcquirePrivacyPolicyAgreement(() =>
        {
            Accept(dataController);
            CheckNetworkAvailability();
        });
    }

    private void AcquirePrivacyPolicyAgreement(Action onAccepted) => popup.Show(new PreGamePopupContent(
        Texts.Translate("UI/POPUP/PRIVACY_POLICY/HEADER"),
        Texts.Translate("UI/POPUP/PRIVACY_POLICY/MESSAGE"),
        Texts.Translate("COMMON/ACCEPT"),
        () =>
        {
            // Accepting the policy also turns analytics on, but an earlier refusal outlasts it,
            // even when changed terms are accepted.
            if (!settings.HasRefusedAnalytics)
                settings.Analytics().Set(true);
            // Close first: onAccepted may show a network problem in this same popup, and closing
            // afterwards would hide it.
            popup.Close();
            onAccepted();
        })
    {
        Icon = icons.PrivacyIcon,
        Links = [policy.PrivacyPolicyUrl, policy.TermOfServiceUrl],
    });

    /// <summary>
    /// Each failure shows a popup whose retry button comes back here, so this repeats without limit
    /// until the test succeeds.
    /// </summary>
    private void CheckNetworkAvailability()
    {
        if (!connectionTester.HasNetwork)
        {
            ShowNetworkProblem("NETWORK_DATA_DISABLED");
            return;
        }

        connectionTester.RunTestWithKnownHosts(isConnected =>
        {
            if (isConnected)
                Initialized = true;
            else
                ShowNetworkProblem("NETWORK_NOT_AVAILABLE");
        });
    }

    private void ShowNetworkProblem(string problem) => popup.Show(new PreGamePopupContent(
        Texts.Translate($"UI/UI/POPUP/{problem}/TITLE"),
        Texts.Translate($"UI/UI/POPUP/{problem}/DESCRIPTION"),
        Texts.Translate("COMMON/RETRY"),
        () =>
        {
            popup.Close();
            CheckNetworkAvailability();
        })
    {
        Icon = icons.UpdateRequiredIcon,
    });

    /// <summary>The terms may have changed since the player accepted them; a date in the future is ignored.</summary>
    private void OnPrivacyPolicyUpdated(PrivacyPolicyUpdatedSignal signal)
    {
        // With a stored date of 700 and Now at 1000, terms dated 900 are new, while 700 (already
        // known) and 1200 (in the future) are not. Without a stored date, any date up to Now is
        // new.
        var isNew = signal.UpdateTimestamp <= Now
            && (!dataController.HasKey(SettingsProperty.PRIVACY_POLICY_DATE)
                || dataController.GetLong(SettingsProperty.PRIVACY_POLICY_DATE) < signal.UpdateTimestamp);
        if (!isNew)
        {
            signalBus.Fire(new PostUpdatePrivacyPolicyAcquiredSignal());
            return;
        }

        // Cleared before asking, because the new date is stored at once and will not count as new
        // next time. If the player quits at the popup, the missing acceptance makes CheckPolicy
        // ask at the next start.
        dataController.ClearKey(SettingsProperty.PRIVACY_POLICY);
        dataController.SaveKey(SettingsProperty.PRIVACY_POLICY_DATE, signal.UpdateTimestamp);
        AcquirePrivacyPolicyAgreement(() =>
        {
            dataController.SaveKey(SettingsProperty.PRIVACY_POLICY, 1);
            signalBus.Fire(new PostUpdatePrivacyPolicyAcquiredSignal());
        });
    }
}
