/*
 * Runs the built program as a separate process and checks its exit code, its error stream and a
 * picture of its window. Run and RunWith start it with the given arguments and environment, and
 * return when it has ended. The tests that open a window first call TestScreen.Require, which
 * skips them where there is no screen.
 */
using System.Diagnostics;
using SkiaSharp;

namespace MorvaneWorld.Tests.Desktop;

public class WindowTests
{
    /// <summary>Starts the program and checks the content of its window.</summary>
    [Fact]
    public async Task Window_shows_a_lit_scene()
    {
        TestScreen.Require();
        using var folder = new TestFolder();
        var file = folder.File("window.png");
        var (code, errors) = await Run("gallery", "materials", "--shot", file, "--at-frame", "2", "--size", "300x650");
        Assert.True(code == 0 && errors == "", $"Ended with {code}: {errors}");
        using var picture = SKBitmap.Decode(file);
        // Some displays have several pixels for each unit of the window.
        var scale = picture.Width / 300;
        // The scale was rounded down to a whole number, so this also fails if the picture is not
        // an exact multiple of the requested size.
        Assert.Equal((300 * scale, 650 * scale), (picture.Width, picture.Height));
        var sky = picture.GetPixel(150 * scale, 40 * scale);
        var ball = picture.GetPixel(150 * scale, 330 * scale);
        Assert.True(sky.Red > sky.Blue, $"An evening sky is warm, not {sky}.");
        Assert.True(ball.Blue > ball.Red, $"The polished ball is blue, not {ball}.");
    }

    [Fact]
    public async Task Screen_that_refuses_OpenGL_is_reported()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems have no X11.");
        TestScreen.Require();
        using var folder = new TestFolder();
        var (code, errors) = await RunWith(
            new() { ["SDL_VIDEO_DRIVER"] = "x11", ["LIBGL_ALWAYS_INDIRECT"] = "1" },
            "gallery", "materials", "--shot", folder.File("window.png"), "--at-frame", "2", "--size", "300x650");
        // If the program could open its window all the same, there is no error to look for.
        Assert.SkipWhen(code == 0, "This graphics driver ignores the variable.");
        Assert.Contains("OpenGL 3.3 is not available", errors, StringComparison.Ordinal);
    }

    [Fact]
    public async Task Unknown_option_ends_the_program_with_an_error_message()
    {
        var (code, errors) = await Run("--nonsense");
        Assert.Equal(1, code);
        Assert.Contains("--nonsense", errors, StringComparison.Ordinal);
    }

    private static Task<(int Code, string Errors)> Run(params string[] arguments) => RunWith([], arguments);

    private static async Task<(int Code, string Errors)> RunWith(Dictionary<string, string> environment, params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "MorvaneWorld.Desktop.dll"), .. arguments])
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
        };
        // Without this variable the Wayland client library writes a warning to the error stream.
        start.Environment.TryAdd("XDG_RUNTIME_DIR", Path.GetTempPath());
        // These come last, so a test can replace any variable set before.
        foreach (var (name, value) in environment)
            start.Environment[name] = value;
        using var process = Process.Start(start)!;
        // One limit covers reading both streams and the end of the process.
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(60));
        try
        {
            // Both streams must be read at the same time: if one were left until the other ends,
            // the program could fill its buffer and wait forever. So this read is started here and
            // awaited only at the end.
            var errors = process.StandardError.ReadToEndAsync(limit.Token);
            await process.StandardOutput.ReadToEndAsync(limit.Token);
            await process.WaitForExitAsync(limit.Token);
            return (process.ExitCode, await errors);
        }
        catch (OperationCanceledException)
        {
            // Disposing a Process does not end the program, so it would go on running after the
            // test. The exception is passed on to make the test fail.
            process.Kill(entireProcessTree: true);
            throw;
        }
    }
}
