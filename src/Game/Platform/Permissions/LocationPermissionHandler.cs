using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Platform;

/// <param name="Explanation">Over the words that say what the place is needed for.</param>
/// <param name="Denied">Over those that say what cannot be done without it.</param>
public sealed record LocationPermissionIcons(Sprite Explanation, Sprite Denied);

/// <summary>
/// Without the player's place there is no map. Explains that before they are asked, and leads them to the settings when they have
/// refused. What they change there counts as soon as they are back.
/// </summary>
public sealed class LocationPermissionHandler
{
    private readonly LocationPermissionIcons icons;
    private readonly IPermissionProvider permissions;
    private readonly IPreGamePopup popup;
    private readonly ISystemBridge system;
    private PermissionState lastPermissionState;
    private Action? onGetPermissionSuccess;
    private PreGamePopupContent? shown;

    public LocationPermissionHandler(
        LocationPermissionIcons icons, IPermissionProvider permissions, IPreGamePopup popup, ISystemBridge system, SignalBus signalBus)
    {
        (this.icons, this.permissions, this.popup, this.system) = (icons, permissions, popup, system);
        signalBus.Subscribe<ApplicationFocus>(focus =>
        {
            if (focus.Value)
                Look();
        });
    }

    /// <summary>Calls back once the game may know where the player is; a later call takes the place of an earlier one.</summary>
    public void GetPermission(Action onValidPermission)
    {
        onGetPermissionSuccess = onValidPermission;
        Look();
    }

    private void Look()
    {
        var previous = lastPermissionState;
        lastPermissionState = permissions.GetPermissionState(Permission.Location);
        switch (lastPermissionState)
        {
            case PermissionState.Granted:
                CloseMessage();
                var callback = onGetPermissionSuccess;
                onGetPermissionSuccess = null;
                callback?.Invoke();
                break;
            case PermissionState.Denied when previous != PermissionState.Denied:
                Show("LOCALIZATION_DENIED", "COMMON/SETTINGS", icons.Denied, system.OpenSettings);
                break;
            case PermissionState.Unknown or PermissionState.ShouldAskUser when previous != PermissionState.ShouldAskUser:
                Show("LOCALIZATION_INIT", "COMMON/CONTINUE", icons.Explanation, Ask);
                break;
        }
    }

    private void Ask()
    {
        CloseMessage();
        permissions.GetPermission(Permission.Location, _ => Look());
    }

    private void Show(string panel, string button, Sprite icon, Action onAccept)
    {
        CloseMessage();
        shown = new PreGamePopupContent(
            Texts.Translate($"UI/PANELS/{panel}/TITLE"), Texts.Translate($"UI/PANELS/{panel}/MESSAGE"), Texts.Translate(button), onAccept)
        {
            Icon = icon,
        };
        popup.Show(shown);
    }

    private void CloseMessage()
    {
        if (shown is not null)
            popup.Close(shown);
        shown = null;
    }
}
