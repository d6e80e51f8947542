namespace MorvaneWorld.Platform;

/// <param name="Explanation">Icon of the explanation why the location is needed.</param>
/// <param name="Denied">Icon of the message after the permission was denied.</param>
public sealed record LocationPermissionIcons(Sprite Explanation, Sprite Denied);

/// <summary>
/// Ensures that the game may use the player's location, which the map requires. It explains the reason before the system asks, and refers
/// to the settings if the permission was denied. Changes there take effect when the game is resumed.
/// </summary>
public sealed class LocationPermissionHandler
{
    private readonly LocationPermissionIcons icons;
    private readonly IPermissionProvider permissions;
    private readonly IPreGamePopup popup;
    private readonly ISystemBridge system;
    private PermissionState lastPermissionState;
    private Action? onGetPermissionSuccessCallback;
    private PreGamePopupContent? shown;

    public LocationPermissionHandler(
        LocationPermissionIcons icons, IPermissionProvider permissions, IPreGamePopup popup, ISystemBridge system, SignalBus signalBus)
    {
        this.icons = icons;
        this.permissions = permissions;
        this.popup = popup;
        this.system = system;
        signalBus.Subscribe<ApplicationFocus>(focus =>
        {
            if (focus.Value)
                CheckPermission();
        });
    }

    /// <summary>Calls back when the permission is granted. A later call replaces the callback.</summary>
    public void GetPermission(Action onValidPermission)
    {
        onGetPermissionSuccessCallback = onValidPermission;
        CheckPermission();
    }

    private void CheckPermission()
    {
        var previous = lastPermissionState;
        lastPermissionState = permissions.GetPermissionState(Permission.Location);
        switch (lastPermissionState)
        {
            case PermissionState.Granted:
                CloseMessage();
                var callback = onGetPermissionSuccessCallback;
                onGetPermissionSuccessCallback = null;
                callback?.Invoke();
                break;
            case PermissionState.Denied when previous != PermissionState.Denied:
                Show("LOCALIZATION_DENIED", "COMMON/SETTINGS", icons.Denied, system.OpenSettings);
                break;
            case PermissionState.Unknown or PermissionState.ShouldAskUser when previous != PermissionState.ShouldAskUser:
                Show("LOCALIZATION_INIT", "COMMON/CONTINUE", icons.Explanation, AskPlayer);
                break;
        }
    }

    private void AskPlayer()
    {
        CloseMessage();
        permissions.GetPermission(Permission.Location, _ => CheckPermission());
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
