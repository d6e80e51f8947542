namespace MorvaneWorld.World;

/// <summary>Asks the player not to play while driving. Passengers can continue.</summary>
public sealed class SpeedReminder(SignalBus signalBus, PopupTemplateReferenceKeeper icons) : Reminder(signalBus), ISpeedReminder
{
    /// <summary>Wider than usual, because the button's text is longer than "OK".</summary>
    public const int ButtonWidth = 640;

    public void Show() =>
        Show(new ImageDescriptionOneButtonPopupTemplateWindow.Content()
            .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/DRIVING_WARNING/HEADER"))
            .Add(PopupProperty.MainIcon, icons.SpeedingIcon)
            .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/DRIVING_WARNING/DESCRIPTION"))
            .Add(PopupProperty.AcceptButton, Texts.Translate("UI/POPUP/DRIVING_WARNING/PASSENGER"))
            .Add(PopupProperty.AcceptButton, ButtonWidth)
            .Add(PopupProperty.AcceptButton, Close));
}
