using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace MorvaneWorld.Desktop.Window;

/// <summary>
/// X11 reports a click twice: for the mouse itself and for the pointer that it controls. If a window manager delays the second
/// report until the button is up again, SDL takes one short click for two. So the mouse's own reports are dropped, except those of
/// the wheel, which SDL reads nowhere else.
/// </summary>
internal static unsafe class MouseReports
{
    private const int ExtensionEvent = 35;
    private const int ButtonPress = 4;
    private const int ButtonRelease = 5;
    private const int FirstWheelButton = 4;

    /// <summary>Does nothing on other window systems.</summary>
    public static void DropDoubled() => SDL_SetX11EventHook(&IsWanted, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool IsWanted(nint data, nint received)
    {
        var report = (Report*)received;
        return report->Type != ExtensionEvent || report->Kind is not (ButtonPress or ButtonRelease)
            || report->Details is null || report->Details->Device != report->Details->Source || report->Details->Button >= FirstWheelButton;
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Report
    {
        public readonly int Type;
        private readonly nuint serial;
        private readonly int isFromProgram;
        private readonly nint display;
        private readonly int extension;
        public readonly int Kind;
        private readonly uint number;
        public readonly ReportDetails* Details;
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct ReportDetails
    {
        private readonly int type;
        private readonly nuint serial;
        private readonly int isFromProgram;
        private readonly nint display;
        private readonly int extension;
        private readonly int kind;
        private readonly nuint time;

        /// <summary>The pointer, or the mouse itself.</summary>
        public readonly int Device;

        /// <summary>Always the mouse.</summary>
        public readonly int Source;

        public readonly int Button;
    }
}
