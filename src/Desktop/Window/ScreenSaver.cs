using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace MorvaneWorld.Desktop.Window;

/// <summary>Whether the screen may go dark and lock while there is no input.</summary>
internal static unsafe partial class ScreenSaver
{
    /// <summary>To be called before SDL starts, which otherwise keeps the screen on until it ends.</summary>
    public static void AllowAtStart() => SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);

    public static void Prevent() => SDL_DisableScreenSaver();

    public static void Allow(SDL_Window* window)
    {
        SDL_EnableScreenSaver();
        // On X11 without a desktop service for this, SDL switches the screen saver off, but not on again.
        var display = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0)
            return;
        try
        {
            SuspendX11(display, 0);
        }
        catch (DllNotFoundException)
        {
            // Without this library SDL cannot switch it off either.
        }
    }

    [LibraryImport("libXss.so.1", EntryPoint = "XScreenSaverSuspend")]
    private static partial void SuspendX11(nint display, int isSuspended);
}
