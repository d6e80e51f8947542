namespace MorvaneWorld.Platform;

/// <summary>Reasons why a pack download failed.</summary>
public enum DOXAError
{
    NoError = 0,
    AccessDenied = 1,
    AppNotOwned = 2,
    AppUnavailable = 3,
    LoadingError = 4,
    Unavailable = 5,
    Canceled = 6,
    InsufficientStorage = 7,
    InternalError = 8,
    NetworkError = 9,
    NetworkUnrestricted = 10,
    StoreNotFound = 11,
}

/// <summary>A pack download failed, for a reason that can be shown to the player.</summary>
public sealed class DeliveryException(DOXAError error, string message, Exception? cause = null) : Exception(message, cause)
{
    public DOXAError Error { get; } = error;

    /// <summary>A localized description for the player.</summary>
    public string Description => Texts.Translate("UI/PANELS/DOXA/ERROR_" + Error switch
    {
        DOXAError.AccessDenied => "ACCESS_DENIED",
        DOXAError.AppNotOwned => "APP_NOT_OWNED",
        DOXAError.AppUnavailable => "APP_UNAVAILABLE",
        DOXAError.LoadingError => "LOADING_ERROR",
        DOXAError.Unavailable => "UNAVAILABLE",
        DOXAError.Canceled => "CANCELED",
        DOXAError.InsufficientStorage => "INSUFFICENT_STORAGE",
        DOXAError.NetworkError => "NETWORK",
        DOXAError.StoreNotFound => "STORE_NOT_FOUND",
        _ => "INTERNAL",
    });
}
