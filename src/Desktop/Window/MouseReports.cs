using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace MorvaneWorld.Desktop.Window;

/// <summary>
/// Filters duplicate mouse events. X11 reports a click twice: for the physical mouse and for the pointer. If a window manager delays the
/// second report until the button has been released, SDL reports two clicks. So the events of the physical device are discarded, except
/// those that SDL reads only there: of the wheel, and of a pen.
/// </summary>
internal static unsafe class MouseReports
{
    private const int ExtensionEvent = 35;
    private const int ButtonPress = 4;
    private const int ButtonRelease = 5;
    private const int Motion = 6;
    private const int FirstWheelButton = 4;

    /// <summary>The device that has moved last, and the last one that SDL takes for a pen.</summary>
    private static int moved, pen = -1;

    /// <summary>Has no effect on other window systems.</summary>
    public static void FilterDuplicates()
    {
        SDL_SetX11EventHook(&IsWanted, 0);
        SDL_AddEventWatch(&NotePen, 0);
    }

    /// <summary>SDL calls it while it reads the movement that <see cref="IsWanted"/> has just let through.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool NotePen(nint data, SDL_Event* sent)
    {
        if (sent->Type == SDL_EventType.SDL_EVENT_PEN_MOTION)
            pen = moved;
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool IsWanted(nint data, nint received)
    {
        var report = (Report*)received;
        if (report->Type != ExtensionEvent || report->Kind is not (ButtonPress or ButtonRelease or Motion) || report->Details is null)
            return true;
        var details = report->Details;
        if (report->Kind == Motion)
        {
            moved = details->Source;
            return true;
        }

        return details->Source == pen || details->Device != details->Source || details->Button >= FirstWheelButton;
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

        /// <summary>The pointer or the physical device.</summary>
        public readonly int Device;

        /// <summary>Always the physical device.</summary>
        public readonly int Source;

        public readonly int Button;
    }
}
