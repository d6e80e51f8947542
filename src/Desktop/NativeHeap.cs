using System.Runtime.InteropServices;

namespace MorvaneWorld.Desktop;

/// <summary>Configures the allocator of glibc, which the graphics driver uses. Has no effect with other C libraries.</summary>
internal static partial class NativeHeap
{
    private const int TrimThreshold = -1;
    private const int MmapThreshold = -3;

    /// <summary>
    /// A software driver allocates and frees megabytes for every draw call. By default glibc returns them to the kernel each
    /// time, and the page faults cost up to a third of a frame.
    /// </summary>
    public static void KeepFreedMemory() => WithGlibc(() =>
    {
        _ = SetOption(TrimThreshold, 128 << 20);
        _ = SetOption(MmapThreshold, 32 << 20);
    });

    /// <summary>Returns all free memory to the system.</summary>
    public static void Trim() => WithGlibc(() => _ = Trim(0));

    private static void WithGlibc(Action call)
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            call();
        }
        catch (Exception exception) when (exception is DllNotFoundException or EntryPointNotFoundException)
        {
            // The program runs with another C library, such as musl.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint padding);
}
