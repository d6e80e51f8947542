using MorvaneWorld.Protocol;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace MorvaneWorld.Desktop.Window;

/// <summary>The window with its GL context. Passes input events to the host's <see cref="Input"/>.</summary>
internal sealed unsafe class GameWindow : IDisposable
{
    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly EndSignals endSignals;
    private readonly FullScreenMemory? memory;
    private volatile bool isClosing;
    private bool isTyping;
    private bool isMinimized;
    private SDL_FingerID? firstFinger;
    private SDL_FingerID? secondFinger;

    /// <param name="size">In the units of the operating system. Null for about 16:9, fitting the desktop.</param>
    /// <param name="memory">Where a change to or from the full screen is saved. Without a size, the window starts as the last one was.</param>
    public GameWindow(string title, (int Width, int Height)? size, FullScreenMemory? memory = null)
    {
        this.memory = memory;
        X11Errors.Survive();
        ScreenSaver.AllowAtStart();
        // Without it, a window that is opened from a terminal can stay behind that on macOS.
        SDL_SetHint(SDL_HINT_MAC_BACKGROUND_APP, "0"u8);
        // SDL crashes in full screen when the desktop of a VNC session changes its size.
        if (Environment.GetEnvironmentVariable("VNCDESKTOP") is not null)
            SDL_SetHint(SDL_HINT_VIDEO_X11_XRANDR, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new WindowException($"Video output is not available: {SDL_GetError()}");
        if (!SDL_GL_LoadLibrary((byte*)null))
        {
            // An X11 screen without GLX can offer OpenGL in this way. SDL reads the hint when it starts.
            SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "1"u8);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO) || !SDL_GL_LoadLibrary((byte*)null))
                throw MissingOpenGl();
        }

        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        MouseReports.FilterDuplicates();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        // Some Wayland desktops mix a window that has alpha with what is behind it.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_ALPHA_SIZE, 0);
        var (width, height) = size ?? BestSize();
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (size is null && memory is { IsFull: true })
            flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        window = SDL_CreateWindow(title, width, height, flags);
        if (window is null)
            throw MissingOpenGl();
        context = SDL_GL_CreateContext(window);
        if (context is null)
            throw MissingOpenGl();
        // In smaller windows, texts would not be readable.
        SDL_SetWindowMinimumSize(window, Math.Min(width, 300), Math.Min(height, 650));
        // The program limits the frame rate itself. Waiting for the display as well would make frames uneven, and on Wayland SDL would wait
        // forever if the desktop ends meanwhile.
        SDL_GL_SetSwapInterval(0);
        Gl = GL.GetApi(ProcAddress);
        // Like closing the window.
        endSignals = new(() => isClosing = true);
    }

    public GL Gl { get; }

    /// <summary>What draws the window, with the versions that an error report needs.</summary>
    public string Driver =>
        $"{Gl.GetStringS(StringName.Renderer)}, {Gl.GetStringS(StringName.Version)}, {SDL_GetCurrentVideoDriver()}";

    /// <summary>True after the user has closed the window, or the system has requested termination.</summary>
    public bool IsClosing => isClosing;

    /// <summary>True while another window has the keyboard focus. False for a window that never had it, as on a virtual screen.</summary>
    public bool HasLostFocus { get; private set; }

    /// <summary>
    /// True while the window cannot be seen. Wayland reports a minimised one only as covered, if at all. A window with the keyboard focus is
    /// shown, however late the desktop answers.
    /// </summary>
    public bool IsSuspended => isMinimized || Has(SDL_WindowFlags.SDL_WINDOW_OCCLUDED)
        || WaylandDesktop.IsWindowHidden && !Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    public bool IsFullScreen => Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);

    public (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (Math.Max(1, width), Math.Max(1, height));
        }
    }

    /// <summary>
    /// How much larger everything should be drawn on this display than on a plain one, in real pixels. Some systems enlarge their units for
    /// this (<see cref="Density"/>), others leave it to programs.
    /// </summary>
    public float DisplayScale => SDL_GetWindowDisplayScale(window) is > 0 and var scale ? scale : 1;

    /// <summary>Frames per second of the display that the window is on, or 60 if the system does not tell.</summary>
    public int RefreshRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return mode is null || mode->refresh_rate < 1 ? 60 : (int)MathF.Round(mode->refresh_rate);
        }
    }

    /// <summary>More precise than Thread.Sleep, which takes up to 16 ms too long on some systems.</summary>
    public static void Wait(TimeSpan time)
    {
        if (time > TimeSpan.Zero)
            SDL_DelayNS((ulong)time.TotalNanoseconds);
    }

    public void Raise()
    {
        if (isMinimized)
            SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    public void RequestAttention()
    {
        if (isMinimized || SDL_GetKeyboardFocus() != window)
            SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    /// <summary>The system remembers the size and position of the window.</summary>
    public void SetFullScreen(bool isFull)
    {
        if (!SDL_SetWindowFullscreen(window, isFull))
            Log.Warning($"Cannot change between window and full screen: {SDL_GetError()}");
    }

    /// <summary>Shows a message of the system and waits until it is closed. Needs no window and no OpenGL.</summary>
    public static void ShowError(string message)
    {
        // Removes a window that could not be opened completely, or whose program has ended with an error.
        if (SDL_IsMainThread())
            SDL_Quit();
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Morvane World", message, null);
    }

    /// <summary>Opens a page in the system's browser or mail program. Returns false if there is none.</summary>
    public static bool OpenPage(Uri page) => SDL_OpenURL(page.AbsoluteUri);

    public static nint ProcAddress(string name) => SDL_GL_GetProcAddress(name);

    /// <summary>Processes all pending window events.</summary>
    public void Read(Input input)
    {
        if (WaylandDesktop.HasEnded(window))
        {
            isClosing = true;
            return;
        }

        if (input.TextHasFocus != isTyping)
            SetTextInput(input.TextHasFocus);
        var (width, height) = PixelSize;
        var pointer = new PointerMap(ScreenFit.Of(width, height, DisplayScale), new(width, height), Density);
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            HandleWindow(e.Type, input);
            HandleInput(e, input, pointer);
        }

        // Some systems leave the full screen while the window is minimised.
        if (!isMinimized && !isClosing)
            memory?.Note(IsFullScreen);
    }

    public void Swap()
    {
        WaylandDesktop.RequestFrame(window);
        SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        WaylandDesktop.CancelRequest();
        if (context is not null)
            SDL_GL_DestroyContext(context);
        if (window is not null)
            SDL_DestroyWindow(window);
        SDL_Quit();
        endSignals.Dispose();
    }

    /// <summary>Real pixels per unit of the operating system, in which the mouse is reported.</summary>
    private float Density => SDL_GetWindowPixelDensity(window) is > 0 and var density ? density : 1;

    private static WindowException MissingOpenGl()
    {
        var advice = "The graphics driver is missing, too old, or cannot draw on this screen.";
        if (OperatingSystem.IsLinux())
            advice += "\nOn Debian, install the packages libgl1, libegl1 and libgl1-mesa-dri.";
        return new($"OpenGL 3.3 is not available: {SDL_GetError()}.\n{advice}");
    }

    private bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;

    private void SetTextInput(bool isOn)
    {
        isTyping = isOn;
        if (isOn)
            SDL_StartTextInput(window);
        else
            SDL_StopTextInput(window);
    }

    private void HandleWindow(SDL_EventType type, Input input)
    {
        switch (type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                isClosing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                isMinimized = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED
                when isMinimized:
                isMinimized = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                input.LeaveWindow();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                HasLostFocus = false;
                ScreenSaver.Prevent();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                HasLostFocus = true;
                ScreenSaver.Allow(window);
                input.CancelAll();
                break;
        }
    }

    private void HandleInput(in SDL_Event e, Input input, in PointerMap pointer)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.MovePointer(pointer.FromMouse(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
                Press(input, e.button, pointer.FromMouse(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                var up = pointer.FromMouse(e.button.x, e.button.y);
                input.MovePointer(up);
                input.ReleasePointer(up);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION
                when SDL_GetTouchDeviceType(e.tfinger.touchID) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT:
                FollowSecondFinger(input, e.tfinger.fingerID, pointer.FromFinger(e.tfinger.x, e.tfinger.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                LiftFinger(input, e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // In the direction that the player has chosen in the system.
                input.TurnWheel(e.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                if (IsFullScreenKey(e.key))
                {
                    if (!e.key.repeat)
                        SetFullScreen(!IsFullScreen);
                }
                else
                    input.PressKey(Keys.From(e.key.scancode, e.key.key, HasNumLock(e.key)), e.key.repeat, Keys.At(e.key.scancode));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                input.ReleaseKey(Keys.At(e.key.scancode));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.Type(e.text.GetText() ?? "");
                break;
        }
    }

    private static bool IsFullScreenKey(SDL_KeyboardEvent pressed) => pressed.scancode == SDL_Scancode.SDL_SCANCODE_F11
        || pressed.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (pressed.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;

    /// <summary>The number pads of Apple's keyboards always have digits.</summary>
    private static bool HasNumLock(SDL_KeyboardEvent pressed) =>
        OperatingSystem.IsMacOS() || (pressed.mod & SDL_Keymod.SDL_KMOD_NUM) != 0;

    private static void Press(Input input, SDL_MouseButtonEvent button, Vector2 at)
    {
        input.MovePointer(at);
        if (button.Button == SDLButton.SDL_BUTTON_LEFT)
            input.PressPointer(at, finger: button.which == SDL_TOUCH_MOUSEID);
        else if (button.Button == SDLButton.SDL_BUTTON_RIGHT)
            input.ClickSecondary(at);
    }

    /// <summary>SDL also reports the first finger as the mouse, so only the second one is handled here. Others are ignored.</summary>
    private void FollowSecondFinger(Input input, SDL_FingerID finger, Vector2 at)
    {
        firstFinger ??= finger;
        if (finger == firstFinger)
            return;
        secondFinger ??= finger;
        if (finger == secondFinger)
            input.PutSecondFinger(at);
    }

    private void LiftFinger(Input input, SDL_FingerID finger)
    {
        if (finger != firstFinger && finger != secondFinger)
            return;
        secondFinger = null;
        input.PutSecondFinger(null);
        if (finger == firstFinger)
            firstFinger = null;
    }

    private static (int, int) BestSize()
    {
        // Most of the desktop, with room for the window's frame, and not wider than 16:9.
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room))
            return (1600, 900);
        // This scale is 1 where the system's units are already enlarged.
        int height = Math.Clamp(room.h * 9 / 10, 400, (int)(1400 * Math.Max(1, SDL_GetDisplayContentScale(display))));
        return (Math.Min(height * 16 / 9, Math.Max(300, room.w * 19 / 20)), height);
    }

    /// <summary>Converts positions of events to the game's screen.</summary>
    private readonly record struct PointerMap(ScreenFit Fit, Vector2 Pixels, float Density)
    {
        public Vector2 FromMouse(float x, float y) => Fit.ToScreen(x * Density, y * Density);

        /// <summary>Touch positions are relative to the window, from 0 to 1.</summary>
        public Vector2 FromFinger(float x, float y) => Fit.ToScreen(x * Pixels.X, y * Pixels.Y);
    }
}
