namespace MorvaneWorld.Hud;

/// <summary>Takes pictures for the player where there is something to show.</summary>
public interface IScreenshotHelper
{
    /// <summary>No picture is wanted or being taken.</summary>
    bool IsInactive { get; }
}

/// <summary>A scene worth a picture shows, or none any more.</summary>
public sealed record ScreenshotHelperActive(IScreenshotHelper? ScreenshotHelper);

/// <summary>The player wants a picture.</summary>
public sealed record UserRequestScreenshot;

/// <summary>It is being taken, a moment from now.</summary>
public sealed record UserTakeScreenshot;

/// <summary>It is taken, and the button is back.</summary>
public sealed record UserTakeScreenshotVisuallyDone;
