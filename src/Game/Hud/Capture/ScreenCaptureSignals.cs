namespace MorvaneWorld.Hud;

/// <summary>Takes screenshots for the player in scenes that support it.</summary>
public interface IScreenshotHelper
{
    /// <summary>Whether no screenshot is requested or being taken.</summary>
    bool IsInactive { get; }
}

/// <summary>Whether the current scene supports screenshots.</summary>
public sealed record ScreenshotHelperActive(IScreenshotHelper? ScreenshotHelper);

/// <summary>The player pressed the screenshot button.</summary>
public sealed record UserRequestScreenshot;

/// <summary>A screenshot is about to be taken.</summary>
public sealed record UserTakeScreenshot;

/// <summary>The screenshot has been taken and the button is visible again.</summary>
public sealed record UserTakeScreenshotVisuallyDone;

/// <summary>The picture is in this folder.</summary>
public sealed record ScreenshotSaved(string Folder);
