using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace MorvaneWorld.Desktop.Window;

/// <summary>
/// Keeps the program running when the X11 server refuses a request, which by default ends it without a message. SDL then reports
/// what failed, for example that the graphics driver cannot draw on this screen.
/// </summary>
internal static unsafe partial class X11Errors
{
    private static (byte, byte, byte) last;

    /// <summary>To be called before SDL starts, because SDL passes errors on to the handler that it finds. Has no effect without X11.</summary>
    public static void Survive()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetErrorHandler(&OnError);
        }
        catch (DllNotFoundException)
        {
            // The program runs on Wayland.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int OnError(nint display, Refusal* refusal)
    {
        var kind = (refusal->Error, refusal->Request, refusal->Part);
        // A request may fail again in each frame.
        if (kind != last)
            Log.Warning($"The X11 server refused request {refusal->Request}.{refusal->Part} with error {refusal->Error}.");
        last = kind;
        return 0;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static partial nint SetErrorHandler(delegate* unmanaged[Cdecl]<nint, Refusal*, int> handler);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Refusal
    {
        private readonly int type;
        private readonly nint display;
        private readonly nuint resource;
        private readonly nuint serial;
        public readonly byte Error;
        public readonly byte Request;
        public readonly byte Part;
    }
}
