using System.Runtime.InteropServices;

namespace MorvaneWorld.Tests.Desktop;

/// <summary>The screen on which tests open windows.</summary>
internal static class TestScreen
{
    /// <summary>
    /// A virtual screen restarts when its last client disconnects, and refuses new ones meanwhile. So the tests stay connected until they end.
    /// </summary>
    private static readonly Lazy<nint> Connection = new(() => XOpenDisplay(null));

    /// <summary>Skips the test if there is no screen.</summary>
    public static void Require()
    {
        if (!OperatingSystem.IsLinux())
            return;
        if (Environment.GetEnvironmentVariable("DISPLAY") is null or "")
            Assert.Skip("There is no screen here.");
        _ = Connection.Value;
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(string? name);
}
