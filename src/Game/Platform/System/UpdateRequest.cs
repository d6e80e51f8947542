/*
 * Builds the popup's content without showing it. HasStoreAppPage chooses both the information text
 * and the button label, so the two stay consistent.
 */
namespace MorvaneWorld.Platform;

/// <summary>Tells the player that this version is too old.</summary>
public static class UpdateRequest
{
    public static PreGamePopupContent Content(ISystemBridge system, Sprite icon) => new(
        Texts.Translate("UI/POPUP/UPDATE_REQUIRED/TITLE"),
        Texts.Translate(system.HasStoreAppPage ? "UI/POPUP/UPDATE_REQUIRED/INFO" : "UI/POPUP/UPDATE_REQUIRED/JOINED"),
        system.HasStoreAppPage ? Texts.Translate("COMMON/UPDATE") : "",
        system.OpenStoreAppPage)
    {
        Icon = icon,
    };
}
