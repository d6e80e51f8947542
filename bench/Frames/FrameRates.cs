using System.Diagnostics;
using MorvaneWorld.Desktop;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Desktop.Window;

namespace MorvaneWorld.Bench;

/// <summary>Measures frame rates of scenes in a real window, with this machine's quality settings and without a frame limit.</summary>
internal static class FrameRates
{
    private const string Child = "--child";

    /// <summary>The game's runtime settings for JIT compilation and garbage collection.</summary>
    private static readonly string GameOptions = Path.ChangeExtension(typeof(WindowedHost).Assembly.Location, ".runtimeconfig.json");

    /// <param name="arguments">
    /// Scenes and "start", or none for all; "--frames N"; "--strip DIR" saves every frame, which distorts the times;
    /// "--size WxH" sets the size of the window; "--pixels N" does not adapt the number of pixels to the machine.
    /// </param>
    public static void Run(string[] arguments)
    {
        var names = arguments.ToList();
        var frames = TakeOption(names, "--frames") is { } count ? int.Parse(count) : 200;
        var strip = TakeOption(names, "--strip");
        var size = TakeOption(names, "--size")?.Split('x') is [var width, var height] ? (int.Parse(width), int.Parse(height)) : (450, 974);
        int? pixels = TakeOption(names, "--pixels") is { } number ? int.Parse(number) : null;
        if (TakeOption(names, Child) is { } own)
        {
            Measure(FrameScene.Find(own)!, size, frames, strip, pixels);
            return;
        }

        Console.WriteLine($"{"scene",-20} {"frames/s",9} {"pixels",9} {"CPU ms",7} {"dearest frame, CPU ms",22} {"shaders compiled",17}");
        foreach (var name in names.Count > 0 ? names : [.. FrameScene.All.Select(scene => scene.Name), "start"])
        {
            if (name == "start")
            {
                StartTime.Run();
            }
            else if (FrameScene.Find(name) is null)
            {
                Console.Error.WriteLine($"There is no scene and no gallery page \"{name}\".");
            }
            else
            {
                // One process per scene, because shared meshes belong to the first window, and shaders must not be compiled yet.
                string[] command = ["exec", "--runtimeconfig", GameOptions, typeof(FrameRates).Assembly.Location, "frames"];
                using var child = Process.Start("dotnet", [.. command, .. arguments, Child, name]);
                child.WaitForExit();
            }
        }
    }

    private static void Measure(FrameScene scene, (int Width, int Height) size, int frames, string? strip, int? pixels)
    {
        if (strip is not null)
            Directory.CreateDirectory(strip);
        NativeHeap.KeepFreedMemory();
        var time = new ManualTime();
        using var host = new Host(time) { Chance = new Chance(1) };
        var window = new GameWindow(scene.Name, size);
        using var shown = new WindowedHost(host, window) { FixedPixels = pixels };
        Func<bool> isReady = static () => false;
        host.Boot = () => isReady = scene.Open();
        host.Start();

        var frame = -scene.SettleFrames;
        var start = 0L;
        var programs = 0;
        var isBlank = false;
        TimeSpan first = default, last = default, dearest = default;
        shown.AfterDrawing = () =>
        {
            // Begins with the same of the offsets that the pictures of a resting camera have, so that two strips can be compared.
            if (frame == -scene.SettleFrames && (!isReady() || shown.Pictures % 4 != 0))
                return false;
            var used = Environment.CpuUsage.TotalTime;
            if (frame == 0)
            {
                first = used;
                start = Stopwatch.GetTimestamp();
                programs = shown.CompiledPrograms;
            }
            else if (frame > 0 && used - last > dearest)
                dearest = used - last;
            last = used;
            if (strip is not null && frame >= 0)
            {
                using var picture = host.RenderScene.ReadBack()!;
                Screenshot.Save(picture, Path.Combine(strip, $"{scene.Name}-{frame:000}.png"));
            }

            if (frame == frames)
                isBlank = IsBlank(host);
            return frame++ == frames;
        };
        shown.Run(_ => time.Advance(frame > -scene.SettleFrames ? FrameScene.Step : scene.LoadingStep));
        if (isBlank)
        {
            Console.WriteLine($"{scene.Name,-20} drew nothing but one colour: measure again");
            return;
        }

        var rate = frames / Stopwatch.GetElapsedTime(start).TotalSeconds;
        var cost = (last - first).TotalMilliseconds / frames;
        var times = $"{cost,7:0.0} {dearest.TotalMilliseconds,22:0}";
        Console.WriteLine($"{scene.Name,-20} {rate,9:0.0} {shown.PicturePixels,9} {times} {shown.CompiledPrograms - programs,17}");
    }

    /// <summary>Detects a window that draws nothing, whose frame rate would be very high.</summary>
    private static bool IsBlank(Host host)
    {
        using var picture = host.RenderScene.ReadBack();
        using var pixels = picture?.PeekPixels();
        if (pixels is null)
            return true;
        var colors = pixels.GetPixelSpan<uint>();
        return !colors.ContainsAnyExcept(colors[0]);
    }

    private static string? TakeOption(List<string> arguments, string name)
    {
        var at = arguments.IndexOf(name);
        if (at < 0 || at == arguments.Count - 1)
            return null;
        var value = arguments[at + 1];
        arguments.RemoveRange(at, 2);
        return value;
    }
}
