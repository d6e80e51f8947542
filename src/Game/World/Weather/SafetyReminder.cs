/*
 * Shows a safety popup when the game has started, and announces when the player accepts it. The
 * constructor subscribes Show to the start signal; Show fills the popup and hands it to the base
 * class, and the accept button leads to OnAcceptButtonClicked, which closes it and fires
 * SafetyReminderEndedSignal.
 */
using MorvaneWorld.Options;

namespace MorvaneWorld.World;

/// <summary>Reminds the player once per session to pay attention to their surroundings.</summary>
public sealed class SafetyReminder : Reminder
{
    private readonly PopupTemplateReferenceKeeper icons;

    public SafetyReminder(SignalBus signalBus, PopupTemplateReferenceKeeper icons)
        : base(signalBus)
    {
        this.icons = icons;
        signalBus.Subscribe<OnGameStarted>(Show);
    }

    private void Show()
    {
        // Later start signals no longer open the popup.
        SignalBus.Unsubscribe<OnGameStarted>(Show);
        var content = new ImageDescriptionOneButtonPopupTemplateWindow.Content { Priority = WindowsPriorities.StaySafe };
        Show(content
            .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/STAY_SAFE/TITLE"))
            .Add(PopupProperty.MainIcon, icons.StaySafeIcon)
            .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/STAY_SAFE/INFO"))
            .Add(PopupProperty.Text02, Texts.Translate("UI/POPUP/STAY_SAFE/KEYS"))
            .Add(PopupProperty.AdditionalButton, Texts.Translate("COMMON/SETTINGS"))
            .Add(PopupProperty.AdditionalButton, icons.SettingsIcon)
            .Add(PopupProperty.AdditionalButton, () => SignalBus.SafeFire(new ShowWindow(new SettingsData(), hideCurrentWindow: true)))
            .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/OK"))
            .Add(PopupProperty.AcceptButton, OnAcceptButtonClicked));
    }

    private void OnAcceptButtonClicked()
    {
        // Closed before the signal, so that its subscribers run after the call to close the
        // reminder.
        Close();
        SignalBus.SafeFire(new SafetyReminderEndedSignal());
    }
}
