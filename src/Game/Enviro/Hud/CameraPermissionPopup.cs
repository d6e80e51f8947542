/*
 * Turns a camera permission question from the signal bus into a window and sends the player's
 * choice back as another signal. Show builds the window, and both buttons go through Answer, which
 * leaves it open. Close runs when a camera permission result arrives or the enviro is unloaded.
 */
namespace MorvaneWorld.Enviro;

/// <summary>Explains why AR needs the camera when the operating system no longer asks for the permission.</summary>
public sealed class CameraPermissionPopup
{
    private readonly IARState arState;
    private readonly PopupTemplateReferenceKeeper icons;
    private readonly SignalBus signalBus;
    /// <summary>
    /// Set by Show and reset by Close. Null means there is nothing to close, so a result that
    /// arrives without a question sends no CloseWindow.
    /// </summary>
    private PopupTemplateContent? popup;

    public CameraPermissionPopup(IARState arState, PopupTemplateReferenceKeeper icons, SignalBus signalBus)
    {
        this.arState = arState;
        this.icons = icons;
        this.signalBus = signalBus;
        signalBus.Subscribe<AskUserForPermission>(Show);
        signalBus.Subscribe<EnviroUnloaded>(Close);
        signalBus.Subscribe<RequestPermissionResult>(result =>
        {
            if (result.Permission == Permission.Camera)
                Close();
        });
    }

    private void Show(AskUserForPermission question)
    {
        if (question.Permission != Permission.Camera)
            return;
        popup = new PermissionPopupTemplate.Content()
            .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/CAMERA_PERMISSION/HEADER"))
            .Add(PopupProperty.MainIcon, icons.CameraIcon)
            .Add(PopupProperty.MainIcon, 0)
            .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/CAMERA_PERMISSION/MESSAGE"))
            .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/SETTINGS"))
            .Add(PopupProperty.AcceptButton, () => Answer(agrees: true))
            .Add(PopupProperty.CancelButton, Texts.Translate(arState.ForcedAr ? "COMMON/LEAVE" : "UI/AR/WITHOUT_CAMERA"))
            .Add(PopupProperty.CancelButton, () => Answer(agrees: false));
        signalBus.SafeFire(new ShowWindow(popup, hideCurrentWindow: true));
    }

    private void Answer(bool agrees) => signalBus.SafeFire(new UserInputGrantPermission(Permission.Camera, agrees));

    private void Close()
    {
        if (popup is not null)
            signalBus.SafeFire(new CloseWindow(popup));
        popup = null;
    }
}
