using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace MorvaneWorld.Desktop.Window;

/// <summary>
/// Notices on Wayland when the window is hidden, also where the desktop does not report it, and when the desktop has ended. A request
/// for the next frame is answered only while the window is shown. SDL could wait for the answer too, but would do so forever if the desktop
/// ends meanwhile.
/// </summary>
internal static unsafe partial class WaylandDesktop
{
    private const string Library = "libwayland-client.so.0";
    private const uint FrameRequest = 3;

    /// <summary>
    /// So long that a busy desktop is not taken for a hidden window. Some desktops also answer for hidden windows, but only every second or
    /// two, which must not suspend and resume the game again and again.
    /// </summary>
    private static readonly TimeSpan MaxWait = TimeSpan.FromSeconds(3);

    private static nint request;
    private static long requestTime;
    private static nint requestInterface;
    private static nint* listener;

    public static bool IsWindowHidden => request != 0 && Stopwatch.GetElapsedTime(requestTime) > MaxWait;

    /// <summary>
    /// True after the desktop has ended. To be checked before events are read, which would never return if the library that draws the
    /// window's frame finds some left.
    /// </summary>
    public static bool HasEnded(SDL_Window* window)
    {
        var display = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER, 0);
        return display != 0 && GetError(display) != 0;
    }

    /// <summary>To be called before each frame is shown, which sends the request. Has no effect on other window systems.</summary>
    public static void RequestFrame(SDL_Window* window)
    {
        if (request != 0)
            return;
        var surface = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0);
        if (surface == 0)
            return;
        if (listener is null)
        {
            requestInterface = NativeLibrary.GetExport(NativeLibrary.Load(Library), "wl_callback_interface");
            listener = (nint*)NativeMemory.Alloc((nuint)sizeof(nint));
            *listener = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&OnAnswer;
        }

        nint newObject = 0;
        request = Send(surface, FrameRequest, &newObject, requestInterface);
        AddListener(request, listener, 0);
        requestTime = Stopwatch.GetTimestamp();
    }

    /// <summary>To be called before the window is closed.</summary>
    public static void CancelRequest()
    {
        if (request != 0)
            Destroy(request);
        request = 0;
    }

    /// <summary>SDL calls it on the main thread, while it reads events.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnAnswer(nint data, nint answered, uint time) => CancelRequest();

    [LibraryImport(Library, EntryPoint = "wl_display_get_error")]
    private static partial int GetError(nint display);

    [LibraryImport(Library, EntryPoint = "wl_proxy_marshal_array_constructor")]
    private static partial nint Send(nint receiver, uint kind, nint* arguments, nint newInterface);

    [LibraryImport(Library, EntryPoint = "wl_proxy_add_listener")]
    private static partial int AddListener(nint receiver, nint* functions, nint data);

    [LibraryImport(Library, EntryPoint = "wl_proxy_destroy")]
    private static partial void Destroy(nint receiver);
}
